#pragma once

#include "memory/CaseState.h"
#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "physics/NavAgent.h"
#include "view/Renderers.h"

namespace police {

// Officer Tavik brings a thief to his cell, and turns to the child.
class TavikcontrolPrison : public Singleton<TavikcontrolPrison> {
public:
    Ref<Object> endPoint, endPoint2, endPoint3;    // at the cell; before its door; the same where something is given back
    Ref<Object> door;
    CaseType caseType = CaseType::Rob;             // when none is being played
    Ref<Animator> tutu, luoBo;                     // whom it was stolen from, and what
    Ref<Object> tutuPoint;                         // where he comes to get it back
    Ref<Object> doorView;                          // where the camera goes when the cell closes, unless something is given back
    Ref<Object> cellView, thanksView;              // where the camera goes before the photo; the same where something is given back

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<TavikcontrolPrison>& type);

private:
    void FetchOwner();
    void Conplete();
    Routine GiveBack();
    void LookFrom(Ref<Object> view, float delay);
    void Show();
    Ref<Animator> anima;
    Ref<NavAgent> agent;
    bool isMove2Point2 = false;
};

// The thieves, of whom one has been caught.
class NpcControlPrison : public Component {
public:
    std::vector<Ref<Object>> npc;
    Ref<Object> endPoint;                          // his place in the cell
    NPCType npcType = NPCType::Fox;

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<NpcControlPrison>& type);

private:
    void Complete();
    Ref<Object> nowTransform;
    Ref<NavAgent> agent;
    Ref<Animator> anima;
};

// A shadow stays on the ground while the body above it moves.
class ShadowFollowRoot : public Component {
public:
    float oldY = 0;
    void OnFirstFrame() override { oldY = object->Position().y; }
    void OnLateFrame() override;
};

// Another picture for the same thing.
class ChangeImagePrison : public Component {
public:
    std::shared_ptr<Texture> texture;
    void OnFirstFrame() override { Get<MeshRenderer>()->OwnMaterial().texture = texture; }
    static void Describe(Type<ChangeImagePrison>& type) { type.Field("texture", &ChangeImagePrison::texture); }
};

}  // namespace police
