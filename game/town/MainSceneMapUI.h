#pragma once

#include "town/MainSceneMapPlayer.h"
#include "town/MapItems.h"
#include "view/Particles.h"

namespace police::town {

// The map of the town, which opens over the scene of the officer's home. The letters of the alphabet sleep on it. The child
// wakes them in order: each costs an energy ball, and the officer walks to it. A place, such as the forest, opens when all
// letters that belong to it are awake. During the tutorial, a hand points at the next thing to tap.
class MainSceneMapUI : public Component {
public:
    Ref<Object> ReturnButton;
    std::vector<Ref<MainSceneMapWordItem>> CardItems; // the letters, in the order in which the child wakes them
    std::vector<Ref<MainSceneMapPlaceItem>> PlaceItems;
    Ref<ScrollView> ScrollMap;
    Ref<Object> PlayerParent, PlayerStartPos;
    Ref<Object> ShowWordPos;                          // where an awake letter dances after a tap on it
    Ref<ParticleSystem> ShowWordEffect;
    float MapStartMoveSpeed = 1000;                   // speed of scrolling when the map opens, units a second

    void Init(Thing* owner, std::function<void()> callback);    // opens the map; calls `callback` when the map closes
    void GuideToClickWord();
    void ClickCard(Ref<MainSceneMapWordItem> item);
    void ClickPlace(Ref<MainSceneMapPlaceItem> item);
    void ReturnButtonOnClick(Ref<Object>);

    void OnFirstFrame() override;
    static void Describe(Type<MainSceneMapUI>& type);

private:
    void Control(bool isFree);                        // isFree: the child can tap and scroll
    Vec3 RebuildItems();                              // shows letters and places as saved; returns the officer's position
    float ContentXFor(const Object& centred) const;
    bool IsAtEdge(const Object& shown, float margin) const;    // less than `margin` from the left or right edge, or beyond it
    void MoveContent(float x);
    void MoveItemToCenter(Ref<MainSceneMapItem> item, std::function<void()> callback);

    void UnclockCard(Ref<MainSceneMapWordItem> item);
    void UpdatePlayerPos();
    void PlayerMoveComplete();
    Routine UnlockPlace();
    void ShowWord(Ref<MainSceneMapWordItem> item);
    void WordPlayAnimationEnd();
    void HideWord();

    Ref<MainSceneMapPlayer> player;
    bool canControl = true;
    Ref<MainSceneMapWordItem> currentUnlockCard;
    Ref<Object> createdShowWord, dancingLetter;       // the big letter, and the picture on its card, hidden meanwhile
    Event<> closeCallback;
};

}  // namespace police::town
