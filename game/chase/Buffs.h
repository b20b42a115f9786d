#pragma once

#include "parts/Singleton.h"

namespace police::chase {

// An effect that helps or hinders for some time, and ends by itself.
class BaseBuff : public Component {
public:
    float lifeTime = 0;                   // seconds left; Exit restores it for the next time
    bool isDestroy = false;               // Exit destroys the buff

    virtual void Begin();
    virtual void Exit();
    void OnFrame() override;
    static void Describe(Type<BaseBuff>& type);

private:
    float lastTime = 0;
    bool isBegin = false;
};

enum class BUFFType { 普通, 助推器, 盾, 免疫 };    // a fall, the flying device, the shield, unharmed after a flight

struct Buff {
    BUFFType buffType{};
    Ref<Object> callBack;                 // the object with the BaseBuff
    static void Describe(Type<Buff>& type);
};

// Starts and ends the scene's buffs.
class BuffSystem : public Singleton<BuffSystem> {
public:
    BUFFType buffChoose = BUFFType::普通;    // for developers: in debug builds the space key begins it
    std::vector<Buff> _buffSystem;

    void InvokeCallBack(BUFFType buffType, float delayTime);
    bool ReleaseBuff(BUFFType buffType);
    void OnFrame() override;
    static void Describe(Type<BuffSystem>& type);

private:
    Ref<BaseBuff> Find(BUFFType buffType) const;
};

// Protects the runner, on whose object it is, from the next obstacle.
class Defend : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<Defend>&) {}
};

// The flying device: carries the runner over everything for some time, and faster.
class SpeedBuff : public BaseBuff {
public:
    Ref<Object> camera;                   // rises with him
    void Begin() override;
    void Exit() override;
    static void Describe(Type<SpeedBuff>& type);
};

class SubDefend : public BaseBuff {       // unharmed for a moment after a flight
public:
    void Begin() override;
    void Exit() override;
    static void Describe(Type<SubDefend>& type) { type.Base<BaseBuff>(); }
};

class DefendBuff : public SubDefend {     // the shield
public:
    void Begin() override;
    void Exit() override;
    static void Describe(Type<DefendBuff>& type) { type.Base<SubDefend>(); }

private:
    bool isHasBeenDestroy = false;        // a shield has ended: later ones show no warning before they end
};

class CommonBuff : public BaseBuff {      // makes the runner fall
public:
    void Begin() override;
    static void Describe(Type<CommonBuff>& type) { type.Base<BaseBuff>(); }
};

}  // namespace police::chase
