#pragma once

#include <functional>
#include <map>
#include <string>

namespace engine {

// What the world outside of the game is like in this run: where it saves, the phone's answers, the date. The real program
// takes the machine's; a play says it.
class Session {
public:
    // Keys: save (a folder), language, date (2026-12-24 or with 15:30), channel, debug.
    void Begin(const std::map<std::string, std::string>& settings);

    const std::string& Folder() const { return folder; }         // saved things; there, and the game's own
    std::string Get(const std::string& key, const std::string& otherwise = "") const;

    // The saved preferences, as text.
    std::string Preference(const std::string& key) const;
    void SetPreference(const std::string& key, const std::string& value);

    // Every call to the phone's native side. It stays in memory, for plays: no child's data leaves the machine.
    void Send(const std::string& call) const { if (onSent) onSent(call); }
    std::function<void(const std::string& call)> onSent;

private:
    std::map<std::string, std::string> settings;
    std::string folder;
};

extern Session session;

}  // namespace engine
