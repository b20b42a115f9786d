#pragma once

#include "memory/CaseMemory.h"
#include "world/Tween.h"

namespace police {

// A thought bubble above a character, with pictures of what is lost. In scenes, bubble and pictures must be hidden initially.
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
    std::vector<Ref<Object>> lostObjs;     // the pictures, by LostThingType
    void ShowClues() override;             // shows only the picture of LostThingData::lostThingType
    void ShowLoseWay();                    // shows all pictures
    static void Describe(Type<ThinkOfLostMap>& type);
};

// The thought bubble of Nisha, the reporter of a theft. Its picture depends on the level of her case.
class CluesMap : public ThoughtMap {
public:
    std::vector<Ref<Object>> cluesObjs;    // the pictures, by LevelType
    void ShowClues() override;
    static void Describe(Type<CluesMap>& type);
};

// Three things that fly out of a character when shown, and back into him when hidden.
class SpawnLose : public Component {
public:
    float m_time = 0.3f;                   // duration of the flight, seconds
    std::vector<Ref<Object>> m_storeList;  // the things, each in the place where it is shown
    std::vector<Ref<Object>> m_showThings; // not used

    void Show(Vec3 originPosition);
    void Hide(Vec3 originPosition);
    static void Describe(Type<SpawnLose>& type);

private:
    std::vector<Vec3> m_showPosition;
};

// The things that were stolen at the subway station, chosen at random. They appear in a thought of the bag they were in.
class SpawnLoseThings : public SpawnLose {
public:
    Ref<Object> bag, lid;                  // `bag` is initially hidden, `lid` closes it

    void ShowBag();                        // still closed
    void Show(Vec3 originPosition);        // in the open bag
    void Hide(Vec3 originPosition);        // with the bag
    void OnFirstFrame() override;
    static void Describe(Type<SpawnLoseThings>& type);
};

}  // namespace police
