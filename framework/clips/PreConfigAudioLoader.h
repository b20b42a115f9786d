#pragma once

#include "clips/AudioLoaders.h"
#include "core/Singletons.h"
#include "world/Scene.h"

namespace quillo {

struct AudioDataDetail {
    std::string key;
    std::shared_ptr<AudioClip> val;
    static void Describe(Type<AudioDataDetail>& type);
};
struct AudioDataDetailCollection {
    std::string lang;
    std::vector<AudioDataDetail> clips;
    std::shared_ptr<AudioClip> GetClip(const std::string& key) const;    // null if not found
    static void Describe(Type<AudioDataDetailCollection>& type);
};

// A table of clips, with one list for all languages or one list per language.
class AudioDataset : public Table {
public:
    std::string id;
    bool isLocalizedDataset = false;
    std::vector<AudioDataDetailCollection> dataset;
    std::shared_ptr<AudioClip> GetClip(const std::string& key) const;    // for tables with one list; null if not found
    static void Describe(Type<AudioDataset>& type);
};

// Holds a scene's tables for PreConfigAudioLoader. A new instance replaces the old one.
class AudioMasterConfigLoader : public MonoSingleton<AudioMasterConfigLoader> {
public:
    bool dontDestroySceneObject = false;    // true: the object stays when the scene changes
    std::vector<std::shared_ptr<AudioDataset>> datasets;
    const std::vector<std::shared_ptr<AudioDataset>>& Datasets() const { return datasets; }
    std::shared_ptr<AudioDataset> Find(const std::string& id) const;    // null if not found
    static void Describe(Type<AudioMasterConfigLoader>& type);

protected:
    bool OverrideWhenMultiple() const override { return true; }
    void OnAwake() override { if (dontDestroySceneObject) object->KeepAcrossScenes(); }
};

// Loads clips from the tables of AudioMasterConfigLoader. A key is "dataset/clip", or only "clip" if there is just one table.
// 不支持合包功能，未来不会再改进此类，请谨慎使用
class PreConfigAudioLoader : public QuibAudioLoaderBase {
public:
    std::shared_ptr<AudioClip> LoadAudio(const std::string& key, const std::string& lang) override;
    bool CheckIsLocalizedAudio(const std::string& key) override;
};

}  // namespace quillo
