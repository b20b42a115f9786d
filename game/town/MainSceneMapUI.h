#pragma once

#include "town/MainSceneMapPlayer.h"
#include "town/MapItems.h"
#include "view/Particles.h"

namespace police::town {

// The map of the town. The child wakes its letters one after the other, each for a ball of energy; the officer walks there,
// and a place opens once its letters are awake. While a child is still being shown around, the hand points at what is next.
class MainSceneMapUI : public Component {
public:
    Ref<Object> ReturnButton;
    std::vector<Ref<MainSceneMapWordItem>> CardItems; // in the order in which they wake
    std::vector<Ref<MainSceneMapPlaceItem>> PlaceItems;
    Ref<ScrollView> ScrollMap;
    Ref<Object> PlayerParent, PlayerStartPos;
    Ref<Object> ShowWordPos;                          // where a letter that is awake comes to life
    Ref<ParticleSystem> ShowWordEffect;
    float MapStartMoveSpeed = 1000;                   // units a second, when it opens

    void Init(Thing* owner, std::function<void()> callback);    // each time it opens; told when it has been closed
    void GuideToClickWord();
    void ClickCard(Ref<MainSceneMapWordItem> item);
    void ClickPlace(Ref<MainSceneMapPlaceItem> item);
    void ReturnButtonOnClick(Ref<Object>);

    void OnFirstFrame() override;
    static void Describe(Type<MainSceneMapUI>& type);

private:
    void Control(bool isFree);                        // by the child's hand
    Vec3 RebuildItems();                              // where the officer stands then
    float ContentXFor(const Object& centred) const;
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
    Ref<Object> createdShowWord;
    Event<> closeCallback;
};

}  // namespace police::town
