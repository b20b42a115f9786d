#pragma once

#include "memory/CaseState.h"
#include "parts/Utility.h"
#include "station/Dressed.h"
#include "touch/InputBases.h"

namespace police {

class ShakeCloths;

// Officer Tavik in the changing room. He runs in, and the child drags his outfit onto him piece by piece (DragCloths), the
// uniform first. When he wears all pieces, the scene of the city is loaded.
class TavikControlCloths : public Singleton<TavikControlCloths> {
public:
    Event<> onClothsAction;            // raised when he wears the uniform; the other pieces then appear
    Ref<Object> startPoint;            // his position and rotation after he has run in
    Ref<Object> touGu;                 // his head; its y axis runs along the nose
    CaseType typeOf = CaseType::Steal; // the current case
    bool isMoveOver = false;           // he has arrived at startPoint; pieces can be dragged only then
    bool isInitCloths = false;         // he wears the uniform
    Ref<ShakeCloths> shakeCloths;
    Ref<Animator> anima;
    std::vector<ClothsType> clothsList; // the pieces that the case needs
    int count = 0;                     // number of pieces that he wears

    void OnCloths(ClothsType type);    // call this when he has put on a piece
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
    Ref<Object> cloths;                // the dragged piece that he looks at; null: none
    Vec3 aim{0};                       // the point he looks at
    float look = 0;                    // 0 to 1: how far his head has turned to the aim
    float lookSpaceTime = -1;          // seconds until he may look at another piece
};

// Makes a random piece of the outfit sparkle when the child has dragged nothing for a while.
class ShakeCloths : public Component {
public:
    bool isIdle = true;                // true: shakeTime counts down
    float shakeTime = 5;               // seconds until the next piece sparkles

    void ReSet();                      // delays the next sparkle; call when the child drags a piece
    void Shake();                      // makes a random piece sparkle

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

// A hand that would show the child how to drag. Not in use: StartTeacher only logs, and the hand stays hidden.
class TeacherCloths : public Component {
public:
    Ref<Object> shouZhi;
    bool isDoTeacher = false;

    void StartTeacher();
    void Stop();

    void OnFirstFrame() override;
    static void Describe(Type<TeacherCloths>& type);
};

// Shows (true) or hides parts of the officer's model. ControlFaceMesh is for the extra eyes that show special moods, such as
// stars. ControlClothMesh is for the body, bow tie and tail, which a uniform covers.
class HideTavikMesh : public Component {
public:
    std::vector<Ref<Object>> faceMeshList, ClothMeshList;
    void ControlFaceMesh(bool value);
    void ControlClothMesh(bool value);
    void OnFirstFrame() override;
};

// On a clothes hanger: hides the hanger if `target`, the piece on it, is missing or hidden.
class EnableYiJiaCloths : public Component {
public:
    Ref<Object> target;
    void OnFirstFrame() override;
    static void Describe(Type<EnableYiJiaCloths>& type);
};

// Sets the draw order (Material::queue) of the renderers in `render`. If the list is empty, sets the draw order of the renderer
// on the object that has this component.
class SetShaderQueue : public Component {
public:
    std::vector<Ref<MeshRenderer>> render;
    int queue = 2000;
    void OnFirstFrame() override;
    static void Describe(Type<SetShaderQueue>& type);
};

}  // namespace police
