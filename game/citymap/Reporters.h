#pragma once

#include "citymap/LostThings.h"
#include "citymap/ReporterMap.h"
#include "memory/CaseState.h"

namespace police {

// A reporter (a character who called the police) who waves to the officer, greets him, and tells him line by line what has
// happened. If the reporter has a thought bubble, it appears with the first line.
class CallerMap : public ReporterMap {
public:
    void BeginTalk(int line) override;
    void EndTalk(int line) override;
    void OnCarArrived() override;
    void OnFirstFrame() override;

protected:
    struct Manner {
        float wavesAfter = 0;               // seconds from his appearance until he waves; 0: never
        float greetsAfter = 2;              // seconds from the arrival of the officer's car until he greets
        std::string greeting;               // name of the voice clip with which he greets the officer
        std::string called = "";            // his name in the log; "": no log entry
        std::vector<std::string> lines;     // names of the voice clips for his lines in the talk
    };
    explicit CallerMap(Manner manner) : manner(std::move(manner)) {}
    virtual std::string Line(int number) const { return manner.lines.at(size_t(number)); }
    void TurnHalfToChild();                 // turns him to the camera, so that his face is visible in the talk

private:
    void Wave() { anima->CrossFadeIn("招手", 0.1f); }
    Manner manner;
};

// Nisha, who waits at her candy shop.
class NimsaMap : public CallerMap {
public:
    LevelType levelType = LevelType::Easy;  // the level of her case when the map was opened

    NimsaMap() : CallerMap({.wavesAfter = 3.5f, .greeting = "03018", .lines = {"03022"}}) {}
    void OnCarArrived() override;
    void MoveTo() override;
    void OnCreated() override { levelType = CookieMemory::levelType(); }
    static void Describe(Type<NimsaMap>& type) { type.Base<ReporterMap>(); }
};

// The hippo, who names what he has lost.
class LosthingsMap : public CallerMap {
public:
    LosthingsMap() : CallerMap({.wavesAfter = 3.5f, .greeting = "08008", .called = "河马", .lines = {"", "13003"}}) {}
    void BeginTalk(int line) override;
    static void Describe(Type<LosthingsMap>& type) { type.Base<ReporterMap>(); }

protected:
    std::string Line(int number) const override;
};

// The squirrel, in front of the traffic jam.
class TrifficMap : public CallerMap {
public:
    TrifficMap() : CallerMap({.wavesAfter = 2.5f, .greetsAfter = 4, .lines = {"12001"}}) {}
    void BeginTalk(int line) override;
    void OnCarArrived() override;
    void OnFirstFrame() override;
    static void Describe(Type<TrifficMap>& type) { type.Base<ReporterMap>(); }

private:
    void SoundCars(int count);              // plays `count` engine sounds at random moments
};

// The rabbit, whose puppy ran away.
class LoseEventInMap : public CallerMap {
public:
    LoseEventInMap() : CallerMap({.called = "河马", .lines = {"08009", "08011"}}) {}
    void OnCarArrived() override;
    static void Describe(Type<LoseEventInMap>& type) { type.Base<ReporterMap>(); }
};

// The monkey, in front of the subway station.
class StationEvent : public CallerMap {
public:
    StationEvent() : CallerMap({.greeting = "04006", .called = "河马", .lines = {"04008", "08004"}}) {}
    void BeginTalk(int line) override;
    static void Describe(Type<StationEvent>& type) { type.Base<ReporterMap>(); }
};

// The robber. He runs out of the bank when he sees the officer, trips, takes fright and runs on.
class RobMap : public ReporterMap {
public:
    Ref<Object> curve;                      // its children are the points of his escape route
    Ref<Animator> purse;                    // the bag with what he has stolen
    // scareEffect: shown when he takes fright. goldEffect: coins that scatter when he falls.
    Ref<Object> scareEffect, goldEffect;
    float runTime = 5;                      // seconds for the whole route
    float falltime = 0.3f;                  // fraction of the route after which he trips, 0 to 1

    void OnCarArrived() override;
    void OnFirstFrame() override;
    static void Describe(Type<RobMap>& type);

private:
    Routine Flee();
};

}  // namespace police
