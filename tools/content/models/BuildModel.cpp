#include "models/BuildModel.h"

#include "models/Clips.h"
#include "models/Parts.h"
#include "source/Yaml.h"

namespace content {

std::string BuildModel(const std::string& file, const FindSource& find) {
    Data source = ReadYaml(file);
    Model model;
    PartReader reader(model, file, [&](const std::string& path) { return ReadYaml(find(path + ".model")); });
    reader.Read(source);
    model.BakeOcclusion();
    if (source.Has("clips")) {
        std::string clips = find(source["clips"].Text() + ".clip");
        Model unused;
        Figure figure(source["figure"], unused);
        model.clips = BuildClips(ReadYaml(clips), clips, model, figure);
    }
    return model.Glb();
}

}  // namespace content
