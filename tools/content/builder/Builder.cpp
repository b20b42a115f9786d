/*
 * Builds the content of all rooms into one folder and reports faults in the sources. Build
 * collects the sources, builds those of the first turn in parallel, then finishes the others one
 * by one, each after the built files that it asks for. Make connects a rule with the cache: the
 * questions that a Step records, and their answers, decide whether an earlier result still holds.
 * Write enters each built file in `files`, from which the later checks, the asset bundles and the
 * removal of old files work.
 */
#include "builder/Builder.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <thread>

#include "base/Files.h"
#include "base/Text.h"
#include "data/BundleArchive.h"
#include "data/Bytes.h"
#include "data/Json.h"
#include "data/Resources.h"
#include "scenes/Checker.h"
#include "sounds/BuildSound.h"

namespace content {

namespace fs = std::filesystem;

namespace {

// Thrown if a needed source has faults, which are reported already.
struct NeedsFaulty {};

// Only one build at a time writes into a folder. Others wait.
class FolderLock {
public:
    explicit FolderLock(const std::string& folder) {
        fs::create_directories(folder);
        file = open((folder + "/.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
        // flock waits here until the other build is finished. O_CLOEXEC keeps the descriptor out
        // of programs started meanwhile, which could otherwise hold the lock for longer than the
        // build.
        if (file < 0 || flock(file, LOCK_EX) != 0) throw IOException("cannot write into " + folder);
    }
    ~FolderLock() { close(file); }

private:
    int file;
};

// Replaces the end of a path: "scenes/a.yaml" with ".yaml" and ".json" becomes "scenes/a.json". It
// cuts by length alone and doesn't check that the ending is there.
std::string Swapped(const std::string& place, std::string_view ending, std::string_view with) {
    return place.substr(0, place.size() - ending.size()) + std::string(with);
}

}  // namespace

// --- A step's questions ---

std::string Step::SourceAt(const std::string& place) {
    // Recorded before the search, so that a missing source counts too: once it is added, the
    // answer changes from "" to a hash and the asking source is built again.
    questions.push_back("source " + place);
    const Source* found = builder.FindSource(place);
    return found ? found->file : "";
}

std::string Step::Built(const std::string& place) {
    questions.push_back("built " + place);
    // Answer may first build the source from which this file comes, so the path is returned only
    // when the file is known.
    return builder.Answer(questions.back()).empty() ? "" : builder.out + "/resources/" + place;
}

bool Step::Knows(const std::string& kind, const std::string& name) {
    questions.push_back(kind + " " + name);
    return !builder.Answer(questions.back()).empty();
}

void Step::Give(const std::string& ending, std::string bytes) {
    // Only collected here. Make writes the files after it has checked that no source changed while
    // the rule ran.
    given.emplace_back(Swapped(source.place, source.rule->ending, ending), std::move(bytes));
}

// Returns the current answer to a question: a hash, or "" if not found.
std::string Builder::Answer(const std::string& question) {
    // Only the first space separates, so names may contain spaces.
    size_t space = question.find(' ');
    std::string kind = question.substr(0, space), name = question.substr(space + 1);
    if (kind == "source") {
        const Source* source = FindSource(name);
        return source ? source->hash : "";
    }
    // The answer tells only that the name exists. A sound with new content therefore doesn't cause
    // a rebuild of the sources that name it.
    if (kind == "sound" || kind == "scene") return Names(kind).contains(Lower(name)) ? "there" : "";

    // The stem ends with the first dot of the file name: "resources/common/tavik.glb" gives
    // "resources/common/tavik.". With the dot, a source such as tavik2.model doesn't match.
    std::string place = "resources/" + name, stem = place.substr(0, place.find('.', place.rfind('/')) + 1);
    for (Source& source : sources) {
        if (!source.place.starts_with(stem)) continue;
        bool first = source.rule->turn == Rule::First;
        // A source of the second turn is built on demand only if its .yaml becomes just this
        // .json. Sources of the first turn have had their turn by then.
        if (!first && Swapped(source.place, ".yaml", ".json") != place) continue;
        if (!first) Finish(source);
        // The file is missing because of a fault that is reported already. An answer of "" would
        // make the asking rule report a second, misleading one.
        if (source.state == Source::Failed && !files.contains(place)) throw NeedsFaulty();
    }
    auto found = files.find(place);
    return found == files.end() ? "" : found->second.hash;
}

const Source* Builder::FindSource(const std::string& place) const {
    const Source* found = nullptr;
    for (const Source& source : sources) {
        // "common/figure.clip" finds the source below resources/ as well as the one below
        // bundles/. If both exist, the name is ambiguous and an exception is thrown.
        if (!source.place.ends_with(place) ||
            (source.place != place && source.place != "resources/" + place && source.place != "bundles/" + place))
            continue;
        if (found) throw Exception(fmt::format("{} and {} are both called {}", found->file, source.file, place));
        found = &source;
    }
    return found;
}

const std::set<std::string>& Builder::Names(const std::string& kind) {
    std::set<std::string>& known = names[kind];
    // A set is kept once it has a name in it. Sound names come from the files built so far, so
    // asking before the sounds are built would fix an incomplete set.
    if (!known.empty()) return known;
    if (kind == "scene") {
        // Leaves out "scenes/" and the ending: "scenes/Town/Shop.yaml" is known as "town/shop".
        // Answer also compares in lower case.
        for (const Source& source : sources)
            if (source.place.starts_with("scenes/")) known.insert(Lower(Swapped(source.place.substr(7), ".yaml", "")));
    } else {
        for (const auto& [place, file] : files)
            if (place.ends_with(".ogg") || place.ends_with(".wav") || place.ends_with(".mp3"))
                known.insert(Lower(fs::path(place).stem().string()));
    }
    return known;
}

// --- Building ---

bool Builder::Build() {
    FolderLock alone(out);
    types = Md5(TellTypes());
    resources.folder = out;
    ReadWalls();
    // After this, `sources` must not grow or be sorted again, because the jobs and `second` hold
    // pointers into it.
    Gather();
    BuildFirst();
    // Materials come before the scenes that show them on models: the rules have the right order.
    std::vector<Source*> second;
    for (Source& source : sources)
        if (source.rule->turn == Rule::Then) second.push_back(&source);
    // Compares the addresses of the rules, which works as an order only while the rules lie in one
    // array. Sources with the same rule stay sorted by file.
    std::ranges::stable_sort(second, {}, &Source::rule);
    // A source that another one needed is done already, and Finish then returns at once.
    for (Source* source : second) Finish(*source);
    if (faults.empty()) WriteSubtitles();
    // Runs even after faults, to report as much as possible in one build. What it finds also
    // prevents the packing below.
    CheckPlaces();
    if (faults.empty()) PackBundles();
    RemoveOld();
    // Threads add faults in a varying order. Sorted, the list is the same each time.
    std::sort(faults.begin(), faults.end());
    return faults.empty();
}

// A room may use content of the same rooms as its code. rooms.cmake lists the lower rooms first.
void Builder::ReadWalls() {
    const std::string list = fs::exists(root + "/rooms.cmake") ? ReadFile(root + "/rooms.cmake") : "";
    for (size_t at = 0; (at = list.find("\nroom(", at)) != std::string::npos; at++) {
        std::vector<std::string> words = Split(Replace(list.substr(at + 6, list.find(')', at) - at - 6), "\n", " "), ' ');
        if (words[0].starts_with("tools/")) continue;
        std::set<std::string> rooms{words[0]};
        // Rooms are named by the last part of their path. `below` already includes the room itself
        // and everything under it, so one pass is enough, provided that lower rooms come first.
        for (const auto& [room, below] : walls)
            if (std::ranges::count(words, fs::path(room).filename().string())) rooms.insert(below.begin(), below.end());
        walls[words[0]] = rooms;
    }
}

// Finds all files in the rooms' folders content/.
void Builder::Gather() {
    for (auto entry = fs::recursive_directory_iterator(root); entry != fs::recursive_directory_iterator(); ++entry) {
        std::string name = entry->path().filename(), file = entry->path().lexically_relative(root);
        if (entry->is_directory() &&
            (name.starts_with('.') || file == "tools/content" || (entry.depth() == 0 && name.starts_with("build"))))
            entry.disable_recursion_pending();
        // The slash in front shifts all positions by one. In
        // "game/figures/content/resources/a.model", `content` is 13, so the room is the first 12
        // characters and the place begins at 21.
        size_t content = ("/" + file).find("/content/");
        if (!entry->is_regular_file() || content == std::string::npos || name.starts_with('.') || name.ends_with(".md"))
            continue;
        Source& source = sources.emplace_back();
        source.file = entry->path().lexically_normal();
        source.room = file.substr(0, content - 1);
        source.place = file.substr(content + 8);
        source.hash = Md5(ReadFile(source.file));
        source.rule = &RuleFor(source.place);
    }
    // The order in which folders are read is not defined. Sorting makes the order of subtitles and
    // of jobs repeatable.
    std::sort(sources.begin(), sources.end(), [](const Source& a, const Source& b) { return a.file < b.file; });
}

void Builder::BuildFirst() {
    struct Job {
        Source* source;
        Rule::Part part;
    };
    std::vector<Job> jobs;
    for (Source& source : sources) {
        const Rule& rule = *source.rule;
        if (rule.turn != Rule::First) continue;
        // The hash stands for the whole file. A part has its own text instead, so a change in one
        // part leaves the cached results of the others valid.
        if (rule.build) jobs.push_back({&source, {source.hash, rule.build}});
        // Splitting a source can fail as well, and Try turns that into a fault of this source.
        if (rule.parts)
            Try(source, [&] {
                for (Rule::Part& part : rule.parts(source.file)) jobs.push_back({&source, std::move(part)});
            });
    }
    // The rules list the slowest kinds first, so that all cores finish at about the same time.
    std::stable_sort(jobs.begin(), jobs.end(),
                     [](const Job& a, const Job& b) { return a.source->rule < b.source->rule; });
    std::atomic<size_t> next = 0;
    std::vector<std::thread> threads;
    // hardware_concurrency may return 0 if the number is unknown, and then one thread does the
    // work.
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); i++)
        threads.emplace_back([&] {
            // Each thread takes the next free index, so no job is done twice. `jobs` itself
            // doesn't change any more and needs no lock.
            for (size_t job; (job = next++) < jobs.size();)
                Try(*jobs[job].source, [&] { Make(*jobs[job].source, jobs[job].part); });
        });
    for (std::thread& thread : threads) thread.join();
}

void Builder::Finish(Source& source) {
    // Begun means that the source is still being built further up the call stack. If a needs b and
    // b needs a, this is thrown while b is built: b gets the fault, and a then fails through
    // NeedsFaulty without a second message.
    if (source.state == Source::Begun) throw SourceError(source.file, 1, "it uses itself, directly or through other files");
    if (source.state != Source::Waiting) return;
    source.state = Source::Begun;
    Try(source, [&] { Make(source, {source.hash, source.rule->build}); });
    // Try has set Failed if the work threw an exception, and that must not be overwritten.
    if (source.state == Source::Begun) source.state = Source::Done;
}

void Builder::Try(Source& source, const std::function<void()>& work) {
    std::string fault;
    try {
        // Success leaves the function here. Everything after the catch blocks is for failures
        // only.
        return work();
    } catch (const NeedsFaulty&) {
    } catch (const std::exception& exception) {
        fault = exception.what();
        if (!fault.starts_with(source.file)) fault = source.file + ": " + fault;
    }
    std::lock_guard guard(lock);
    source.state = Source::Failed;
    if (!fault.empty()) faults.push_back(fault);
}

// A cache entry contains either the built files or further questions. Their answers are part of the next entry's key.
void Builder::Make(Source& source, const Rule::Part& part) {
    const Rule& rule = *source.rule;
    // The first key holds what is known without running the rule. The rule's version is part of
    // it, so a new version doesn't use older results.
    std::string key = Md5(
        Join({rule.ending, std::to_string(rule.version), source.place, part.text, rule.turn == Rule::Then ? types : ""},
             "\n"));
    std::set<std::string> asked;
    auto ask = [&](const std::string& question) {
        // A repeated question must not change the key again. The same list of questions then leads
        // to the same key, whether it comes from the cache or from the rule.
        if (!asked.insert(question).second) return;
        // Puts the answer into the key. If a.glb has changed since the last build, "built a.glb"
        // now leads to a key that has no entry, and the rule runs.
        key = Md5(key + "\n" + question + "\n" + Answer(question));
        // Checked for cached results too, so a change in rooms.cmake is noticed even if nothing is
        // rebuilt.
        CheckWall(source, question);
    };
    // Follows the chain of entries: one with "ask" leads to the next key, and one with "files"
    // ends the search.
    while (auto kept = cache.Load(key)) {
        Data entry = ParseJson(*kept);
        if (entry.Has("files")) {
            bool whole = true;
            for (const auto& [place, hash] : entry["files"].Members()) whole &= Write(place, source.file, hash.Text());
            if (whole) return Hear(entry["words"]);
            // The entry is there but the content of a file isn't, so the rule has to run again.
            break;
        }
        for (const Data& question : entry["ask"].Items()) ask(question.Text());
    }

    Step step(*this, source);
    part.build(step);
    built++;
    Data::List further;
    for (const std::string& question : step.questions) {
        if (question.starts_with("source ")) CheckUnchanged(FindSource(question.substr(7)));
        if (!asked.contains(question)) further.push_back(question);
    }
    CheckUnchanged(&source);
    if (!further.empty()) {
        // Must be saved before `ask` moves the key on: the next build looks for the questions
        // under the old key.
        cache.Save(key, WriteJson(Data::Map{{"ask", further}}));
        for (const Data& question : further) ask(question.Text());
    }
    Data::Map made;
    for (const auto& [place, bytes] : step.given) {
        std::string hash = Md5(bytes);
        // Content is stored under its own hash. The entry that lists it is saved last, after Write
        // had the chance to object to a conflict.
        cache.Save(hash, bytes);
        made.emplace_back(place, hash);
        Write(place, source.file, hash, &bytes);
    }
    cache.Save(key, WriteJson(Data::Map{{"files", made}, {"words", step.words}}));
    Hear(step.words);
}

void Builder::Hear(const Data& told) {
    std::lock_guard guard(lock);
    for (const Data& word : told.Items()) words.push_back(word.Text());
}

// Throws if the file has changed during the build: the result must not be cached under the old hash.
void Builder::CheckUnchanged(const Source* source) const {
    if (source && Md5(ReadFile(source->file)) != source->hash)
        throw Exception(source->file + " was changed during the build: build again");
}

// Reports content of a room that this one may not use. Content of tools/ is open to all.
void Builder::CheckWall(const Source& source, const std::string& question) {
    auto mayUse = walls.find(source.room);
    if (mayUse == walls.end()) return;
    // Questions about sounds and scenes leave `file` empty, so no source is found below and they
    // pass.
    std::string place = question.substr(question.find(' ') + 1), file;
    if (question.starts_with("source ")) {
        if (const Source* found = FindSource(place)) file = found->file;
    } else if (question.starts_with("built ")) {
        if (auto found = files.find("resources/" + place); found != files.end()) file = found->second.from;
    }
    auto used = std::ranges::find(sources, file, &Source::file);
    if (used == sources.end() || used->room.starts_with("tools/") || mayUse->second.contains(used->room)) return;

    std::string text = ReadFile(source.file), name = place.substr(0, place.find('.', place.rfind('/') + 1));
    // If the name isn't found, npos + 1 wraps to 0 and no line breaks are counted.
    auto line = 1 + std::ranges::count(text.substr(0, text.find(name) + 1), '\n');    // 1 if it isn't written there
    SourceError fault(source.file, int(line),
                      fmt::format("{} lies in {}, which {} may not use: move what both need to a room below, or name it in "
                                  "rooms.cmake", name, used->room, source.room));
    std::lock_guard guard(lock);
    // Several parts of a source, or questions that differ only in the ending, can give the same
    // fault.
    if (!std::ranges::count(faults, fault.what())) faults.push_back(fault.what());
}

// Writes a file, unless it is there unchanged. Without `bytes`, it comes from the cache; returns false if it isn't there either.
bool Builder::Write(const std::string& place, const std::string& from, const std::string& hash,
                    const std::string* bytes) {
    {
        // The braces release the lock before the slow work on the disk.
        std::lock_guard guard(lock);
        auto [known, isNew] = files.emplace(place, File{hash, from});
        // The same source may give the same content again, as Make does when the cache had lost a
        // file. Another source or other content for this place is a conflict.
        if (!isNew && (known->second.from != from || known->second.hash != hash))
            throw Exception(fmt::format("{} and {} both become {}", known->second.from, from, place));
    }
    std::string file = out + "/" + place;
    if (fs::exists(file) && Md5(ReadFile(file)) == hash) return true;
    std::optional<std::string> kept;
    if (!bytes && !(kept = cache.Load(hash))) return false;
    fs::create_directories(fs::path(file).parent_path());
    if (!WriteFile(file, bytes ? *bytes : *kept)) throw IOException("cannot write " + file);
    return true;
}

// Writes the subtitles of all rooms: a table for each language.
void Builder::WriteSubtitles() {
    std::string chinese, english, arabic;
    for (const Source& source : sources) {
        if (source.rule->ending != "voices.tsv") continue;
        for (const VoiceLine& line : ReadVoices(source.file)) {
            chinese += line.id + "\t" + line.text + "\n";
            english += line.id + "\t" + line.english + "\n";
            arabic += line.id + "\t" + line.arabic + "\n";
        }
    }
    auto write = [&](const char* name, const std::string& table) {
        // "the voices" stands in place of a source file and appears in the message if a source
        // makes the same table.
        Write("resources/" + std::string(name) + ".txt", "the voices", Md5(table), &table);
    };
    write("audiomaster-subtitles", chinese);
    write("audiomaster-subtitles-en", english);
    write("audiomaster-subtitles-ar", arabic);
}

// Reports two files with the same path and type, such as x.png and x.jpg: the game would find only one.
void Builder::CheckPlaces() {
    std::map<std::string, std::string> known;    // sources by type and path
    for (const auto& [place, file] : files)
        for (const Resources::TypeReader& reader : resources.Readers()) {
            if (reader.extension.empty() || !place.ends_with(reader.extension)) continue;
            // Without its first folder, a file below resources/ can clash with one below bundles/.
            std::string path = Swapped(place, reader.extension, ""),
                        name = reader.type->name + " " + path.substr(path.find('/') + 1);
            // PackBundles writes asset names in lower case, so below bundles/ names that differ
            // only in case clash as well.
            auto [other, isNew] = known.emplace(place.starts_with("bundles/") ? Lower(name) : name, file.from);
            if (!isNew) faults.push_back(fmt::format("{} and {} both become the {}", other->second, file.from, name));
        }
}

// A list of the same sounds, which the game reads with the setting disable_audio_master_v2.
static Data OlderListOfSounds(const Data& bundles) {
    Data list = Data::Map{{"prefix", ""}, {"dataList", Data::List()}};
    for (const auto& bundle : bundles.Members()) {
        std::vector<std::string> parts = Split(bundle.first, '/');
        // Takes only bundles with three parts: "audio_master/x/door" gives the prefix "x" and the
        // name "door". The list has room for one prefix, and the last one stays.
        if (parts[0] != "audio_master" || parts.size() != 3) continue;
        list.Set("prefix", parts[1]);
        Data::List files{Data::Map{{"key", ""}, {"assetBundleUrl", "../../AssetBundle/Android/" + bundle.first + "_1"}}};
        list.Find("dataList")->Add(Data::Map{{"name", parts[2]}, {"subDataList", files}});
    }
    return list;
}

// Each folder below bundles/ that holds files is an asset bundle of the application package, listed in its manifest.
void Builder::PackBundles() {
    std::map<std::string, std::vector<std::pair<std::string, std::string>>> bundles;
    for (const auto& [place, file] : files) {
        if (!place.starts_with("bundles/") || place.ends_with(".template.json")) continue;
        // "bundles/UI/Shop/Door.png" goes into the bundle "ui/shop" as "assets/ui/shop/door.png".
        std::string name = Lower(place.substr(8, place.rfind('/') - 8)), asset = Lower("assets/" + place.substr(8));
        bundles[name].emplace_back(asset, ReadFile(out + "/" + place));
    }
    auto write = [&](const std::string& name, const std::string& bytes) {
        Write("streaming/app/AssetBundle/Android/" + name, "the asset bundles", Md5(bytes), &bytes);
    };
    Data list = Data::Map();
    for (const auto& [name, assets] : bundles) {
        Data::List paths;
        for (const auto& asset : assets) paths.push_back(asset.first);
        std::string archive = BundleArchive::Pack(assets);
        list.Set(name, Data::Map{{"AssetBundleName", name},
                                 {"Assets", paths},
                                 {"VersionCode", 1},
                                 {"Size", int64_t(archive.size())},
                                 {"IsNative", true},
                                 {"IsPermanent", true}});
        // The same ending "_1" is part of the paths in OlderListOfSounds, so both have to change
        // together.
        write(name + "_1", archive);
    }
    write("ResourcesManifest.cfg",
          WriteJson(Data::Map{{"Version", 1}, {"AssetBundles", list}, {"Scenes", Data::Map()}}));
    write("ResourcesPackage.cfg", "{}");
    std::string soundList = WriteJson(OlderListOfSounds(list));
    Write("streaming/app/audio/audiomanifest.bin", "the asset bundles", Md5(soundList), &soundList);
}

// Removes files of earlier builds that this one no longer makes. Files that no build has made stay.
void Builder::RemoveOld() {
    const std::string list = out + "/.files";
    std::string now;
    if (fs::exists(list))
        for (const std::string& place : Split(ReadFile(list), '\n')) {
            if (place.empty() || files.contains(place)) continue;
            // After faults, a file may be missing only because its source failed. It stays on the
            // disk and in the list, without which no later build would remove it.
            if (faults.empty())
                fs::remove(out + "/" + place);
            else
                now += place + "\n";    // the next good build removes it
        }
    for (const auto& [place, file] : files) now += place + "\n";
    if (!WriteFile(list, now)) throw IOException("cannot write " + list);
}

}  // namespace content
