/*
 * Turns file bytes into typed records, and records into JSON text or files. A read passes through
 * BytesOf, TextOf and the parser that Reader chooses; the first two turn a failure into an empty
 * string, which ends the read before parsing.
 */
#include "assets/AssetBundleJson.h"

#include "assets/FileHelper.h"
#include "base/Files.h"
#include "base/Text.h"
#include "core/QLJson.h"
#include "core/ReflectionUtil.h"
#include "data/Bytes.h"

namespace quillo {

void DefaultAssetBundleJsonReader::Describe(Type<DefaultAssetBundleJsonReader>& type) {
    type.FullName("Quillo.Velmo.AssetBundleManager.DefaultAssetBundleJsonReader");
    type.Base<IAssetBundleJsonReader>();
}

Any DefaultAssetBundleJsonReader::Read(const ValueType& type, const std::string& json) {
    try {
        QLJsonObject read = QLJson::Deserialize(json);
        // Valid JSON that is not an object, such as [1], gives an empty value without a log entry.
        return read.IsDictionary() ? read.To(type) : Any();
    } catch (const std::exception& exception) {
        engineLog.Exception(exception);
        return {};
    }
}

IAssetBundleJsonReader& AssetBundleJsonReader::Reader() {
    // The search runs once, on the first call. If it finds several other subclasses, the last one
    // wins.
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
        // Data that starts with the gzip bytes 1f 8b is unpacked with a limit of 64 << 20 =
        // 67,108,864 bytes.
        return DecodeText(bytes.starts_with("\x1f\x8b") ? Gunzip(bytes, LongestText) : bytes);
    } catch (const std::exception& exception) {
        engineLog.Error(exception.what());
        return "";
    }
}

bool AssetBundleJsonWriter::WriteToString(const QLJsonObject& record, std::string& text) {
    text = QLJson::Serialize(record);
    return true;
}

bool AssetBundleJsonWriter::WriteToFile(const QLJsonObject& record, const std::string& fileName) {
    try {
        std::string text;
        // Serializes before the file is touched, so a failure here leaves the old file as it was.
        WriteToString(record, text);
        FileHelper::WriteTextToFile(fileName, text);
        return true;
    } catch (const std::exception& exception) {
        engineLog.Error(exception.what());
        return false;
    }
}

}  // namespace quillo
