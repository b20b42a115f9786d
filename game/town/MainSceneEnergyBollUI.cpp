/*
 * Animates the row of energy balls from the number shown, lastRecoardNumber, to the number saved
 * in PlayerStorageData. The LostBoll and AddBoll methods start their tweens first and end with
 * Record, which takes over the saved number and moves RestoreBoll to the next free place. Tweens
 * of the flying ball are tagged with this component and fades with their image, so each kind can
 * be stopped without the other.
 */
#include "town/MainSceneEnergyBollUI.h"

#include "town/PlayerStorageData.h"

namespace police::town {

void MainSceneEnergyBollUI::Describe(Type<MainSceneEnergyBollUI>& type) {
    type.FullName("Vurodu.VivEr.MainSceneEnergyBollUI");
    type.Needs("Bolls", &MainSceneEnergyBollUI::Bolls);
    type.Needs("FlyBoll", &MainSceneEnergyBollUI::FlyBoll);
    type.Needs("RestoreBoll", &MainSceneEnergyBollUI::RestoreBoll);
    type.Field("lastRecoardNumber", &MainSceneEnergyBollUI::lastRecoardNumber);
}

void MainSceneEnergyBollUI::OnFrame() {
    if (!RestoreBoll->object->ActiveSelf()) return;
    const double hours = double(Date::FromUnixMilliseconds(clocks.milliseconds).ticks - lastGetEnergyTime.ticks) /
                         double(3600 * Date::Second);
    // After 5 hours the fill is 0.5, halfway between 0.45 and 0.55. The clamp holds it at 0.55
    // after ten hours, and at 0.45 if the clock is behind the saved time.
    restoreEnergyValue = Lerp(restoreMinValue, restoreMaxValue, Clamp01(float(hours / 10)));
    RestoreBoll->material->numbers["_FillAmount"] = restoreEnergyValue;
}

void MainSceneEnergyBollUI::InitBollNumber(int number) {
    for (size_t i = 0; i < Bolls.size(); i++) Show(Bolls[i], int(i) < number);
    lastRecoardNumber = number;
    SetRestoreBoll();
}

void MainSceneEnergyBollUI::SetRestoreBoll() {
    const bool isFull = lastRecoardNumber >= int(Bolls.size());
    RestoreBoll->object->SetActive(!isFull);
    // With a full row there is no free place, and the index below would be past the end.
    if (isFull) return;
    lastGetEnergyTime = Date(PlayerStorageData::LastGetEnergyTime).ToUtc();
    // The number of balls is also the index of the first free place: with 3 balls, that is
    // Bolls[3], the fourth.
    RestoreBoll->object->SetPosition(Bolls[size_t(lastRecoardNumber)]->object->Position());
}

// Takes over the saved number of balls.
void MainSceneEnergyBollUI::Record() {
    lastRecoardNumber = PlayerStorageData::EnergyBoll;
    SetRestoreBoll();
}

void MainSceneEnergyBollUI::Show(Ref<Image> place, bool on) {
    // A fade still running would overwrite the colour set here.
    StopTweens(place.Get());
    place->colour = {1, 1, 1, on ? 1.0f : 0.0f};
}

Tween MainSceneEnergyBollUI::Fade(Ref<Image> place, float alpha) {
    StopTweens(place.Get());
    return TweenTo(place.Get(), place->colour.a, alpha, 0.2f).For(place.Get());
}

void MainSceneEnergyBollUI::Fly(Vec3 from, Vec3 to, std::function<void()> arrive) {
    // A new flight replaces the current one, whose arrive is then not called.
    StopFlight();
    FlyBoll->object->SetPosition(from);
    FlyBoll->object->SetActive(true);
    MoveTo(FlyBoll->object, to, 0.5f).For(this).OnComplete(this, [this, arrive] {
        FlyBoll->object->SetActive(false);
        arrive();
    });
}

void MainSceneEnergyBollUI::StopFlight() {
    StopTweens(this);
    FlyBoll->object->SetActive(false);
}

void MainSceneEnergyBollUI::LostBoll() {
    // With 2 balls saved and 4 shown, places 2 and 3 blink. Record has to come after the loop,
    // because it overwrites the shown number.
    for (int i = PlayerStorageData::EnergyBoll; i < lastRecoardNumber; i++) Fade(Bolls.at(size_t(i)), 0).Loops(3, true);
    Record();
}

void MainSceneEnergyBollUI::LostBoll(Vec3 targetPos, Thing* owner, std::function<void()> callBack) {
    const int left = PlayerStorageData::EnergyBoll;
    for (int i = left; i < lastRecoardNumber; i++) Show(Bolls.at(size_t(i)), false);
    // If the saved number isn't below the shown one, no place was emptied, and the ball starts
    // from the first place.
    const Vec3 from = Bolls.at(left < lastRecoardNumber ? size_t(left) : 0)->object->Position();
    Fly(from, targetPos, [owner = Ref<Thing>(owner), callBack] {
        if (owner && callBack) callBack();
    });
    Record();
}

void MainSceneEnergyBollUI::AddBoll(float delayTime) {
    for (int i = 0; i < PlayerStorageData::EnergyBoll; i++) Fade(Bolls.at(size_t(i)), 1).After(delayTime);
    Record();
}

void MainSceneEnergyBollUI::AddBoll(Vec3 fromPos, Thing* owner, std::function<void()> callBack) {
    // With 0 balls saved, this picks the first place instead of the index -1.
    const Ref<Image> newest = Bolls.at(size_t(std::max(PlayerStorageData::EnergyBoll - 1, 0)));
    Fly(fromPos, newest->object->Position(), [this, newest, owner = Ref<Thing>(owner), callBack] {
        Fade(newest, 1);
        if (owner && callBack) callBack();
    });
    // This must follow Fly, which stops the tweens tagged with this component. It lasts as long as
    // the flight, 0.5 s.
    ScaleTo(FlyBoll->object, Vec3(1), 0.5f).For(this);
    Record();
}

}  // namespace police::town
