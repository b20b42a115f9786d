#pragma once

#include <map>
#include <string>

#include "device/Phone.h"
#include "bridge/QuibAndroid.h"

namespace quillo {

enum BonusSource { 玩家赠送 = 1, Source2, Source3, Source4, Source5, Source6, Source7, Source8, Source9, Source10 };

// Tells the parents' statistics what was played. Labels hold the child's age: none of them is written to the log. A report
// that fails is lost; the game never notices.
class Analytics {
public:
    using Attributes = std::map<std::string, std::string>;

    static void Event(const std::string& eventName, bool toHash = false, bool isZephra = false);
    static void Event(const std::string& eventName, const std::string& label, bool toHash = false, bool isZephra = false);
    static void Event(const std::string& eventName, const std::string& key, const std::string& value, bool toHash = false, bool isZephra = false);
    static void Event(const std::string& eventName, const Attributes& attributes, bool toHash = false, bool isZephra = false);
    static void Event(const std::string& eventName, const char* label, bool toHash = false, bool isZephra = false) {
        Event(eventName, std::string(label), toHash, isZephra);
    }
    static void Event(const std::string& eventName, const Attributes& attributes, int value, bool toHash = false);
    static void EventWithDic(const std::string& eventName, const Data& attributes);
    static void EventBegin(const std::string& eventName, bool toHash = false, const std::string& key = "null",
                           const std::string& value = "null");
    static void EventEnd(const std::string& eventName, bool toHash = false, const std::string& key = "null",
                         const std::string& value = "null");
    static void EventBegin(const std::string& eventName, const char* label, bool toHash = false) { EventBegin(eventName, toHash, label); }
    static void EventEnd(const std::string& eventName, const char* label, bool toHash = false) { EventEnd(eventName, toHash, label); }
    static void EventDuration(const std::string& eventName, const std::string& label, int milliseconds, bool toHash = false);
    static void EventDuration(const std::string& eventName, int milliseconds, bool toHash = false) {
        EventDuration(eventName, "null", milliseconds, toHash);
    }
    static void PageBegin(const std::string& pageName);
    static void PageEnd(const std::string& pageName);

    // The page seen last is told again when the game comes back from the background.
    static void ActivateView(const std::string& sceneName, const std::string& elementName = "");
    static void ReSubmitActivateView();

    // What was bought, used, won and passed.
    enum PaySource {
        AppStore = 1, 支付宝, 网银, 财付通, 移动, 联通, 电信, Paypal, Source9, Source10, Source11, Source12, Source13, Source14,
        Source15, Source16, Source17, Source18, Source19, Source20
    };
    static void Pay(float cash, int source, float coin);
    static void Buy(const std::string& item, int amount, float price);
    static void Use(const std::string& item, int amount, float price);
    static void StartLevel(const std::string& level) { Send("进入关卡:" + level, "ugStartLevel", level); }
    static void FinishLevel(const std::string& level) { Send("通过关卡:" + level, "ugFinishLevel", level); }
    static void FailLevel(const std::string& level) { Send("未通过关卡:" + level, "ugFailLevel", level); }
    static void SetUserLevel(int level) { Send("玩家等级统计:" + std::to_string(level), "ugSetPlayerLevel", level); }
    static void Bonus(float coin, int source);
    static void Bonus(const std::string& item, int amount, float price, int source);

    // The maker's own service: one to four texts.
    template <class... Texts> static void onEvent4Zephra(const std::string& str1, const Texts&... more) {
        Send("Zephra(" + str1 + ")", "recordEvent", str1, std::string(more)...);
    }
    template <class... Texts> static void StartTrack(const std::string& str1, const Texts&... more) {
        Send("Zephra(" + str1 + ")", "startTrack", str1, std::string(more)...);
    }
    template <class... Texts> static void StartEvent(const std::string& str1, const Texts&... more) {
        Send("Zephra(" + str1 + ")", "startEvent", str1, std::string(more)...);
    }
    static void EndEvent(const std::string& str1) { Send("Zephra(" + str1 + ")", "endEvent", str1); }
    static void StartTrackMap(const std::string& str1, const std::string& dictkey, const std::string& dictvalue);
    static void StartTrackMap(const std::string& str1, const std::string& str2, const std::string& dictkey, const std::string& dictvalue);

    static std::string GetAgeString6();

private:
    template <class... Arguments> static void Send(const std::string& logged, const char* method, const Arguments&... arguments) {
        try {
            if (BasicEntry::IsAndroidPlatform()) QuibAndroid::CallStatic(method, arguments...);
            if (phone.inEditor) ULog::Info(logged);
        } catch (const std::exception& exception) {
            ULog::Exception(exception);
        }
    }
    inline static std::string lastViewName;
};

}  // namespace quillo
