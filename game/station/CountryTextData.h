#pragma once

#include "memory/CaseState.h"

namespace police {

// The text of the officer's advice after a case.
struct CaseTypeText {
    std::string text;
    CaseType caseType = CaseType::Steal;
    static void Describe(Type<CaseTypeText>& type);
};
struct CountryTextData {
    std::string countryID;    // a language's code
    std::vector<CaseTypeText> caseTypeText;

    static void Describe(Type<CountryTextData>& type);
    // Returns the advice in the phone's language; "" if not found.
    static std::string TextOf(CaseType type);
};

}  // namespace police
