#pragma once

#include "foundation/Singleton.h"
#include "motion/Animator.h"
#include "view/Camera.h"

namespace police {

struct Nodes {
    std::vector<Ref<Object>> m_obj;
    static void Describe(Type<Nodes>& type) { type.Needs("m_obj", &Nodes::m_obj); }
};

// The load of the truck. Each of its layouts lacks other crates.
class RussiaBlockManage : public Component {
public:
    std::vector<Nodes> m_gameList;           // by layout: the places that are empty
    std::vector<Ref<Object>> m_showList;     // by layout: what holds the crates that belong there

    Ref<Object> OnDropObj();                 // any one of the layouts; gives the holder of its crates
    static void Describe(Type<RussiaBlockManage>& type);
};

// The crates that fell off.
class StoreManager : public Component {
public:
    std::function<void()> m_callBack;        // when all are loaded and the child has been praised

    void OnSpawnMessage(const Object& crates);    // may be carried from now on
    static void Describe(Type<StoreManager>&) {}

private:
    void CompleteCallBack();
    int m_blockCompleteNum = 0;              // loaded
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
    void OnDestroyed() override;

    static void Describe(Type<FruitManager>& type);
};

}  // namespace police
