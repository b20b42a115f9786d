#include "audio/Subtitles.h"

#include <algorithm>

#include "base/Text.h"
#include "core/BasicEntry.h"
#include "world/Scene.h"

namespace quillo {

void ShowSubtitles::Describe(Type<ShowSubtitles>& type) {
    type.Needs("subtitlesText", &ShowSubtitles::subtitlesText);
    type.Needs("strip", &ShowSubtitles::strip);
}

void ShowSubtitles::Show(const std::string& s) {
    subtitlesText->text = s;
    strip->object->SetActive(true);
    if (strip->pivot.y == 1) ChangeEdge();    // back to the lower edge, if possible
}

void ShowSubtitles::OnLateFrame() {
    Ref<Rect> space = subtitlesText->Get<Rect>();
    space->size.x = Get<Canvas>()->Size().x - 400;    // between buttons in the corners
    Vec2 text = subtitlesText->PreferredSize();
    strip->size = Vec2(std::min(text.x, space->size.x) + 48, text.y + 20);
    int hidden = Hidden();
    if (hidden == 0) return;
    ChangeEdge();
    if (Hidden() >= hidden) ChangeEdge();    // no better there: back
}

void ShowSubtitles::ChangeEdge() {
    strip->anchorMin.y = strip->anchorMax.y = strip->pivot.y = 1 - strip->pivot.y;
    strip->position.y = -strip->position.y;
    strip->Arrange();
}

// Returns at how many points the strip hides something that can be touched. Touches pass through the strip itself.
int ShowSubtitles::Hidden() const {
    Rectangle area = strip->OnScreen();
    int hidden = 0;
    for (float up : {0.0f, 0.5f, 1.0f})
        for (int across = 0; across <= 12; across++) {
            auto hits = EventSystem::HitsAt({area.x + area.width * float(across) / 12, area.y + area.height * up});
            if (!hits.empty() && EventSystem::HandlerOf(hits.front().object)) hidden++;
        }
    return hidden;
}

Subtitles& Subtitles::Instance() {
    if (!instance) instance = Find<Subtitles>();
    if (!instance) {
        Ref<Object> helper = Find("_Helper");
        if (!helper) helper = Object::Create("_Helper");
        instance = helper->Add<Subtitles>();
    }
    return *instance;
}

// Voices are Chinese. For another language, loads its own table, or else the English one.
static std::string LoadTable() {
    const std::string name = "audiomaster-subtitles", language = BasicEntryInternalExt::GetLanguage();
    std::vector<std::string> names = {name + "-" + language, name + "-en", name};
    if (BasicEntryInternalExt::IsLanguageKindofChinese()) names = {name};
    for (const std::string& path : names)
        if (auto file = resources.Load<TextFile>(path)) return file->text;
    engineLog.Error("there is no text " + name);
    return "";
}

void Subtitles::Initial() {
    isHasInitial = true;
    for (const std::string& line : Split(LoadTable(), '\n')) {
        std::vector<std::string> cells = Split(line, '\t');
        if (cells.size() < 2) continue;
        if (!keyValuePairs.emplace(Lower(cells[0]), cells[1]).second && !cells[0].empty())
            engineLog.Error("audiomaster-subtitles 文档存在相同的Key:" + cells[0]);
    }
    if (auto canvas = resources.Load<Template>("SubtitlesCanvas")) strip = canvas->Make()->Get<ShowSubtitles>();
    else engineLog.Error("there is no template SubtitlesCanvas");
}

void Subtitles::ShowAudioSubtitles(const std::string& key) {
    if (!isHasInitial) Initial();
    auto known = keyValuePairs.find(key);
    if (known == keyValuePairs.end()) return engineLog.Error("Key:" + key + "不在对应的文档里面请检查");
    if (strip) strip->Show(key + ":" + known->second);
}

}  // namespace quillo
