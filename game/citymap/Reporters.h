#pragma once

#include "citymap/LostThings.h"
#include "citymap/ReporterMap.h"
#include "memory/CaseState.h"

namespace police {

// Waves to the officer, greets him when he is there, and tells him line after line what has happened. With the first one
// his thought bubble shows it, if he has one.
class CallerMap : public ReporterMap {
public:
    void BeginTalk(int line) override;
    void EndTalk(int line) override;
    void OnCarArrived() override;
    void OnFirstFrame() override;

protected:
    struct Manner {
        float wavesAfter = 0;               // seconds until he waves to the camera that comes to see him; 0: he doesn't
        float greetsAfter = 2;              // seconds since the officer's car is there
        std::string greeting;               // voices
        std::string called = "";            // his name in the log; "": it leaves him out
        std::vector<std::string> lines;     // asked for more, he says nothing
    };
    explicit CallerMap(Manner manner) : manner(std::move(manner)) {}
    virtual std::string Line(int number) const { return manner.lines.at(size_t(number)); }
    void TurnHalfToChild();                 // who then sees his face while he talks

private:
    void Wave() { anima->CrossFadeIn("招手", 0.1f); }
    Manner manner;
};

// Nisha, at her candy shop.
class NimsaMap : public CallerMap {
public:
    LevelType levelType = LevelType::Easy;  // of her case, as it was when she came

    NimsaMap() : CallerMap({.wavesAfter = 3.5f, .greeting = "03018", .lines = {"03022"}}) {}
    void OnCarArrived() override;
    void MoveTo() override;
    void OnCreated() override { levelType = CookieMemory::levelType(); }
    static void Describe(Type<NimsaMap>& type) { type.Base<ReporterMap>(); }
};

// The hippo names what he has lost.
class LosthingsMap : public CallerMap {
public:
    LosthingsMap() : CallerMap({.wavesAfter = 3.5f, .greeting = "08008", .called = "河马", .lines = {"", "13003"}}) {}
    static void Describe(Type<LosthingsMap>& type) { type.Base<ReporterMap>(); }

protected:
    std::string Line(int number) const override;
};

// The squirrel, before cars that can't get on.
class TrifficMap : public CallerMap {
public:
    TrifficMap() : CallerMap({.wavesAfter = 2.5f, .greetsAfter = 4, .lines = {"12001"}}) {}
    void BeginTalk(int line) override;
    void OnCarArrived() override;
    void OnFirstFrame() override;
    static void Describe(Type<TrifficMap>& type) { type.Base<ReporterMap>(); }

private:
    void SoundCars(int count);              // they start up, one here and one there
};

// The rabbit, whose puppy ran away.
class LoseEventInMap : public CallerMap {
public:
    LoseEventInMap() : CallerMap({.called = "河马", .lines = {"08009", "08011"}}) {}
    static void Describe(Type<LoseEventInMap>& type) { type.Base<ReporterMap>(); }
};

// The monkey, before the subway station.
class StationEvent : public CallerMap {
public:
    StationEvent() : CallerMap({.greeting = "04006", .called = "河马", .lines = {"04008", "08004"}}) {}
    static void Describe(Type<StationEvent>& type) { type.Base<ReporterMap>(); }
};

// The robber. He runs out of the bank when he sees the officer, trips, takes fright and runs on.
class RobMap : public ReporterMap {
public:
    Ref<Object> curve;                      // its children: his way
    Ref<Animator> purse;                    // what he carries off
    Ref<Object> scareEffect, goldEffect;    // when he takes fright; coins that scatter when he falls
    float runTime = 5;                      // seconds for the whole way
    float falltime = 0.3f;                  // share of the way after which he trips

    void OnCarArrived() override;
    void OnFirstFrame() override;
    static void Describe(Type<RobMap>& type);

private:
    Routine Flee();
};

// Turns somebody towards a place; he stays upright.
Tween Face(Ref<Object> who, Vec3 place, float seconds);

}  // namespace police
