/*
 * Brings life to the title screen: cars drive past, a bird flies from perch to perch, and grass
 * sways. Cars, bird and grass run on countdowns that OnFrame() lowers by the frame time and then
 * refills. The bird and the grass also react to taps through BaseClick, so their overrides call
 * the base methods first.
 */
#include "station/TitleLife.h"

#include "base/Random.h"
#include "soundtrack/SoundManager.h"
#include "world/Tween.h"

namespace police {

// --- Cars ---

void IdleCarStart::Describe(Type<IdleCarStart>& type) {
    type.Field("car", &IdleCarStart::car);
    type.Field("isIdle", &IdleCarStart::isIdle);
    type.Field("time", &IdleCarStart::time);
}

void IdleCarStart::OnFrame() {
    // A countdown already at 0 or below counts as switched off, so the refill below must stay
    // above 0.
    if (!isIdle || time <= 0) return;
    time -= clocks.frame;
    if (time > 0) return;
    time = float(chance.Range(4, 7));
    if (!car.empty()) Send();
}

void IdleCarStart::Send() {
    Ref<Object> copy = car[size_t(chance.Range(0, int(car.size())))]->Clone();
    copy->SetActive(true);
    Sounds().PlaySceneSound("CJ01_03酱油车开动", 0.5f);
    Ref<Animator> driven = copy->Get<Animator>();
    driven->speed = chance.Range(0.7f, 1.3f);
    listOfCarTweener.push_back(driven);
    // The copy lives 7 seconds at speed 1 and 10 at speed 0.7. Its animator leaves the list before
    // the copy is destroyed, or Stop() would reach for a car that is gone.
    After(GameSeconds(7 / driven->speed), [this, copy, driven] {
        std::erase(listOfCarTweener, driven);
        copy->Destroy();
    });
}

void IdleCarStart::Stop() {
    isIdle = false;
    for (Ref<Animator> driven : listOfCarTweener) driven->speed = 3;
}

void CarTextureStart::Describe(Type<CarTextureStart>& type) {
    type.Field("allTexture", &CarTextureStart::allTexture);
    type.Needs("render", &CarTextureStart::render);
}

void CarTextureStart::OnFirstFrame() {
    if (!allTexture.empty()) render->OwnMaterial().texture = allTexture[size_t(chance.Range(0, int(allTexture.size())))];
}

// --- The bird ---

void BirdStart::Describe(Type<BirdStart>& type) {
    type.Base<BaseClick>();
    type.Field("endPoint", &BirdStart::endPoint);
    type.Needs("anima", &BirdStart::anima);
    type.Field("index", &BirdStart::index);
    type.Field("time", &BirdStart::time);
    type.Field("isMove", &BirdStart::isMove);
}

void BirdStart::OnFirstFrame() {
    BaseClick::OnFirstFrame();
    anima->SetBool("isIdle", true);
}

void BirdStart::OnFrame() {
    BaseClick::OnFrame();
    if (time >= 0) time -= clocks.frame;
    if (time >= 0) return;
    // Ten seconds outlast the flight of 5, so the landing sets the real pause before this one runs
    // out.
    time = 10;
    Fly();
}

void BirdStart::OnClick() {
    if (clocks.scale >= 0.5f) Fly();
}

void BirdStart::Fly() {
    if (isMove || endPoint.empty()) return;
    Sounds().PlaySceneSound("CJ04_07小鸟飞起");
    // The index rises before it is used: with three perches and index 0, the flights go to perches
    // 1, 2 and 0.
    TakeOff(endPoint[size_t(++index) % endPoint.size()]->Position());
}

void BirdStart::MoveUp() {
    // A flight to a perch may still be running, and two tweens would pull the bird to different
    // places.
    StopTweens("BirdStart");
    TakeOff(object->Position() + Vec3(0, 5, 0));
}

void BirdStart::TakeOff(Vec3 to) {
    isMove = true;
    anima->SetBool("isIdle", false);
    MoveTo(object, to, 5).Named("BirdStart").OnComplete(this, [this] {
        isMove = false;
        anima->SetBool("isIdle", true);
        time = float(chance.Range(6, 9));
    });
}

// --- Grass ---

void GrassStart::Describe(Type<GrassStart>& type) {
    type.Base<BaseClick>();
    type.Needs("anima", &GrassStart::anima);
}

void GrassStart::OnFirstFrame() {
    BaseClick::OnFirstFrame();
    time = float(chance.Range(0, 3));
}

void GrassStart::OnFrame() {
    BaseClick::OnFrame();
    if (time > 0) {
        time -= clocks.frame;
    } else {
        time = chance.Range(3.0f, 6.0f);
        anima->SetTrigger("rota");
    }
}

}  // namespace police
