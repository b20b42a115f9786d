#include "data/Preferences.h"

#include <atomic>
#include <cstdio>
#include <filesystem>
#include <mutex>
#include <optional>

#include "base/Error.h"
#include "base/Files.h"
#include "base/Log.h"
#include "base/Text.h"
#include "base/Threads.h"
#include "data/Json.h"

namespace engine {

namespace fs = std::filesystem;

Preferences preferences;

// The file, and the next text to write to it. Shared with workers.
struct Preferences::Disk {
    explicit Disk(const std::string& file) : file(file), before(file + ".bak") {}
    const std::string file, before;    // the last save, and the one before it
    std::mutex handing, writing;
    std::optional<std::string> next;
    std::atomic<bool> failed = false;

    bool Write() {
        std::lock_guard turn(writing);
        std::optional<std::string> text;
        {
            std::lock_guard guard(handing);
            text.swap(next);
        }
        if (!text) return !failed;
        std::rename(file.c_str(), before.c_str());
        std::string problem;
        bool written = WriteFile(file, *text, &problem);
        if (!failed.exchange(!written) && !written) engineLog.Trouble("the preferences cannot be saved: " + problem);
        return written;
    }
};

void Preferences::Open(const std::string& file) {
    if (disk) disk->Write();
    disk = std::make_shared<Disk>(file);
    values.clear();
    changed = false;
    if (!Read(file)) Read(disk->before);
}

bool Preferences::Read(const std::string& file) {
    if (!Exists(file)) return false;
    try {
        const Data saved = ParseJson(ReadFile(file));
        if (!saved.IsMap()) throw FormatException("it is not a JSON object");
        for (const auto& [key, value] : saved.Members()) {
            if (value.IsInteger()) values[key] = int(value.Integer());
            else if (value.IsNumber()) values[key] = float(value.Number());
            else if (value.IsText()) values[key] = value.Text();
        }
        return true;
    } catch (const std::exception& exception) {    // keeps the file, so that somebody can repair it
        engineLog.Fault("the preferences cannot be read; the file is now called " + file + ".damaged", exception);
        std::error_code ignored;
        fs::rename(file, file + ".damaged", ignored);
        values.clear();
        return false;
    }
}

int Preferences::GetInt(const std::string& key, int otherwise) const {
    auto known = values.find(key);
    const int* value = known == values.end() ? nullptr : std::get_if<int>(&known->second);
    return value ? *value : otherwise;
}

float Preferences::GetFloat(const std::string& key, float otherwise) const {
    auto known = values.find(key);
    const float* value = known == values.end() ? nullptr : std::get_if<float>(&known->second);
    return value ? *value : otherwise;
}

std::string Preferences::GetString(const std::string& key, const std::string& otherwise) const {
    auto known = values.find(key);
    const std::string* value = known == values.end() ? nullptr : std::get_if<std::string>(&known->second);
    return value ? *value : otherwise;
}

void Preferences::Set(const std::string& key, Value value) {
    auto known = values.find(key);
    if (known != values.end() && known->second == value) return;
    values[key] = std::move(value);
    changed = true;
}

void Preferences::DeleteKey(const std::string& key) { changed |= values.erase(key) > 0; }

void Preferences::DeleteAll() {
    changed |= !values.empty();
    values.clear();
}

void Preferences::HandOver() {
    Data::Map map;
    for (const auto& [key, value] : values) {
        if (auto number = std::get_if<int>(&value)) map.emplace_back(key, *number);
        // As a double, because 1.0 keeps its decimal point and is read back as a float.
        else if (auto share = std::get_if<float>(&value)) map.emplace_back(key, double(*share));
        else map.emplace_back(key, std::get<std::string>(value));
    }
    std::lock_guard guard(disk->handing);
    disk->next = WriteJson(map);
    changed = false;
}

bool Preferences::Save() {
    if (!disk) return true;
    if (changed || disk->failed) HandOver();
    return disk->Write();
}

void Preferences::SaveSoon() {
    if (!disk || !(changed || disk->failed)) return;
    if (disk->failed && ++waited % 256) return;    // tries again every 256 frames: the disk may stay full for long
    HandOver();
    RunOnWorker([disk = disk] { disk->Write(); });
}

std::string Preferences::AsText(const std::string& key) const {
    auto known = values.find(key);
    if (known == values.end()) return "";
    if (auto number = std::get_if<int>(&known->second)) return std::to_string(*number);
    if (auto share = std::get_if<float>(&known->second)) return ToText(*share);
    return std::get<std::string>(known->second);
}

void Preferences::SetFromText(const std::string& key, const std::string& text) {
    int64_t whole;
    double number;
    if (ParseNumber(text, whole) && whole == int(whole)) SetInt(key, int(whole));
    else if (ParseNumber(text, number)) SetFloat(key, float(number));
    else SetString(key, text);
}

}  // namespace engine
