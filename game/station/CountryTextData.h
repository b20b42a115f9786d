#pragma once

#include "memory/CaseState.h"

namespace police {

// The text of the officer's advice after a case.
struct CaseTypeText {
    std::string text;
    CaseType caseType = CaseType::Steal;
    static void Describe(Type<CaseTypeText>& type);
};
// The officer's advice for every case, in one language.
struct CountryTextData {
    std::string countryID;    // code of the language, such as "en"
    std::vector<CaseTypeText> caseTypeText;

    static void Describe(Type<CountryTextData>& type);
    // Returns the advice for a case in the language of the device; "" if not found.
    static std::string TextOf(CaseType type);
};

}  // namespace police
