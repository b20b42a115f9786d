#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "ui/Widgets.h"

namespace police::town {

// The hand that shows where to tap.
class GuideFinger : public Component {
public:
    Ref<Animator> Finger;
    void ShowFinger(bool needClick);                  // needClick: the hand taps; else it stands still
    static void Describe(Type<GuideFinger>& type) { type.Needs("Finger", &GuideFinger::Finger); }
};

// Darkens the screen except for a window, which shows the child where to tap. Taps elsewhere still work.
class GuideMask : public Component {
public:
    Ref<Image> CenterImage;
    std::vector<Ref<Image>> MaskImages;               // the dark areas around the window

    // Places the centre of the window at `position`, in world coordinates. `size` is the window's size in UI units, `alpha` the
    // opacity of the dark areas.
    void ShowMask(Vec3 position, float size, float alpha) { ShowMask(position, Vec2(size), alpha); }
    void ShowMask(Vec3 position, Vec2 size, float alpha);
    void ShowMask(Vec3 position) { object->SetPosition(position); }
    // Moves the window gradually to `position`, and then calls `action`. `position` is relative to the mask's parent object.
    void ShowMask(Vec3 position, Vec2 size, float alpha, Thing* owner, std::function<void()> action);
    void ShowMask(Vec3 position, Thing* owner, std::function<void()> action);

    void OnCreated() override { rectTransform = Get<Rect>(); }
    static void Describe(Type<GuideMask>& type);

private:
    void Colour(Vec2 size, float alpha);
    Ref<Rect> rectTransform;
};

}  // namespace police::town
