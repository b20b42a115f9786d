#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "view/Camera.h"

namespace police {

// Crates on the fruit truck, or places for crates.
struct Nodes {
    std::vector<Ref<Object>> m_obj;
    static void Describe(Type<Nodes>& type) { type.Needs("m_obj", &Nodes::m_obj); }
};

// The crates that fell off the fruit truck. The child has to load them again.
class StoreManager : public Component {
public:
    std::vector<Ref<Object>> m_posMessage;   // the places beside the truck where OnSpawnMessage() puts crates
    // OnSpawnMessage(bool) needs the fallen crates in this list.
    // OnSpawnMessage() needs the crates' former places on the truck instead.
    std::vector<Ref<Object>> m_StoreList;
    std::function<void()> m_callBack;        // called after the praise, when all crates are loaded

    void OnEndCallBack(std::function<void()> action) { m_callBack = std::move(action); }
    void OnInitialMessage(std::vector<Ref<Object>> crates) { m_StoreList = std::move(crates); }
    void OnSpawnMessage(bool);               // lets the child drag the crates in m_StoreList; ignores the bool
    void OnSpawnMessage();                   // creates the crates beside the truck, and lets the child drag them
    static void Describe(Type<StoreManager>& type) { type.Field("m_posMessage", &StoreManager::m_posMessage); }

private:
    void Arm(Object& crate);
    void CompleteCallBack();
    int m_blockCompleteNum = 0;              // number of crates loaded
};

// The load of the truck. A layout, chosen at random, tells which crates have fallen off. Without layouts, one crate falls from
// each row except two.
class RussiaBlockManage : public Component {
public:
    std::vector<Nodes> m_gameList;           // for each layout: the empty places on the truck
    std::vector<Ref<Object>> m_showList;     // for each layout: the parent of the fallen crates
    std::vector<Nodes> m_node;               // the rows of crates, if there are no layouts
    std::function<void()> m_callBack;        // called when a layout's crates are shown

    void OnInitialize(std::function<void()> action) { m_callBack = std::move(action); }
    void OnDropObj(StoreManager& store);     // removes crates from the load, and gives them to `store`
    static void Describe(Type<RussiaBlockManage>& type);

private:
    void DropFromRows(StoreManager& store);
    void InstantiateStore(StoreManager& store);    // drops a crate from each place in store.m_StoreList
};

// The truck of the game. Its gate opens when the game begins, and again when the officer's car touches the truck.
class Truck : public Component, public ContactListener {
public:
    Ref<Animator> m_truck;

    void OnInitial(std::function<void()> action);    // opens the gate; `action` is called after the touch, and may be empty
    void CallBackInVoke();                   // opens the gate, and calls the action in the next frame
    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<Truck>& type) { type.Needs("m_truck", &Truck::m_truck); }

private:
    std::function<void()> m_callBack;
    bool m_end = false;                      // true: the car has touched the truck
};

// The game of the fruit truck: the child loads the crates that fell off.
class FruitManager : public Singleton<FruitManager> {
public:
    Ref<Truck> m_truck;
    Ref<Object> m_owner;                     // the truck's owner, who stands beside it
    Ref<RussiaBlockManage> m_russiablock;
    Ref<StoreManager> m_storeManager;
    Ref<Camera> m_fruitCamera;               // the camera that shows the game
    Ref<Object> m_completeEffect;            // shown when all crates are loaded
    std::function<void()> m_callBack;        // called when the game is won, after the praise

    void OnPreInitial();                     // begins the game
    void CrossFadeTransition() { m_storeManager->OnSpawnMessage(true); }    // lets the child drag the fallen crates
    virtual void OnReplace() {}
    void OnAfterCutFruitScene() {}
    void OnFrame() override;                 // debug builds: key S begins the game again
    void OnDestroyed() override;

    static void Describe(Type<FruitManager>& type);
};

}  // namespace police
