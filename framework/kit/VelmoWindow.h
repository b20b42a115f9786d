#pragma once

#include <functional>
#include <vector>

#include "core/Singletons.h"

namespace quillo {

struct CancelableEventArgs {
    bool Canceled = false;
};

// A window that opens and closes with an animation. Its object is active from the start of opening to the end of closing.
class VelmoWindow : public Component {
public:
    // Raised before the window opens or closes. A listener may set Canceled to prevent this. If a listener throws, the window
    // does not open or close either, and the exception reaches the caller.
    Event<Ref<VelmoWindow>, CancelableEventArgs&> OnOpen, OnClose;
    Event<Ref<VelmoWindow>> OnOpenComplete, OnCloseComplete;

    bool IsOpen() const { return isOpen; }
    void Open();
    void Close();

    static void Describe(Type<VelmoWindow>& type);

protected:
    VelmoWindow() = default;
    // Override these functions to play an animation. Call `onComplete` exactly once, when the animation has ended.
    virtual void PlayOpenAnimation(std::function<void()> onComplete) { onComplete(); }
    virtual void PlayCloseAnimation(std::function<void()> onComplete) { onComplete(); }

private:
    std::function<void()> AtEnd(std::function<void()> call);

    bool isOpen = false;
    int animations = 0;    // number of animations begun so far
};

// A stack of windows. VelmoWindow::Open does not add the window to the stack: call AddToStack.
class WindowSystem : public LazyEasyAccess<WindowSystem> {
public:
    const std::vector<Ref<VelmoWindow>>& WindowStack() const { return windowStack; }    // the lowest window first
    Ref<VelmoWindow> TopWindow() const { return windowStack.empty() ? nullptr : windowStack.back(); }
    bool HasWindow(Ref<VelmoWindow> win) const;
    void AddToStack(Ref<VelmoWindow> win);       // puts the window on top, also if it is already in the stack
    void RemoveFromStack(Ref<VelmoWindow> win);
    void CloseAll();                             // closes all windows from the top down; they stay in the stack
    void CheckWindowsValidity() const;           // logs windows in the stack that are not open

private:
    std::vector<Ref<VelmoWindow>> windowStack;
};

}  // namespace quillo
