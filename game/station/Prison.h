#pragma once

#include "memory/CaseState.h"
#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "physics/NavAgent.h"
#include "view/Renderers.h"

namespace police {

// Officer Tavik in the prison, after the bank robbery and the subway case. He brings the thief to the cell, pushes the door shut
// and gives the stolen things back to their owner. Then the panel ControlWarn ends the case.
class TavikcontrolPrison : public Singleton<TavikcontrolPrison> {
public:
    // He walks to endPoint, and from there to endPoint2, or in the subway case to endPoint3.
    Ref<Object> endPoint, endPoint2, endPoint3;
    Ref<Object> door;                              // the door of the cell
    CaseType caseType = CaseType::Rob;             // the current case: bank robbery or subway
    Ref<Animator> tutu, duckling;                  // the owners of the stolen things: in the subway case, and after the robbery
    Ref<Animator> luoBo;                           // the stolen things, while the officer hands them over
    Ref<Object> tutuPoint;                         // where the owner stands when he gets the stolen things back
    Ref<Object> thanksView;                        // the camera's last place

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<TavikcontrolPrison>& type);

private:
    void Conplete();
    Routine Talk();
    void PoseForPhoto();
    void Show();
    Ref<Animator> anima, owner;
    Ref<NavAgent> agent;
    bool isMove2Point2 = false;
};

// Shows the thief who was caught, and sends him to the cell. The figures of all possible thieves are in `npc`.
class NpcControlPrison : public Component {
public:
    std::vector<Ref<Object>> npc;
    Ref<Object> endPoint;                          // the thief's place in the cell
    NPCType npcType = NPCType::Fox;                // the thief who was caught

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<NpcControlPrison>& type);

private:
    void Complete();
    Ref<Object> nowTransform;
    Ref<NavAgent> agent;
    Ref<Animator> anima;
};

// On a shadow: follows the figure `target`.
class ShadowFollowRoot : public Component {
public:
    Ref<Object> target;
    bool isKeepY = false;                          // true: stays at the height `oldY` when the figure moves up or down
    bool isUseOldQua = false;                      // true: doesn't turn with the figure
    float oldY = 0;

    void OnFirstFrame() override;
    void OnLateFrame() override;
    static void Describe(Type<ShadowFollowRoot>& type);

private:
    Vec3 offset{0};
    Quat oldQua{1, 0, 0, 0};
};

// Replaces the model's own texture with `texture`.
class ChangeImagePrison : public Component {
public:
    std::shared_ptr<Texture> texture;
    void OnFirstFrame() override { Get<MeshRenderer>()->OwnMaterial().texture = texture; }
    static void Describe(Type<ChangeImagePrison>& type) { type.Field("texture", &ChangeImagePrison::texture); }
};

}  // namespace police
