#pragma once

#include "woodcabin/DragOpenWood.h"
#include "woodcabin/Turning.h"

namespace police {

class LockWood;

// The oven, which is used as a safe: a lock with pictures hangs on its door.
class KaoXiangWood : public BaseFurniture {
public:
    Ref<ParticleSystem> lockEffect;        // sparkles at the lock, as a hint
    bool isOnLock = false;                 // true: the camera is at the lock, and the child can turn the pictures

    void StartLock();                      // call when the puzzle with the pictures starts
    void LockComplete();                   // lets the child open the door; call when the lock has fallen off

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<KaoXiangWood>& type);

protected:
    void OnClick() override;
    void OnArrive() override;
    void OnCompleteClick() override { Swing(DoorSound); }
    void OnExit() override;

private:
    static constexpr const char* DoorSound = "10034打开保险柜门";
    void DragOpenComplete();

    Ref<DragOpenWood> dragOpen;
    Ref<LockWood> lockWood;
    bool isLookComplete = false;           // true: the lock is open
    float time = 2;                        // seconds without a touch; at 5, the lock sparkles
};

// One picture of the lock. The child turns it upright.
class RotaLockWood : public Component {
public:
    Ref<Object> lightEffect;               // visible when the picture is upright
    Ref<Object> outSideObj;                // a ring around the picture; dragging the ring turns the picture too; may be null
    Ref<MeshRenderer> render;              // the picture

    void Init();                           // turns the picture to a random angle, for the child to turn it back
    void OnExit();                         // call when the camera leaves the oven: resets the picture

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<RotaLockWood>& type);

private:
    void DragBegin();
    void Check();
    void Shine(bool on);

    CirclingFinger finger;
    MovingSound sound{"10032转动图片锁"};
    bool isOnDrag = false, isComplete = true;
    Ref<KaoXiangWood> kaoXiang;
    Ref<LockWood> lockWood;
};

// The lock. When both pictures are upright, it turns and falls off. Then the child can open the door.
class LockWood : public BaseClick {
public:
    Ref<Animator> anima;
    std::vector<Ref<RotaLockWood>> rotaObjs;
    std::vector<Ref<Object>> objs;         // the parts that sink into the lock's body when the lock opens
    Ref<Object> rotaTips;                  // shows how to turn a picture, as a hint
    bool isOnRota = false;                 // true: a finger is turning a picture

    void StartMoveIn();                    // moves the camera to the lock and starts the puzzle, if the camera is at the oven
    void Init();                           // starts the puzzle: the pictures can be turned
    void StopRotaTips();
    void OnRotaComplete();                 // call when a picture is upright
    void OnExit();                         // call when the camera leaves the oven: resets the puzzle

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<LockWood>& type);

protected:
    void OnClick() override { StartMoveIn(); }

private:
    Routine Open();

    Ref<Collider> boxCollider;             // covers the pictures until the puzzle starts
    Ref<KaoXiangWood> kaoXiang;
    int index = 0;                         // number of pictures that are upright
    bool isOncomplete = false, isIn = false;
    float rotaTipsTime = 0;                // seconds without a turn; at 5, a hint shows how to turn a picture
};

// Chooses one texture at random for all pictures of the lock.
class InitLockTextureWood : public Component {
public:
    std::vector<std::shared_ptr<Texture>> mate;
    std::vector<Ref<MeshRenderer>> render;
    void OnFirstFrame() override;
    static void Describe(Type<InitLockTextureWood>& type);
};

}  // namespace police
