#pragma once

#include "memory/CaseMemory.h"
#include "world/Tween.h"

namespace police {

// A thought bubble above a character, with pictures of what is lost. Scenes hide the bubble and its pictures.
class ThoughtMap : public Component {
public:
    Ref<Object> back;                      // the bubble

    virtual void ShowClues() = 0;
    void Hide();

    void OnCreated() override { size = back->LocalScale(); }
    static void Describe(Type<ThoughtMap>& type);

protected:
    void PopUp(const std::vector<Ref<Object>>& pictures);

private:
    Vec3 size{1};
};

class ThinkOfLostMap : public ThoughtMap {
public:
    std::vector<Ref<Object>> lostObjs;     // by LostThingType
    void ShowClues() override;             // the one thing that was drawn at random
    void ShowLoseWay();                    // all of them
    static void Describe(Type<ThinkOfLostMap>& type);
};

// Nisha's thought bubble. What is lost depends on the level of her case.
class CluesMap : public ThoughtMap {
public:
    std::vector<Ref<Object>> cluesObjs;    // by LevelType
    void ShowClues() override;
    static void Describe(Type<CluesMap>& type);
};

// Three things that spring out of a character, and return into him.
class SpawnLose : public Component {
public:
    float m_time = 0.3f;                   // seconds
    std::vector<Ref<Object>> m_storeList;  // the things, each in the place where it is shown
    std::vector<Ref<Object>> m_showThings;

    void Show(Vec3 originPosition);
    void Hide(Vec3 originPosition);
    static void Describe(Type<SpawnLose>& type);

private:
    std::vector<Vec3> m_showPosition;
};

// The things that were stolen at the subway station, drawn at random.
class SpawnLoseThings : public SpawnLose {
public:
    void OnFirstFrame() override;
    static void Describe(Type<SpawnLoseThings>& type) { type.Base<SpawnLose>(); }
};

}  // namespace police
