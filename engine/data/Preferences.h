#pragma once

#include <map>
#include <memory>
#include <string>
#include <variant>

namespace engine {

// Small values that the game keeps between runs: whole numbers, numbers and texts by key. What is missing, or of
// another kind, reads as 0 or "". Saved in the background after each frame in which something has changed, safe against
// an end at any moment. The save before the last one is kept beside it, and read when that is damaged or gone. What cannot
// be saved now is saved as soon as the disk takes it.
class Preferences {
public:
    void Open(const std::string& file);

    int GetInt(const std::string& key, int otherwise = 0) const;
    float GetFloat(const std::string& key, float otherwise = 0) const;
    std::string GetString(const std::string& key, const std::string& otherwise = "") const;
    void SetInt(const std::string& key, int value) { Set(key, value); }
    void SetFloat(const std::string& key, float value) { Set(key, value); }
    void SetString(const std::string& key, const std::string& value) { Set(key, value); }
    bool HasKey(const std::string& key) const { return values.count(key) > 0; }
    void DeleteKey(const std::string& key);
    void DeleteAll();
    bool Save();                                  // now; false when it could not be written
    void SaveSoon();                              // without holding anybody up: a disk takes longer than a frame

    std::string AsText(const std::string& key) const;
    void SetFromText(const std::string& key, const std::string& text);    // a number if it reads as one

private:
    using Value = std::variant<int, float, std::string>;
    void Set(const std::string& key, Value value);
    void HandOver();
    bool Read(const std::string& file);           // false: missing or damaged

    struct Disk;
    std::shared_ptr<Disk> disk;
    std::map<std::string, Value> values;
    bool changed = false;
    unsigned waited = 0;                          // frames since saving has failed
};

extern Preferences preferences;

}  // namespace engine
