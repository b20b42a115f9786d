#include "shell/Analytics.h"

#include "data/Bytes.h"
#include "device/Phone.h"
#include "shell/QuibAndroid.h"

namespace quillo {
namespace {

std::string Id(const std::string& eventName, bool toHash) { return toHash ? Md5(eventName) : eventName; }

}  // namespace

template <class... Arguments>
void Analytics::Send(const std::string& logged, const char* method, const Arguments&... arguments) {
    try {
        if (BasicEntry::IsAndroidPlatform()) QuibAndroid::CallStatic(method, arguments...);
        if (phone.inEditor) ULog::Info(logged);
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
    }
}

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
