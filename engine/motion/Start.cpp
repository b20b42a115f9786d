#include "motion/Start.h"

#include "base/Files.h"
#include "data/Glb.h"
#include "data/Json.h"
#include "data/Resources.h"
#include "motion/Animator.h"
#include "world/World.h"

namespace engine {
namespace {

std::shared_ptr<Asset> ReadClip(const std::string& file, const std::string& name) {
    auto glb = Glb::Open(file);
    for (const Data& animation : glb->json["animations"].Items()) {
        if (animation["name"].Text() != name) continue;
        auto clip = std::make_shared<Clip>();
        for (const Data& channel : animation["channels"].Items()) {
            const Data& sampler = animation["samplers"][size_t(channel["sampler"].Integer())];
            const std::string& path = channel["target"]["path"].Text();
            Clip::Track track;
            track.target = glb->json["nodes"][size_t(channel["target"]["node"].Integer())]["name"].Text();
            track.what = path == "rotation" ? Clip::Track::Rotation : path == "scale" ? Clip::Track::Scale : Clip::Track::Position;
            track.times = glb->Floats(sampler["input"].Integer());
            std::vector<float> n = glb->Floats(sampler["output"].Integer());
            size_t width = path == "rotation" ? 4 : 3;
            for (size_t i = 0; i + width <= n.size(); i += width) {
                if (width == 4) {
                    Quat q = FromGltf(Quat(n[i + 3], n[i], n[i + 1], n[i + 2]));
                    track.values.push_back({q.x, q.y, q.z, q.w});
                } else {
                    Vec3 v(n[i], n[i + 1], n[i + 2]);
                    track.values.push_back(Vec4(path == "scale" ? v : FromGltf(v), 0));
                }
            }
            if (track.times.empty() || track.values.size() != track.times.size()) continue;
            clip->length = std::max(clip->length, track.times.back());
            clip->tracks.push_back(std::move(track));
        }
        const Data& extras = animation["extras"];
        if (extras.Has("length")) clip->length = float(extras["length"].Number());
        for (const Data& call : extras["calls"].Items())
            clip->calls.push_back({float(call["time"].Number()), call["method"].Text(), call["text"].Text()});
        return clip;
    }
    return nullptr;
}

std::shared_ptr<Asset> ReadGraph(const std::string& file, const std::string&) {
    return AnimatorGraph::Read(ParseJson(ReadFile(file)));
}

}  // namespace

void StartMotion() {
    resources.Reads<Clip>(".glb", ReadClip);
    resources.Reads<AnimatorGraph>(".animator.json", ReadGraph);
    world.At(Moment::Animate, AdvanceAnimators);
}

}  // namespace engine
