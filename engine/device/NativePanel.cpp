#include "device/NativePanel.h"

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

// A cushion: a lighter face on a darker edge, which shows below it.
void PaintCushion(Object& object, Vec2 size, Colour colour, float rounded) {
    constexpr float Edge = 8;
    Paint(object, {colour.r * 0.82f, colour.g * 0.80f, colour.b * 0.88f, 1}, rounded);
    Ref<Object> face = Put(object, "face", {0, Edge / 2}, size - Vec2(0, Edge));
    Paint(*face, colour, rounded - Edge / 2);
    face->Get<Image>()->raycastTarget = false;
}

void Write(Object& object, const std::string& words, float size, Colour colour) {
    Ref<Text> text = object.Add<Text>();
    text->text = words;
    text->bestFit = true;    // other apps' words come, too
    text->largest = size;
    text->colour = colour;
    text->raycastTarget = false;
}

const Colour Ink{0.23f, 0.19f, 0.35f}, White{1, 1, 1}, Blue{0.30f, 0.53f, 0.86f}, Red{0.93f, 0.42f, 0.35f};

}  // namespace

Ref<NativePanel> NativePanel::Open(const std::string& name, Vec2 size, const std::string& text, float up) {
    Ref<Object> root = Object::Create(name);
    root->KeepAcrossScenes();
    root->Add<Canvas>()->order = 30000;
    Ref<NativePanel> panel = root->Add<NativePanel>();
    panel->plate = Put(*root, "plate", {0, up}, size);
    PaintCushion(*panel->plate, size, White, 44);
    bool asks = name == "question";    // with its answers below
    Write(*Put(*panel->plate, "text", {0, asks ? 70.0f : 4.0f}, size - Vec2(60, asks ? 184 : 30)), text, 36, Ink);
    return panel;
}

void NativePanel::AddButton(const std::string& text, float at, Colour colour, std::function<void()> press) {
    const Vec2 size{250, 100};
    Ref<Object> made = Put(*plate, "button", {at, -62}, size);
    PaintCushion(*made, size, colour, 50);
    made->Add<Button>()->click.Add(this, [this, press] {
        if (object->IsEnding()) return;    // another finger was first
        object->Destroy();
        press();
    });
    Write(*Put(*made, "text", {0, 4}, size - Vec2(20, 10)), text, 34, White);
}

void NativePanel::Toast(const std::string& text) {
    Ref<NativePanel> toast = Open("toast", {620, 90}, text, -270);
    toast->plate->Get<Image>()->raycastTarget = false;
    toast->After(RealSeconds(2), [toast] { toast->object->Destroy(); });
}

Ref<NativePanel> NativePanel::Ask(const std::string& text, const std::vector<std::string>& answers,
                                  std::function<void(int)> answer) {
    Ref<NativePanel> question = Open("question", {660, 330}, text, 0);
    float at = answers.size() > 1 ? -145.0f : 0.0f;
    for (int i = 0; i < int(answers.size()); i++, at = -at)
        question->AddButton(answers[size_t(i)], at, i ? Red : Blue, [answer, i] { answer(i); });
    question->HaltGame();
    return question;
}

// The game has lost every finger when it goes on; until then they are the question's.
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
