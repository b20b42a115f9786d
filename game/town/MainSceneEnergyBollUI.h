#pragma once

#include "base/Date.h"
#include "parts/Singleton.h"
#include "ui/Widgets.h"
#include "world/Tween.h"

namespace police::town {

// Shows the child's energy balls in a row of places. The first free place shows the ball that the child will get next, about
// half full. Save the new number of balls in PlayerStorageData before you call LostBoll() or AddBoll(): they animate the
// difference between the saved and the shown number. Positions are in world coordinates.
class MainSceneEnergyBollUI : public Component {
public:
    std::vector<Ref<Image>> Bolls;                    // the places, from left to right
    Ref<Image> FlyBoll, RestoreBoll;                  // FlyBoll is the ball in flight, RestoreBoll the next ball, half full

    void InitBollNumber(int number);
    void SetRestoreBoll();
    void LostBoll();                                  // all spent balls blink and disappear
    void LostBoll(Vec3 targetPos, Thing* owner, std::function<void()> callBack);    // the spent ball flies to targetPos
    void AddBoll(float delayTime);                    // all new balls fade in after delayTime seconds
    void AddBoll(Vec3 fromPos, Thing* owner, std::function<void()> callBack);       // a ball flies in from fromPos
    void StopFlight();                                // hides the flying ball without calling back

    void OnCreated() override { RestoreBoll->material = std::make_shared<Material>(); }
    void OnFrame() override;
    static void Describe(Type<MainSceneEnergyBollUI>& type);

private:
    void Record();
    void Show(Ref<Image> place, bool on);
    Tween Fade(Ref<Image> place, float alpha);
    void Fly(Vec3 from, Vec3 to, std::function<void()> arrive);

    // How far RestoreBoll is filled (0 to 1), at first and after ten hours. As the child gets the ball after ten minutes, the
    // picture hardly changes.
    static constexpr float restoreMinValue = 0.45f, restoreMaxValue = 0.55f;
    int lastRecoardNumber = 0;                        // number of balls shown
    Date lastGetEnergyTime;
    float restoreEnergyValue = 0;
};

}  // namespace police::town
