/*
 * Sends requests to the phone as URLs and unpacks the JSON replies. The other functions build on
 * the Invoke with three parameters, which turns its failures into false and null data, so callers
 * need not catch exceptions from the exchange.
 */
#include "bridge/OpenProtocol.h"

#include "bridge/QuibAndroid.h"
#include "core/QLJson.h"
#include "data/Json.h"

namespace quillo {

// Properties, because the reply's names may begin with a small letter.
void OpenProtocolReturnData::Describe(Type<OpenProtocolReturnData>& type) {
    using T = OpenProtocolReturnData;
    type.Property("Status", &T::Status, [](T& reply, int status) { reply.Status = status; });
    type.Property("Message", &T::Message, [](T& reply, const std::string& message) { reply.Message = message; });
    type.Property("Data", &T::Data, [](T& reply, const std::string& data) { reply.Data = data; });
}

bool OpenProtocol::Invoke(std::string url, const Data& keyValueObject, Data& data) {
    // Cleared first, so that a failure can't leave an older result with the caller.
    data = {};
    if (url.empty()) return ULog::Error("url is empty"), false;
    if (!url.starts_with("quillo://")) url = "quillo://" + url;
    // Logs only the part before "?", since the parameters may be private; those in keyValueObject
    // are appended after this.
    ULog::Info(url.substr(0, url.find('?')));
    try {
        if (!keyValueObject.IsNull()) url += "?" + WriteJson(keyValueObject);
        QLJsonObject answer = QLJson::Deserialize(QuibAndroid::OpenProtocol(url));
        if (!answer.IsDictionary()) throw FormatException("the phone's reply must be a JSON object");
        auto said = answer.To<OpenProtocolReturnData>();
        // Data is JSON text inside the JSON reply, so it is parsed a second time: a Data text of
        // "true" becomes the value true. Bad text throws, and data stays null.
        if (said.Status == 1) data = QLJson::Deserialize(said.Data).Raw();
        return said.Status == 1;
    } catch (const std::exception&) {    // its message may contain data of the child
        return ULog::Error("应用层openprotocol接口返回有误！"), false;
    }
}
bool OpenProtocol::Invoke(const std::string& url, const Data& keyValueObject) {
    Data none;
    return Invoke(url, keyValueObject, none);
}
QLJsonObject OpenProtocol::InvokeDirectly(const std::string& url, const Data& keyValueObject) {
    Data data;
    // A failed request and a successful one with null data look the same to the caller.
    return Invoke(url, keyValueObject, data) ? data : Data();
}
Data OpenProtocol::InvokeForMembers(const std::string& url) {
    Data data = InvokeDirectly(url).Raw();
    try {
        while (data.IsText()) data = QLJson::DeserializeWithoutWrapper(data.Text());    // each is shorter than the last
    } catch (const std::exception&) {    // its message may contain account data
        return {};
    }
    // Callers look up members, so a number or a list is turned into null.
    return data.IsMap() ? data : Data();
}

}  // namespace quillo
