#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "base/Data.h"
#include "builder/Cache.h"
#include "builder/Rules.h"

namespace content {

class Builder;

// A source of a room's content. Its place is its path below content/: "resources/common/tavik.model".
struct Source {
    std::string file, room, place, hash;    // room: its folder, "game/figures"
    const Rule* rule = nullptr;
    enum { Waiting, Begun, Done, Failed } state = Waiting;
};

// One source on its way to what the game loads. Whatever its rule reads beyond the source itself it asks for here: the
// cache remembers the questions, and the source is built anew when an answer changes.
class Step {
public:
    Step(Builder& builder, const Source& source) : source(source), builder(builder) {}
    const Source& source;

    std::string SourceAt(const std::string& place);    // the file of another source: "common/figure.clip"; "": none
    std::string Built(const std::string& place);       // a built file: "common/tavik.glb"; built first if need be; "": none
    bool Knows(const std::string& kind, const std::string& name);    // a "sound" or "scene" of that name

    // A word to whoever builds: nothing is wrong, but it may not be what he wants.
    void Tell(std::string word) { words.push_back(std::move(word)); }

    // Gives a built file. Its name is that of the source with this ending in place of the rule's.
    void Give(const std::string& ending, std::string bytes);

private:
    friend class Builder;
    Builder& builder;
    std::vector<std::string> questions;                          // in the order in which they were asked
    std::vector<std::pair<std::string, std::string>> given;     // places and bytes
    engine::Data::List words;
};

// Builds what has changed of every room's content, and checks all of it.
class Builder {
public:
    Builder(std::string root, std::string out, Cache cache = Cache())
        : root(std::move(root)), out(std::move(out)), cache(std::move(cache)) {}

    bool Build();                        // once; false when something is wrong
    std::vector<std::string> faults;     // of all sources, with file and line
    std::vector<std::string> words;      // of steps that have gone well
    std::atomic<int> built = 0;          // how many were not in the cache

private:
    friend class Step;
    void ReadWalls();
    void Gather();
    void BuildFirst();
    void Finish(Source& source);         // of the second turn, with whatever it needs
    void Try(Source& source, const std::function<void()>& work);
    void Make(Source& source, const Rule::Part& part);
    void Hear(const engine::Data& words);
    void CheckUnchanged(const Source* source) const;
    void CheckWall(const Source& source, const std::string& question);
    bool Write(const std::string& place, const std::string& from, const std::string& hash, const std::string* bytes = nullptr);
    void WriteSubtitles();
    void CheckPlaces();
    void PackBundles();
    void RemoveOld();

    std::string Answer(const std::string& question);
    const Source* FindSource(const std::string& place) const;
    const std::set<std::string>& Names(const std::string& kind);

    const std::string root, out;
    const Cache cache;
    std::string types;                   // hash of the type list, by which the second turn checks
    std::map<std::string, std::set<std::string>> walls;    // the rooms that each may use; one that isn't here may use all
    std::vector<Source> sources;
    struct File { std::string hash, from; };
    std::map<std::string, File> files;   // built, by place
    std::map<std::string, std::set<std::string>> names;
    std::mutex lock;                     // over files, faults and states in the first turn
};

}  // namespace content
