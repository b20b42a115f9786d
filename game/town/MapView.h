#pragma once

#include "parts/Singleton.h"
#include "ui/Rect.h"
#include "view/Camera.h"

namespace police::town {

// Added to a camera: moves that camera when the child scrolls the map of the town. The camera draws only the landscape; the
// letters and places of the map are UI.
class MapView : public Component {
public:
    Ref<Rect> content;                                // the part of the map's UI that scrolls
    float scale = 100;                                // UI units per metre of the landscape
    void OnLateFrame() override;
    static void Describe(Type<MapView>& type);
};

}  // namespace police::town
