#include "downloads/KeyValueList.h"

#include "data/Resources.h"
#include "world/Scene.h"

namespace quillo {

void KeyValueItem::Describe(Type<KeyValueItem>& type) {
    type.Field("key", &KeyValueItem::key);
    type.Field("value", &KeyValueItem::value);
}
void KeyValueList::Describe(Type<KeyValueList>& type) { type.Needs("items", &KeyValueList::items); }

void KeyValueList::OnCreated() {
    dictionary.emplace();
    for (const KeyValueItem& item : items) (*dictionary)[item.key] = item.value;
}

std::string KeyValueList::GetValue(const std::string& key, const std::string& defaultValue) {
    if (!dictionary) resources.Need<Template>("RequestDownload")->Make();
    if (!dictionary) throw InvalidOperationException("the template RequestDownload has no KeyValueList");
    auto found = dictionary->find(key);
    return found == dictionary->end() ? defaultValue : found->second;
}

}  // namespace quillo
