#include "town/MapView.h"

#include "core/ObjectExtensions.h"

namespace police::town {

void MapView::Describe(Type<MapView>& type) {
    type.Needs("content", &MapView::content);
    type.Field("scale", &MapView::scale);
}

void MapView::OnLateFrame() {
    content->Arrange();
    SetLocalX(*object, -content->object->LocalPosition().x / scale);
}

}  // namespace police::town
