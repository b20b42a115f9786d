#include "bridge/OpenProtocol.h"

#include "bridge/QuibAndroid.h"
#include "data/Json.h"

namespace quillo {

bool OpenProtocol::Invoke(std::string url, const Data& keyValueObject, Data& data) {
    data = {};
    if (url.empty()) return ULog::Error("url is empty"), false;
    if (!url.starts_with("quillo://")) url = "quillo://" + url;
    ULog::Info(url);
    std::string reply = QuibAndroid::OpenProtocol(keyValueObject.IsNull() ? url : url + "?" + WriteJson(keyValueObject));
    if (reply.empty()) return ULog::Error("应用层openprotocol接口返回有误！"), false;
    try {
        Data answer = ParseJson(reply);
        auto member = [&](const char* name, const char* lower) -> const Data& { return answer.Has(name) ? answer[name] : answer[lower]; };
        if (member("Status", "status").Integer() != 1) return false;
        const std::string& text = member("Data", "data").Text();
        if (!text.empty()) data = ParseJson(text);
        return true;
    } catch (const std::exception& exception) {    // no JSON: as good as no answer
        ULog::Exception(exception);
        return false;
    }
}
bool OpenProtocol::Invoke(const std::string& url, const Data& keyValueObject) {
    Data none;
    return Invoke(url, keyValueObject, none);
}
Data OpenProtocol::InvokeDirectly(const std::string& url, const Data& keyValueObject) {
    Data data;
    return Invoke(url, keyValueObject, data) ? data : Data();
}

}  // namespace quillo
