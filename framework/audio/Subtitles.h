#pragma once

#include <map>

#include "ui/Widgets.h"

namespace quillo {

using namespace engine;

// The strip that shows what is being said: the root of the template "SubtitlesCanvas". It lies at the lower edge of the
// screen, or at the upper one when it would hide something to touch.
class ShowSubtitles : public Component {
public:
    Ref<Text> subtitlesText;
    Ref<Rect> strip;          // behind the text, as large as it needs
    void Show(const std::string& s);

    void OnLateFrame() override;
    static void Describe(Type<ShowSubtitles>& type);

private:
    void ChangeEdge();
    int Hidden() const;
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
