#pragma once

#include "memory/CaseMemory.h"
#include "memory/CaseState.h"
#include "motion/Animator.h"
#include "view/Camera.h"

// The final stories of four cases, played on the city map: the officer returns what was lost, or is thanked. Then he gives
// the child some advice.
namespace police {

// Loads the final story that belongs to ControlMap::mapState.
class LostInitMap : public Component {
public:
    Ref<Object> Load(const std::string& path);    // path: the template of a story; returns null if there is none
    void OnFirstFrame() override;
    static void Describe(Type<LostInitMap>&) {}
};

// The final story of a case. The subclasses below implement PlayAnima().
class StoryMap : public Component {
public:
    Ref<Animator> tavik;
    void OnCreated() override;
    static void Describe(Type<StoryMap>& type);

protected:
    explicit StoryMap(CaseType caseType) : caseType(caseType) {}
    virtual Routine PlayAnima() = 0;
    Routine Say(std::string voice);
    void LookFrom(Ref<Camera> view, float time = 0.1f);
    static void Pass(Ref<Object> thing, Ref<Object> to, float time);    // moves the thing into a hand, for example
    void Reward(MedalType medal);                // shows the panel that ends the case, with this medal
    MedalType OneBetter() const;                 // one better than the child's medal in this case; at most gold

private:
    CaseType caseType;
};

// The hippo gets back what he had lost.
class LosthingsAnimaMap : public StoryMap {
public:
    LosthingsAnimaMap() : StoryMap(CaseType::Losthings) {}
    std::vector<Ref<Camera>> startCamera;        // views of the story; only the second one is used
    Ref<Animator> heMa;
    std::vector<Ref<Object>> lostThing;          // all things that he can lose, by LostThingType; must have the same parent
    Ref<Object> hippoHand;                       // takes the thing from the officer
    std::vector<Ref<Object>> worn;               // by LostThingType: where the hippo wears or holds the thing
    LostThingType lostThingType = LostThingType::XiangLian;    // used if LostThingData names no lost thing

    // PlayMonitor() makes the officer run to the house between the firs, and then opens the scene inside. Only
    // PlayMonitor() uses `curve`, `effectCamera` and `woodHouseEndCamera`.
    Ref<Object> curve;                           // its children are the points of the officer's way
    Ref<Camera> effectCamera;                    // switched off when the run begins; may be null
    std::vector<Ref<Camera>> woodHouseEndCamera; // only the first is used: the view of that house
    void PlayMonitor() { Start(RunToWoodHouse()); }
    static void Describe(Type<LosthingsAnimaMap>& type);

private:
    Routine PlayAnima() override;
    Routine PutOn(Ref<Object> things);           // moves the things to `hippoHand` when the hippo takes them, then to `worn`
    Routine Thank();                             // what the two say
    Routine RunToWoodHouse();
};

// The squirrel thanks the officer: the traffic jam is over.
class TrifficCompleteMap : public StoryMap {
public:
    TrifficCompleteMap() : StoryMap(CaseType::Traffic) {}
    std::vector<Ref<Camera>> startCamera;        // the two views of the story
    Ref<Animator> songShu;
    static void Describe(Type<TrifficCompleteMap>& type);

private:
    Routine PlayAnima() override;
};

// The rabbit thanks the officer: her puppy is back.
class LosePetOver : public StoryMap {
public:
    LosePetOver() : StoryMap(CaseType::LostPet) {}
    Ref<Animator> m_gg, m_cjl;                   // m_gg: the puppy; m_cjl: the rabbit
    Ref<Camera> m_takePhoto;                     // the view of the story
    Ref<Object> leadEnd;                         // the end of the puppy's lead, at first in the officer's hand
    Ref<Object> rabbitHand;                      // takes it
    static void Describe(Type<LosePetOver>& type);

private:
    Routine PlayAnima() override;
};

// Nisha gets back her keys.
class StealCompleteStory : public StoryMap {
public:
    StealCompleteStory() : StoryMap(CaseType::Steal) {}
    Ref<Animator> nimsaAnima;
    Ref<Camera> nowCamera;                       // the view of the story
    Ref<Object> clothsWeiQun;                    // an apron that the story puts on Nisha; may be null
    static void Describe(Type<StealCompleteStory>& type);

private:
    Routine PlayAnima() override;
    Routine show();
};

}  // namespace police
