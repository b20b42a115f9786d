#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

struct Nodes {
    std::vector<Ref<Object>> m_obj;
    static void Describe(Type<Nodes>& type) { type.Needs("m_obj", &Nodes::m_obj); }
};

// The crates that fell off.
class StoreManager : public Component {
public:
    std::vector<Ref<Object>> m_posMessage;   // where those stand that fell off before the child's eyes
    std::vector<Ref<Object>> m_StoreList;    // the crates, or the places that they fell from
    std::function<void()> m_callBack;        // when all are loaded and the child has been praised

    void OnEndCallBack(std::function<void()> action) { m_callBack = std::move(action); }
    void OnInitialMessage(std::vector<Ref<Object>> crates) { m_StoreList = std::move(crates); }
    void OnSpawnMessage(bool);               // the crates may be carried from now on
    void OnSpawnMessage();                   // a crate for each place stands beside the truck, and may be carried
    static void Describe(Type<StoreManager>& type) { type.Field("m_posMessage", &StoreManager::m_posMessage); }

private:
    void Arm(Object& crate);
    void CompleteCallBack();
    int m_blockCompleteNum = 0;              // loaded
};

// The load of the truck. Each of its layouts lacks other crates. A load that is told in rows is whole, and loses one crate
// of each row but two.
class RussiaBlockManage : public Component {
public:
    std::vector<Nodes> m_gameList;           // by layout: the places that are empty
    std::vector<Ref<Object>> m_showList;     // by layout: what holds the crates that belong there
    std::vector<Nodes> m_node;               // the rows, where there are no layouts
    std::function<void()> m_callBack;        // when the crates of a layout lie there

    void OnInitialize(std::function<void()> action) { m_callBack = std::move(action); }
    void OnDropObj(StoreManager& store);     // who gets what is missing
    static void Describe(Type<RussiaBlockManage>& type);

private:
    void DropFromRows(StoreManager& store);
    void InstantiateStore(StoreManager& store);    // a crate falls from each place
};

// The fruit truck: the child loads the crates that fell off it.
class FruitManager : public Singleton<FruitManager> {
public:
    Ref<Animator> m_truck;
    Ref<Object> m_owner;                     // stands beside it
    Ref<RussiaBlockManage> m_russiablock;
    Ref<StoreManager> m_storeManager;
    Ref<Camera> m_fruitCamera;               // the view of it
    Ref<Object> m_completeEffect;            // comes when all are loaded
    std::function<void()> m_callBack;        // after that

    void OnPreInitial();                     // begins
    void CrossFadeTransition() { m_storeManager->OnSpawnMessage(true); }
    virtual void OnReplace() {}
    void OnAfterCutFruitScene() {}
    void OnFrame() override;                 // a debug build can begin anew
    void OnDestroyed() override;

    static void Describe(Type<FruitManager>& type);
};

}  // namespace police
