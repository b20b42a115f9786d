/*
 * Checks that a clip becomes the expected WAV bytes and can be read back, and that raw sample
 * bytes restore the same values.
 */
#include <gmock/gmock.h>

#include "base/Error.h"
#include "kit/AudioClipExtension.h"

using namespace quillo;
using engine::AudioClip;

namespace {

TEST(AudioClipExtensionTest, WavFileIsReadAsItWasWritten) {
    AudioClip clip(2, 44100, {1, -1, 0.5f, -0.5f, 2, -2, NAN, 0});
    std::string wav = AudioClipExtension::EncodeToWAV(clip);
    // 4 frames of 2 channels at 2 bytes make 16 bytes after the header's 44, so 60 in all. The
    // samples 2 and -2 give the same bytes as 1 and -1, and NAN the same as -1.
    std::string expected("RIFF\x34\0\0\0WAVEfmt \x10\0\0\0\1\0\2\0\x44\xAC\0\0\x10\xB1\2\0\4\0\x10\0data\x10\0\0\0"
                         "\xFF\x7F\1\x80\xFF\x3F\1\xC0\xFF\x7F\1\x80\1\x80\0\0", 60);
    EXPECT_EQ(wav, expected);

    auto read = AudioClip::FromBytes(wav);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Channels(), 2);
    EXPECT_EQ(read->Rate(), 44100);
    EXPECT_EQ(read->Frames(), 4);
    EXPECT_EQ(AudioClipExtension::EncodeToWAV(AudioClip(1, 8000, {})).size(), 44u);
}

TEST(AudioClipExtensionTest, SamplesSurviveAsBytes) {
    const std::vector<float> samples = {0.1f, -0.7f, 3};
    AudioClip from(1, 8000, samples), to(1, 8000, {0, 0, 0});
    std::string bytes = AudioClipExtension::GetData(from);
    // 3 floats take 12 bytes, so 11 are refused.
    EXPECT_THROW(AudioClipExtension::SetData(to, bytes.substr(1)), engine::ArgumentException);
    AudioClipExtension::SetData(to, bytes);
    EXPECT_EQ(to.Samples(), samples);
}

}  // namespace
