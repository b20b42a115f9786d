#pragma once

#include "motion/Animator.h"
#include "touch/InputBases.h"
#include "view/Renderers.h"

namespace police {

// The cars that pass by. Each one's animator drives it along its road.
class IdleCarStart : public Component {
public:
    std::vector<Ref<Object>> car;                 // templates
    std::vector<Ref<Animator>> listOfCarTweener;  // of the cars on the road
    bool isIdle = true;
    float time = 0.1f;                            // seconds until the next one

    void Stop();    // cars on the road hurry away, and no more come

    void OnFrame() override;
    static void Describe(Type<IdleCarStart>& type);

private:
    void Send();
};

// Gives its car a random colour.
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
    std::vector<Ref<Object>> endPoint;            // two perches
    Ref<Animator> anima;
    int index = 0;
    float time = 3;                               // seconds until it flies by itself
    bool isMove = false;

    void MoveUp();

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
    float time = 0;                               // seconds until it sways

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<GrassStart>& type);

protected:
    void OnClick() override { anima->SetTrigger("click"); }
};

}  // namespace police
