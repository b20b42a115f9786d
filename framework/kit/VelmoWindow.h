#pragma once

#include <functional>
#include <vector>

#include "core/Singletons.h"

namespace quillo {

struct CancelableEventArgs {
    bool Canceled = false;
};

// A window that opens and closes with an animation, unless a listener objects. Its object is shown from the beginning of the
// one to the end of the other.
class VelmoWindow : public Component {
public:
    Event<Ref<VelmoWindow>, CancelableEventArgs&> OnOpen, OnClose;    // about to; a listener may cancel it
    Event<Ref<VelmoWindow>> OnOpenComplete, OnCloseComplete;
    // What a listener throws reaches the caller, and the window stays as far as it has come.

    bool IsOpen() const { return isOpen; }
    void Open();
    void Close();

    static void Describe(Type<VelmoWindow>& type);

protected:
    VelmoWindow() = default;
    // They call `onComplete` once, at their end.
    virtual void PlayOpenAnimation(std::function<void()> onComplete) { onComplete(); }
    virtual void PlayCloseAnimation(std::function<void()> onComplete) { onComplete(); }

private:
    std::function<void()> AtEnd(std::function<void()> call);

    bool isOpen = false;
    int animations = 0;    // begun so far
};

// The windows that lie on each other, for those who put theirs there.
class WindowSystem : public LazyEasyAccess<WindowSystem> {
public:
    const std::vector<Ref<VelmoWindow>>& WindowStack() const { return windowStack; }    // the lowest first
    Ref<VelmoWindow> TopWindow() const { return windowStack.empty() ? nullptr : windowStack.back(); }
    bool HasWindow(Ref<VelmoWindow> win) const;
    void AddToStack(Ref<VelmoWindow> win);       // on top, wherever it was
    void RemoveFromStack(Ref<VelmoWindow> win);
    void CloseAll();                             // from the top down; they stay on the stack
    void CheckWindowsValidity() const;           // logs those on the stack that don't show

private:
    std::vector<Ref<VelmoWindow>> windowStack;
};

}  // namespace quillo
