#pragma once

#include "town/Guide.h"
#include "town/MainSceneAttributeUI.h"
#include "town/MainSceneEnergyBollUI.h"
#include "town/MainSceneMapUI.h"

namespace police::town {

// The UI in the scene of the officer's home. One UI unit is one world unit; x is 0 in the middle of the screen.
class MainSceneUIManager : public Singleton<MainSceneUIManager> {
public:
    Ref<MainSceneAttributeUI> AttributeUI;
    Ref<MainSceneEnergyBollUI> EnergyBollUI;
    Ref<MainSceneMapUI> MapUI;
    Ref<Camera> UICamera;
    Ref<Image> ReturnToWelacom;
    Ref<Rect> TaskScreen;
    Ref<Object> TaskScreenEffect;

    void ShowMainSceneUI();                           // the officer's needs, the energy balls and the exit button slide in
    void HideMainSceneUI();                           // they slide out
    void ReturnOnClick(Ref<Object>);

    void InitEnergyBoll(int number) { EnergyBollUI->InitBollNumber(number); }
    void GetEnergyBoll() { EnergyBollUI->AddBoll(0); }
    void GetEnergyBoll(Vec3 pos, Thing* owner, std::function<void()> callBack) {
        EnergyBollUI->AddBoll(pos, owner, std::move(callBack));
    }
    void LostEnergyBoll() { EnergyBollUI->LostBoll(); }
    void LostEnergyBoll(Vec3 pos, Thing* owner, std::function<void()> callBack) {
        EnergyBollUI->LostBoll(pos, owner, std::move(callBack));
    }
    void SetHunger(float value, bool needEffect) { AttributeUI->SetHungerValue(value, needEffect); }
    void SetHealth(float value, bool needEffect) { AttributeUI->SetHealthValue(value, needEffect); }
    void SetMood(float value, bool needEffect) { AttributeUI->SetMoodValue(value, needEffect); }
    void ShowAttributeUI() { AttributeUI->object->SetActive(true); }
    void HideAttributeUI() { AttributeUI->object->SetActive(false); }

    void ShowRoleChoseUI();
    void ShowMapUI(Thing* owner, std::function<void()> callback);             // calls back when the map is closed
    // Gives the officer the superhero's outfit: it comes out of an egg and flies to him. Then calls `callBack`.
    void ShowUnlockClothView(Thing* owner, std::function<void()> callBack);

    // Shows the child where to tap in the room. `position` is a position in the room.
    void GuideToClickMapPlace(Vec3 position);
    void GuideToClickTaskPlace(Vec3 position) { GuideToClickMapPlace(position + Vec3(0.4f, -0.5f, 0)); }
    // Shows the child where to tap in the UI: the screen gets dark, except for a window around `position`. The window is `size`
    // UI units wide and high. `position` is a position in the UI.
    void GuideToClickUI(Vec3 position, float size);
    void HideGuide();

    void ShowTaskScreen();
    void HideTaskScreen();
    void MapUICloseCallback();

    void OnFirstFrame() override;
    static void Describe(Type<MainSceneUIManager>& type);

private:
    Ref<Object> MakeScreen(const std::string& path);  // creates a UI page that fills the screen
    Vec3 OnScreen(Vec3 position) const;               // converts a position in the room to one in the UI
    Ref<GuideMask> guideMask;
    Ref<GuideFinger> guideFinger;
};

}  // namespace police::town
