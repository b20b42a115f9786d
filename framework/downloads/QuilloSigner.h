#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "assets/WebFetch.h"
#include "data/Bytes.h"

namespace quillo {

// The domains for downloads, in order of preference.
struct DomainItemData {
    std::vector<std::string> domains;
};
struct DomainJsonData {
    DomainJsonData() = default;
    explicit DomainJsonData(const std::string& json);
    std::optional<DomainItemData> datas;    // null if the text has no list of domains
};

// The addresses of the download servers, and signed requests to them. The addresses are in "velmo.cfg", the keys in
// KeyValueList. Keys and signatures are never logged.
struct QuilloSigner {
    static std::string getDomainUrl();           // URL of the service that returns the main domain
    static std::string getResRealUrl();          // URL of the service that returns a resource's address, see Encrypt
    static std::string getStandbyDomainUrl();    // URL of the service that returns the backup domains
    static std::string getDomainJsonUrl();       // URL of the file with the list of domains
    static std::string CommonMidUrl();           // path of the packages' icons on a domain

    static constexpr size_t LargestReply = 1 << 20;    // most bytes that a server's reply may have

    static std::string NowStandbyDomainUrl();    // the current domain; saved between launches
    static void NowStandbyDomainUrl(const std::string& domain);
    inline static DomainJsonData jsonData;       // the list of domains, once DomainManager has loaded it

    // Signs a request to getResRealUrl for `resourcePath`. Returns the request's address, which is valid for `seconds`. Also
    // returns the three parameters in the address.
    static std::string Encrypt(const std::string& resourcePath, std::string& accessKey, uint64_t& expires, std::string& signature,
                               int seconds);
    static bool Decrypt(const std::string& message);    // true if `message` is an address signed with the secret key

    // Computes the signature of a text. The server must use the same function.
    inline static std::function<std::string(const std::string& key, const std::string& text)> Seal = Hmac;

    using Request = std::shared_ptr<WebRequest>;
    // Ask the server for the address of a resource. CreateWWW returns the running request. GetTrueUrl blocks and returns the
    // address, or "" if the server has none; throws if no answer arrives.
    static Request CreateWWW(const std::string& resourcePath, int seconds);
    static std::string GetTrueUrl(const std::string& resourcePath, int seconds);
    // Start requests for the main domain and for the backup domains.
    static Request GetDomainUrl();
    static Request GetStandbyDomainUrl();

    static Data FirstOf(const std::string& reply);    // the first entry of the list "data" in a JSON reply; null if empty
};

}  // namespace quillo
