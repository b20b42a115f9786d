#include "shell/Analytics.h"

#include "base/Text.h"
#include "bridge/ParentCenterData.h"
#include "data/Bytes.h"
#include "data/Json.h"

namespace quillo {
namespace {

std::string Id(const std::string& eventName, bool toHash) { return toHash ? Md5(eventName) : eventName; }

}  // namespace

void Analytics::Event(const std::string& eventName, bool toHash, bool) {
    std::string id = Id(eventName, toHash);
    Send(id, "sendEventUMeng", id);
}
void Analytics::Event(const std::string& eventName, const std::string& label, bool toHash, bool isZephra) {
    ULog::Info(eventName);
    std::string id = Id(eventName, toHash);
    Send(id, "sendEventUMeng", id, label, isZephra);
}
void Analytics::Event(const std::string& eventName, const std::string& key, const std::string& value, bool toHash, bool isZephra) {
    std::string id = Id(eventName, toHash);
    Send(id, "sendEventWithMap", id, key, value, isZephra);
}
void Analytics::Event(const std::string& eventName, const Attributes& attributes, bool toHash, bool isZephra) {
    std::string id = Id(eventName, toHash);
    if (!phone.inEditor)
        for (const auto& [key, value] : attributes) Event(id, key, value, false, isZephra);
}
void Analytics::Event(const std::string& eventName, const Attributes& attributes, int value, bool toHash) {
    std::string id = Id(eventName, toHash);
    Send(id + ":" + std::to_string(value) + "\t\n", "sendEventUMeng", id, attributes, value);
}

void Analytics::EventWithDic(const std::string& eventName, const Data& attributes) {
    std::string json = WriteJson(attributes);
    if (BasicEntry::IsAndroidPlatform()) QuibAndroid::CallStatic("sendEventUMengWithJson", eventName, json);
}
void Analytics::EventBegin(const std::string& eventName, bool toHash, const std::string& key, const std::string& value) {
    std::string id = Id(eventName, toHash);
    Send("事件开始(" + id + ")", "onEventBegin", id, key, value);
}
void Analytics::EventEnd(const std::string& eventName, bool toHash, const std::string& key, const std::string& value) {
    std::string id = Id(eventName, toHash);
    Send("事件结束(" + id + ")", "onEventEnd", id, key, value);
}
void Analytics::EventDuration(const std::string& eventName, const std::string& label, int milliseconds, bool toHash) {
    std::string id = Id(eventName, toHash);
    Send("事件时长(" + id + ":" + std::to_string(milliseconds) + ")", "sendDurationUMeng", id, label, milliseconds);
}

void Analytics::Pay(float cash, int source, float coin) {
    Send("充值(ID:" + std::to_string(source) + ",消费金额:" + ToText(cash) + ",虚拟币:" + ToText(coin) + ")", "ugPay", cash, coin, source);
}
void Analytics::Buy(const std::string& item, int amount, float price) {
    Send("购买道具(ID:" + item + ",数量:" + std::to_string(amount) + ",单价:" + ToText(price) + ")", "ugBuy", item, amount, price);
}
void Analytics::Use(const std::string& item, int amount, float price) {
    Send("使用道具(ID:" + item + ",数量:" + std::to_string(amount) + ",单价:" + ToText(price) + ")", "ugUse", item, amount, price);
}
void Analytics::Bonus(float coin, int source) {
    Send("金币来源(来源方式:" + std::to_string(source) + ",数量:" + ToText(coin) + ")", "ugBonus", coin, source);
}
void Analytics::Bonus(const std::string& item, int amount, float price, int source) {
    Send("道具来源(名称:" + item + ",数量:" + std::to_string(amount) + ",单价:" + ToText(price) + ",奖励方式:" + std::to_string(source) + ")",
         "ugBonus", item, amount, price, source);
}
void Analytics::StartTrackMap(const std::string& str1, const std::string& dictkey, const std::string& dictvalue) {
    Send("Zephra(" + str1 + ")", "startTrackMap", str1, WriteJson(Data::Map{{dictkey, dictvalue}}));
}
void Analytics::StartTrackMap(const std::string& str1, const std::string& str2, const std::string& dictkey, const std::string& dictvalue) {
    Send("Zephra(" + str1 + ")", "startTrackMap", str1, str2, WriteJson(Data::Map{{dictkey, dictvalue}}));
}

void Analytics::PageBegin(const std::string& pageName) { Send("页面开始:" + pageName, "beginPage", pageName); }
void Analytics::PageEnd(const std::string& pageName) { Send("页面结束:" + pageName, "endPage", pageName); }

void Analytics::ActivateView(const std::string& sceneName, const std::string& elementName) {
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
