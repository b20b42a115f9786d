#include "ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "ui/Canvas.h"
#include "world/Clocks.h"

namespace engine {

void ScrollView::Describe(Type<ScrollView>& type) {
    type.Needs("content", &ScrollView::content);
    type.Field("horizontal", &ScrollView::horizontal);
    type.Property("share", &ScrollView::Share, &ScrollView::SetShare);
}

float ScrollView::Hidden() const { return content->Size().x - Get<Rect>()->Size().x; }

float ScrollView::Share() const {
    content->Arrange();
    float left = content->object->LocalPosition().x + content->Area().x - Get<Rect>()->Area().x;
    return Hidden() > 0 ? -left / Hidden() : 0;
}

void ScrollView::SetShare(float share) {
    content->position.x += (Share() - share) * std::max(Hidden(), 0.0f);
    content->Arrange();
}

void ScrollView::Pull(float units) {
    content->position.x += units;
    SetShare(Clamp01(Share()));
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!horizontal) return;
    float units = event.delta.x / object->GetAbove<Canvas>()->Scale();
    pulled += units;
    Pull(units);
}

void ScrollView::OnFrame() {
    if (clocks.realFrame <= 0) return;
    if (held) {
        velocity = Lerp(velocity, std::exchange(pulled, 0) / clocks.realFrame, Clamp01(20 * clocks.realFrame));
    } else if (velocity != 0) {
        if (horizontal) Pull(velocity * clocks.realFrame);
        velocity *= std::exp(-4 * clocks.realFrame);
        if (!horizontal || std::abs(velocity) < 5) velocity = 0;
    }
}

void ScrollView::OnDisabled() {
    held = false;
    velocity = 0;
}

}  // namespace engine
