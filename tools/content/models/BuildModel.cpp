/*
 * Reads a model source once in full and three more times with fewer details, lets RemoveBuried and
 * BakeOcclusion work on each result, and returns the full model, with the plainer levels and its
 * clips attached, as binary glTF.
 */
#include "models/BuildModel.h"

#include "models/Clips.h"
#include "models/Parts.h"

namespace content {

std::string BuildModel(const std::string& file, const FindSource& find) {
    Model model;
    PartReader reader(model, find);
    reader.Read(file);
    struct Plainer { float fine, strays, dots, dotsOfFigures; };    // figures have patterns of small parts
    std::vector<Model> levels;
    for (auto [fine, strays, dots, dotsOfFigures] : {Plainer{0.7f, 0.0093f, 0, 0}, Plainer{0.5f, 0.019f, 0.025f, 0},
                                                     Plainer{0.3f, 0.038f, 0.045f, 0.02f}}) {
        PartReader(levels.emplace_back(), find).Read(file, fine);
        // Compares with the full model while that still has its buried parts; RemoveBuried changes
        // it later.
        levels.back().Compare(model, strays, model.skeleton.joints.empty() ? dots : dotsOfFigures);
    }
    for (Model& level : levels) level.RemoveBuried(), level.BakeOcclusion();
    model.RemoveBuried();
    model.BakeOcclusion();
    model.AddLevels(levels);
    if (!reader.clips.empty()) model.clips = BuildClips(find(reader.clips + ".clip"), model.skeleton, find);
    return model.Glb();
}

}  // namespace content
