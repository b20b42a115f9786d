#pragma once

#include "parts/Singleton.h"

namespace police::chase {

// Something that begins and ends.
struct IPeriod {
    virtual ~IPeriod() = default;
    virtual void Begin() = 0;
    virtual void Exit() = 0;
};

// A buff: an effect that helps or hinders a runner (the officer or the robber) for some time, and ends by itself. BuffSystem
// starts buffs by calling Begin().
class BaseBuff : public Component, public IPeriod {
public:
    float lifeTime = 0;                   // seconds that the effect lasts; counts down while the effect is active
    bool isDestroy = false;               // true: Exit() destroys the component

    void Begin() override;
    void Exit() override;
    void OnFrame() override;
    static void Describe(Type<BaseBuff>& type);

private:
    float lastTime = 0;
    bool isBegin = false;
};

// The officer falls (普通), flies (助推器), has a shield (盾), or is protected for a moment after a flight (免疫).
enum class BUFFType { 普通, 助推器, 盾, 免疫 };

struct Buff {
    BUFFType buffType{};
    Ref<Object> callBack;                 // the object with the BaseBuff
    static void Describe(Type<Buff>& type);
};

// Starts and ends the scene's buffs.
class BuffSystem : public Singleton<BuffSystem> {
public:
    BUFFType buffChoose = BUFFType::普通;    // the buff that the space key starts in debug builds
    std::vector<Buff> _buffSystem;

    void InvokeCallBack(BUFFType buffType, float delayTime);    // starts a buff after delayTime seconds
    bool ReleaseBuff(BUFFType buffType);    // ends a buff; false if the scene has none of this type
    void OnFrame() override;
    static void Describe(Type<BuffSystem>& type);

private:
    Ref<BaseBuff> Find(BUFFType buffType) const;
};

// Marks the officer as protected: the next obstacle that he touches disappears, and the protection ends. The buffs SubDefend
// and DefendBuff add this component to the officer and remove it.
class Defend : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<Defend>&) {}
};

// The flying device: for some time, the officer flies over all obstacles. He flies faster than he runs.
class SpeedBuff : public BaseBuff {
public:
    Ref<Object> camera;                   // the camera of the chase, which rises with him
    void Begin() override;
    void Exit() override;
    static void Describe(Type<SpeedBuff>& type);
};

class SubDefend : public BaseBuff {       // protects the officer for a moment after a flight
public:
    void Begin() override;
    void Exit() override;
    static void Describe(Type<SubDefend>& type) { type.Base<BaseBuff>(); }
};

class DefendBuff : public SubDefend {     // the shield that the officer picks up
public:
    void Begin() override;
    void Exit() override;
    static void Describe(Type<DefendBuff>& type) { type.Base<SubDefend>(); }

private:
    // Shortly before the end of a shield, an effect announces the end. This happens only for the first shield of a chase: then
    // this field becomes true.
    bool isHasBeenDestroy = false;
};

class CommonBuff : public BaseBuff {      // makes the officer fall
public:
    void Begin() override;
    static void Describe(Type<CommonBuff>& type) { type.Base<BaseBuff>(); }
};

}  // namespace police::chase
