#pragma once

#include <functional>
#include <string>
#include <vector>

#include "world/Object.h"

namespace engine {

// What the phone itself shows over the game: for a parent, in the phone's language, in the game's look.
class NativePanel : public Component {
public:
    static void Toast(const std::string& text);    // goes by itself
    // A question with one or two answers; the first is the harmless one.
    static Ref<NativePanel> Ask(const std::string& text, const std::vector<std::string>& answers, std::function<void(int index)> answer);
    void CloseBeside();                            // a finger beside it closes it, without an answer
    static bool IsAsking();

private:
    static Ref<NativePanel> Open(const std::string& name, Vec2 size, const std::string& text, float up);
    void AddButton(const std::string& text, float at, Colour colour, std::function<void()> press);
    Ref<Object> plate;
};

}  // namespace engine
