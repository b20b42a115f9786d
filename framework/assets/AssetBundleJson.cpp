#include "assets/AssetBundleJson.h"

#include "assets/FileHelper.h"
#include "base/Files.h"
#include "base/Text.h"
#include "core/ReflectionUtil.h"
#include "data/Bytes.h"
#include "data/Json.h"

namespace quillo {

void DefaultAssetBundleJsonReader::Describe(Type<DefaultAssetBundleJsonReader>& type) {
    type.FullName("Quillo.Velmo.AssetBundleManager.DefaultAssetBundleJsonReader");
    type.Base<IAssetBundleJsonReader>();
}

std::shared_ptr<void> DefaultAssetBundleJsonReader::Read(const ValueType& type, const std::string& json) {
    try {
        engine::Data parsed = ParseJson(json);
        if (!parsed.IsMap()) return nullptr;
        auto record = type.make();
        type.read(parsed, record.get(), nullptr);
        return record;
    } catch (const std::exception& exception) {
        engineLog.Error(exception.what());
        return nullptr;
    }
}

IAssetBundleJsonReader& AssetBundleJsonReader::Reader() {
    static const std::shared_ptr<IAssetBundleJsonReader> reader = [] {
        std::shared_ptr<IAssetBundleJsonReader> chosen = std::make_shared<DefaultAssetBundleJsonReader>();
        for (const auto& found : ReflectionUtil::FindSubClassesInAllAssemblies<IAssetBundleJsonReader>())
            if (!found.type->Is<DefaultAssetBundleJsonReader>()) chosen = found.instance;
        return chosen;
    }();
    return *reader;
}

std::string AssetBundleJsonReader::BytesOf(const std::string& fileName) {
    try {
        return ReadFile(fileName);
    } catch (const std::exception&) {
        return "";
    }
}

std::string AssetBundleJsonReader::TextOf(const std::string& bytes) {
    constexpr size_t LongestText = 64 << 20;
    try {
        return DecodeText(bytes.starts_with("\x1f\x8b") ? Gunzip(bytes, LongestText) : bytes);
    } catch (const std::exception& exception) {
        engineLog.Error(exception.what());
        return "";
    }
}

bool AssetBundleJsonWriter::WriteToFile(const ValueType& type, const void* data, const std::string& fileName) {
    try {
        FileHelper::WriteTextToFile(fileName, WriteJson(type.write(data)));
        return true;
    } catch (const std::exception& exception) {
        engineLog.Error(exception.what());
        return false;
    }
}

}  // namespace quillo
