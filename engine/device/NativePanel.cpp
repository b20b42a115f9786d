#include "device/NativePanel.h"

#include "data/Resources.h"
#include "ui/Button.h"
#include "ui/Rect.h"
#include "ui/Text.h"
#include "world/World.h"

namespace engine {
namespace {

Ref<Object> Put(Object& parent, const char* name, Vec2 at, Vec2 size) {
    Ref<Object> made = Object::Create(name, &parent);
    Ref<Rect> rect = made->Add<Rect>();
    rect->position = at;
    rect->size = size;
    return made;
}

void Paint(Object& object, Colour colour, float rounded) {
    Ref<Image> image = object.Add<Image>();
    image->colour = colour;
    image->material = std::make_shared<Material>();
    image->material->numbers["_RoundedRadius"] = rounded;
}

void Lay(Object& below, const char* name, Vec2 at, Vec2 size, Colour colour, float rounded) {
    Ref<Object> layer = Put(below, name, at, size);
    Paint(*layer, colour, rounded);
    layer->Get<Image>()->raycastTarget = false;
}

// Paints a raised, rounded shape: a coloured face with a white rim, a grey edge below it, and a soft shadow.
void PaintCushion(Object& object, Vec2 size, Colour colour, float rim) {
    constexpr float Edge = 8;
    float rounded = std::min(size.y / 2, 64.0f);
    Paint(object, {0.86f, 0.83f, 0.91f, 1}, rounded);
    for (float wide : {16.0f, 8.0f}) Lay(object, "shade", {0, -6}, size + Vec2(wide), {0.20f, 0.14f, 0.34f, 0.14f}, rounded + wide / 2);
    Lay(object, "edge", {0, 0}, size, {0.86f, 0.83f, 0.91f, 1}, rounded);
    Lay(object, "rim", {0, Edge / 2}, size - Vec2(0, Edge), {1, 1, 1, 1}, rounded - Edge / 2);
    size -= Vec2(2 * rim, 2 * rim + Edge);
    rounded -= rim;
    Lay(object, "face", {0, Edge / 2}, size, colour, std::min(rounded, size.y / 2));
}

void Write(Object& object, const std::string& words, float size, Colour colour) {
    Ref<Text> text = object.Add<Text>();
    text->text = words;
    text->bestFit = true;    // the game's own texts may be long
    text->largest = size;
    text->colour = colour;
    text->raycastTarget = false;
}

const Colour Ink{0.23f, 0.19f, 0.35f}, White{1, 1, 1}, Sky{0.83f, 0.92f, 1}, Blue{0.26f, 0.52f, 0.92f}, Orange{0.98f, 0.60f, 0.24f};

}  // namespace

Ref<NativePanel> NativePanel::Open(const std::string& name, Vec2 size, const std::string& text, float up) {
    Ref<Object> root = Object::Create(name);
    root->KeepAcrossScenes();
    root->Add<Canvas>()->order = 30000;
    Ref<NativePanel> panel = root->Add<NativePanel>();
    panel->plate = Put(*root, "plate", {0, up}, size);
    bool asks = name == "question";    // with its answers below
    PaintCushion(*panel->plate, size, Sky, asks ? 18 : 8);
    Write(*Put(*panel->plate, "text", {0, asks ? 70.0f : 4.0f}, size - Vec2(asks ? 110 : 60, asks ? 184 : 30)), text, asks ? 44 : 36, Ink);
    return panel;
}

void NativePanel::AddButton(const std::string& text, float at, Colour colour, std::function<void()> press) {
    const Vec2 size{262, 112};
    Ref<Object> made = Put(*plate, "button", {at, -62}, size);
    PaintCushion(*made, size, colour, 10);
    Lay(*made, "gloss", {0, size.y / 2 - 27}, {size.x - 100, 10}, {1, 1, 1, 0.3f}, 5);
    made->Add<Button>()->click.Add(this, [this, press] {
        if (object->IsEnding()) return;    // another finger has already answered
        object->Destroy();
        press();
    });
    Write(*Put(*made, "text", {0, 4}, size - Vec2(20, 10)), text, 34, White);
}

void NativePanel::Show(const char* portrait, const std::vector<const char*>& signs) {
    auto picture = [](Object& below, const char* name, Vec2 at, Vec2 size) {
        auto sprite = resources.Load<Texture>(name);
        if (!sprite) return false;
        Ref<Image> image = Put(below, "picture", at, size)->Add<Image>();
        image->sprite = sprite;
        image->raycastTarget = false;
        return true;
    };
    if (picture(*plate, portrait, {-398, -24}, {236, 268})) plate->Get<Rect>()->position.x += 90;
    size_t next = 0;
    for (const auto& button : plate->Children()) {
        if (button->name != "button" || next == signs.size() || !picture(*button, signs[next++], {-76, 6}, {62, 62})) continue;
        Ref<Rect> words = button->Child("text")->Get<Rect>();
        words->position.x = 32;
        words->size.x -= 84;
    }
}

void NativePanel::Toast(const std::string& text) {
    Ref<NativePanel> toast = Open("toast", {620, 90}, text, -270);
    toast->plate->Get<Image>()->raycastTarget = false;
    toast->After(RealSeconds(2), [toast] { toast->object->Destroy(); });
}

Ref<NativePanel> NativePanel::Ask(const std::string& text, const std::vector<std::string>& answers,
                                  std::function<void(int)> answer) {
    Ref<NativePanel> question = Open("question", {660, 330}, text, 0);
    float at = answers.size() > 1 ? 145.0f : 0.0f;
    for (int i = 0; i < int(answers.size()); i++, at = -at)
        question->AddButton(answers[size_t(i)], at, i ? Blue : Orange, [answer, i] { answer(i); });
    question->HaltGame();
    return question;
}

// Touches go to the dialog until it closes. The game then finds its earlier touches ended.
void NativePanel::HaltGame() {
    beside = Put(*object, "beside", {0, 0}, {4000, 4000});
    beside->SetSiblingIndex(0);
    Paint(*beside, {Ink.r, Ink.g, Ink.b, 0.4f}, 0);
    object->Add<EventSystem>();
    world.Cover(*object);
    if (asking++) return;
    gamesInput = std::exchange(input, Input());
    gamesInput.LoseAll();
    if (onAsking) onAsking(true);
}

void NativePanel::OnDestroyed() {
    bool asked = bool(beside);
    if (!asked || --asking) return;
    input = std::move(gamesInput);
    if (onAsking) onAsking(false);
}

void NativePanel::CloseBeside() {
    closesBeside = true;
    beside->Add<Button>()->click.Add(this, [this] { object->Destroy(); });
}

void NativePanel::OnFrame() {
    if (closesBeside && input.KeyPressed("escape")) object->Destroy();
}

}  // namespace engine
