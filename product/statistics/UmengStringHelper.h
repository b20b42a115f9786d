#pragma once

#include <string>

#include "shell/AdRecords.h"

namespace quillo {

// Returns Chinese labels for the statistics: for network, store, language, age and advertisement. Never change a label: the
// statistics would then count old and new reports separately.
struct UmengStringHelper {
    using Text = const std::string&;
    using Ad = const QuibAdvertismentData*;    // an advertisement; null: the package's own picture is shown instead

    static std::string internetStateValue();
    static std::string isiOSForKids();    // label of the store chart that lists this package: children or education
    // Label for the store's family category. The labels are wrong, but must stay: packages abroad that are in the category get
    // "not in the category", all other packages get "in the category".
    static std::string AOO5orNormal();
    // True if this package is for a store that shows its own page about an advertised app.
    static bool isTurnChannel();
    static std::string TurnToString();         // label for isTurnChannel

    // Each of the next six functions checks several cases in order, and returns the label of the first that applies. The cases
    // are, for example: the phone uses mobile data, the package is in the children's chart, the advertisement is for one age.
    static std::string GetDataKidsOffWifi();
    static std::string GetLocalDataOrKids();
    static std::string GetTurnDataKidsInternetAge(Ad data);
    static std::string GetByString_TurnDataKidsInternetAge(Ad data, Text age);
    static std::string Get_Left_kidsDeafultYearsAD(Ad data);
    static std::string GetAgeDeafultPicStartUp(Text AdMediaType, Text MediaAge, bool isDeafultPic);

    static std::string LanguageSwitch();       // label of the app's language
    static std::string GetLanguageGroup();     // label of the group in which the app's language is counted
    // Label of the age for which an advertisement is made. `age` is the server's code, from "0" (all ages) to "7".
    static std::string GetAdAgeString(Text age);
    // Label of the child's age: never log it. `age` is in years, for example "3", or " " if the parents haven't set it.
    static std::string GetYearsOld(Text age);

    // Labels for numbers that describe an advertisement. Unknown numbers give "".
    static std::string OpenType(int openType);             // advertised content: 1 app, 2 link, 3 video, 4 audio, 5 web page
    static std::string GetOpenTypeString(int openType);    // effect of a tap: 0 nothing, 1 a download, 2 opens a web page
    static std::string GetAdTypeByID(int id);              // place: 1 screen at the start, 4 lower left corner of the title
    // Label for what a tap on an advertisement does with the advertised app: open, install or download it.
    static std::string GetActiveType(Text appkey);
};

}  // namespace quillo
