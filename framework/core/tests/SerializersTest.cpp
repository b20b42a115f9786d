#include "core/Serializers.h"

#include <gmock/gmock.h>

#include <unistd.h>

#include <filesystem>

using namespace quillo;
using testing::HasSubstr;
using testing::Optional;
namespace fs = std::filesystem;

namespace {

struct Hat {
    std::string name;
    static void Describe(Type<Hat>& type) { type.Field("name", &Hat::name); }
};

TEST(SerializersTest, FilesAreReadBackAndFailuresLogged) {
    engineLog.printing = false;
    const std::string folder = fs::temp_directory_path() / ("serializers-" + std::to_string(getpid()));
    const std::string file = folder + "/new/file";
    const int faults = engineLog.Faults();
    EXPECT_FALSE(BinaryUtility::DeserializeBinaryFromFile<std::string>(file));
    EXPECT_FALSE(XmlUtility::DeserializeXmlFromFile<Hat>(file));
    BinaryUtility::SerializeBinary("", std::string("塔维"));
    XmlUtility::SerializeXmlToFile("", Hat());

    BinaryUtility::SerializeBinary(file, std::string("塔维"));
    EXPECT_THAT(BinaryUtility::DeserializeBinaryFromFile<std::string>(file), Optional(std::string("塔维")));
    EXPECT_EQ(engineLog.Faults(), faults);
    EXPECT_FALSE(BinaryUtility::DeserializeBinaryFromFile<ObjectStream::Table>(file));
    EXPECT_FALSE(XmlUtility::DeserializeXmlFromFile<Hat>(file));
    BinaryUtility::SerializeBinary(file, std::vector{Vec3(1)});    // the old file stays
    EXPECT_EQ(engineLog.Faults(), faults + 3);
    EXPECT_TRUE(BinaryUtility::DeserializeBinaryFromFile<std::string>(file));

    BinaryUtility::SerializeBinary(file, Hat{"塔维"});
    EXPECT_EQ(BinaryUtility::DeserializeBinaryFromFile<Hat>(file)->name, "塔维");
    XmlUtility::SerializeXmlToFile(file, Hat{"塔维"});
    EXPECT_EQ(XmlUtility::DeserializeXmlFromFile<Hat>(file)->name, "塔维");
    fs::remove_all(folder);
}

TEST(SerializersTest, ByteOrderMarkSelectsTheEncoding) {
    using namespace std::string_literals;
    const std::string wide = "\xFF\xFE<\0H\0a\0t\0>\0<\0n\0a\0m\0e\0>\0\x54\x58<\0/\0n\0a\0m\0e\0>\0<\0/\0H\0a\0t\0>\0"s;
    for (const std::string& xml : {"\xEF\xBB\xBF<Hat><name>塔</name></Hat>"s, wide,
                                   "<?xml version='1.0' encoding='iso-8859-1'?><Hat><name>塔</name></Hat>"s})
        EXPECT_EQ(XmlUtility::DeserializeXml<Hat>(xml)->name, "塔");
}

}  // namespace
