#include <gmock/gmock.h>

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "base/Files.h"
#include "base/Log.h"
#include "base/Text.h"
#include "kit/HttpExtensions.h"

using namespace quillo;
using namespace engine;

namespace {

TEST(HttpExtensionsTest, FormContainsFieldsAndReadableFiles) {
    engineLog.printing = false;
    std::string folder = std::filesystem::temp_directory_path() / ("form\"-" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    WriteFile(folder + "/a\".png", "bytes");
    HttpRequest request;
    std::vector<UploadFileData> files = {{"gone", folder + "/none"}, {"too long", std::string(300, 'n')}, {"no file", folder},
                                         {"file", folder + "/a\".png", "image/png"}};
    HttpWebRequestExtensions::UploadFile(request, {{"b\"\r\n", "two\r\nlines"}, {"a", ""}}, files);
    std::filesystem::remove_all(folder);

    std::string type = request.headers["Content-Type"], expected = "multipart/form-data; boundary=";
    ASSERT_TRUE(type.starts_with(expected + std::string(27, '-')));
    EXPECT_EQ(Replace(request.post.value(), type.substr(expected.size()), "|"),
              "\r\n--|\r\nContent-Disposition: form-data; name=\"b%22%0D%0A\"\r\n\r\ntwo\r\nlines"
              "\r\n--|\r\nContent-Disposition: form-data; name=\"a\"\r\n\r\n"
              "\r\n--|\r\nContent-Disposition: form-data; name=\"file\"; filename=\"a%22.png\"\r\n"
              "Content-Type: image/png\r\n\r\nbytes"
              "\r\n--|--");
}

TEST(HttpExtensionsTest, IncompleteBodyMarksItsStreamAsFailed) {
    std::stringstream body(std::string(100000, 'x'));
    std::ofstream full("/dev/full");
    HttpWebRequestExtensions::EndReqStream(body, full);
    EXPECT_FALSE(full);
}

TEST(HttpExtensionsTest, InvalidHeadersGiveDefaults) {
    for (auto [text, length] : {std::pair("12", 12), {"", 0}, {"3221225472", 0}, {"12 KB", 0}})
        EXPECT_EQ(EngineWebRequestExtension::GetContentLength({.headers = {{"content-length", text}}}), length) << text;
    EXPECT_EQ(EngineWebRequestExtension::GetContentLength({}), 0);
    EXPECT_EQ(EngineWebRequestExtension::GetLastModified({}), Date());
    HttpAnswer dated{.headers = {{"Last-Modified", "Sun, 06 Nov 1994 08:49:37 GMT"}}};
    EXPECT_EQ(EngineWebRequestExtension::GetLastModified(dated).Unix(), 784111777);
}

}  // namespace
