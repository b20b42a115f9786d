#pragma once

#include <string>

#include "core/QLJson.h"
#include "core/Serializers.h"

namespace quillo {

// Parses JSON into a record of the given type. Returns an empty value if the text is invalid. AssetBundleJsonReader uses
// DefaultAssetBundleJsonReader, unless the app registers another subclass.
class IAssetBundleJsonReader {
public:
    virtual ~IAssetBundleJsonReader() = default;
    virtual Any Read(const ValueType& type, const std::string& json) = 0;
};
class DefaultAssetBundleJsonReader : public IAssetBundleJsonReader {
public:
    Any Read(const ValueType& type, const std::string& json) override;
    static void Describe(Type<DefaultAssetBundleJsonReader>& type);
};

// Reads JSON files of the bundle system, such as manifests, on any thread. On failure the functions return false and leave
// `data` unchanged.
class AssetBundleJsonReader {
public:
    template <class T> static bool ReadFromFile(T& data, const std::string& fileName) {
        return ReadFromBytes(data, BytesOf(fileName));
    }
    template <class T> static bool ReadFromBytes(T& data, const std::string& bytes) {
        return ReadFromString(data, TextOf(bytes));
    }
    template <class T> static bool ReadFromString(T& data, const std::string& text) {
        Any read = text.empty() ? Any() : Reader().Read(ValueOf<T>(), text);
        if (auto record = read.As<T>()) return data = *record, true;
        return false;
    }

private:
    static std::string BytesOf(const std::string& fileName);    // "" if the file cannot be read
    static std::string TextOf(const std::string& bytes);        // unpacks gzip; "" if damaged
    static IAssetBundleJsonReader& Reader();
};

// Like AssetBundleJsonReader, but always parses with QLJson, even if the app has registered its own parser. Logs failures,
// with the text.
struct PlainJsonReader {
    template <class T> static bool ReadFromFile(T& data, const std::string& fileName) {
        return ReadFromString(data, Logged([&] { return QLFileUtil::LoadTextFile(fileName); }).value_or(""));
    }
    template <class T> static bool ReadFromString(T& data, const std::string& text) {
        if (text.empty()) return false;
        try {
            const QLJsonObject read = QLJson::Deserialize(text);
            if (!read.IsDictionary()) throw FormatException("the text is not a JSON object");
            data = read.To(ValueOf<T>()).template To<T>();
            return true;
        } catch (const std::exception& exception) {
            engineLog.Error(text);
            engineLog.Exception(exception);
            return false;
        }
    }
};

// Writes JSON files of the bundle system. Failures are logged.
struct AssetBundleJsonWriter {
    static bool WriteToString(const QLJsonObject& record, std::string& text);
    static bool WriteToFile(const QLJsonObject& record, const std::string& fileName);
};

}  // namespace quillo
