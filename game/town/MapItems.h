#pragma once

#include "parts/Singleton.h"
#include "town/CommonData.h"
#include "ui/Widgets.h"

namespace police::town {

// A road on the map of the town, made of several images.
class MainSceneMapRoad : public Component {
public:
    std::vector<Ref<Image>> Roads;
    void Init() {}
    void SetRoadVisible(bool isVisible);              // shows or hides the road without fading
    void ShowRoad();                                  // makes the road fade in
    static void Describe(Type<MainSceneMapRoad>& type) { type.Needs("Roads", &MainSceneMapRoad::Roads); }
};

// A walk of the officer on the map. Each point also gives his rotation on the way to that point.
class MainSceneMapPath : public Component {
public:
    std::vector<Ref<Object>> PathPoints;
    static void Describe(Type<MainSceneMapPath>& type) { type.Needs("PathPoints", &MainSceneMapPath::PathPoints); }
};

// Base of the letters and places on the map of the town. They are grey and show a lock until they are unlocked.
class MainSceneMapItem : public Component {
public:
    Ref<Image> LockImage;
    Ref<Button> CardButton;

    void ShakeLock();
    void OnFirstFrame() override { CardButton->click.Add(this, [this] { ItemOnClick(); }); }
    void OnDisabled() override { delays.CancelInvoke(this); }    // the map is closed, and shows the saved state when it opens
    void OnDestroyed() override;
    static void Describe(Type<MainSceneMapItem>& type);

protected:
    virtual void ItemOnClick() = 0;
    static void SetGrey(Ref<Graphic> image, bool isGrey);
    // Calls the method named `unlock` after 0.8 s. By then the unlock effect covers the item, and hides the sudden change from
    // grey to colour.
    void Awaken(const std::string& unlock);
};

// A letter of the alphabet, which sleeps on the map until the child wakes it. Then the roads to it appear.
class MainSceneMapWordItem : public MainSceneMapItem {
public:
    std::string CardWord;                             // the letter, in lower case
    Ref<Graphic> CardImage;
    std::vector<Ref<MainSceneMapRoad>> Road;
    std::vector<Ref<MainSceneMapPath>> RoadPath;      // the officer's walk to the letter, in parts
    std::shared_ptr<Template> CardUnlockEffect;

    std::vector<Ref<Object>> Path() const;
    void SetClickCallBack(Thing* owner, std::function<void(Ref<MainSceneMapWordItem>)> callback);
    void SetLock(bool isLock);                        // locks or unlocks the letter and its roads, without animation
    void ShowUnlockCard();                            // unlocks the letter with an effect
    void UnlockCard();                                // called while the unlock effect plays
    void ShowUnlockRoad();
    static void Describe(Type<MainSceneMapWordItem>& type);

protected:
    void ItemOnClick() override { clickCallback.Raise(this); }

private:
    void Hop();
    Event<Ref<MainSceneMapWordItem>> clickCallback;
};

// A place on the map where a part of the story happens, such as the forest. It opens when all letters in UnlockConditionWords
// are awake.
class MainSceneMapPlaceItem : public MainSceneMapItem {
public:
    std::vector<Ref<Image>> PlaceImages;
    Ref<MainSceneMapRoad> Road;
    std::vector<std::string> UnlockConditionWords;    // if empty in the scene, set from PlaceUnlockConfigData
    TaskPlaceEnum Place{};
    Ref<MainSceneMapPath> RoadPath;
    std::shared_ptr<Template> UnlockEffect;
    MastTaskPlotPart TaskID{};
    bool IsLock = false;

    void SetClickCallback(Thing* owner, std::function<void(Ref<MainSceneMapPlaceItem>)> callback);
    void SetLock(bool isLock);                        // locks or unlocks the place and its road, without animation
    bool CanUnlock() const;
    void ShowUnlockPlace();                           // unlocks the place with an effect
    void UnlockPlace();                               // called while the unlock effect plays
    void ShowUnlockRoad() { Road->ShowRoad(); }
    void OnCreated() override;
    static void Describe(Type<MainSceneMapPlaceItem>& type);

protected:
    void ItemOnClick() override { clickCallback.Raise(this); }

private:
    Event<Ref<MainSceneMapPlaceItem>> clickCallback;
};

}  // namespace police::town
