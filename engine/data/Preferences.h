#pragma once

#include <map>
#include <memory>
#include <string>
#include <variant>

namespace engine {

// Small values that the game keeps between runs: integers, floats and strings by key. A value that is missing or of another
// type reads as `otherwise`.
//
// Saved in the background after each frame in which a value has changed. The game may be killed at any moment: a backup holds
// the previous version of the file, and is read if the file is damaged or missing. Failed saves are repeated.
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
    bool Save();                                  // writes the file at once; false if that failed
    void SaveSoon();                              // writes changes in the background; called once a frame

    std::string AsText(const std::string& key) const;
    void SetFromText(const std::string& key, const std::string& text);    // stores a number if the text is one

private:
    using Value = std::variant<int, float, std::string>;
    void Set(const std::string& key, Value value);
    void HandOver();
    bool Read(const std::string& file);           // false: missing or damaged

    struct Disk;
    std::shared_ptr<Disk> disk;
    std::map<std::string, Value> values;
    bool changed = false;
    unsigned waited = 0;                          // counts frames while saves fail; every 256th frame tries again
};

extern Preferences preferences;

}  // namespace engine
