#pragma once

#include "base/Date.h"
#include "parts/Singleton.h"
#include "ui/Widgets.h"
#include "world/Tween.h"

namespace police::town {

// The row of energy balls that the child holds, and those that fly in and out. On the first free place the next one fills.
class MainSceneEnergyBollUI : public Component {
public:
    std::vector<Ref<Image>> Bolls;                    // the places, from left to right
    Ref<Image> FlyBoll, RestoreBoll;

    void InitBollNumber(int number);
    void SetRestoreBoll();
    void LostBoll();                                  // those that are gone blink out
    void LostBoll(Vec3 targetPos, Thing* owner, std::function<void()> callBack);    // one flies there
    void AddBoll(float delayTime);                    // the new ones fade in
    void AddBoll(Vec3 fromPos, Thing* owner, std::function<void()> callBack);       // one flies in from there
    void StopFlight();                                // the ball is gone, and nobody hears of it

    void OnCreated() override { RestoreBoll->material = std::make_shared<Material>(); }
    void OnFrame() override;
    static void Describe(Type<MainSceneEnergyBollUI>& type);

private:
    void Record();
    void Show(Ref<Image> place, bool on);
    Tween Fade(Ref<Image> place, float alpha);
    void Fly(Vec3 from, Vec3 to, std::function<void()> arrive);

    static constexpr float restoreMinValue = 0.45f, restoreMaxValue = 0.55f;    // now, and after ten hours
    int lastRecoardNumber = 0;                        // of balls that are shown
    Date lastGetEnergyTime;
    float restoreEnergyValue = 0;
};

}  // namespace police::town
