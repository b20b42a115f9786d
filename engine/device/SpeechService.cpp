#include "device/SpeechService.h"

#include <algorithm>

#include "base/Text.h"
#include "data/Json.h"
#include "device/Phone.h"
#include "device/Plugin.h"

namespace engine {
namespace {

constexpr const char* Microphone = "android.permission.RECORD_AUDIO";

void Tell(const char* message, const Data& text = "") {
    plugin.Send(MessageObject, std::string("SOUNDEVALUATION_") + message, text.IsMap() ? WriteJson(text) : text);
}
void TellEnd(int code, const char* message) { Tell("CALLBACK_ONEND", Data::Map{{"code", code}, {"msg", message}}); }

// From 0 to `rank`.
int Score(const std::string& line, const std::string& heard, int rank) {
    std::u32string wanted = FromUtf8(Lower(line)), read = FromUtf8(Lower(heard));
    std::vector<int> found(read.size() + 1);    // letters of the line so far, found in order in the first i letters read
    for (char32_t letter : wanted) {
        int before = 0;
        for (size_t i = 0; i < read.size(); i++) {
            int now = read[i] == letter ? before + 1 : std::max(found[i], found[i + 1]);
            before = std::exchange(found[i + 1], now);
        }
    }
    return wanted.empty() ? 0 : rank * found.back() / int(wanted.size());
}

}  // namespace

void AddSpeechService(std::map<std::string, PlatformSystem::Request>& requests) {
    auto add = [&](const char* name, std::function<void(const Data& given)> act) {
        requests[std::string("soundevaluation/") + name] = [act](const Data& given) { return act(given), Data(); };
    };
    auto line = std::make_shared<Data>();    // the line that is being read
    requests["soundevaluation/isEnable"] = [](const Data&) { return true; };
    add("init", [](const Data&) { Tell("CALLBACK_ONREADY"); });
    add("requestRecordAudioPermssion", [](const Data&) {
        phone.AskFor({Microphone}, [](bool given) { Tell("CALLBACK_REQUESTPERMISSION", given ? "1" : "0"); });
    });
    add("start", [line](const Data& given) {
        if (!phone.Allows(Microphone)) return Tell("CALLBACK_ONAUDIOERROR", "the microphone may not be used");
        *line = given;
        Tell("CALLBACK_ONBEGIN");
    });
    add("stop", [line](const Data&) {
        const Data& text = (*line)["refText"];
        int score = Score(text.Text(), phone.answers["microphone"].Text(), int((*line)["rank"].Integer()));
        Tell("ONRECORDSTOP");
        Tell("CALLBACK_ONRESULT", Data::Map{{"refText", text}, {"score", score}});
        TellEnd(0, "");
    });
    add("cancel", [](const Data&) {
        Tell("ONRECORDSTOP");
        TellEnd(1, "cancelled");
    });
    add("playBack", [](const Data&) { Tell("ONPLAYCOMPELETED"); });    // there is no recording
    for (const char* name : {"getSoundPath", "stopPlayBack", "release"}) add(name, [](const Data&) {});
}

}  // namespace engine
