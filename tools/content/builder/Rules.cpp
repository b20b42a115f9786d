#include "builder/Rules.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <pugixml.hpp>

#include "base/Files.h"
#include "base/Text.h"
#include "builder/Builder.h"
#include "data/Glb.h"
#include "data/Json.h"
#include "data/Resources.h"
#include "models/BuildModel.h"
#include "motion/AnimatorGraph.h"
#include "motion/AnimatorSource.h"
#include "scenes/GlbTemplate.h"
#include "scenes/SceneBuilder.h"
#include "sound/AudioClip.h"
#include "sounds/BuildSound.h"
#include "sounds/Recording.h"
#include "source/Run.h"
#include "view/Texture.h"
#include "world/Scene.h"

namespace content {
namespace {

// Copies a text, which the game loads as a TextFile.
void Copy(Step& step) {
    std::string bytes = ReadFile(step.source.file);
    const bool isModel = step.source.file.ends_with(".gltf") || step.source.file.ends_with(".obj");
    if (bytes.empty() || bytes.find('\0') != std::string::npos || isModel)
        throw FormatException("the game can't read it: pictures are .svg, .png or .jpg, sounds .ogg, .mp3 or .wav, models .glb");
    step.Give(step.source.rule->ending, bytes);
}

// If the root names one of the game's records, or a list of them, each element named after a record holds fields of that record.
void CopyXml(Step& step) {
    std::string text = ReadFile(step.source.file);
    auto fail = [&](std::ptrdiff_t at, const std::string& fault) {
        throw SourceError(step.source.file, int(1 + std::count(text.begin(), text.begin() + at, '\n')), fault);
    };
    pugi::xml_document document;
    auto result = document.load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) fail(result.offset, result.description());

    auto check = [&](auto& self, const pugi::xml_node& element) -> void {
        const TypeInfo* type = types.Find(element.name());
        for (const pugi::xml_node& child : element.children()) {
            if (child.type() != pugi::node_element) continue;
            self(self, child);
            if (!type) continue;
            const FieldInfo* field = type->Field(child.name());
            if (!field) fail(child.offset_debug(), fmt::format("{} has no field {}", type->name, child.name()));
            const std::string value = child.child_value();
            const ValueType& wanted = *field->type;
            if (int64_t number; wanted.kind == ValueKind::Enumeration && !wanted.info()->ValueNamed(value, number))
                fail(child.offset_debug(), fmt::format("\"{}\" is not a {}", value, wanted.name));
        }
    };
    std::string root = document.document_element().name();
    if (root.starts_with("ArrayOf")) root.erase(0, 7);
    if (types.Find(root)) check(check, document);
    step.Give(".xml", text);
}

// --- First turn: figures, pictures, sounds ---

// Adds the glTF file, and a template with an object for each node and a renderer for each mesh.
void GiveGlb(Step& step, const std::string& bytes) {
    std::string path = step.source.place.substr(step.source.place.find('/') + 1);
    path.resize(path.size() - step.source.rule->ending.size());
    const Glb glb(bytes);
    const std::string& voice = glb.json["extras"]["voice"].Text();
    if (!voice.empty() && !ReadYaml(step.SourceAt("speakers.yaml")).Has(voice))
        throw SourceError(step.source.file, 1, "its voice " + voice + " is not in speakers.yaml");
    step.Give(".template.json", WriteJson(TemplateOfGlb(glb, path)));
    step.Give(".glb", bytes);
}

void BuildGlb(Step& step) {
    GiveGlb(step, BuildModel(step.source.file, [&](const std::string& place) {
        std::string file = step.SourceAt(place);
        if (file.empty()) throw SourceError(step.source.file, 1, "there is no " + place);
        return file;
    }));
}

void BuildForeignGlb(Step& step) {
    GiveGlb(step, TidyGlb(ReadFile(step.source.file), [&](const std::string& name) {
        return !name.empty() && !step.SourceAt(name + ".material.yaml").empty();
    }));
}

void GivePicture(Step& step, const std::string& ending, const std::string& bytes) {
    if (!Texture::FromFile(bytes)) throw FormatException("it is damaged, larger than 4096 pixels, or neither PNG nor JPEG");
    step.Give(ending, bytes);
}

// rsvg-convert leaves out linked pictures and flowed text.
void BuildDrawing(Step& step) {
    std::string svg = ReadFile(step.source.file);
    for (size_t at = 0; (at = svg.find("href=", at)) != std::string::npos; at += 6) {
        std::string link = svg.substr(at + 6, svg.find(svg[at + 5], at + 6) - at - 6);
        bool leadsOn = svg.compare(svg.rfind('<', at), 3, "<a ") == 0;
        if (!leadsOn && !link.starts_with('#') && !link.starts_with("data:"))
            throw FormatException("it links to " + link + ": embed that in the drawing");
    }
    pugi::xml_document document;
    document.load_buffer(svg.data(), svg.size());
    if (document.select_node("//*[(local-name()='flowRoot' or local-name()='foreignObject') and normalize-space()]"))
        throw FormatException("it contains flowed text: convert it to paths");
    GivePicture(step, ".png", Run({"rsvg-convert", "-f", "png"}, svg));
}

std::shared_ptr<AudioClip> ReadClip(const std::string& file) {
    auto clip = AudioClip::FromBytes(ReadFile(file));
    if (!clip) throw FormatException(file + ": it is damaged, or no OGG, MP3 or WAV file with one or two channels");
    return clip;
}

// Returns true if a WAV file ends before its last sample. Programs that write to a pipe don't know the length: their header has 0
// or a huge number.
bool IsCutOff(const std::string& wav) {
    if (!wav.starts_with("RIFF")) return false;
    uint32_t length = 0;
    for (size_t at = 12; at + 8 <= wav.size(); at += 8 + size_t(length) + length % 2) {
        std::memcpy(&length, &wav[at + 4], 4);
        if (wav.compare(at, 4, "data") == 0) return length < 0x7FFFF000 && length > wav.size() - at - 8;
    }
    return false;
}

// Brings a sound file to the level of the text sources that it can replace.
void BuildRecorded(Step& step) {
    const std::string &place = step.source.place, bytes = ReadFile(step.source.file);
    auto clip = ReadClip(step.source.file);
    if (IsCutOff(bytes)) throw FormatException("it is cut off");
    // The clip's length is a guess if an MP3 has no "Xing" or "Info" frame, so read to the end.
    Recording sound = Recording::Read(step.source.file, clip->Channels());
    const bool isLengthKnown = bytes.find("Xing") != std::string::npos || bytes.find("Info") != std::string::npos;
    if (isLengthKnown && sound.Seconds() < clip->Length() - 0.2)
        throw FormatException(fmt::format("it is cut off after {:.1f} of {:.1f} seconds", sound.Seconds(), clip->Length()));
    bool isMusic = place.find("/bgm/") != std::string::npos || sound.Seconds() > 10;
    bool isVoice = place.find("/voice/") != std::string::npos;
    if (isVoice) sound.SetLevel(VoiceLevel);
    else sound.SetLevel(isMusic ? MusicLevel : SoundLevel, Startling);
    step.Give(".ogg", sound.ToOgg(isVoice ? clip->Speaker() : ""));
}

// Adds a note if espeak-ng speaks a line because the comments of its recording don't match.
void CheckRecording(Step& step, const VoiceLine& line, const std::string& recording) {
    ReadClip(recording);
    Comments comments = CommentsOf(recording);
    if (comments.speaker.empty() || comments.text.empty())
        throw SourceError(step.source.file, line.line,
                          fmt::format("{} needs the comments ARTIST={} and TITLE={}", recording, line.speaker, line.text));
    if (!IsRecorded(line, recording))
        step.Tell(fmt::format("{} is not used: its comments say {} \"{}\", not {} \"{}\"", recording, comments.speaker, comments.text,
                              line.speaker, line.text));
}

std::vector<Rule::Part> Voices(const std::string& file) {
    std::vector<VoiceLine> lines = ReadVoices(file);
    for (const auto& entry : std::filesystem::directory_iterator(std::filesystem::path(file).parent_path())) {
        std::string name = entry.path().filename(), id = name.substr(0, name.find(".voice."));
        if (id == name) continue;
        if (std::ranges::find(lines, id, &VoiceLine::id) == lines.end())
            throw SourceError(file, 1, "there is no line for " + name);
        if (name != id + ".voice.ogg") throw SourceError(file, 1, name + " has to be an OGG file, " + id + ".voice.ogg");
    }
    std::vector<Rule::Part> parts;
    for (const VoiceLine& line : lines)
        parts.push_back({Join({line.id, line.speaker, ToText(line.longest), line.text}, "\t"), [line](Step& step) {
            std::string folder = step.source.place.substr(0, step.source.place.rfind('/') + 1),
                        recording = step.SourceAt(folder + line.id + ".voice.ogg");
            if (!recording.empty()) CheckRecording(step, line, recording);
            step.Give(Lower(line.id) + ".ogg", BuildVoice(step.source.file, line, recording, step.SourceAt("speakers.yaml"),
                                                          step.SourceAt("readings.yaml")));
        }});
    return parts;
}

// --- Second turn: sources that refer to built files ---

// Loads an asset to check its path; returns what is wrong, or "".
std::string FaultOfAsset(Step& step, const TypeInfo& type, const std::string& path) {
    std::string file = path.substr(0, path.find('#'));
    bool there = false;
    for (const Resources::TypeReader& reader : resources.Readers())
        if (reader.type->Is(*type.id) || type.Is(*reader.type->id)) there |= !step.Built(file + reader.extension).empty();
    if (!there || !resources.Load(type, path)) return "is not the path of any " + type.name;
    if (!type.Is<Template>()) return "";
    std::string open = OpenNeed(ParseJson(ReadFile(step.Built(file + ".template.json"))));
    return open.empty() ? "" : "cannot be made by itself: it needs " + open;
}

Links LinksOf(Step& step) {
    Links links;
    links.built = [&step](const std::string& path) {
        std::string file = step.Built(path + ".template.json");
        return file.empty() ? Data() : ParseJson(ReadFile(file));
    };
    links.faultOfAsset = [&step](const TypeInfo& type, const std::string& path) { return FaultOfAsset(step, type, path); };
    links.knows = [&step](const std::string& kind, const std::string& name, const std::string& path) {
        if (kind == "sound" || kind == "scene") return step.Knows(kind, name);
        if (step.Built(path + ".animator.json").empty()) return false;
        auto graph = resources.Load<AnimatorGraph>(path);
        if (!graph) return false;
        if (kind == "state") return graph->StateNamed(name) >= 0;
        int parameter = graph->ParameterNamed(name);
        return parameter >= 0 && (kind != "trigger" || graph->parameters[size_t(parameter)].kind == AnimatorGraph::Kind::Trigger);
    };
    return links;
}

void BuildGraph(Step& step) {
    AnimatorLinks links;
    links.hasClip = [&](const std::string& path) { return FaultOfAsset(step, InfoOf<Clip>(), path).empty(); };
    links.animator = [&](const std::string& path) {
        std::string file = step.SourceAt(path + ".animator.yaml");
        return file.empty() ? Data() : ReadYaml(file);
    };
    std::vector<SourceFault> faults;
    Data graph = BuildAnimator(ReadYaml(step.source.file), links, faults);
    std::vector<std::string> told;
    for (const SourceFault& fault : faults) told.push_back(fmt::format("{}:{}: {}", step.source.file, fault.line, fault.text));
    if (!told.empty()) throw Exception(Join(told, "\n"));
    step.Give(".animator.json", WriteJson(graph));
}

void BuildTemplate(Step& step) {
    Links links = LinksOf(step);
    step.Give(".template.json", WriteJson(SceneBuilder(step.source.file, links).BuildTemplate()));
}

void BuildScene(Step& step) {
    if (!step.source.place.starts_with("scenes/"))
        throw SourceError(step.source.file, 1, "a .yaml file here says what it is: X.template.yaml, animator, table, material, target");
    Links links = LinksOf(step);
    step.Give(".json", WriteJson(SceneBuilder(step.source.file, links).BuildScene()));
}

// A table names its own class.
void BuildTable(Step& step) { step.Give(".table.json", WriteJson(BuildRecord(step.source.file, LinksOf(step)))); }

void BuildMaterial(Step& step) {
    step.Give(".material.json", WriteJson(BuildRecord(step.source.file, LinksOf(step), types.Find("Material"))));
}

struct TargetSize {    // of a picture that a camera draws
    int width = 512, height = 512;
    static void Describe(Type<TargetSize>& type) {
        type.Field("width", &TargetSize::width);
        type.Field("height", &TargetSize::height);
    }
};

void BuildTarget(Step& step) {
    step.Give(".target.json", WriteJson(BuildRecord(step.source.file, LinksOf(step), &InfoOf<TargetSize>())));
}

// The first matching ending counts. The slowest kinds come first.
const std::vector<Rule> rules = {
    // Read by other sources
    {".clip"}, {".skeleton"}, {".voice.ogg"}, {"speakers.yaml"}, {"readings.yaml"},

    {".model", 53, BuildGlb},
    {".abc", 9, [](Step& step) { step.Give(".ogg", BuildMusic(step.source.file)); }},
    {".sound", 10, [](Step& step) { step.Give(".ogg", BuildEffect(step.source.file)); }},
    {"voices.tsv", 11, {}, Rule::First, Voices},
    {".svg", 2, BuildDrawing},
    {".png", 1, [](Step& step) { GivePicture(step, ".png", ReadFile(step.source.file)); }},
    {".jpg", 1, [](Step& step) { GivePicture(step, ".jpg", ReadFile(step.source.file)); }},
    {".ogg", 5, BuildRecorded},
    {".mp3", 5, BuildRecorded},
    {".wav", 5, BuildRecorded},
    {".glb", 3, BuildForeignGlb},
    {".asis", 1, [](Step& step) { step.Give("", ReadFile(step.source.file)); }},

    {".target.yaml", 1, BuildTarget, Rule::Then},
    {".material.yaml", 1, BuildMaterial, Rule::Then},
    {".animator.yaml", 2, BuildGraph, Rule::Then},
    {".template.yaml", 2, BuildTemplate, Rule::Then},
    {".table.yaml", 1, BuildTable, Rule::Then},
    {".yaml", 2, BuildScene, Rule::Then},

    {".xml", 1, CopyXml, Rule::Then},
    {"", 1, Copy},
};

}  // namespace

const Rule& RuleFor(const std::string& place) {
    for (const Rule& rule : rules)
        if (place.ends_with(rule.ending)) return rule;
    return rules.back();
}

}  // namespace content
