#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/Input.h"
#include "world/Object.h"

namespace engine {

// A message or dialog of the phone, shown over the game.
class NativePanel : public Component {
public:
    static void Toast(const std::string& text);    // shows a message for two seconds
    // Opens a dialog with one or two answers; the first one has the more striking colour. The game is paused while the dialog
    // is open. Calls `answer` with the index of the chosen answer.
    static Ref<NativePanel> Ask(const std::string& text, const std::vector<std::string>& answers, std::function<void(int index)> answer);
    // Adds pictures to a dialog, for children who can't read: `portrait` shows who asks, `signs` has one picture for each
    // answer. All are texture paths in resources/, such as "leave/door". Pictures that don't exist are left out.
    void Show(const char* portrait, const std::vector<const char*>& signs);
    void CloseBeside();                            // lets a tap outside or the back key close the dialog without an answer
    static bool IsAsking() { return asking > 0; }             // true while a dialog is open
    // Called with true when the first dialog opens, and with false when the last one has closed.
    inline static std::function<void(bool asks)> onAsking;

    void OnFrame() override;
    void OnDestroyed() override;

private:
    static Ref<NativePanel> Open(const std::string& name, Vec2 size, const std::string& text, float up);
    void HaltGame();
    void AddButton(const std::string& text, float at, Colour colour, std::function<void()> press);
    Ref<Object> plate, beside;
    bool closesBeside = false;
    inline static int asking = 0;                  // number of open dialogs
    inline static Input gamesInput;                // the game's `input`, put back when the last dialog closes
};

}  // namespace engine
