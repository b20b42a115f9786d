#include "town/MainSceneUIManager.h"

#include <algorithm>

#include "parts/Utility.h"
#include "touch/InputBases.h"
#include "town/LoadingScene.h"
#include "town/MainSceneManager.h"
#include "town/MainSceneMapUnlockCloth.h"
#include "town/RoleChoseUI.h"
#include "town/SoundPlayManager.h"

namespace police::town {

void MainSceneUIManager::Describe(Type<MainSceneUIManager>& type) {
    type.FullName("Vurodu.VivEr.MainSceneUIManager");
    type.Needs("AttributeUI", &MainSceneUIManager::AttributeUI);
    type.Needs("EnergyBollUI", &MainSceneUIManager::EnergyBollUI);
    type.Needs("MapUI", &MainSceneUIManager::MapUI);
    type.Needs("UICamera", &MainSceneUIManager::UICamera);
    type.Needs("ReturnToWelacom", &MainSceneUIManager::ReturnToWelacom);
    type.Needs("TaskScreen", &MainSceneUIManager::TaskScreen);
    type.Needs("TaskScreenEffect", &MainSceneUIManager::TaskScreenEffect);
}

void MainSceneUIManager::OnFirstFrame() {
    EventTriggerListener::Get(ReturnToWelacom->object).onClick.Add<&MainSceneUIManager::ReturnOnClick>(this);
    if (PlayerStorageData::SelectCharacter != SelectCharacterEnum::Null) ShowMainSceneUI();
    EnergyBollUI->InitBollNumber(PlayerStorageData::EnergyBoll);
}

static void PutAt(float x, Ref<Rect> rect) {
    StopTweens(rect.Get());    // it may still be sliding in
    rect->position.x = x;
}

static void Slide(Ref<Rect> rect, float x, float seconds) { TweenTo(rect.Get(), rect->position.x, x, seconds); }

void MainSceneUIManager::ShowMainSceneUI() {
    Utility::InstantiateLocalGO(resources.Need<Template>("town/arrival"), object)->Destroy(GameSeconds(1));
    Slide(AttributeUI->Get<Rect>(), -77, 0.7f);
    Slide(EnergyBollUI->Get<Rect>(), 0, 1);
    Slide(ReturnToWelacom->Get<Rect>(), 108, 0.5f);
}

void MainSceneUIManager::HideMainSceneUI() {
    Slide(AttributeUI->Get<Rect>(), 180, 0.7f);
    Slide(EnergyBollUI->Get<Rect>(), -1300, 1);
    Slide(ReturnToWelacom->Get<Rect>(), -140, 0.5f);
}

void MainSceneUIManager::ReturnOnClick(Ref<Object>) { LoadingScene::Load(ProjectSceneEnum::欢迎界面); }

// --- Screens that come and go ---

Ref<Object> MainSceneUIManager::MakeScreen(const std::string& path) {
    Ref<Object> made = Utility::InstantiateGOByResources(path, object);
    made->Get<Rect>()->SetOffsets(Vec2(0), Vec2(0));
    return made;
}

void MainSceneUIManager::ShowRoleChoseUI() {
    MakeScreen("UI/角色选择")->Get<RoleChoseUI>()->SetSelectCallback(this, [this] {
        MainSceneManager::Instance()->CreateCharacter(true);
        ShowMainSceneUI();
    });
}

void MainSceneUIManager::ShowMapUI(Thing* owner, std::function<void()> callback) {
    MapUI->object->SetActive(true);
    MapUI->Init(this, [this, owner = Ref<Thing>(owner), callback] {
        MapUICloseCallback();
        if (owner && callback) callback();
    });
    PutAt(0, EnergyBollUI->Get<Rect>());
    ReturnToWelacom->object->SetActive(false);
    TaskScreen->object->SetActive(false);         // at once: it would shrink in front of the map
    SoundPlayManager::StopBackgroundSound();
    HideAttributeUI();
}

void MainSceneUIManager::MapUICloseCallback() {
    ReturnToWelacom->object->SetActive(true);
    PutAt(-300, ReturnToWelacom->Get<Rect>());    // the map's return button was here: a double tap must not lead away
    ShowMainSceneUI();
    if (!PlayerStorageData::HasGuideSecondTaskBefore && PlayerStorageData::HasBought("f") && PlayerStorageData::HasBought("g"))
        MainSceneManager::Instance()->IntroduceEndGuideToTask();
}

void MainSceneUIManager::ShowUnlockClothView(Thing* owner, std::function<void()> callBack) {
    const std::string outfit = Utility::GetEnumDescription(PlayerClothEnum::超人装);
    Ref<Object> view = MakeScreen("主场景/职业界面/服装解锁");
    view->SetLocalPosition({0, 0, -300});
    Ref<PlayerController> player = MainSceneManager::Instance()->Player;
    const ClothData* cloth = player->ClothConfig->GetCloth(outfit);
    const Vec3 at = OnScreen(player->object->Position() + Vec3(0, 0.45f, 0));    // his chest
    auto done = [view, outfit, owner = Ref<Thing>(owner), callBack] {
        view->Destroy();
        PlayerStorageData::UnlockCloth(outfit);
        if (owner && callBack) callBack();
    };
    view->Get<MainSceneMapUnlockCloth>()->Init({at.x, at.y, 0}, cloth ? cloth->ClothSprite : nullptr, this, done);
}

void MainSceneUIManager::ShowTaskScreen() {
    StopTweens(TaskScreen.Get());
    TaskScreen->object->SetLocalScale(Vec3(0));
    TaskScreen->object->SetActive(true);
    const float size = std::min(1.0f, Camera::Main()->Aspect() * 9 / 16);    // on narrow screens the room is smaller, too
    ScaleTo(TaskScreen->object, Vec3(size), 0.5f).For(TaskScreen.Get()).OnComplete(this, [this] {
        TaskScreenEffect->SetActive(true);
    });
}

void MainSceneUIManager::HideTaskScreen() {
    StopTweens(TaskScreen.Get());
    TaskScreenEffect->SetActive(false);
    ScaleTo(TaskScreen->object, Vec3(0), 0.5f).For(TaskScreen.Get()).OnComplete(this, [this] {
        TaskScreen->object->SetActive(false);
    });
}

// --- The guide ---

Vec3 MainSceneUIManager::OnScreen(Vec3 position) const {
    return UICamera->ToWorld(Camera::Main()->ToScreen(position));
}

void MainSceneUIManager::GuideToClickMapPlace(Vec3 position) {
    const Vec3 at = OnScreen(position);
    GuideToClickUI({at.x, at.y, 0}, 500);
}

void MainSceneUIManager::GuideToClickUI(Vec3 position, float size) {
    if (!guideMask) guideMask = Utility::InstantiateGOByResources("UI/引导蒙版", object)->Get<GuideMask>();
    if (!guideFinger) guideFinger = Utility::InstantiateGOByResources("UI/引导手指", object)->Get<GuideFinger>();
    guideMask->object->SetActive(true);
    guideMask->ShowMask(position, size, 0.75f);
    guideFinger->object->SetPosition(position);
    guideFinger->ShowFinger(true);
}

void MainSceneUIManager::HideGuide() {
    if (guideMask) guideMask->object->SetActive(false);
    if (guideFinger) guideFinger->object->SetActive(false);
}

}  // namespace police::town
