#pragma once

#include "memory/CaseMemory.h"
#include "memory/CaseState.h"
#include "ui/Graphic.h"
#include "woodcabin/BaseFurniture.h"

namespace police {

// Hides what the hippo has lost in one piece of the furniture, never in the same place twice in a row, and shows it to the
// child once he has found it. That is the end of the search: the town comes next.
class LostThingControlWood : public Singleton<LostThingControlWood> {
public:
    LostThingType lostType = LostThingType::XiangLian;    // what the hippo has told of holds
    std::vector<Ref<Object>> lostObjs;                    // by LostThingType
    Ref<Object> nowLostObj;
    Ref<Object> zheZhao, successEffect;                   // a shade behind what is found; a shine around it

    void OnClick();                                       // it has been found

    void OnCreated() override;
    void OnFirstFrame() override;
    static void Describe(Type<LostThingControlWood>& type);

private:
    void Init();
    int GetOldIndex() const;                              // of another piece than last time
    void Rota();
};

// Where the lost thing can lie in a piece: each spot has a place for each of the three things.
class InitLostThingWood : public Component {
public:
    std::vector<Ref<Object>> initLostThing;
    int index = 0;                                        // the spot that was drawn
    static void Describe(Type<InitLostThingWood>& type);
};

// The lost thing itself.
class ClickLostWood : public Component {
public:
    bool isComplete = false;                              // found
    bool isCanClick = false;                              // it lies open before the child
    void OnClick();
    static void Describe(Type<ClickLostWood>& type) { type.Field("isComplete", &ClickLostWood::isComplete); }
};

// What is looked for, in the corner of the screen.
class InitLostUIWood : public Component {
public:
    Ref<Image> image;
    std::vector<std::shared_ptr<Texture>> sprite;         // by LostThingType
    void OnFirstFrame() override;
    static void Describe(Type<InitLostUIWood>& type);
};

}  // namespace police
