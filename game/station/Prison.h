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
    Ref<Object> endPoint, endPoint2, endPoint3;    // at the cell; in front of its door; replaces endPoint2 in the subway case
    Ref<Object> door;
    CaseType caseType = CaseType::Rob;             // used if no case is being played
    Ref<Animator> tutu, luoBo;                     // the owner; the stolen things
    Ref<Object> tutuPoint;                         // where the owner gets the stolen things back
    Ref<Object> doorView;                          // camera view when the cell closes, except in the subway case
    Ref<Object> cellView, thanksView;              // camera views before the photo; thanksView in the subway case only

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

// All possible thieves. Shows the caught one and sends him to his cell.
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

// Keeps a shadow on the ground while the body above it moves.
class ShadowFollowRoot : public Component {
public:
    float oldY = 0;
    void OnFirstFrame() override { oldY = object->Position().y; }
    void OnLateFrame() override;
};

// Replaces the texture of its object.
class ChangeImagePrison : public Component {
public:
    std::shared_ptr<Texture> texture;
    void OnFirstFrame() override { Get<MeshRenderer>()->OwnMaterial().texture = texture; }
    static void Describe(Type<ChangeImagePrison>& type) { type.Field("texture", &ChangeImagePrison::texture); }
};

}  // namespace police
