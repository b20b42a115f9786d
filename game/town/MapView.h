#pragma once

#include "parts/Singleton.h"
#include "ui/Rect.h"
#include "view/Camera.h"

namespace police::town {

// On the camera that draws the landscape below the letters and places of the town's map: moves the camera as the child scrolls.
class MapView : public Component {
public:
    Ref<Rect> content;                                // the part of the map's UI that scrolls
    float scale = 100;                                // UI units per metre of the landscape
    void OnLateFrame() override;
    static void Describe(Type<MapView>& type);
};

}  // namespace police::town
