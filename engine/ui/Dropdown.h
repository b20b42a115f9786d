#pragma once

#include "ui/Text.h"

namespace engine {

// Lets the user choose one of several options. Shows the chosen one, and all of them while open.
class Dropdown : public Component {
public:
    int value = 0;                       // the chosen option
    Ref<Text> caption;                   // shows that option's text
    Ref<Object> options;                 // has one child with a Text for each
    Event<> changed;                     // only when the user chooses

    void SetValue(int option);
    void Toggle() { options->SetActive(!options->ActiveSelf()); }    // called by its own button
    void Choose(int option);                                         // called by the buttons of the options

    void OnFirstFrame() override;
    static void Describe(Type<Dropdown>& type);
};

}  // namespace engine
