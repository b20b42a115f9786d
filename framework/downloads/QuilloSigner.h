#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "assets/WebFetch.h"
#include "data/Bytes.h"

namespace quillo {

// The domains from which bundles may be fetched, in order of preference. A reply without a list of them has no data.
struct DomainItemData {
    std::vector<std::string> domains;
};
struct DomainJsonData {
    DomainJsonData() = default;
    explicit DomainJsonData(const std::string& json);
    std::optional<DomainItemData> datas;
};

// The servers of the downloads, and the requests that they only answer when they are signed. Where they are says "velmo.cfg";
// the keys stand in the content. Neither keys nor signatures go to the log.
struct QuilloSigner {
    static std::string getDomainUrl();           // tells the main domain,
    static std::string getResRealUrl();          // a folder's real path, if asked with a signature,
    static std::string getStandbyDomainUrl();    // the backup domains,
    static std::string getDomainJsonUrl();       // all domains
    static std::string CommonMidUrl();           // of the packages' icons, below a domain

    static constexpr size_t LargestReply = 1 << 20;    // bytes that any of these may send

    static std::string NowStandbyDomainUrl();    // the domain in use; kept from start to start
    static void NowStandbyDomainUrl(const std::string& domain);
    inline static DomainJsonData jsonData;

    // Signs a path for so many seconds from now. Gives the address that asks for it.
    static std::string Encrypt(const std::string& resourcePath, std::string& accessKey, uint64_t& expires, std::string& signature,
                               int seconds);
    static bool Decrypt(const std::string& message);    // whether such an address was signed with our key

    // What only who knows the key can make of a text. The service must do the same.
    inline static std::function<std::string(const std::string& key, const std::string& text)> Seal = Hmac;

    using Request = std::shared_ptr<WebRequest>;
    static Request CreateWWW(const std::string& resourcePath, int seconds);
    static std::string GetTrueUrl(const std::string& resourcePath, int seconds);    // waits for the answer; "" when it is none
    static Request GetDomainUrl();
    static Request GetStandbyDomainUrl();

    static Data FirstOf(const std::string& reply);    // the services answer with a list in "data"; nothing when it is empty
};

}  // namespace quillo
