#include "models/BuildModel.h"

#include "models/Clips.h"
#include "models/Parts.h"

namespace content {

std::string BuildModel(const std::string& file, const FindSource& find) {
    Model model;
    PartReader reader(model, find);
    reader.Read(file);
    model.RemoveBuried();
    model.BakeOcclusion();
    if (!reader.clips.empty()) model.clips = BuildClips(find(reader.clips + ".clip"), model.skeleton);
    return model.Glb();
}

}  // namespace content
