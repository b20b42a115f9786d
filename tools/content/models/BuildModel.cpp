#include "models/BuildModel.h"

#include <set>

#include "models/Clips.h"
#include "models/Parts.h"

namespace content {

BuiltGlb BuildModel(const std::string& file, const FindSource& find) {
    std::set<std::string> uses;
    FindSource noted = [&](const std::string& place) {
        uses.insert(place);
        return find(place);
    };
    Model model;
    PartReader reader(model, noted);
    reader.Read(file);
    model.RemoveBuried();
    model.BakeOcclusion();
    if (!reader.clips.empty()) model.clips = BuildClips(noted(reader.clips + ".clip"), model.skeleton);
    return {model.Glb(), {uses.begin(), uses.end()}};
}

}  // namespace content
