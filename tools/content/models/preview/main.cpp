// models-look FILE.model OUT.png [CLIP [SECONDS]]      draws a model from the front and from the side, without a
// graphics card

#include <fmt/format.h>

#include <chrono>
#include <filesystem>

#include "models/BuildModel.h"
#include "preview/Drawing.h"
#include "source/Yaml.h"
#include "view/Renderer.h"
#include "view/Texture.h"

namespace fs = std::filesystem;
using namespace content;

namespace {

// Looks through the content folders of all rooms; started at the checkout's root.
std::string Find(const std::string& place) {
    // The first match wins, and the order of folders is not fixed by the standard, so a place must
    // be unique among all rooms.
    for (auto entry = fs::recursive_directory_iterator("."); entry != fs::recursive_directory_iterator(); ++entry) {
        std::string path = entry->path().string();
        // Paths begin with "./" because the walk starts at ".". Skipping build and hidden folders
        // at the top keeps their copies from being found.
        if (entry->is_directory() && (path.starts_with("./build") || path.starts_with("./.")))
            entry.disable_recursion_pending();
        // The slash before the place makes it match from a whole folder name on.
        if (path.ends_with("/content/resources/" + place) || path.ends_with("/content/bundles/" + place)) return path;
    }
    throw engine::Exception("there is no " + place);
}

}  // namespace

int main(int count, char** words) {
    if (count < 3) {
        fmt::print("models-look FILE.model OUT.png [CLIP [SECONDS]]\n");
        return 2;
    }
    try {
        auto start = std::chrono::steady_clock::now();
        Glb glb(BuildModel(words[1], Find));
        float seconds = std::chrono::duration<float>(std::chrono::steady_clock::now() - start).count();
        // Without a clip the model is at rest. A time that is not a number makes stof throw, which
        // ends in the catch below.
        PosedModel model(glb, count > 3 ? words[3] : "", count > 4 ? std::stof(words[4]) : 0);
        Drawing drawing(1280, 720);
        drawing.Add(model, 0, 640, 0);
        // Both views share one picture: columns 0 to 639 from the front, 640 to 1279 turned by 38
        // degrees.
        drawing.Add(model, 640, 640, 38);
        fmt::print("{} triangles, built in {:.2f} s\n", model.triangles.size() / 3, seconds);
        if (!WritePng(words[2], 1280, 720, drawing.Pixels()))
            throw engine::Exception(std::string("cannot write ") + words[2]);
    } catch (const std::exception& exception) {
        fmt::print(stderr, "{}\n", exception.what());
        return 1;
    }
}
