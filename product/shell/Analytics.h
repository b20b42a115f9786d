#pragma once

#include <concepts>
#include <map>
#include <string>
#include <vector>

#include "bridge/QuibAndroid.h"
#include "device/Phone.h"

namespace quillo {

enum BonusSource { 玩家赠送 = 1, Source2, Source3, Source4, Source5, Source6, Source7, Source8, Source9, Source10 };

// Reports to the usage statistics what was played. Labels can contain the child's age and are never logged. A failed report is
// lost without disturbing the game. If toHash is true, a function reports the MD5 of the event's name instead of the name. If
// isZephra is true, it reports to the company's own service.
class Analytics {
public:
    using Attributes = std::vector<std::pair<std::string, std::string>>;    // names and values, reported in this order
    using Text = const std::string&;
    // Type of a parameter that accepts nothing but a T: a text is not converted to a bool, nor a bool to a number.
    template <class T> struct Exactly {
        Exactly(std::same_as<T> auto value) : value(value) {}
        operator T() const { return value; }
        T value;
    };
    using Flag = Exactly<bool>;

    static void Event(Text eventName, Flag toHash = false, Flag isZephra = false);
    static void Event(Text eventName, Text label, Flag toHash = false, Flag isZephra = false);
    static void Event(Text eventName, Text key, Text value, Flag toHash = false, Flag isZephra = false);
    static void Event(Text eventName, const Attributes& attributes, Flag toHash = false, Flag isZephra = false);
    static void Event(Text eventName, const Attributes& attributes, Exactly<int> value, Flag toHash = false);
    static void EventWithDic(Text eventName, const Data& attributes);
    static void EventBegin(Text eventName, Flag toHash = false, Text key = "null", Text value = "null");
    static void EventBegin(Text eventName, Text label, Flag toHash = false) { EventBegin(eventName, toHash, label); }
    static void EventEnd(Text eventName, Flag toHash = false, Text key = "null", Text value = "null");
    static void EventEnd(Text eventName, Text label, Flag toHash = false) { EventEnd(eventName, toHash, label); }
    static void EventDuration(Text eventName, Text label, int milliseconds, Flag toHash = false);
    static void EventDuration(Text eventName, int milliseconds, Flag toHash = false) {
        EventDuration(eventName, "null", milliseconds, toHash);
    }
    static void PageBegin(Text pageName);
    static void PageEnd(Text pageName);

    // Reports which page is shown. Call ReSubmitActivateView when the game returns from the background: it reports the last
    // page again.
    static void ActivateView(Text sceneName, Text elementName = "");
    static void ReSubmitActivateView();

    // Reports of purchases, used items, levels and rewards. `cash` is real money, `coin` the game's own; `price` is per item.
    enum PaySource : int {
        AppStore = 1, 支付宝, 网银, 财付通, 移动, 联通, 电信, Paypal, Source9, Source10, Source11, Source12, Source13, Source14,
        Source15, Source16, Source17, Source18, Source19, Source20
    };
    static void Pay(float cash, PaySource source, float coin);
    static void Pay(float cash, int source, float coin);
    static void Buy(Text item, int amount, double price);
    static void Use(Text item, int amount, double price);
    static void StartLevel(Text level) { Send("进入关卡:" + level, "ugStartLevel", level); }
    static void FinishLevel(Text level) { Send("通过关卡:" + level, "ugFinishLevel", level); }
    static void FailLevel(Text level) { Send("未通过关卡:" + level, "ugFailLevel", level); }
    static void SetUserLevel(int level) { Send("玩家等级统计:" + std::to_string(level), "ugSetPlayerLevel", level); }
    static void Bonus(double coin, BonusSource source);
    static void Bonus(Text item, int amount, double price, BonusSource source);

    // Reports to the company's own service, which accepts one to four texts.
    template <class... Texts> static void onEvent4Zephra(Text str1, const Texts&... more) {
        Send("Zephra(" + str1 + ")", "recordEvent", str1, std::string(more)...);
    }
    template <class... Texts> static void StartTrack(Text str1, const Texts&... more) {
        Send("Zephra(" + str1 + ")", "startTrack", str1, std::string(more)...);
    }
    template <class... Texts> static void StartEvent(Text str1, const Texts&... more) {
        Send(sizeof...(more) ? "Zephra(" + str1 + ")" : "", "startEvent", str1, std::string(more)...);
    }
    static void EndEvent(Text str1) { Send("", "endEvent", str1); }
    static void StartTrackMap(Text str1, Text dictkey, Text dictvalue);
    static void StartTrackMap(Text str1, Text str2, Text dictkey, Text dictvalue);

    static std::string GetAgeString6();    // label of the child's age: "3岁", for example; "6+岁" from seven years on
    static void Log(Text text);    // writes to the log, in the editor only

private:
    // Calls `method` of the phone's plug-in. `logged` is the line for the editor's log, "" for none.
    template <class... Arguments>
    static void Send(Text logged, const char* method, const Arguments&... arguments) {
        try {
            if (BasicEntry::IsAndroidPlatform()) QuibAndroid::CallStatic(method, arguments...);
            if (!logged.empty()) Log(logged);
        } catch (const std::exception& exception) {
            ULog::Exception(exception);
        }
    }
    static std::map<std::string, std::string> ToJavaHashMap(const Attributes& attributes);
    inline static std::string lastViewName;
};
void Describe(EnumType<Analytics::PaySource>& type);

}  // namespace quillo
