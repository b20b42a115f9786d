/*
 * Looks up audio clips in tables that an AudioMasterConfigLoader in the scene holds. LoadAudio()
 * and CheckIsLocalizedAudio() both start with DatasetOf(), which asks the singleton for its tables
 * on every call, so a changed list of tables takes effect at once. In a localized table the list
 * of the wanted language is searched, in a plain one the first list. A lookup that fails at any
 * stage gives null or false.
 */
#include "clips/PreConfigAudioLoader.h"

#include <algorithm>

#include "base/Text.h"

namespace quillo {

void AudioDataDetail::Describe(Type<AudioDataDetail>& type) {
    type.Field("key", &AudioDataDetail::key);
    type.Field("val", &AudioDataDetail::val);
}
void AudioDataDetailCollection::Describe(Type<AudioDataDetailCollection>& type) {
    type.Field("lang", &AudioDataDetailCollection::lang);
    type.Field("clips", &AudioDataDetailCollection::clips);
}
void AudioDataset::Describe(Type<AudioDataset>& type) {
    type.Base<Table>();
    type.Field("id", &AudioDataset::id);
    type.Field("isLocalizedDataset", &AudioDataset::isLocalizedDataset);
    type.Field("dataset", &AudioDataset::dataset);
}
void AudioMasterConfigLoader::Describe(Type<AudioMasterConfigLoader>& type) {
    type.Order(-9000);
    type.Field("dontDestroySceneObject", &AudioMasterConfigLoader::dontDestroySceneObject);
    type.Field("datasets", &AudioMasterConfigLoader::datasets);
}

std::shared_ptr<AudioClip> AudioDataDetailCollection::GetClip(const std::string& key) const {
    auto found = std::ranges::find(clips, key, &AudioDataDetail::key);
    return found == clips.end() ? nullptr : found->val;
}

std::shared_ptr<AudioClip> AudioDataset::GetClip(const std::string& key) const {
    // Only the first list counts, so a plain table must keep all its clips there.
    return dataset.empty() ? nullptr : dataset[0].GetClip(key);
}

std::shared_ptr<AudioDataset> AudioMasterConfigLoader::Find(const std::string& id) const {
    auto found = std::ranges::find_if(datasets, [&](const auto& dataset) { return dataset && dataset->id == id; });
    return found == datasets.end() ? nullptr : *found;
}

// Splits a key into its table and the clip's key there. Null if not found.
static std::shared_ptr<AudioDataset> DatasetOf(const std::string& key, std::string& clip) {
    auto loader = AudioMasterConfigLoader::Ins();
    std::vector<std::string> parts = Split(key, '/');
    // Dropping empty parts makes "/bells//ding" the same key as "bells/ding".
    std::erase(parts, "");
    if (!loader || parts.empty()) return nullptr;
    // Parts after the second are ignored: "bells/ding/low" asks for the clip "ding" of the table
    // "bells".
    if (parts.size() > 1) return clip = parts[1], loader->Find(parts[0]);
    return clip = parts[0], loader->datasets.size() == 1 ? loader->datasets[0] : nullptr;
}

std::shared_ptr<AudioClip> PreConfigAudioLoader::LoadAudio(const std::string& key, const std::string& lang) {
    std::string clip;
    auto dataset = DatasetOf(key, clip);
    if (!dataset || !dataset->isLocalizedDataset) return dataset ? dataset->GetClip(clip) : nullptr;
    // The language must match exactly; no other language is tried at this level.
    auto spoken = std::ranges::find(dataset->dataset, lang, &AudioDataDetailCollection::lang);
    return spoken == dataset->dataset.end() ? nullptr : spoken->GetClip(clip);
}

bool PreConfigAudioLoader::CheckIsLocalizedAudio(const std::string& key) {
    std::string clip;
    auto dataset = DatasetOf(key, clip);
    return dataset && dataset->isLocalizedDataset;
}

}  // namespace quillo
