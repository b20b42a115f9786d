#pragma once

#include "memory/CaseMemory.h"
#include "world/Tween.h"

namespace police {

// A thought bubble over somebody who tells of what is lost. It and its pictures wait hidden.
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
    void ShowClues() override;             // what was drawn
    void ShowLoseWay();                    // all of them
    static void Describe(Type<ThinkOfLostMap>& type);
};

// Nisha's: what is lost depends on how hard her case is.
class CluesMap : public ThoughtMap {
public:
    std::vector<Ref<Object>> cluesObjs;    // by LevelType
    void ShowClues() override;
    static void Describe(Type<CluesMap>& type);
};

// Three things that spring out of somebody and go back into him.
class SpawnLose : public Component {
public:
    float m_time = 0.3f;                   // seconds
    std::vector<Ref<Object>> m_storeList;  // where they are seen
    std::vector<Ref<Object>> m_showThings;

    void Show(Vec3 originPosition);
    void Hide(Vec3 originPosition);
    static void Describe(Type<SpawnLose>& type);

private:
    std::vector<Vec3> m_showPosition;
};

// The same for what was stolen at the subway station: draws it, too.
class SpawnLoseThings : public SpawnLose {
public:
    void OnFirstFrame() override;
    static void Describe(Type<SpawnLoseThings>& type) { type.Base<SpawnLose>(); }
};

}  // namespace police
