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
    try {
        Data answer = ParseJson(reply);
        const Data& status = answer.Has("Status") ? answer["Status"] : answer["status"];
        const Data& text = answer.Has("Data") ? answer["Data"] : answer["data"];
        if (status.Integer() != 1) return false;
        if (!text.Text().empty()) data = ParseJson(text.Text());
        return true;
    } catch (const std::exception&) {    // no answer, or no JSON; what it says may tell of the child
        return ULog::Error("应用层openprotocol接口返回有误！"), false;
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
