#pragma once

#include <map>

#include "ui/Widgets.h"

namespace quillo {

using namespace engine;

// The strip that shows what is being said: the root of the template "SubtitlesCanvas". It lies at the lower edge of the
// screen, and above whatever buttons are there.
class ShowSubtitles : public Component {
public:
    Ref<Text> subtitlesText;
    Ref<Rect> strip;          // behind the text, as large as it needs
    float margin = 24;        // around the text, and from the strip to buttons and edge; canvas units
    void Show(const std::string& s);

    void OnLateFrame() override;
    static void Describe(Type<ShowSubtitles>& type);
};

// With the switch am_display_subtitles: the text of whatever a channel plays. Each scene has its own, from its first sound
// on.
class Subtitles : public Component {
public:
    static Subtitles& Instance();
    void Initial();                                     // loads the table and makes the strip
    void ShowAudioSubtitles(const std::string& key);    // the last part of a clip's key, in lower case

private:
    std::map<std::string, std::string> keyValuePairs;
    bool isHasInitial = false;
    Ref<ShowSubtitles> strip;    // missing when there is no template
    inline static Ref<Subtitles> instance;
};

}  // namespace quillo
