#include "device/NativePanel.h"

#include "ui/Button.h"
#include "ui/Rect.h"
#include "ui/Text.h"
#include "world/Scene.h"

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

void Write(Object& object, const std::string& words, float size, Colour colour) {
    Ref<Text> text = object.Add<Text>();
    text->text = words;
    text->size = size;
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
    Paint(*panel->plate, {1, 1, 1, 0.97f}, 36);
    Write(*Put(*panel->plate, "text", {0, name == "question" ? 50.0f : 0.0f}, size - Vec2(60, 30)), text, 32, Ink);
    return panel;
}

void NativePanel::AddButton(const std::string& text, float at, Colour colour, std::function<void()> press) {
    Ref<Object> made = Put(*plate, "button", {at, -75}, {230, 84});
    Paint(*made, colour, 42);
    made->Add<Button>()->click.Add(this, [this, press] {
        object->Destroy();
        press();
    });
    Write(*Put(*made, "text", {0, 0}, {220, 80}), text, 30, White);
}

void NativePanel::Toast(const std::string& text) {
    Ref<NativePanel> toast = Open("toast", {620, 90}, text, -270);
    toast->plate->Get<Image>()->raycastTarget = false;
    toast->After(RealSeconds(2), [toast] { toast->object->Destroy(); });
}

Ref<NativePanel> NativePanel::Ask(const std::string& text, const std::vector<std::string>& answers,
                                  std::function<void(int)> answer) {
    Ref<NativePanel> question = Open("question", {640, 300}, text, 0);
    float at = answers.size() > 1 ? -135.0f : 0.0f;
    for (int i = 0; i < int(answers.size()); i++, at = -at)
        question->AddButton(answers[size_t(i)], at, i ? Red : Blue, [answer, i] { answer(i); });
    return question;
}

void NativePanel::CloseBeside() {
    Ref<Object> beside = Put(*object, "beside", {0, 0}, {4000, 4000});
    beside->SetSiblingIndex(0);
    Paint(*beside, {Ink.r, Ink.g, Ink.b, 0.4f}, 0);
    beside->Add<Button>()->click.Add(this, [this] { object->Destroy(); });
}

bool NativePanel::IsAsking() { return Find("question") != nullptr; }

}  // namespace engine
