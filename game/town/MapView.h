#pragma once

#include "parts/Singleton.h"
#include "ui/Rect.h"
#include "view/Camera.h"

namespace police::town {

// On the camera that shows the town under the map: follows the map as the child scrolls it.
class MapView : public Component {
public:
    Ref<Rect> content;                                // the scrolled content of the map
    float scale = 100;                                // map units per metre
    void OnLateFrame() override;
    static void Describe(Type<MapView>& type);
};

}  // namespace police::town
