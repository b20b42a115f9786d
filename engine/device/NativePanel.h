#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/Input.h"
#include "world/Object.h"

namespace engine {

// What the phone itself shows over the game: for a parent, in the phone's language, in the game's look.
class NativePanel : public Component {
public:
    static void Toast(const std::string& text);    // goes by itself
    // A question with one or two answers; the first is the harmless one. The game stands still behind it.
    static Ref<NativePanel> Ask(const std::string& text, const std::vector<std::string>& answers, std::function<void(int index)> answer);
    // For those who can't read: who asks, and a sign for each answer. What the game doesn't bring is left out.
    void Show(const char* portrait, const std::vector<const char*>& signs);
    void CloseBeside();                            // a finger beside it closes it, and the back key, without an answer
    static bool IsAsking() { return asking > 0; }
    inline static std::function<void(bool asks)> onAsking;    // the first question is there; the last one has gone

    void OnFrame() override;
    void OnDestroyed() override;

private:
    static Ref<NativePanel> Open(const std::string& name, Vec2 size, const std::string& text, float up);
    void HaltGame();
    void AddButton(const std::string& text, float at, Colour colour, std::function<void()> press);
    Ref<Object> plate, beside;
    bool closesBeside = false;
    inline static int asking = 0;                  // questions that are open
    inline static Input gamesInput;                // meanwhile: what the game feels when it goes on
};

}  // namespace engine
