#include "data/Bytes.h"

#include <gmock/gmock.h>
#include <unistd.h>
#include <zlib.h>

#include <filesystem>

#include "base/Error.h"
#include "base/FileStream.h"
#include "base/Random.h"
#include "data/Lzma.h"

using namespace engine;

namespace {

TEST(Bytes, Md5) {
    EXPECT_EQ(Md5(""), "D41D8CD98F00B204E9800998ECF8427E");
    EXPECT_EQ(Md5("塔维"), "4CFEACC33FDE72C865AB3C30B2E27E9F");
}

TEST(Bytes, Base64) {
    const std::pair<const char*, const char*> known[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xFF\xFE\xFD", "//79"}};
    for (auto [bytes, text] : known) {
        EXPECT_EQ(ToBase64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
    EXPECT_EQ(FromBase64(" Zm\r\n8= "), "fo");
    for (const char* wrong : {"Zg", "Zg=", "Z===", "Zg==Zg==", "Zm-v", "Zm9v="})
        EXPECT_THROW(FromBase64(wrong), FormatException) << wrong;
}

std::string Gzip(const std::string& bytes) {
    z_stream stream{};
    deflateInit2(&stream, 9, Z_DEFLATED, 16 + MAX_WBITS, 9, Z_DEFAULT_STRATEGY);
    std::string packed(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = uInt(bytes.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = uInt(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

TEST(Bytes, HmacDependsOnTheKey) {
    EXPECT_EQ(Hmac("key", "The quick brown fox jumps over the lazy dog"),
              "F7BC83F430538424B13298E6AA6FB143EF4D59A14946175997479DBC2D1A3CD8");
    EXPECT_NE(Hmac("", "a"), Hmac("k", "a"));
}

// LZMA works on files.
std::string ThroughLzma(const std::string& bytes, const std::function<void(const FileStream&, FileStream&)>& work) {
    std::string name = (std::filesystem::temp_directory_path() / ("lzma-" + std::to_string(getpid()))).string();
    FileStream from(name + ".in"), to(name + ".out");
    std::filesystem::remove(from.path);
    std::filesystem::remove(to.path);
    from.Write(0, bytes);
    work(from, to);
    std::string result(size_t(to.Length()), '\0');
    to.Read(0, result.data(), result.size());
    return result;
}
std::string Lzma(const std::string& bytes) { return ThroughLzma(bytes, PackLzma); }
std::string Unlzma(std::string_view packed, size_t most) {
    return ThroughLzma(std::string(packed), [&](auto& from, auto& to) { UnpackLzma(from, to, int64_t(most)); });
}

TEST(Bytes, UnpackingRestoresAFileOrThrows) {
    Random random(5);
    std::string noise(300000, '\0'), zeros(5000000, '\0');
    for (char& byte : noise) byte = char(random.Next());
    for (auto [pack, unpack] : {std::pair(&Gzip, &Gunzip), std::pair(&Lzma, &Unlzma)}) {
        for (const std::string& bytes : {std::string(), std::string("塔维"), noise, zeros}) {
            std::string packed = pack(bytes);
            EXPECT_TRUE(unpack(packed, bytes.size()) == bytes);
            if (!bytes.empty()) EXPECT_THROW(unpack(packed, bytes.size() - 1), FormatException);
            EXPECT_THROW(unpack(packed.substr(0, packed.size() - 1), bytes.size()), FormatException);
        }
        EXPECT_THROW(unpack("nothing of that kind", 1000), FormatException);
    }
    EXPECT_EQ(Lzma("four").substr(5, 8), std::string("\4\0\0\0\0\0\0\0", 8));
}

}  // namespace
