#pragma once

#include <map>

#include "ui/Widgets.h"

namespace quillo {

using namespace engine;

// Shows the spoken text at the lower edge of the screen, or at the upper edge if the text would hide something that can be
// touched. Belongs on the root object of the template "SubtitlesCanvas".
class ShowSubtitles : public Component {
public:
    Ref<Text> subtitlesText;
    Ref<Rect> strip;          // the text's background, fitted to the text
    void Show(const std::string& s);

    void OnLateFrame() override;
    static void Describe(Type<ShowSubtitles>& type);

private:
    void ChangeEdge();
    int Hidden() const;
};

// Shows subtitles for all sounds of all channels, if the configuration sets am_display_subtitles. Each scene gets a new
// instance at its first sound.
class Subtitles : public Component {
public:
    static Subtitles& Instance();
    void Initial();                                     // loads the table of texts and creates the strip that shows them
    void ShowAudioSubtitles(const std::string& key);    // for "am://police/voice/Ring", `key` is "ring"

private:
    std::map<std::string, std::string> keyValuePairs;
    bool isHasInitial = false;
    Ref<ShowSubtitles> strip;    // null if the template "SubtitlesCanvas" is missing
    inline static Ref<Subtitles> instance;
};

}  // namespace quillo
