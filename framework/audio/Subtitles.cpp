#include "audio/Subtitles.h"

#include <algorithm>

#include "base/Text.h"
#include "core/BasicEntry.h"
#include "world/Scene.h"

namespace quillo {

void ShowSubtitles::Describe(Type<ShowSubtitles>& type) {
    type.Needs("subtitlesText", &ShowSubtitles::subtitlesText);
    type.Needs("strip", &ShowSubtitles::strip);
    type.Field("margin", &ShowSubtitles::margin);
}

void ShowSubtitles::Show(const std::string& s) {
    subtitlesText->text = s;
    strip->object->SetActive(true);
}

void ShowSubtitles::OnLateFrame() {
    Vec2 text = subtitlesText->PreferredSize();
    strip->size = Vec2(std::min(text.x, subtitlesText->Get<Rect>()->Size().x) + 2 * margin, text.y + margin);
    strip->position.y = margin;
    strip->Arrange();
    Rectangle free = strip->OnScreen();
    float gap = free.y;
    std::vector<Rectangle> buttons;
    for (Ref<Button> button : FindAll<Button>())
        if (Ref<Rect> rect = button->Get<Rect>()) buttons.push_back(rect->OnScreen());
    std::ranges::sort(buttons, {}, &Rectangle::y);    // from the lowest up: what it has risen above stays below
    for (const Rectangle& button : buttons) {
        bool beside = button.x > free.x + free.width + gap || button.x + button.width + gap < free.x;
        bool apart = button.y > free.y + free.height + gap || button.y + button.height + gap < free.y;
        if (!beside && !apart) free.y = button.y + button.height + gap;
    }
    strip->position.y *= free.y / gap;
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

// Voices speak Chinese. Who reads another language gets its table, else the English one.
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
