// content build [--out FOLDER]                builds the changed content of all rooms, and checks all content
// content look FILE|PATH OUT.png [CLIP...]    draws a scene, a figure or another source after a build; see look/Look.h
// content voices                              lists the voice lines, with the averages of each speaker

#include <fmt/format.h>

#include "base/Log.h"
#include "builder/Builder.h"
#include "data/Resources.h"
#include "device/Engine.h"
#include "look/Look.h"
#include "sounds/VoiceTable.h"

void ListAllTypes(engine::TypeList& types);

int main(int count, char** words) {
    std::vector<std::string> arguments(words + 1, words + count);
    ListAllTypes(engine::types);
    engine::StartRooms();
    engine::engineLog.printing = true;

    const std::string out = "build/data";
    if (arguments.size() >= 3 && arguments[0] == "look") {
        engine::resources.folder = out;
        return content::Look(arguments[1], arguments[2], {arguments.begin() + 3, arguments.end()}) ? 0 : 1;
    }
    if (arguments.size() == 1 && arguments[0] == "voices") {
        fmt::print("{}", content::TellVoices(".", out));
        return 0;
    }
    bool elsewhere = arguments.size() == 3 && arguments[1] == "--out";
    if (arguments.empty() || arguments[0] != "build" || (arguments.size() > 1 && !elsewhere)) {
        fmt::print(stderr, "content build [--out FOLDER]\ncontent look FILE|PATH OUT.png [CLIP...]\ncontent voices\n");
        return 2;
    }
    content::Builder builder(".", elsewhere ? arguments[2] : out);
    bool good = builder.Build();
    for (const std::string& word : builder.words) fmt::print("note: {}\n", word);
    for (const std::string& fault : builder.faults) fmt::print(stderr, "{}\n", fault);
    return good ? 0 : 1;
}
