#pragma once

#include "chase/Buffs.h"
#include "chase/ChaseRules.h"
#include "chase/RunnerThings.h"
#include "world/Scene.h"

namespace police::chase {

// A row of things in an obstacle layout.
struct Node {
    ObstacleType name = ObstacleType::none;
    Vec3 value{0};                        // where the row stands on its piece of the street
    // Three numbers, for the left, middle and right lane. [-1, 0, 1] fills all three; any other number leaves its lane
    // empty: [-1, 9, 1] has nothing in the middle.
    std::vector<int> list;
    bool Fills(int lane) const { return list.at(size_t(lane)) == lane - 1; }
    static void Describe(Type<Node>& type);
};

// Builds itself from a row of a layout.
struct IGenerator {
    virtual ~IGenerator() = default;
    virtual void InitialGenerator(const Node& node) = 0;
};

// A row of equal things across the street, one in each filled lane. Decides what happens to a runner who touches a thing.
class ParkourObstacle : public Component, public IGenerator {
public:
    Ref<Object> ObstacleObject;           // the parent of the things

    ObstacleType Kind() const { return type; }
    static int GetId(Vec3 position);      // the lane at this position: 0 left, 1 middle, 2 right
    void InitialGenerator(const Node& node) override;    // replaces all things in the row by those of `node`
    void Init(Thing* owner, std::function<void(ParkourObstacle&)> hit);    // `hit`: called when a thing is knocked over
    static void Describe(Type<ParkourObstacle>& type);

private:
    void OnPlayerHit(const Collider& other);
    void MeetRunner(const Object& runner);
    void MeetRobber(const Object& robber);

    // Called when the officer touches the thing in lane `id`: he passes it, or he falls.
    void BlueFence(int id);               // for high bars
    void RedFence(int id) { BlueFence(id); }
    void BlueLowFence(int id) { BlueFence(id); }    // for low bars
    void RedLowFence(int id) { BlueLowFence(id); }
    void BoxTrigger(int id);

    bool IsCleared() const;               // true: the officer's movement lets him pass
    void KnockOver(int id, const char* sound);    // the thing topples or bursts, and the officer falls
    void Take(int id, BUFFType gift);     // the thing disappears, and the officer gets this buff

    Ref<ColliderTrigger> HitTrigger[ChaseRules::Lanes];
    ObstacleType type = ObstacleType::none;
    Event<Ref<ParkourObstacle>> hitCallback;
};

// --- Reactions to being touched ---

class AddForceEffect : public Component, public IAddAttribute {          // a bar topples over
public:
    void AddForce(bool isAdd) override;
    static void Describe(Type<AddForceEffect>& type) { type.FullName("AddForce"); }    // C++ forbids this class name
};

class AddDisEffect : public Component, public IAddAttribute {      // a box: carries a runner who lands on it, otherwise bursts
public:
    Ref<Object> _explosion, _box, _boxCollider, _shadow;
    void AddForce(bool isAdd) override;    // isAdd: true if the runner has landed on the box
    static void Describe(Type<AddDisEffect>& type);
};

class AddDisappear : public Component, public IAddAttribute {      // a flying device disappears when the officer takes it
public:
    void AddForce(bool) override { object->SetActive(false); }
    static void Describe(Type<AddDisappear>&) {}
};
class AddDefence : public AddDisappear {                            // a shield disappears when the officer takes it
public:
    static void Describe(Type<AddDefence>& type) { type.Base<AddDisappear>(); }
};
class AddExplosion : public AddDisappear {
public:
    static void Describe(Type<AddExplosion>& type) { type.Base<AddDisappear>(); }
};

}  // namespace police::chase
