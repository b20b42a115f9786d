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

// A source file of a room. Its place is its path below content/: "resources/common/tavik.model".
struct Source {
    std::string file, room, place, hash;    // room: its folder, "game/figures"
    const Rule* rule = nullptr;
    enum { Waiting, Begun, Done, Failed } state = Waiting;
};

// Builds one source. A rule must ask here for everything that it reads from other files: the cache stores the questions, and
// the source is built again when an answer changes.
class Step {
public:
    Step(Builder& builder, const Source& source) : source(source), builder(builder) {}
    const Source& source;

    std::string SourceAt(const std::string& place);    // the file of a source, such as "common/figure.clip"; "" if not found
    std::string Built(const std::string& place);       // the path of a built file, such as "common/tavik.glb"; "" if not found
    bool Knows(const std::string& kind, const std::string& name);    // whether a "sound" or "scene" has that name

    // Adds a note that is printed after the build. It is no fault.
    void Tell(std::string word) { words.push_back(std::move(word)); }

    // Adds a built file. Its name is that of the source, with this ending instead of the rule's.
    void Give(const std::string& ending, std::string bytes);

private:
    friend class Builder;
    Builder& builder;
    std::vector<std::string> questions;                          // in the order asked
    std::vector<std::pair<std::string, std::string>> given;     // places and bytes
    engine::Data::List words;
};

// Builds the changed content of all rooms, and checks all content.
class Builder {
public:
    Builder(std::string root, std::string out, Cache cache = Cache())
        : root(std::move(root)), out(std::move(out)), cache(std::move(cache)) {}

    bool Build();                        // call once; false if there are faults
    std::vector<std::string> faults;     // with file and line
    std::vector<std::string> words;      // notes of the successful steps
    std::atomic<int> built = 0;          // number of sources that were not in the cache

private:
    friend class Step;
    void ReadWalls();
    void Gather();
    void BuildFirst();
    void Finish(Source& source);         // builds a source of the second turn, after those that it needs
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
    std::string types;                   // hash of the type list, for the second turn's checks
    std::map<std::string, std::set<std::string>> walls;    // the rooms that a room may use; a missing one may use all
    std::vector<Source> sources;
    struct File { std::string hash, from; };
    std::map<std::string, File> files;   // built files by place
    std::map<std::string, std::set<std::string>> names;
    std::mutex lock;                     // guards files, faults, words and states in parallel builds
};

}  // namespace content
