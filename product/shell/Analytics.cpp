/*
 * Usage reports become calls of named methods in the Android plug-in. Nearly every function
 * settles its id and arguments, then hands them to Send, which makes the call on Android, writes
 * the log line and catches exceptions. Three Event overloads also call QuibIOS directly, because
 * Send reaches Android only. The one piece of shared state is lastViewName: ActivateView stores
 * the page there and ReSubmitActivateView reads it.
 */
#include "shell/Analytics.h"

#include "bridge/ParentCenterData.h"
#include "data/Bytes.h"
#include "data/Json.h"
#include "shell/QuibIOS.h"

namespace quillo {
namespace {

std::string Id(const std::string& eventName, bool toHash) { return toHash ? Md5(eventName) : eventName; }

}  // namespace

// Send passes its log lines through here, so outside the editor they are dropped.
void Analytics::Log(Text text) {
    if (phone.inEditor) ULog::Info(text);
}

void Analytics::Event(Text eventName, Flag toHash, Flag isZephra) {
    std::string id = Id(eventName, toHash);
    if (BasicEntry::IsIOSPlatform()) QuibIOS::Eventid(id, isZephra);
    Send(id, "sendEventUMeng", id);
}
void Analytics::Event(Text eventName, Text label, Flag toHash, Flag isZephra) {
    ULog::Info(eventName);
    std::string id = Id(eventName, toHash);
    if (BasicEntry::IsIOSPlatform()) QuibIOS::Eventid(id, label, isZephra);
    // CallStatic takes its arguments as a template, which would deduce Exactly<bool>. The cast
    // hands it a plain bool instead.
    Send(id, "sendEventUMeng", id, label, bool(isZephra));
}
void Analytics::Event(Text eventName, Text key, Text value, Flag toHash, Flag isZephra) {
    std::string id = Id(eventName, toHash);
    if (BasicEntry::IsIOSPlatform()) QuibIOS::Eventid(id, key, value, isZephra);
    Send(id, "sendEventWithMap", id, key, value, bool(isZephra));
}
void Analytics::Event(Text eventName, const Attributes& attributes, Flag toHash, Flag isZephra) {
    std::string id = Id(eventName, toHash);
    // Sends one event per attribute: two attributes give two events with the same id, an empty
    // list gives none. The id is final by now, so false keeps the inner call from hashing it a
    // second time.
    if (!phone.inEditor)
        for (const auto& [key, value] : attributes) Event(id, key, value, false, isZephra);
}
void Analytics::Event(Text eventName, const Attributes& attributes, Exactly<int> value, Flag toHash) {
    std::string id = Id(eventName, toHash);
    // The log line holds the id and the number but leaves out the attributes.
    Send(id + ":" + std::to_string(value) + "\t\n", "sendEventUMeng", id, ToJavaHashMap(attributes), int(value));
}

// The plug-in receives this map as a java.util.HashMap.
std::map<std::string, std::string> Analytics::ToJavaHashMap(const Attributes& attributes) {
    // If a name occurs twice, its last value wins: {a,1}, {a,2} becomes a=2. The map is sorted by
    // name, so the order of the list is lost here.
    std::map<std::string, std::string> map;
    for (const auto& [key, value] : attributes) map[key] = value;
    return map;
}

// The name is sent as it is, without hashing, and the attributes travel as one JSON text.
void Analytics::EventWithDic(Text eventName, const Data& attributes) {
    std::string json = WriteJson(attributes);
    if (BasicEntry::IsAndroidPlatform()) QuibAndroid::CallStatic("sendEventUMengWithJson", eventName, json);
}
// EventEnd arrives at the same id only if it gets the same eventName and the same toHash.
void Analytics::EventBegin(Text eventName, Flag toHash, Text key, Text value) {
    std::string id = Id(eventName, toHash);
    Send("事件开始(" + id + ")", "onEventBegin", id, key, value);
}
void Analytics::EventEnd(Text eventName, Flag toHash, Text key, Text value) {
    std::string id = Id(eventName, toHash);
    Send("事件结束(" + id + ")", "onEventEnd", id, key, value);
}
void Analytics::EventDuration(Text eventName, Text label, int milliseconds, Flag toHash) {
    std::string id = Id(eventName, toHash);
    Send("事件时长(" + id + ":" + std::to_string(milliseconds) + ")", "sendDurationUMeng", id, label, milliseconds);
}

void Describe(EnumType<Analytics::PaySource>& type) { type.NamesFrom<0>(); }

static std::string Payment(const std::string& source, float cash, float coin) {
    return fmt::format("充值(ID:{},消费金额:{},虚拟币:{})", source, cash, coin);
}
void Analytics::Pay(float cash, PaySource source, float coin) {
    // The source's name serves the log line only. The plug-in gets its number, 8 for Paypal, so
    // this call and Pay with the int 8 send the same arguments.
    Send(Payment(InfoOf<PaySource>().NameOf(source), cash, coin), "ugPay", cash, coin, int(source));
}
void Analytics::Pay(float cash, int source, float coin) {
    Send(Payment(std::to_string(source), cash, coin), "ugPay", cash, coin, source);
}
void Analytics::Buy(Text item, int amount, double price) {
    // The price is narrowed so that the plug-in call gets a float, not a double. No total is
    // computed: three items at 2.5 are sent as 3 and 2.5.
    Send(fmt::format("购买道具(ID:{},数量:{},单价:{})", item, amount, float(price)), "ugBuy", item, amount, float(price));
}
void Analytics::Use(Text item, int amount, double price) {
    Send(fmt::format("使用道具(ID:{},数量:{},单价:{})", item, amount, float(price)), "ugUse", item, amount, float(price));
}
void Analytics::Bonus(double coin, BonusSource source) {
    Send(fmt::format("金币来源(来源方式:{},数量:{})", int(source), float(coin)), "ugBonus", float(coin), int(source));
}
// Shares the plug-in method "ugBonus" with the overload for coins. The two calls differ only in
// their arguments: here a text, an int, a float and an int, there a float and an int.
void Analytics::Bonus(Text item, int amount, double price, BonusSource source) {
    std::string logged = fmt::format("道具来源(名称:{},数量:{},单价:{},奖励方式:{})", item, amount, float(price), int(source));
    Send(logged, "ugBonus", item, amount, float(price), int(source));
}
void Analytics::StartTrackMap(Text str1, Text dictkey, Text dictvalue) {
    // The pair becomes a JSON object with one entry: "a" and "b" give {"a":"b"}.
    Send("Zephra(" + str1 + ")", "startTrackMap", str1, WriteJson(Data::Map{{dictkey, dictvalue}}));
}
void Analytics::StartTrackMap(Text str1, Text str2, Text dictkey, Text dictvalue) {
    Send("Zephra(" + str1 + ")", "startTrackMap", str1, str2, WriteJson(Data::Map{{dictkey, dictvalue}}));
}

void Analytics::PageBegin(Text pageName) { Send("页面开始:" + pageName, "beginPage", pageName); }
void Analytics::PageEnd(Text pageName) { Send("页面结束:" + pageName, "endPage", pageName); }

void Analytics::ActivateView(Text sceneName, Text elementName) {
    if (!BasicEntry::IsAndroidPlatform()) return;
    ULog::Info("页面统计：" + sceneName);
    // A report about an element leaves lastViewName alone, so ReSubmitActivateView later repeats
    // the page, not the element. The log line is already written above, hence the "" for Send.
    if (!elementName.empty()) return Send("", "viewActivating", sceneName, elementName);
    lastViewName = sceneName;
    Send("", "viewActivating", sceneName);
}
void Analytics::ReSubmitActivateView() {
    // Passes a copy because ActivateView assigns its parameter to lastViewName, and the two would
    // otherwise be the same string. Before the first page is reported, nothing happens.
    if (!lastViewName.empty()) ActivateView(std::string(lastViewName));
}

std::string Analytics::GetAgeString6() {
    if (!ParentCenterData::IsBirthdaySet()) return "未设置";
    int age = ParentCenterData::BabyAge();
    return (age <= 6 ? std::to_string(age) : "6+") + "岁";
}

}  // namespace quillo
