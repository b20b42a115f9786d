#pragma once

#include "ui/Text.h"

namespace engine {

// Lets the user choose one of several options. Shows the chosen option, and the list of all options while open.
class Dropdown : public Component {
public:
    int value = 0;                       // index of the chosen option, from 0
    Ref<Text> caption;                   // shows the chosen option's text
    Ref<Object> options;                 // the list: one child with a Text for each option; active while open
    Event<> changed;                     // raised when the user chooses another option, not by SetValue

    void SetValue(int option);
    void Toggle() { options->SetActive(!options->ActiveSelf()); }    // opens or closes the list
    void Choose(int option);                                         // chooses an option and closes the list

    void OnFirstFrame() override;
    static void Describe(Type<Dropdown>& type);
};

}  // namespace engine
