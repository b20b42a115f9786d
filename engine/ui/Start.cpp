#include "ui/Start.h"

#include "ui/Button.h"
#include "ui/Graphic.h"
#include "ui/Letters.h"
#include "ui/Painter.h"
#include "view/Renderer.h"
#include "world/World.h"

namespace engine {

namespace {

// Parents first, then their children on top of them.
void Paint(const Object& at, Painter& painter, Mat4 bent, float alpha) {
    if (!at.IsActive()) return;
    Ref<Rect> rect = at.Get<Rect>();
    for (const auto& component : at.Components())
        if (!component->IsActive()) continue;
        else if (auto group = dynamic_cast<const CanvasGroup*>(component.get())) alpha *= group->alpha;
        else if (auto button = dynamic_cast<const Button*>(component.get()); button && button->ShownSize() != 1)
            bent = bent * at.Matrix() * Placement(Vec3(0), Quat(1, 0, 0, 0), Vec3(button->ShownSize())) * glm::inverse(at.Matrix());
    if (alpha <= 0) return;
    for (const auto& component : at.Components())
        if (auto graphic = dynamic_cast<Graphic*>(component.get()); graphic && rect && graphic->IsActive()) {
            painter.place = bent * at.Matrix();
            painter.alpha = alpha;
            painter.grey = graphic->material && graphic->material->shader == "Grayscale/UI/Default";
            graphic->Draw(painter, rect->Area());
        }
    for (const auto& child : at.Children())
        if (!child->Get<Canvas>()) Paint(*child, painter, bent, alpha);    // a nested canvas has its own turn
}

}  // namespace

void StartUI() {
    world.At(Moment::Input, SendPointerEvents);
    renderer.overlay = [](Camera* camera) {
        static Painter painter;
        if (!camera) letters.Tidy();
        for (const Ref<Canvas>& canvas : Canvas::All()) {
            if (canvas->camera.Get() != camera) continue;
            canvas->Arrange();
            painter.scale = canvas->Scale();
            Paint(*canvas->object, painter, Mat4(1), 1);
            painter.Draw(canvas->ToClip());
        }
    };
}

}  // namespace engine
