#pragma once

#include "memory/CaseState.h"
#include "parts/Utility.h"
#include "station/Dressed.h"
#include "touch/InputBases.h"

namespace police {

class ShakeCloths;

// Officer Tavik in the changing room. He runs in, the child drags his outfit onto him piece by piece, and with the last
// one on he is off to the city.
class TavikControlCloths : public Singleton<TavikControlCloths> {
public:
    Event<> onClothsAction;            // the uniform is on: the other things may appear
    Ref<Object> startPoint;            // where he runs to, and which way he faces there
    Ref<Object> touGu;                 // his head; its y axis runs along the nose
    CaseType typeOf = CaseType::Steal; // the current case; set it for scenes that start without one
    bool isMoveOver = false;           // he has arrived; nothing can be dragged before
    bool isInitCloths = false;         // the uniform is on
    Ref<ShakeCloths> shakeCloths;
    Ref<Animator> anima;
    std::vector<ClothsType> clothsList;
    int count = 0;                     // things put on

    void OnCloths(ClothsType type);    // call when a piece has been put on
    void LookAtCloths(Ref<Object> thing);
    void EndLookAt();

    void OnCreated() override;
    void OnLateFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<TavikControlCloths>& type);

private:
    void StateEnter(Animator& animator, const StateInfo& state);
    void StateExit(Animator& animator, const StateInfo& state);
    void TurnHead(float share);
    Ref<Object> cloths;                // the thing he looks at
    Vec3 aim{0};                       // the point he looks at
    float look = 0;                    // 0 to 1: how far his head has turned to the aim
    float lookSpaceTime = -1;          // seconds until he may look at another thing
};

// Makes a piece of the outfit sparkle when the child hesitates.
class ShakeCloths : public Component {
public:
    bool isIdle = true;
    float shakeTime = 5;               // seconds until the next hint

    void ReSet();
    void Shake();

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<ShakeCloths>& type);
};

// Lets the officer react to taps while he stands idle.
class ClickTavikCloths : public BaseClick {
public:
    Ref<Animator> anima;
    bool isIdle = false;
    void OnFirstFrame() override;
    static void Describe(Type<ClickTavikCloths>& type);

protected:
    void OnClick() override;
};

// The finger that used to show the first drag; it stays hidden.
class TeacherCloths : public Component {
public:
    Ref<Object> shouZhi;
    bool isDoTeacher = false;

    void StartTeacher();
    void Stop();

    void OnFirstFrame() override;
    static void Describe(Type<TeacherCloths>& type);
};

// Shows and hides parts of the officer's model: faces for special moods, and what a uniform covers.
class HideTavikMesh : public Component {
public:
    std::vector<Ref<Object>> faceMeshList, ClothMeshList;
    void ControlFaceMesh(bool value);
    void ControlClothMesh(bool value);
    void OnFirstFrame() override;
};

// Hides its hanger when nothing hangs on it.
class EnableYiJiaCloths : public Component {
public:
    Ref<Object> target;
    void OnFirstFrame() override;
    static void Describe(Type<EnableYiJiaCloths>& type);
};

// Sets the draw order of these renderers, or of its own if the list is empty.
class SetShaderQueue : public Component {
public:
    std::vector<Ref<MeshRenderer>> render;
    int queue = 2000;
    void OnFirstFrame() override;
    static void Describe(Type<SetShaderQueue>& type);
};

}  // namespace police
