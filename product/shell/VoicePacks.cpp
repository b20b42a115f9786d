/*
 * Finds language packs through the plug-in and brings their voice bundles to the folder from which
 * the game loads them. GetFirstLangPath builds a path for the first pack that the plug-in lists.
 * GetVoiceAssetBundle reads a pack's "config.json", and for each entry copies the file first and
 * changes the manifest afterwards, so the manifest never points to a copy that Fetch reported as
 * failed.
 */
#include "shell/VoicePacks.h"

#include <algorithm>
#include <filesystem>

#include "assets/AssetBundleManager.h"
#include "base/Files.h"
#include "base/Text.h"
#include "bridge/OpenProtocol.h"
#include "core/PathUtil.h"
#include "core/QLFileUtil.h"
#include "core/QLJson.h"

namespace quillo {

std::string GoogleBundleExtensionHelper::GetFirstLangPath(const std::string& originPath) {
    std::vector<std::string> pieces = Split(originPath, '/');
    if (pieces.size() < 2) return "";
    const engine::Data files = OpenProtocol::InvokeDirectly("file/assetsPathFiles").Raw();
    auto pack = std::ranges::find_if(files.Items(), [](const engine::Data& file) {
        return file.Text().find("gbundle#lang_") != std::string::npos;
    });
    if (pack == files.Items().end()) return "";
    // The 6 is the length of "#lang_". From "gbundle#lang_en/x" this leaves "en/x", then "en",
    // which replaces the last piece: "audio/tips/zh" goes to StitchPath as "audio", "tips", "en".
    std::string language = pack->Text().substr(pack->Text().rfind("#lang_") + 6);
    pieces.back() = language.substr(0, language.find('/'));
    std::string path = GoogleBundleExtension::StitchPath(pieces, false);
    ULog::Info("GoogleBundleExtensionHelper:" + path);
    return path;
}

void GoogleVoiceDownload::Data::Describe(Type<Data>& type) {
    type.Field("name", &Data::name);
    type.Field("dest", &Data::dest);
}

namespace {

// Copies the bundle unless a complete copy exists. False if the source is missing.
bool Fetch(const std::string& source, const std::string& target) {
    std::error_code missing;
    auto size = std::filesystem::file_size(source, missing);
    if (missing) return ULog::Error("国际化语言包不存在于:" + source), false;
    // Comparing sizes means that a copy cut short is made again, but changed content of equal size
    // goes unnoticed. `missing` is used anew here and is set when there is no target yet.
    if (std::filesystem::file_size(target, missing) == size && !missing) return ULog::Info("国际话语言包已存在。"), true;
    QLFileUtil::Copy(source, target, true);
    ULog::Info("国际化语言包已成功拷贝至:" + target);
    return true;
}

}  // namespace

void GoogleVoiceDownload::GetVoiceAssetBundle() {
    try {    // a bad pack must not stop the start
        engine::Data answer;
        if (!OpenProtocol::Invoke("business/getSoundPath", {}, answer)) return;
        std::string pack = answer.Text();
        while (pack.ends_with('/')) pack.pop_back();
        if (pack.empty()) return ULog::Info("没有国际化语言包");
        std::string config = PathUtil::Build(pack, "config.json");
        if (!Exists(config)) return ULog::Error("语言配置文件不存在!");
        for (const Data& entry : QLJson::Deserialize(ReadFile(config)).AsArray<Data>()) {
            // A pack "x/en" and the folder "tips" give "audio_master/tips/en". The pack's name is
            // what follows the last slash, so trailing slashes had to go first.
            std::string bundle = PathUtil::Build("audio_master", entry.dest, pack.substr(pack.rfind('/') + 1));
            std::string source = FileWithin(pack, entry.name);
            std::string target = FileWithin(PathUtil::Build(Common::PATH(), "audio_master"), entry.dest + "/" + entry.name);
            ULog::Info("目标assetbundle:" + bundle);
            ULog::Info("目标assetbundle路径:" + target);
            // A bad entry is skipped and the rest go on. Fetch also returns true for a copy made
            // earlier, so its manifest entry is still changed below.
            if (source.empty() || target.empty() || !Fetch(source, target) || !AssetBundleManager::Ins()) continue;
            if (auto known = AssetBundleManager::Ins()->Manifest().Data.AssetBundles.Find(bundle)) known->IsNative = false;
        }
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
    }
}

}  // namespace quillo
