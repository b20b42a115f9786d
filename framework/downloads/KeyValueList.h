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

// The servers' keys. They are in the content, in the template "RequestDownload", not in the code.
class KeyValueList : public Component {
public:
    static std::string GetValue(const std::string& key, const std::string& defaultValue = "");    // throws without the template

    void OnCreated() override;
    static void Describe(Type<KeyValueList>& type);

private:
    std::vector<KeyValueItem> items;
    inline static std::optional<std::map<std::string, std::string>> dictionary;    // of the last one that was created
};

}  // namespace quillo
