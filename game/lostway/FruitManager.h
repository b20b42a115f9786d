#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

struct Nodes {
    std::vector<Ref<Object>> m_obj;
    static void Describe(Type<Nodes>& type) { type.Needs("m_obj", &Nodes::m_obj); }
};

// The crates that fell off the truck.
class StoreManager : public Component {
public:
    std::vector<Ref<Object>> m_posMessage;   // places beside the truck for crates that fall off in view
    std::vector<Ref<Object>> m_StoreList;    // the crates, or the places that they fell from
    std::function<void()> m_callBack;        // called after the praise, when all are loaded

    void OnEndCallBack(std::function<void()> action) { m_callBack = std::move(action); }
    void OnInitialMessage(std::vector<Ref<Object>> crates) { m_StoreList = std::move(crates); }
    void OnSpawnMessage(bool);               // lets the child drag the crates
    void OnSpawnMessage();                   // puts a crate beside the truck for each that fell, to be dragged
    static void Describe(Type<StoreManager>& type) { type.Field("m_posMessage", &StoreManager::m_posMessage); }

private:
    void Arm(Object& crate);
    void CompleteCallBack();
    int m_blockCompleteNum = 0;              // loaded
};

// The load of the truck. A layout, chosen at random, tells which crates have fallen off. Without layouts, one crate falls from
// each row except two.
class RussiaBlockManage : public Component {
public:
    std::vector<Nodes> m_gameList;           // by layout: the places that are empty
    std::vector<Ref<Object>> m_showList;     // by layout: parent of the crates that belong there
    std::vector<Nodes> m_node;               // the rows of crates, if there are no layouts
    std::function<void()> m_callBack;        // called when a layout's crates are shown

    void OnInitialize(std::function<void()> action) { m_callBack = std::move(action); }
    void OnDropObj(StoreManager& store);     // removes crates from the load, and gives them to `store`
    static void Describe(Type<RussiaBlockManage>& type);

private:
    void DropFromRows(StoreManager& store);
    void InstantiateStore(StoreManager& store);    // a crate falls from each place
};

// The game of the fruit truck: the child loads the crates that fell off.
class FruitManager : public Singleton<FruitManager> {
public:
    Ref<Animator> m_truck;
    Ref<Object> m_owner;                     // stands beside it
    Ref<RussiaBlockManage> m_russiablock;
    Ref<StoreManager> m_storeManager;
    Ref<Camera> m_fruitCamera;               // the view of the game
    Ref<Object> m_completeEffect;            // shown when all crates are loaded
    std::function<void()> m_callBack;        // called after the praise

    void OnPreInitial();                     // begins the game
    void CrossFadeTransition() { m_storeManager->OnSpawnMessage(true); }
    virtual void OnReplace() {}
    void OnAfterCutFruitScene() {}
    void OnFrame() override;                 // debug builds: S begins again
    void OnDestroyed() override;

    static void Describe(Type<FruitManager>& type);
};

}  // namespace police
