#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "world/Component.h"

namespace quillo {

using namespace engine;

struct KeyValueItem {
    std::string key, value;
    static void Describe(Type<KeyValueItem>& type);
};

// The secret keys for requests to the download servers. They are not in the code, but in the content's template
// "RequestDownload".
class KeyValueList : public Component {
public:
    // Returns `defaultValue` if the list lacks the key. Throws if the template or its KeyValueList is missing.
    static std::string GetValue(const std::string& key, const std::string& defaultValue = "");

    void OnCreated() override;
    static void Describe(Type<KeyValueList>& type);

private:
    std::vector<KeyValueItem> items;
    // The items of the KeyValueList that was created last.
    inline static std::optional<std::map<std::string, std::string>> dictionary;
};

}  // namespace quillo
