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

// A source, which is a file of the game's content. For game/figures/content/resources/common/tavik.model, `room` (the module)
// is "game/figures", and `place` is "resources/common/tavik.model". `hash` is the hash of the file's content.
struct Source {
    std::string file, room, place, hash;
    const Rule* rule = nullptr;    // the rule by which this source is built
    enum { Waiting, Begun, Done, Failed } state = Waiting;
};

// One step of the build: a rule builds one source. To read or look up anything outside the source, the rule must call SourceAt,
// Built or Knows. The cache stores these calls (the "questions") and their answers. When an answer changes, the source is built
// again.
class Step {
public:
    Step(Builder& builder, const Source& source) : source(source), builder(builder) {}
    const Source& source;

    // Returns the file path of another source; "" if not found. `place` is the path below resources/: "common/figure.clip".
    std::string SourceAt(const std::string& place);
    // Returns the file path of a built file; "" if not found. `place` is the path below resources/: "common/tavik.glb".
    std::string Built(const std::string& place);
    // Returns true if a sound or scene of this name exists. `kind` is "sound" or "scene".
    bool Knows(const std::string& kind, const std::string& name);

    // Adds a note, which is printed after the build.
    void Tell(std::string word) { words.push_back(std::move(word)); }

    // Adds a built file. Its name is that of the source, but with `ending` instead of the rule's ending.
    void Give(const std::string& ending, std::string bytes);

private:
    friend class Builder;
    Builder& builder;
    std::vector<std::string> questions;                          // the questions that the rule has asked, in order
    std::vector<std::pair<std::string, std::string>> given;     // the built files: place and content
    engine::Data::List words;
};

// Builds the changed content of all rooms into the folder `out`, and checks all content.
class Builder {
public:
    Builder(std::string root, std::string out, Cache cache = Cache())
        : root(std::move(root)), out(std::move(out)), cache(std::move(cache)) {}

    bool Build();                        // call once; false if there are faults
    std::vector<std::string> faults;     // what is wrong in the sources, with file and line
    std::vector<std::string> words;      // notes from Step::Tell, to print after the build
    std::atomic<int> built = 0;          // how many sources, or parts of sources, were not found in the cache

private:
    friend class Step;
    void ReadWalls();
    void Gather();
    void BuildFirst();
    // Builds a source whose rule reads built files (Rule::Then). Sources that it needs are built before it.
    void Finish(Source& source);
    // Calls `work`. If it throws an exception, the message is added to `faults`.
    void Try(Source& source, const std::function<void()>& work);
    void Make(Source& source, const Rule::Part& part);
    void Hear(const engine::Data& words);
    void CheckUnchanged(const Source* source) const;
    // Adds a fault if the question is about a room that this source may not use.
    void CheckWall(const Source& source, const std::string& question);
    bool Write(const std::string& place, const std::string& from, const std::string& hash, const std::string* bytes = nullptr);
    void WriteSubtitles();
    void CheckPlaces();
    void PackBundles();
    void RemoveOld();

    // Returns the current answer to a question of a Step; "" if the file or name doesn't exist.
    std::string Answer(const std::string& question);
    const Source* FindSource(const std::string& place) const;
    const std::set<std::string>& Names(const std::string& kind);

    const std::string root, out;
    const Cache cache;
    // Hash of all classes and fields that scenes can use. After a change, all sources whose rules read built files (Rule::Then)
    // are built again.
    std::string types;
    // By room: the rooms whose content it may use; a room that isn't listed may use all.
    std::map<std::string, std::set<std::string>> walls;
    std::vector<Source> sources;
    struct File { std::string hash, from; };
    std::map<std::string, File> files;   // the built files, by place
    std::map<std::string, std::set<std::string>> names;
    std::mutex lock;                     // guards files, faults, words and states in parallel builds
};

}  // namespace content
