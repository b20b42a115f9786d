#include "shell/Analytics.h"

#include "bridge/ParentCenterData.h"
#include "data/Bytes.h"
#include "data/Json.h"

namespace quillo {
namespace {

std::string Id(const std::string& eventName, bool toHash) { return toHash ? Md5(eventName) : eventName; }

}  // namespace

void Analytics::Event(Text eventName, Flag toHash, Flag) {
    std::string id = Id(eventName, toHash);
    Send(id, "sendEventUMeng", id);
}
void Analytics::Event(Text eventName, Text label, Flag toHash, Flag isZephra) {
    ULog::Info(eventName);
    std::string id = Id(eventName, toHash);
    Send(id, "sendEventUMeng", id, label, bool(isZephra));
}
void Analytics::Event(Text eventName, Text key, Text value, Flag toHash, Flag isZephra) {
    std::string id = Id(eventName, toHash);
    Send(id, "sendEventWithMap", id, key, value, bool(isZephra));
}
void Analytics::Event(Text eventName, const Attributes& attributes, Flag toHash, Flag isZephra) {
    std::string id = Id(eventName, toHash);
    if (!phone.inEditor)
        for (const auto& [key, value] : attributes) Event(id, key, value, false, isZephra);
}
void Analytics::Event(Text eventName, const Attributes& attributes, Exactly<int> value, Flag toHash) {
    std::string id = Id(eventName, toHash);
    Send(id + ":" + std::to_string(value) + "\t\n", "sendEventUMeng", id, attributes, int(value));
}

void Analytics::EventWithDic(Text eventName, const Data& attributes) {
    std::string json = WriteJson(attributes);
    if (BasicEntry::IsAndroidPlatform()) QuibAndroid::CallStatic("sendEventUMengWithJson", eventName, json);
}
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

void Analytics::Pay(float cash, int source, float coin) {
    Send(fmt::format("充值(ID:{},消费金额:{},虚拟币:{})", source, cash, coin), "ugPay", cash, coin, source);
}
void Analytics::Buy(Text item, int amount, float price) {
    Send(fmt::format("购买道具(ID:{},数量:{},单价:{})", item, amount, price), "ugBuy", item, amount, price);
}
void Analytics::Use(Text item, int amount, float price) {
    Send(fmt::format("使用道具(ID:{},数量:{},单价:{})", item, amount, price), "ugUse", item, amount, price);
}
void Analytics::Bonus(float coin, int source) {
    Send(fmt::format("金币来源(来源方式:{},数量:{})", source, coin), "ugBonus", coin, source);
}
void Analytics::Bonus(Text item, int amount, float price, int source) {
    std::string logged = fmt::format("道具来源(名称:{},数量:{},单价:{},奖励方式:{})", item, amount, price, source);
    Send(logged, "ugBonus", item, amount, price, source);
}
void Analytics::StartTrackMap(Text str1, Text dictkey, Text dictvalue) {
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
    if (!elementName.empty()) return Send("", "viewActivating", sceneName, elementName);
    lastViewName = sceneName;
    Send("", "viewActivating", sceneName);
}
void Analytics::ReSubmitActivateView() {
    if (!lastViewName.empty()) ActivateView(std::string(lastViewName));
}

std::string Analytics::GetAgeString6() {
    if (!ParentCenterData::IsBirthdaySet()) return "未设置";
    int age = ParentCenterData::BabyAge();
    return (age <= 6 ? std::to_string(age) : "6+") + "岁";
}

}  // namespace quillo
