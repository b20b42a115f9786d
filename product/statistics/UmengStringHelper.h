#pragma once

#include <string>

#include "shell/AdRecords.h"

namespace quillo {

// The statistics' Chinese labels for network, store, language and age. Keep their wording: the statistics are read by it.
struct UmengStringHelper {
    using Text = const std::string&;
    using Ad = const QuibAdvertismentData*;    // null: the package's own picture is shown

    static std::string internetStateValue();
    static std::string isiOSForKids();         // the store's chart that lists the package
    static std::string AOO5orNormal();         // the label for the family category
    static bool isTurnChannel();               // a store that opens its own page for other apps
    static std::string TurnToString();

    // Each returns the first label that applies: store, chart, network, or the age an advertisement is for.
    static std::string GetDataKidsOffWifi();
    static std::string GetLocalDataOrKids();
    static std::string GetTurnDataKidsInternetAge(Ad data);
    static std::string GetByString_TurnDataKidsInternetAge(Ad data, Text age);
    static std::string Get_Left_kidsDeafultYearsAD(Ad data);
    static std::string GetAgeDeafultPicStartUp(Text AdMediaType, Text MediaAge, bool isDeafultPic);

    static std::string LanguageSwitch();       // the app's language
    static std::string GetLanguageGroup();     // the group in which that language is counted
    static std::string GetAdAgeString(Text age);
    static std::string GetYearsOld(Text age);  // a child's age: never log it

    static std::string OpenType(int openType);
    static std::string GetOpenTypeString(int openType);
    static std::string GetAdTypeByID(int id);
    static std::string GetActiveType(Text appkey);    // what a tap on that app's picture does
};

}  // namespace quillo
