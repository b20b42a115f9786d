/*
 * Writes the mixer's output to a WAV file, with as much sound per frame as simulated time has
 * passed.
 */
#include "stage/Recorder.h"

#include <sndfile.h>

#include <cmath>
#include <filesystem>

#include "sound/Mixer.h"

namespace stage {

Recorder::Recorder(const std::string& file, bool goOn) {
    std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    SF_INFO info{};
    if (!goOn) info.samplerate = Mixer::Rate, info.channels = 2, info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
    wav = sf_open(file.c_str(), goOn ? SFM_RDWR : SFM_WRITE, &info);
    if (!wav || !mixer.Open()) throw PlayError("cannot record to " + file);
    // The header is brought up to date after each write, so the file is complete without being
    // closed.
    sf_command(wav, SFC_SET_UPDATE_HEADER_AUTO, nullptr, SF_TRUE);
    sf_command(wav, SFC_SET_CLIPPING, nullptr, SF_TRUE);
    sf_seek(wav, 0, SEEK_END);
}

void Recorder::AfterFrame(const Program& program) {
    auto frames = [](double seconds) { return int(std::lround(seconds * Mixer::Rate)); };
    // Subtracting rounded totals, not rounding each length, keeps the sound from drifting away
    // from the simulated time.
    std::vector<float> mix = mixer.Render(frames(program.Seconds()) - frames(heard));
    heard = program.Seconds();
    // The count is in single samples, so it covers both channels.
    sf_write_float(wav, mix.data(), sf_count_t(mix.size()));
}

}  // namespace stage
