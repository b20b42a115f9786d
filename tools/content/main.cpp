// content build [--out FOLDER]      builds what has changed of every room's content and checks all of it
// content look FILE|PATH OUT.png    draws a scene from three sides, a thing from five and in all its clips (after a build)

#include <fmt/format.h>

#include <algorithm>
#include <atomic>
#include <cstring>
#include <filesystem>
#include <map>
#include <mutex>
#include <set>
#include <thread>

#include "base/Files.h"
#include "base/Log.h"
#include "base/Text.h"
#include "data/BundleArchive.h"
#include "data/Json.h"
#include "data/Resources.h"
#include "device/Engine.h"
#include "look/Look.h"
#include "models/BuildModel.h"
#include "motion/AnimatorSource.h"
#include "motion/Clip.h"
#include "scenes/GlbTemplate.h"
#include "scenes/SceneBuilder.h"
#include "sounds/BuildSound.h"
#include "source/Run.h"
#include "world/Scene.h"

namespace fs = std::filesystem;
using namespace content;

void ListAllTypes(engine::TypeList& types);

namespace {

// Raised when a kind of file is built in another way than before: what the cache holds of it is then made anew.
constexpr int ModelVersion = 7, SoundVersion = 5, PictureVersion = 1;

uint64_t Hash(std::string_view bytes, uint64_t hash = 1469598103934665603u) {
    for (char c : bytes) hash = (hash ^ uint8_t(c)) * 1099511628211u;
    return hash;
}

// Built files by the hash of all that went into them, outside of the checkout and shared by all work trees.
class Cache {
public:
    Cache() {
        const char *given = getenv("TAVIK_CACHE"), *home = getenv("HOME");
        folder = given ? given : std::string(home ? home : "/tmp") + "/.cache/tavik";
        fs::create_directories(folder);
    }
    std::string Get(uint64_t key, const std::function<std::string()>& build) const {
        std::string file = fmt::format("{}/{:016x}", folder, key);
        if (fs::exists(file)) return ReadFile(file);
        std::string built = build();
        WriteFile(file, built);
        return built;
    }

private:
    std::string folder;
};

struct Source {
    std::string file;    // from the checkout's root
    std::string place;   // below the built content: "resources/common/tavik.model"
};

class Builder {
public:
    explicit Builder(std::string out) : out(std::move(out)) {}

    bool Build() {
        Gather();
        // First what stands for itself, on all cores; then what refers to it.
        std::vector<std::function<void()>> jobs;
        for (const Source& source : sources) AddJobs(source, jobs);
        std::atomic<size_t> next = 0;
        std::vector<std::thread> threads;
        for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); i++)
            threads.emplace_back([&] {
                for (size_t job; (job = next++) < jobs.size();) Try(jobs[job]);
            });
        for (std::thread& thread : threads) thread.join();
        if (faults.empty()) {
            resources.folder = out;
            for (const Source& source : sources)
                if (source.file.ends_with(".animator.yaml")) Try([&] { BuildGraph(source); });
            for (const Source& source : sources) {
                if (source.file.ends_with(".table.yaml")) Try([&] { BuildTable(source); });
                if (source.file.ends_with(".material.yaml") || source.file.ends_with(".target.yaml")) Try([&] { Write(Swap(source.place, ".yaml", ".json"), WriteJson(ReadYaml(source.file))); });
            }
            for (const Source& source : sources)
                if (source.file.ends_with(".template.yaml")) Try([&] { BuildScene(source, ".yaml", true); });
            for (const Source& source : sources)
                if (source.place.starts_with("scenes/") && source.file.ends_with(".yaml")) Try([&] { BuildScene(source, ".yaml", false); });
        }
        if (faults.empty()) Try([&] { PackBundles(); });
        for (const std::string& fault : faults) fmt::print(stderr, "{}\n", fault);
        if (faults.empty()) RemoveOld();
        return faults.empty();
    }

private:
    static std::string Swap(const std::string& path, std::string_view from, std::string_view to) {
        return path.substr(0, path.size() - from.size()) + std::string(to);
    }

    void Try(const std::function<void()>& job) {
        try {
            job();
        } catch (const std::exception& exception) {
            std::lock_guard guard(lock);
            faults.push_back(exception.what());
        }
    }

    void Gather() {
        for (const auto& entry : fs::recursive_directory_iterator(".", fs::directory_options::skip_permission_denied)) {
            std::string file = entry.path().string().substr(2);
            size_t content = file.find("/content/");
            if (!entry.is_regular_file() || content == std::string::npos || file.starts_with("build") || file.starts_with("tools/") ||
                entry.path().filename().string().starts_with('.')) continue;
            sources.push_back({file, file.substr(content + 9)});
        }
        std::sort(sources.begin(), sources.end(), [](const Source& a, const Source& b) { return a.file < b.file; });
    }

    std::string Find(const std::string& path) const {    // "common/figure.clip": a source by its place
        for (const Source& source : sources)
            if (source.place == "resources/" + path || source.place == "bundles/" + path) return source.file;
        return "";
    }

    // Writes only what has changed, so that nothing later takes it for new.
    void Write(const std::string& place, const std::string& bytes) {
        {
            std::lock_guard guard(lock);
            if (!written.insert(place).second) return faults.push_back("two sources give " + place);
        }
        std::string file = out + "/" + place;
        std::error_code none;
        if (fs::file_size(file, none) == bytes.size() && !none && ReadFile(file) == bytes) return;
        fs::create_directories(fs::path(file).parent_path());
        if (!WriteFile(file, bytes)) throw IOException("cannot write " + file);
    }

    void AddJobs(const Source& source, std::vector<std::function<void()>>& jobs) {
        const std::string& place = source.place;
        auto ends = [&](const char* extension) { return place.ends_with(extension); };
        if (ends(".clip") || ends(".skeleton") || ends(".yaml") || ends(".md") || ends("speakers.yaml")) return;
        if (ends(".model")) return jobs.push_back([this, source] { BuildGlb(source); });
        if (ends(".glb")) return jobs.push_back([this, source] { WriteGlb(source.place, ReadFile(source.file)); });
        if (ends(".svg")) return jobs.push_back([this, source] {
            std::string svg = ReadFile(source.file);
            Write(Swap(source.place, ".svg", ".png"), cache.Get(Hash(svg, PictureVersion), [&] { return Run({"rsvg-convert", "-f", "png"}, svg); }));
        });
        if (ends(".abc")) return jobs.push_back([this, source] {
            Write(Swap(source.place, ".abc", ".ogg"), cache.Get(Hash(ReadFile(source.file), SoundVersion), [&] { return BuildMusic(source.file); }));
        });
        if (ends(".sound")) return jobs.push_back([this, source] {
            Write(Swap(source.place, ".sound", ".ogg"), cache.Get(Hash(ReadFile(source.file), SoundVersion), [&] { return BuildEffect(source.file); }));
        });
        if (ends("voices.tsv")) {
            std::string speakers;
            for (const Source& other : sources)
                if (other.file.ends_with("/speakers.yaml")) speakers = other.file;
            uint64_t known = speakers.empty() ? 0 : Hash(ReadFile(speakers), SoundVersion);
            std::vector<VoiceLine> lines;
            Try([&] { lines = ReadVoices(source.file); });
            for (const VoiceLine& line : lines) jobs.push_back([=, this] {
                uint64_t key = Hash(line.speaker + "\t" + line.text + "\t" + ToText(line.longest), known);
                Write(Swap(source.place, "voices.tsv", Lower(line.id) + ".ogg"), cache.Get(key, [&] { return BuildVoice(source.file, line, speakers); }));
            });
            return;
        }
        jobs.push_back([this, source] { Write(source.place, ReadFile(source.file)); });
    }

    // What a model is made of is known once it has been built. The cache keeps that list under all sources known so far, so
    // that it grows when one of them begins to use another.
    void BuildGlb(const Source& source) {
        BuiltGlb built;
        auto build = [&] {
            if (built.bytes.empty()) built = BuildModel(source.file, [&](const std::string& place) {
                std::string file = Find(place);
                if (file.empty()) throw SourceError(source.file, 1, "there is no " + place);
                return file;
            });
        };
        std::set<std::string> uses;
        uint64_t key = 0;
        for (bool grown = true; grown;) {
            size_t known = uses.size();
            key = Hash(source.place, Hash(ReadFile(source.file), ModelVersion));
            for (const std::string& place : uses) key = Hash(Find(place).empty() ? "" : ReadFile(Find(place)), Hash(place, key));
            std::string listed = cache.Get(Hash("uses", key), [&] {
                build();
                return Join(built.uses, "\n");
            });
            for (const std::string& place : Split(listed, '\n')) if (!place.empty()) uses.insert(place);
            grown = uses.size() > known;
        }
        std::string glb = cache.Get(key, [&] {
            build();
            return built.bytes;
        });
        WriteGlb(Swap(source.place, ".model", ".glb"), glb);
    }

    void WriteGlb(const std::string& place, const std::string& bytes) {
        Write(place, bytes);
        std::string path = Swap(place, ".glb", "");
        path = path.substr(path.find('/') + 1);
        Write(Swap(place, ".glb", ".template.json"), WriteJson(TemplateOfGlb(Glb(bytes), path)));
    }

    void BuildScene(const Source& source, const char* extension, bool isTemplate) {
        SceneBuilder builder([this](const std::string& path) -> SceneBuilder::TemplateSource {
            std::string yaml = Find(path + ".template.yaml");
            if (!yaml.empty()) return {yaml, {}};
            std::string file = out + "/resources/" + path + ".template.json";
            return {"", fs::exists(file) ? ParseJson(ReadFile(file)) : Data()};
        });
        Write(Swap(source.place, extension, ".json"), WriteJson(builder.Build(source.file, isTemplate)));
    }

    void BuildGraph(const Source& source) {
        AnimatorLinks links;
        links.hasClip = [](const std::string& path) { return resources.Load<Clip>(path) != nullptr; };
        links.animator = [this](const std::string& path) {
            std::string file = Find(path + ".animator.yaml");
            return file.empty() ? Data() : ReadYaml(file);
        };
        std::vector<SourceFault> wrong;
        Data graph = BuildAnimator(ReadYaml(source.file), links, wrong);
        for (const SourceFault& fault : wrong) faults.push_back(fmt::format("{}:{}: {}", source.file, fault.line, fault.text));
        Write(Swap(source.place, ".yaml", ".json"), WriteJson(graph));
    }

    void BuildTable(const Source& source) {
        Data data = ReadYaml(source.file), fields = data;
        const TypeInfo* type = types.Find(data["type"].Text());
        if (!type || !type->Is<Table>() || !type->create) throw SourceError(source.file, 1, "there is no table " + data["type"].Text());
        fields.Remove("type");
        void* table = type->create();
        try {
            ReadFields(*type, fields, table);
        } catch (const std::exception& exception) {
            throw SourceError(source.file, 1, exception.what());
        }
        type->destroy(table);
        Write(Swap(source.place, ".yaml", ".json"), WriteJson(data));
    }

    // Each folder below bundles/ that holds files is an asset bundle of the application package, listed in its manifest.
    void PackBundles() {
        std::map<std::string, std::vector<std::pair<std::string, std::string>>> bundles;
        for (const std::string& place : written) {
            if (!place.starts_with("bundles/") || place.ends_with(".template.json")) continue;
            size_t slash = place.rfind('/');
            std::string name = Lower(place.substr(8, slash - 8)), asset = Lower("assets/" + place.substr(8));
            bundles[name].emplace_back(asset, ReadFile(out + "/" + place));
        }
        Data list = Data::Map();
        const std::string folder = "streaming/app/AssetBundle/Android/";
        for (const auto& [name, assets] : bundles) {
            Data::List paths;
            for (const auto& asset : assets) paths.push_back(asset.first);
            std::string archive = BundleArchive::Pack(assets);
            list.Set(name, Data::Map{{"AssetBundleName", name}, {"Assets", paths}, {"VersionCode", 1}, {"Size", int64_t(archive.size())},
                                     {"IsNative", true}, {"IsPermanent", true}});
            Write(folder + name + "_1", archive);
        }
        Write(folder + "ResourcesManifest.cfg", WriteJson(Data::Map{{"Version", 1}, {"AssetBundles", list}, {"Scenes", Data::Map()}}));
        Write(folder + "ResourcesPackage.cfg", "{}");
    }

    void RemoveOld() {
        std::vector<fs::path> old;
        for (const auto& entry : fs::recursive_directory_iterator(out))
            if (entry.is_regular_file() && !written.count(fs::relative(entry.path(), out).string())) old.push_back(entry.path());
        for (const fs::path& file : old) fs::remove(file);
    }

    std::string out;
    Cache cache;
    std::vector<Source> sources;
    std::set<std::string> written;
    std::vector<std::string> faults;
    std::mutex lock;
};

}  // namespace

int main(int count, char** words) {
    std::vector<std::string> arguments(words + 1, words + count);
    ListAllTypes(types);
    StartRooms();
    engineLog.printing = true;
    std::string out = "build/data";
    if (arguments.size() >= 3 && arguments[0] == "look") {
        resources.folder = out;
        return Look(arguments[1], arguments[2]) ? 0 : 1;
    }
    if (arguments.empty() || arguments[0] != "build") {
        fmt::print("content build [--out FOLDER]\ncontent look FILE|PATH OUT.png\n");
        return 2;
    }
    if (arguments.size() == 3 && arguments[1] == "--out") out = arguments[2];
    return Builder(out).Build() ? 0 : 1;
}
