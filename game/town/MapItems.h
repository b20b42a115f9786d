#pragma once

#include "parts/Singleton.h"
#include "town/CommonData.h"
#include "ui/Widgets.h"

namespace police::town {

// A road on the map, made of several images.
class MainSceneMapRoad : public Component {
public:
    std::vector<Ref<Image>> Roads;
    void Init() {}
    void SetRoadVisible(bool isVisible);              // at once
    void ShowRoad();                                  // fades in
    static void Describe(Type<MainSceneMapRoad>& type) { type.Needs("Roads", &MainSceneMapRoad::Roads); }
};

// Points of a walk. Each has the rotation that the figure takes on the way to it.
class MainSceneMapPath : public Component {
public:
    std::vector<Ref<Object>> PathPoints;
    static void Describe(Type<MainSceneMapPath>& type) { type.Needs("PathPoints", &MainSceneMapPath::PathPoints); }
};

// Base of letters and places on the map: grey and locked until woken.
class MainSceneMapItem : public Component {
public:
    Ref<Image> LockImage;
    Ref<Button> CardButton;

    void ShakeLock();
    void OnFirstFrame() override { CardButton->click.Add(this, [this] { ItemOnClick(); }); }
    void OnDestroyed() override;
    static void Describe(Type<MainSceneMapItem>& type);

protected:
    virtual void ItemOnClick() = 0;
    static void SetGrey(Ref<Graphic> image, bool isGrey);
    void Awaken(const std::string& unlock);           // calls the method named `unlock` when the effect hides the item
};

// A letter. When woken, it shows its roads.
class MainSceneMapWordItem : public MainSceneMapItem {
public:
    std::string CardWord;                             // in lower case
    Ref<Graphic> CardImage;
    std::vector<Ref<MainSceneMapRoad>> Road;
    std::vector<Ref<MainSceneMapPath>> RoadPath;      // parts of the officer's walk to it
    std::shared_ptr<Template> CardUnlockEffect;

    std::vector<Ref<Object>> Path() const;
    void SetClickCallBack(Thing* owner, std::function<void(Ref<MainSceneMapWordItem>)> callback);
    void SetLock(bool isLock);
    void ShowUnlockCard();
    void UnlockCard();
    void ShowUnlockRoad();
    static void Describe(Type<MainSceneMapWordItem>& type);

protected:
    void ItemOnClick() override { clickCallback.Raise(this); }

private:
    Event<Ref<MainSceneMapWordItem>> clickCallback;
};

// A place where stories are played. It opens once all its letters are awake.
class MainSceneMapPlaceItem : public MainSceneMapItem {
public:
    std::vector<Ref<Image>> PlaceImages;
    Ref<MainSceneMapRoad> Road;
    std::vector<std::string> UnlockConditionWords;    // empty: the words of the first story here, from the table
    TaskPlaceEnum Place{};
    Ref<MainSceneMapPath> RoadPath;
    std::shared_ptr<Template> UnlockEffect;
    MastTaskPlotPart TaskID{};
    bool IsLock = false;

    void SetClickCallback(Thing* owner, std::function<void(Ref<MainSceneMapPlaceItem>)> callback);
    void SetLock(bool isLock);
    bool CanUnlock() const;
    void ShowUnlockPlace();
    void UnlockPlace();
    void ShowUnlockRoad() { Road->ShowRoad(); }
    void OnCreated() override;
    static void Describe(Type<MainSceneMapPlaceItem>& type);

protected:
    void ItemOnClick() override { clickCallback.Raise(this); }

private:
    Event<Ref<MainSceneMapPlaceItem>> clickCallback;
};

}  // namespace police::town
