#pragma once

#include "foundation/CaseState.h"

namespace police {

// What the officer advises after a case, written out.
struct CaseTypeText {
    std::string text;
    CaseType caseType = CaseType::Steal;
};
struct CountryTextData {
    std::string countryID;    // a language's code
    std::vector<CaseTypeText> caseTypeText;

    // All languages, from XML; what cannot be read is a fault, and empty.
    static std::vector<CountryTextData> Read(const std::string& xml);
    // In the phone's language; "" where there is none.
    static std::string TextOf(CaseType type);
};

}  // namespace police
