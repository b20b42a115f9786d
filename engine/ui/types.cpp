#include "ui/Widgets.h"

namespace rooms {

void ui(engine::TypeList& types) {
    using namespace engine;
    types.Add<Rect>();
    types.Add<Canvas>();
    types.Add<CanvasGroup>();
    types.Add<EventSystem>();
    types.Add<PhysicsRaycaster>();
    types.Add<EventTrigger>();
    types.Add<Graphic>();
    types.Add<Image>();
    types.Add<RawImage>();
    types.Add<Text>();
    types.Add<Button>();
    types.Add<Dropdown>();
    types.Add<ScrollView>();
}

}  // namespace rooms
