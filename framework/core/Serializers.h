#pragma once

#include <optional>
#include <sstream>
#include <string>
#include <string_view>

#include "base/Files.h"
#include "base/Log.h"
#include "base/Text.h"
#include "core/QLFileUtil.h"
#include "data/ObjectStream.h"
#include "data/Xml.h"

namespace quillo {

using namespace engine;

// Returns the result of `work`. If `work` throws, logs the exception and returns null.
template <class Work> auto Logged(Work work) -> std::optional<decltype(work())> {
    try {
        return work();
    } catch (const std::exception& exception) {
        engineLog.Exception(exception);
        return {};
    }
}

// Reads and writes values in .NET's binary format (MS-NRBF). ObjectStream lists the supported types. Failures are logged and
// return null. Writing to an empty path does nothing. Reading a missing file returns null.
struct BinaryUtility {
    static std::optional<std::string> SerializeBinary(const Any& o) {
        return Logged([&] { return ObjectStream::Write(o); });
    }
    static void SerializeBinary(const std::string& path, const Any& o) {
        if (path.empty()) return;
        if (auto bytes = SerializeBinary(o)) QLFileUtil::WriteAllBytes(path, *bytes);
    }
    template <class T> static std::optional<T> DeserializeBinary(std::string_view bytes) {
        return Logged([&] { return ObjectStream::Read(bytes, ValueOf<T>()).template To<T>(); });
    }
    template <class T> static std::optional<T> DeserializeBinaryFromFile(const std::string& path) {
        if (!IsFile(path)) return {};
        return DeserializeBinary<T>(QLFileUtil::ReadAllBytes(path));
    }
};

// A text stream in UTF-8. `Encoding` is the name of UTF-8 in an XML declaration.
struct Utf8StringWriter : std::ostringstream {
    static constexpr const char* Encoding = "utf-8";
};

// Reads and writes records (types with a Describe function), and lists of records, as XML in UTF-8. Also reads other encodings
// if the text has a byte-order mark. Failures are logged and return null. Writing to an empty path does nothing. Reading a
// missing file returns null.
struct XmlUtility {
    template <class T> static std::optional<std::string> SerializeXml(const T& o) {
        return Logged([&] {
            Utf8StringWriter writer;
            writer << WriteXml(o);
            return std::move(writer).str();
        });
    }
    static void CreateParentDirectory(const std::string& path) { QLFileUtil::CreateParentDirectory(path); }
    template <class T> static void SerializeXmlToFile(const std::string& path, const T& o) {
        if (path.empty()) return;
        if (auto text = SerializeXml(o)) QLFileUtil::WriteAllText(path, *text);
    }
    template <class T> static std::optional<T> DeserializeXml(std::string_view text) {
        return Logged([&] { return ReadXml<T>(DecodeText(std::string(text))); });
    }
    template <class T> static std::optional<T> DeserializeXml(const pugi::xml_node& node) {
        return Logged([&] { return ReadXml<T>(node); });
    }
    template <class T> static std::optional<T> DeserializeXmlFromFile(const std::string& path) {
        if (!IsFile(path)) return {};
        return DeserializeXml<T>(QLFileUtil::ReadAllBytes(path));
    }
};

}  // namespace quillo
