/*
 * Opens and closes windows in steps that listeners can stop, and keeps a separate stack of
 * windows. Open and Close raise a cancelable event, then change the state, then start the
 * animation, whose end raises the completion event. IsOpen therefore changes before the animation
 * ends.
 */
#include "kit/VelmoWindow.h"

#include <algorithm>
#include <ranges>

namespace quillo {

void VelmoWindow::Describe(Type<VelmoWindow>& type) {
    type.FullName("Quillo.Velmo.VelmoWindow");
    type.Method<&VelmoWindow::Open>("Open");
    type.Method<&VelmoWindow::Close>("Close");
}

void VelmoWindow::Open() {
    if (isOpen) return;
    WindowSystem::Ins().CheckWindowsValidity();
    CancelableEventArgs args;
    OnOpen.RaiseOrThrow(this, args);
    if (args.Canceled) return;
    isOpen = true;
    object->SetActive(true);
    PlayOpenAnimation(AtEnd([this] { OnOpenComplete.RaiseOrThrow(this); }));
}

void VelmoWindow::Close() {
    if (!isOpen) return;
    CancelableEventArgs args;
    OnClose.RaiseOrThrow(this, args);
    if (args.Canceled) return;
    isOpen = false;
    PlayCloseAnimation(AtEnd([this] {
        OnCloseComplete.RaiseOrThrow(this);
        if (!isOpen) object->SetActive(false);    // a listener may have opened it again
    }));
}

// Calls nothing if the window was opened, closed or destroyed meanwhile.
std::function<void()> VelmoWindow::AtEnd(std::function<void()> call) {
    // The counter rises when an animation begins. If opening got 1 and closing then got 2, the
    // late end of the opening finds 2 instead of 1 and does nothing.
    return [self = Ref(this), animation = ++animations, call] {
        if (self && self->animations == animation) call();
    };
}

// --- WindowSystem ---

bool WindowSystem::HasWindow(Ref<VelmoWindow> win) const { return std::ranges::find(windowStack, win) != windowStack.end(); }

void WindowSystem::RemoveFromStack(Ref<VelmoWindow> win) {
    std::erase_if(windowStack, [&](const auto& each) { return !each || each == win; });    // and destroyed ones
}

void WindowSystem::AddToStack(Ref<VelmoWindow> win) {
    // Removing it first keeps a window from being in the stack twice.
    RemoveFromStack(win);
    windowStack.push_back(win);
}

void WindowSystem::CloseAll() {
    // Loops over a copy, since listeners may change the stack while Close runs.
    for (const auto& window : std::vector(windowStack) | std::views::reverse)
        if (window) window->Close();
}

void WindowSystem::CheckWindowsValidity() const {
    for (const auto& window : windowStack)
        if (window && (!window->IsOpen() || !window->object->IsActive()))
            engineLog.Error("window:" + window->Info().fullName + "is wrongly closed, please check!.");
}

}  // namespace quillo
