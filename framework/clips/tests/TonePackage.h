/*
 * Builds a throwaway application package on disk for tests. Ship() writes one bundle file and
 * records it in the manifest; Open() then saves the manifest and starts an AssetBundleManager on
 * it. The constructor points the global resources and phone at the package's folder, and the
 * destructor removes the manager and the folder.
 */
#pragma once

#include <unistd.h>

#include <cmath>
#include <filesystem>

#include "assets/AssetBundleManager.h"
#include "assets/FileHelper.h"
#include "base/Text.h"
#include "device/Phone.h"
#include "sound/AudioClip.h"

namespace quillo {

// An application package with pure tones in its bundles. A tone's file holds its frequency in Hz and its length in seconds:
// "500 1".
class TonePackage {
public:
    // The process id keeps test programs that run at the same time out of each other's folders.
    TonePackage() : folder((std::filesystem::temp_directory_path() / ("tones-" + std::to_string(::getpid()))).string()) {
        // Being static, this registers the reader for ".tone" files once per process, however many
        // packages the tests create.
        static bool once = (resources.ReadsBytes<AudioClip>(".tone", Tone), true);
        resources.folder = once ? folder : "";
        phone.SetFolder(folder + "/phone");
    }
    ~TonePackage() {
        if (manager) manager->object->Destroy();
        world.Frame(0.1f);
        std::filesystem::remove_all(folder);
    }

    using Tones = std::vector<std::pair<std::string, std::string>>;
    void Ship(const std::string& name, Tones tones) {    // for example "audio_master/police/voice", {{"ring", "500 1"}}
        auto& record = manifest.Data.AssetBundles[name];
        record = {.AssetBundleName = name, .VersionCode = 1, .IsNative = true, .IsPermanent = true};
        // Renames the tone itself as well, so that the archive packed below and the record use the
        // same path, such as "assets/sfx/a/b.tone".
        for (auto& tone : tones) record.Assets.push_back(tone.first = "assets/" + name + "/" + tone.first + ".tone");
        FileHelper::WriteBytesToFile(Common::GetInitialFileFullName(record.AssetBundleNameWithVersion()),
                                     BundleArchive::Pack(tones));
    }
    void Open() {    // call after all calls of Ship()
        manifest.Save(Common::GetInitialFileFullName(Common::RESOURCES_MANIFEST_FILE_NAME));
        manager = Object::Create("[AssetBundleManager]")->Add<AssetBundleManager>();
        manager->LaunchSync();
    }

    const std::string folder;

private:
    static std::shared_ptr<AudioClip> Tone(std::string bytes) {
        std::vector<std::string> said = Split(bytes, ' ');
        // A text of "500 .1" gives 4800 samples, a tenth of a second.
        std::vector<float> samples(size_t(std::stod(said[1]) * 48000));
        for (size_t i = 0; i < samples.size(); i++)
            samples[i] = 0.4f * float(std::sin(2 * Pi * std::stod(said[0]) * double(i) / 48000));
        return std::make_shared<AudioClip>(1, 48000, samples);
    }

    ResourcesManifest manifest;
    Ref<AssetBundleManager> manager;
};

}  // namespace quillo
