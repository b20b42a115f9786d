/*
 * Finds the officer's advice for a case in the XML file "CountryTextData", whose fields are the
 * ones named in the two Describe methods. The file is read anew at each call, and the first entry
 * that fits both language and case is returned. A missing file, language or case leads to the same
 * logged error and an empty text.
 */
#include "station/CountryTextData.h"

#include "core/BasicEntry.h"
#include "data/Xml.h"
#include "memory/DebugBuild.h"

namespace police {

void CaseTypeText::Describe(Type<CaseTypeText>& type) {
    type.Field("text", &CaseTypeText::text);
    type.Field("caseType", &CaseTypeText::caseType);
}

void CountryTextData::Describe(Type<CountryTextData>& type) {
    type.Field("countryID", &CountryTextData::countryID);
    type.Field("caseTypeText", &CountryTextData::caseTypeText);
}

std::string CountryTextData::TextOf(CaseType type) {
    if (auto file = resources.Load<TextFile>("CountryTextData"))
        for (const CountryTextData& country : ReadXml<std::vector<CountryTextData>>(file->text))
            if (country.countryID == BasicEntryInternalExt::GetLanguage())
                for (const CaseTypeText& text : country.caseTypeText)
                    if (text.caseType == type) return text.text;
    DebugBuild::LogError("错误的信息");
    return "";
}

}  // namespace police
