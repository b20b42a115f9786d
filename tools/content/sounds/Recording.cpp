#include "sounds/Recording.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "base/Error.h"
#include "base/Text.h"
#include "source/Run.h"

namespace content {
namespace {

double Factor(double decibels) { return std::pow(10, decibels / 20); }

// Tells samples of a sound from the silence around it.
auto IsHeard(const std::vector<float>& samples, double silent = -46) {
    float peak = 0;
    for (float sample : samples) peak = std::max(peak, std::abs(sample));
    return [least = peak * float(Factor(silent))](float sample) { return std::abs(sample) > least; };
}

std::string Sox(const std::vector<std::vector<std::string>>& parts, const std::string& input = "") {
    std::vector<std::string> command = {"sox", "-R", "-V1"};    // -R: reproducible
    for (const auto& part : parts) command.insert(command.end(), part.begin(), part.end());
    return Run(command, input);
}

}  // namespace

std::vector<std::string> Words(const std::string& text) {
    std::vector<std::string> words = engine::Split(text, ' ');
    std::erase(words, "");
    return words;
}

std::vector<std::string> Recording::Format(int rate) const {
    return {"-t", "f32", "-r", std::to_string(rate), "-c", std::to_string(channels), "-"};
}

std::string Recording::Bytes() const {
    return {reinterpret_cast<const char*>(samples.data()), samples.size() * sizeof(float)};
}

void Recording::Take(const std::string& bytes) {
    samples.resize(bytes.size() / sizeof(float));
    std::memcpy(samples.data(), bytes.data(), samples.size() * sizeof(float));
}

Recording::Recording(const std::vector<float>& samples, int channels, int rate) : channels(channels), samples(samples) {
    if (rate != Rate) Take(Sox({Format(rate), Format()}, Bytes()));
}

Recording Recording::Read(const std::string& wav, int channels) {
    Recording made(channels);
    made.Take(Sox({{wav}, made.Format()}));
    return made;
}

void Recording::Apply(const std::vector<std::string>& effects) {
    if (effects.empty()) return;
    if (samples.empty()) Take(Sox({{"-r", std::to_string(Rate), "-n"}, Format(), effects}));
    else Take(Sox({Format(), Format(), effects}, Bytes()));
}

void Recording::Mix(const Recording& other, double at) {
    size_t first = size_t(std::lround(at * Rate)) * size_t(channels);
    samples.resize(std::max(samples.size(), first + other.samples.size()));
    for (size_t i = 0; i < other.samples.size(); i++) samples[first + i] += other.samples[i];
}

void Recording::Pad(double seconds) {
    samples.resize(samples.size() + size_t(std::lround(seconds * Rate)) * size_t(channels));
}

void Recording::TrimStart() {
    size_t width = size_t(channels), swell = Rate / 500;
    size_t first = size_t(std::find_if(samples.begin(), samples.end(), IsHeard(samples)) - samples.begin()) / width;
    first -= std::min(first, swell);
    samples.erase(samples.begin(), samples.begin() + std::ptrdiff_t(first * width));
    for (size_t i = 0; i < std::min(swell * width, samples.size()); i++) samples[i] *= float(i / width) / float(swell);
}

void Recording::TrimEnd(double silent) {
    size_t width = size_t(channels), fade = Rate / 30;
    size_t last = size_t(samples.rend() - std::find_if(samples.rbegin(), samples.rend(), IsHeard(samples, silent))) / width;
    samples.resize(std::min(last + fade, Frames()) * width);
    for (size_t i = 0; i < std::min(fade * width, samples.size()); i++)
        samples[samples.size() - 1 - i] *= float(i / width) / float(fade);
}

void Recording::Fold(double seconds) {
    size_t length = size_t(std::lround(seconds * Rate)) * size_t(channels);
    for (size_t i = length; i < samples.size(); i++) samples[i % length] += samples[i];
    samples.resize(length);
}

void Recording::BeginSoftly() {
    size_t width = size_t(channels), softest = 0;
    float least = 1e9f;
    for (size_t at = 0; at < std::min(size_t(Rate / 20), Frames()) * width; at += width) {
        float loud = 0;
        for (size_t i = at; i < at + width; i++) loud += std::abs(samples[i]);
        if (loud < least) least = loud, softest = at;
    }
    std::rotate(samples.begin(), samples.begin() + std::ptrdiff_t(softest), samples.end());
}

double Recording::Level() const {
    // Ignores pauses: blocks of a twentieth of a second that are 30 dB below the loudest one.
    size_t block = size_t(Rate / 20 * channels);
    std::vector<double> powers;
    for (size_t from = 0; from < samples.size(); from += block) {
        size_t to = std::min(from + block, samples.size());
        double sum = 0;
        for (size_t i = from; i < to; i++) sum += double(samples[i]) * samples[i];
        powers.push_back(sum / double(to - from));
    }
    double loudest = powers.empty() ? 0 : *std::max_element(powers.begin(), powers.end());
    if (loudest == 0) throw engine::FormatException("the sound is silent");
    double sum = 0, count = 0;
    for (double power : powers)
        if (power > loudest / 1000) sum += power, count++;
    return 10 * std::log10(sum / count);
}

double Recording::Loudest() const {
    size_t block = size_t(Rate / 20 * channels);
    double sum = 0, most = 0;
    for (size_t i = 0; i < samples.size(); i++) {
        sum += double(samples[i]) * samples[i];
        if (i >= block) sum -= double(samples[i - block]) * samples[i - block];
        most = std::max(most, sum);
    }
    return 10 * std::log10(most / double(block));
}

void Recording::SetLevel(double decibels, double loudest) {
    float peak = 0;
    for (float sample : samples) peak = std::max(peak, std::abs(sample));
    double gain = std::min({Factor(decibels - Level()), Factor(loudest - Loudest()), Factor(-1) / double(peak)});
    for (float& sample : samples) sample *= float(gain);
}

double Recording::Pitch() const {
    // Autocorrelation in windows of a twenty-fifth of a second, then the median of the clear ones.
    const size_t step = 4, window = Rate / 25 / step, shortest = Rate / 800 / step, longest = Rate / 70 / step;
    std::vector<float> thin;
    for (size_t i = 0; i + step <= samples.size(); i += step)
        thin.push_back((samples[i] + samples[i + 1] + samples[i + 2] + samples[i + 3]) / 4);
    std::vector<double> pitches;
    for (size_t from = 0; from + window + longest < thin.size(); from += window / 2) {
        auto likeness = [&](size_t period) {
            double both = 0, one = 1e-9, other = 1e-9;
            for (size_t i = from; i < from + window; i++) {
                both += double(thin[i]) * thin[i + period];
                one += double(thin[i]) * thin[i];
                other += double(thin[i + period]) * thin[i + period];
            }
            return one < 1e-4 ? 0 : both / std::sqrt(one * other);
        };
        std::vector<double> fits;
        for (size_t period = shortest; period <= longest; period++) fits.push_back(likeness(period));
        double best = *std::max_element(fits.begin(), fits.end());
        if (best < 0.75) continue;
        // Multiples of the period match as well: take the first peak.
        size_t at = 1;
        while (at + 1 < fits.size() && (fits[at] < best * 0.92 || fits[at] < fits[at + 1])) at++;
        pitches.push_back(double(Rate) / double(step) / double(at + shortest));
    }
    if (pitches.empty()) return 0;
    auto middle = pitches.begin() + std::ptrdiff_t(pitches.size() / 2);
    std::nth_element(pitches.begin(), middle, pitches.end());
    return *middle;
}

std::string Recording::ToOgg(const std::string& speaker) const {
    std::vector<std::string> file = {"-t", "ogg", "-C", "4", "-"};
    if (!speaker.empty()) file.insert(file.begin(), {"--comment", "ARTIST=" + speaker});
    return Sox({Format(), file}, Bytes());
}

}  // namespace content
