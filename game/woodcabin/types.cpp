#include "woodcabin/CurtainWood.h"
#include "woodcabin/DragOpenWood.h"
#include "woodcabin/KaoXiangWood.h"
#include "woodcabin/LostThingWood.h"
#include "woodcabin/OverlayWood.h"
#include "woodcabin/RubbishWood.h"
#include "woodcabin/ShuGuiWood.h"
#include "woodcabin/WeiBoLuWood.h"
#include "woodcabin/YiGuiWood.h"

namespace rooms {

void woodcabin(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<BaseFurniture>();
    types.Add<BingXiangWood>();
    types.Add<CameraWood>();
    types.Add<ClickLostWood>();
    types.Add<ClickWrongWood>();
    types.Add<CurtainTeachWood>();
    types.Add<CurtainWood>();
    types.Add<DianFanGuoWood>();
    types.Add<DragGearWood>();
    types.Add<DragOpenWood>();
    types.Add<DragRibbishTeachWood>();
    types.Add<DragRibbshWood>();
    types.Add<DragZipperWood>();
    types.Add<GlimpseWood>();
    types.Add<GlobalWoodOperator>();
    types.Add<InitLockTextureWood>();
    types.Add<InitLostThingWood>();
    types.Add<InitLostUIWood>();
    types.Add<InteractWood>();
    types.Add<KaoXiangWood>();
    types.Add<LeftRightButtonWood>();
    types.Add<LockWood>();
    types.Add<LostThingControlWood>();
    types.Add<OpenShuGuiWood>();
    types.Add<OverlayWood>();
    types.Add<RandomSwitchWood>();
    types.Add<RotaGearWood>();
    types.Add<RotaLockWood>();
    types.Add<RubbishWood>();
    types.Add<ShaderColorChangeWood>();
    types.Add<ShuGuiWood>();
    types.Add<TeachControlWood>();
    types.Add<TrashCanWood>();
    types.Add<WanJuWood>();
    types.Add<WeiBoLuWood>();
    types.Add<YaoXiangWood>();
    types.Add<YiGuiWood>();
    types.Add<ZipperAnimaWood>();
}

}  // namespace rooms
