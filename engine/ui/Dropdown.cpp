#include "ui/Dropdown.h"

namespace engine {

void Dropdown::Describe(Type<Dropdown>& type) {
    type.Field("value", &Dropdown::value);
    type.Needs("caption", &Dropdown::caption);
    type.Needs("options", &Dropdown::options);
    type.Field("changed", &Dropdown::changed);
    type.Method<&Dropdown::Toggle>("Toggle");
    type.Method<&Dropdown::Choose>("Choose");
}

void Dropdown::OnFirstFrame() {
    options->SetActive(false);
    SetValue(value);
}

void Dropdown::SetValue(int option) {
    value = option;
    caption->text = options->Child(option)->GetBelow<Text>(true)->text;
}

void Dropdown::Choose(int option) {
    options->SetActive(false);
    if (option == value) return;
    SetValue(option);
    changed.Raise();
}

}  // namespace engine
