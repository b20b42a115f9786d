#pragma once

#include "memory/CaseMemory.h"
#include "memory/CaseState.h"
#include "ui/Graphic.h"
#include "woodcabin/BaseFurniture.h"

namespace police {

// Chooses the piece of furniture that hides the hippo's lost thing, never the same piece twice in a row. When the child has
// found the thing, shows it large and returns to the city.
class LostThingControlWood : public Singleton<LostThingControlWood> {
public:
    // Type of the lost thing. If LostThingData names a lost thing, OnCreated() takes the type from there.
    LostThingType lostType = LostThingType::XiangLian;
    std::vector<Ref<Object>> lostObjs;                    // all things that can be lost, by LostThingType
    Ref<Object> nowLostObj;                               // the one of lostObjs that is lost in this game
    // zheZhao: dark layer behind the found thing. successEffect: shine around the found thing.
    Ref<Object> zheZhao, successEffect;

    void OnClick();                                       // call when the lost thing has been found

    void OnCreated() override;
    void OnFirstFrame() override;
    static void Describe(Type<LostThingControlWood>& type);

private:
    void Init();
    int GetOldIndex() const;                              // random index of a piece of furniture, other than in the last game
    void Rota();
};

// The spots in a piece of furniture where the lost thing can lie. Each spot has a child object for every LostThingType,
// which marks how that thing lies there.
class InitLostThingWood : public Component {
public:
    std::vector<Ref<Object>> initLostThing;               // the spots
    int index = 0;                                        // index of the spot that was chosen at random
    static void Describe(Type<InitLostThingWood>& type);
};

// The lost thing itself.
class ClickLostWood : public Component {
public:
    bool isComplete = false;                              // true: the child has found the thing
    bool isCanClick = false;                              // true: nothing covers the thing any more, so the child can find it
    void OnClick();                                       // call when the thing is tapped; ignored while isCanClick is false
    static void Describe(Type<ClickLostWood>& type) { type.Field("isComplete", &ClickLostWood::isComplete); }
};

// The picture of the lost thing, in the corner of the screen.
class InitLostUIWood : public Component {
public:
    Ref<Image> image;
    std::vector<std::shared_ptr<Texture>> sprite;         // pictures of the things, by LostThingType
    void OnFirstFrame() override;
    static void Describe(Type<InitLostUIWood>& type);
};

}  // namespace police
