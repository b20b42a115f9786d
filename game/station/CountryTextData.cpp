#include "station/CountryTextData.h"

#include <pugixml.hpp>

#include "device/Phone.h"
#include "foundation/DebugBuild.h"

namespace police {

std::vector<CountryTextData> CountryTextData::Read(const std::string& xml) {
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size());
    if (!result) {
        engineLog.Fault(std::string("the reminder texts cannot be read: ") + result.description());
        return {};
    }
    std::vector<CountryTextData> all;
    for (pugi::xml_node country : document.child("ArrayOfCountryTextData").children("CountryTextData")) {
        CountryTextData& read = all.emplace_back();
        read.countryID = country.child_value("countryID");
        for (pugi::xml_node one : country.child("caseTypeText").children("CaseTypeText")) {
            CaseTypeText& text = read.caseTypeText.emplace_back();
            text.text = one.child_value("text");
            int64_t type = 0;
            if (InfoOf<CaseType>().ValueNamed(one.child_value("caseType"), type)) text.caseType = CaseType(type);
        }
    }
    return all;
}

std::string CountryTextData::TextOf(CaseType type) {
    if (auto file = resources.Load<TextFile>("CountryTextData"))
        for (const CountryTextData& country : Read(file->text))
            if (country.countryID == phone.language)
                for (const CaseTypeText& text : country.caseTypeText)
                    if (text.caseType == type) return text.text;
    DebugBuild::LogError("错误的信息");
    return "";
}

}  // namespace police
