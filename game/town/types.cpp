#include "town/EnergyManager.h"
#include "town/MainSceneManager.h"
#include "town/MainSceneMapUnlockCloth.h"
#include "town/MainSceneUIManager.h"
#include "town/MapView.h"
#include "town/RoleChoseUI.h"
#include "town/SoundPlayManager.h"
#include "town/TownPlaces.h"
#include "town/TownTables.h"

namespace rooms {

void town(engine::TypeList& types) {
    using namespace police::town;
    types.Module("game");
    types.Add<ClothConfigData>();
    types.Add<AudioClipsConfigData>();
    types.Add<SoundPlayManager>();
    types.Add<LoadingScene>();
    types.Add<LoadingCover>();
    types.Add<LoadingManager>();
    types.Add<PlayerAttributeValuesManager>();
    types.Add<EnergyManager>();
    types.Add<PlayerAnimationHashs>();
    types.Add<PlayerAnimationController>();
    types.Add<PlayerController>();
    types.Add<MainSceneManager>();    // before the tasks, which may let the child touch things at once
    types.Add<ShelfBall>();
    types.Add<MainSceneTaskManager>();
    types.Add<GuideFinger>();
    types.Add<GuideMask>();
    types.Add<MainSceneAttributeItem>();
    types.Add<MainSceneAttributeUI>();
    types.Add<MainSceneEnergyBollUI>();
    types.Add<MainSceneMapRoad>();
    types.Add<MainSceneMapPath>();
    types.Add<MainSceneMapWordItem>();
    types.Add<MainSceneMapPlaceItem>();
    types.Add<MainSceneMapPlayer>();
    types.Add<MapView>();
    types.Add<MainSceneMapUI>();
    types.Add<MainSceneMapUnlockCloth>();
    types.Add<RoleChoseItem>();
    types.Add<RoleChoseUI>();
    types.Add<MainSceneUIManager>();
    types.Add<RewardViewRoleHash>();
    types.Add<RewardViewRole>();
    types.Add<RewardView>();
    types.Add<TownLetters>();
    types.Add<TownTroubles>();
    types.Add<TownPlace>();
    types.Add<TownMapPlace>();
    types.Add<TownGamePlace>();
    types.Add<police::MainTaskConfigData>();
    types.Add<police::PlaceUnlockConfigData>();
}

}  // namespace rooms
