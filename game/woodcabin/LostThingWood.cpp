/*
 * Hides the lost thing in a randomly drawn piece of furniture and plays the ending when the child
 * taps it. LostThingControlWood fixes the type in OnCreated(), shows the matching object in the
 * first frame and places it in Init() half a second later. A valid tap goes from ClickLostWood to
 * LostThingControlWood::OnClick(), which shuts the room, and on to Rota(), which presents the
 * thing and loads the next scene. lostType also serves as the index for objects, poses and
 * pictures, so their orders must agree.
 */
#include "woodcabin/LostThingWood.h"

#include <algorithm>

#include "core/ObjectExtensions.h"
#include "memory/LeagueTotal.h"
#include "parts/Effects.h"
#include "parts/SceneLoader.h"
#include "soundtrack/SoundManager.h"
#include "woodcabin/CameraWood.h"
#include "woodcabin/OverlayWood.h"

namespace police {
namespace {

constexpr const char* LastPiece = "furnitureScrite";

}  // namespace

// --- The search ---

void LostThingControlWood::Describe(Type<LostThingControlWood>& type) {
    type.Field("lostType", &LostThingControlWood::lostType);
    type.Needs("lostObjs", &LostThingControlWood::lostObjs);
    type.Field("nowLostObj", &LostThingControlWood::nowLostObj);
    type.Needs("zheZhao", &LostThingControlWood::zheZhao);
    type.Needs("successEffect", &LostThingControlWood::successEffect);
}

void LostThingControlWood::OnCreated() {
    Singleton::OnCreated();
    // Done at creation, because other components read lostType in their first frame. With None,
    // the value from the scene stays.
    if (LostThingData::lostThingType != LostThingType::None) lostType = LostThingData::lostThingType;
}

void LostThingControlWood::OnFirstFrame() {
    for (Ref<Object> thing : lostObjs) thing->SetActive(false);
    nowLostObj = lostObjs.at(size_t(lostType));
    nowLostObj->SetActive(true);
    // The pieces must be in furnitureScrite by then, as Init() draws from that list.
    After(RealSeconds(0.5), [this] { Init(); });
}

int LostThingControlWood::GetOldIndex() const {
    int pieces = int(InteractWood::Instance()->furnitureScrite.size()), drawn;
    // Draws again while the result equals the last round's: with 5 pieces and 2 stored, another 2
    // is rejected. A single piece is accepted at once, or the loop would never end. The number is
    // a position in the list, not a kind of furniture.
    do drawn = chance.Range(0, pieces);
    while (pieces > 1 && PlayerPrefsDataManage::isHasKey(LastPiece) && drawn == PlayerPrefsDataManage::GetInt(LastPiece));
    return drawn;
}

void LostThingControlWood::Init() {
    int drawn = GetOldIndex();
    PlayerPrefsDataManage::SetInt(LastPiece, drawn);
    BaseFurniture& piece = *InteractWood::Instance()->furnitureScrite.at(size_t(drawn));
    InitLostThingWood& spots = *piece.Get<InitLostThingWood>();
    spots.index = chance.Range(0, int(spots.initLostThing.size()));
    // Each spot has one child per type of lost thing, whose local place, rotation and scale show
    // how that thing lies there.
    Ref<Object> spot = spots.initLostThing.at(size_t(spots.index)), pose = spot->Child(int(lostType));
    // The parent comes first, since the pose is relative to the spot.
    nowLostObj->SetParent(spot.Get());
    nowLostObj->SetLocalPlace(pose->LocalPosition(), pose->LocalRotation(), pose->LocalScale());
    piece.isLostThingIn = true;
}

void LostThingControlWood::OnClick() {
    InteractWood& cabin = *InteractWood::Instance();
    // From now on OpenRoom() leaves the room busy, even if a piece still calls it.
    cabin.isGameOver = true;
    SceneLoader::won = this;
    cabin.ShutRoom();
    cabin.uiControl->DisableButton();
    cabin.cameraWood->leftRightButton->Hide();
    zheZhao->SetActive(true);
    FadeTo(zheZhao, 0.44f, 0.4f);
    // Must happen before Rota(), whose target pose is relative to the camera.
    nowLostObj->SetParent(Camera::Main()->object);
    CameraWood::Instance()->addLayerCamera->depth = 13;    // over the room and the buttons
    Rota();
}

void LostThingControlWood::Rota() {
    auto& pieces = InteractWood::Instance()->furnitureScrite;
    LeagueTotal::SendEventByNoLabel("zqmpl015");
    // Reports how many pieces were open when the thing was found.
    LeagueTotal::SendEvent("zqmpl017", std::to_string(std::ranges::count_if(pieces, [](auto& piece) {
        return piece->isOncomplete;
    })));
    // A child of the camera with the thing's name serves as the model for its final place,
    // rotation and scale.
    Ref<Object> shown = Camera::Main()->object->Child(nowLostObj->name);
    Sounds().PlaySceneSound("10026丢失物展示");
    TurnLocalTo(nowLostObj, shown->LocalEuler(), 1.5f);
    MoveLocalTo(nowLostObj, shown->LocalPosition(), 1.5f);
    ScaleTo(nowLostObj, shown->LocalScale(), 1.5f).OnComplete(this, [this] {
        successEffect->SetActive(true);
        Sounds().PlayVoice("10004");
    });
    // The flight takes 1.5 of these seconds, which leaves 4.5 for the effect and the voice.
    After(RealSeconds(6), [] { SceneLoader::Instance().LoadScene("大场景"); });
}

// --- The thing ---

void InitLostThingWood::Describe(Type<InitLostThingWood>& type) {
    type.Needs("initLostThing", &InitLostThingWood::initLostThing);
    type.Field("index", &InitLostThingWood::index);
}

void ClickLostWood::OnClick() {
    DebugBuild::Log("点击了:" + object->name + ",isCanClick:" + (isCanClick ? "True" : "False"));
    // A tap counts once, and not while the room is idle: the child must be at a piece, not looking
    // from afar.
    if (isComplete || !isCanClick || InteractWood::Instance()->State == WoodHouseState::idle) return;
    isComplete = true;
    object->SetLayerOfAll(LayerNamed("daolu"));
    LostThingControlWood::Instance()->OnClick();
}

// --- Its picture ---

void InitLostUIWood::Describe(Type<InitLostUIWood>& type) {
    type.Needs("image", &InitLostUIWood::image);
    type.Needs("sprite", &InitLostUIWood::sprite);
}

void InitLostUIWood::OnFirstFrame() {
    image->sprite = sprite.at(size_t(LostThingControlWood::Instance()->lostType));
    image->SetNativeSize();
    // Remembers the final place before the picture is lifted by 3. It waits there for 1 second,
    // then slides down, and BackOut carries it slightly past its place and back.
    Vec3 place = object->Position();
    SetY(*object, place.y + 3);
    MoveTo(object, place, 1).With(Ease::BackOut).After(1).OnStart(this, [] {
        Sounds().PlaySceneSound("10017丢失物图标滑出");
    });
}

}  // namespace police
