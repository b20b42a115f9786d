#pragma once

#include "ui/Text.h"

namespace engine {

// One choice of several: shows what is chosen, and all there is to choose from while it is open.
class Dropdown : public Component {
public:
    int value = 0;                       // the chosen option
    Ref<Text> caption;                   // says what it says
    Ref<Object> options;                 // a child with a text for each
    Event<> changed;                     // by a finger

    void SetValue(int option);
    void Toggle() { options->SetActive(!options->ActiveSelf()); }    // for its own button
    void Choose(int option);                                         // for those of the options

    void OnFirstFrame() override;
    static void Describe(Type<Dropdown>& type);
};

}  // namespace engine
