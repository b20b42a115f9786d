#pragma once

#include "memory/CaseState.h"

namespace police {

// What the officer advises after a case, written out.
struct CaseTypeText {
    std::string text;
    CaseType caseType = CaseType::Steal;
    static void Describe(Type<CaseTypeText>& type);
};
struct CountryTextData {
    std::string countryID;    // a language's code
    std::vector<CaseTypeText> caseTypeText;

    static void Describe(Type<CountryTextData>& type);
    // In the phone's language; "" where there is none.
    static std::string TextOf(CaseType type);
};

}  // namespace police
