#pragma once

#include "motion/Animator.h"
#include "touch/InputBases.h"
#include "view/Renderers.h"

namespace police {

// Sends cars past the police station on the title screen. A car's animator moves it along its road.
class IdleCarStart : public Component {
public:
    std::vector<Ref<Object>> car;                 // hidden cars; each car on the road is a copy of a random one
    std::vector<Ref<Animator>> listOfCarTweener;  // animators of the cars on the road
    bool isIdle = true;                           // false: no more cars come
    float time = 0.1f;                            // seconds until the next car

    void Stop();    // cars on the road hurry away, and no more come

    void OnFrame() override;
    static void Describe(Type<IdleCarStart>& type);

private:
    void Send();
};

// Gives a car a random texture, and so a random colour.
class CarTextureStart : public Component {
public:
    std::vector<std::shared_ptr<Texture>> allTexture;
    Ref<MeshRenderer> render;
    void OnFirstFrame() override;
    static void Describe(Type<CarTextureStart>& type);
};

// A bird that flies from perch to perch, by itself and when tapped.
class BirdStart : public BaseClick {
public:
    std::vector<Ref<Object>> endPoint;            // the perches
    Ref<Animator> anima;
    int index = 0;                                // counts the flights: the next perch is endPoint[(index + 1) % size]
    float time = 3;                               // seconds until the bird flies without a tap
    bool isMove = false;

    void MoveUp();                                // the bird flies away upwards; call when play was pressed

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<BirdStart>& type);

protected:
    void OnClick() override;

private:
    void Fly();
    void TakeOff(Vec3 to);
};

// Grass that sways now and then, and when it is tapped.
class GrassStart : public BaseClick {
public:
    Ref<Animator> anima;
    float time = 0;                               // seconds until the grass sways without a tap

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<GrassStart>& type);

protected:
    void OnClick() override { anima->SetTrigger("click"); }
};

}  // namespace police
