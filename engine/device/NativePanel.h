#pragma once

#include <functional>
#include <string>

#include "world/Object.h"

namespace engine {

// What the phone itself shows over the game: for a parent, in the phone's language, in the game's look.
class NativePanel : public Component {
public:
    static void Toast(const std::string& text);    // goes by itself
    // A question with two answers. A second one is not asked while the first is open.
    static void Ask(const std::string& text, const std::string& yes, const std::string& no, std::function<void(bool yes)> answer);

private:
    static Ref<NativePanel> Open(const std::string& name, Vec2 size, const std::string& text, float up);
    void AddButton(const std::string& text, float at, Colour colour, std::function<void()> press);
    Ref<Object> plate;
};

}  // namespace engine
