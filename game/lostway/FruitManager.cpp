#include "lostway/FruitManager.h"

#include "core/BasicEntry.h"
#include "lostway/BlockDrop.h"
#include "lostway/CollierManager.h"
#include "lostway/DragBlock.h"
#include "memory/LeagueTotal.h"
#include "parts/Utility.h"
#include "soundtrack/SoundManager.h"
#include "ui/Input.h"
#include "view/Renderers.h"

namespace police {

// --- The load ---

void RussiaBlockManage::Describe(Type<RussiaBlockManage>& type) {
    type.Field("m_gameList", &RussiaBlockManage::m_gameList);
    type.Field("m_showList", &RussiaBlockManage::m_showList);
    type.Field("m_node", &RussiaBlockManage::m_node);
}

void RussiaBlockManage::OnDropObj(StoreManager& store) {
    if (m_gameList.empty()) return DropFromRows(store);
    size_t layout = size_t(chance.Range(0, int(m_gameList.size())));
    for (Ref<Object> place : m_gameList[layout].m_obj) place->Get<MeshRenderer>()->SetEnabled(false);
    m_showList.at(layout)->SetActive(true);
    std::vector<Ref<Object>> crates;
    for (const auto& crate : m_showList[layout]->Children()) crates.push_back(crate.get());
    store.OnInitialMessage(crates);
    if (m_callBack) m_callBack();
}

void RussiaBlockManage::DropFromRows(StoreManager& store) {
    const size_t rows = m_node.size(), whole = size_t(chance.Range(0, int(rows)));    // the row behind it stays whole, too
    std::vector<Ref<Object>> places;
    for (size_t row = 0; row < rows; row++)
        if (row != whole && row != (whole + 1) % rows) places.push_back(Utility::Range(m_node[row].m_obj));
    store.OnInitialMessage(places);
    InstantiateStore(store);
}

void RussiaBlockManage::InstantiateStore(StoreManager& store) {
    Ref<BlockDrop> drop;
    for (Ref<Object> place : store.m_StoreList) {
        drop = place->Clone(place->Parent())->Add<BlockDrop>();
        place->Get<MeshRenderer>()->SetEnabled(false);
    }
    if (drop) drop->OnInitialDrop([to = Ref<StoreManager>(&store)] { to->OnSpawnMessage(); });
}

// --- The fallen crates ---

void StoreManager::Arm(Object& crate) {
    Ref<DragBlock> block = crate.Add<DragBlock>();
    block->reference = crate.Child(0);
    block->OnInitial([this] { CompleteCallBack(); });
}

void StoreManager::OnSpawnMessage(bool) {
    for (Ref<Object> crate : m_StoreList) Arm(*crate);
}

void StoreManager::OnSpawnMessage() {
    for (size_t i = 0; i < m_StoreList.size(); i++) {
        Ref<Object> crate = m_StoreList[i]->Clone(m_posMessage.at(i).Get());
        crate->SetLocalPlace(Vec3(0), m_StoreList[i]->LocalRotation(), {1.09f, 1, 1.09f});
        crate->Get<MeshRenderer>()->SetEnabled(true);
        Arm(*crate);
    }
}

void StoreManager::CompleteCallBack() {
    if (++m_blockCompleteNum < 3) return;
    LeagueTotal::SendEventByNoLabel("zqmpl025");
    FruitManager::Instance()->m_completeEffect->SetActive(true);
    FruitManager::Instance()->m_truck->m_truck->SetTrigger("Loaded");
    Ref<CollierManager> events = CollierManager::Instance();
    events->isFruitEventOver = true;
    events->Celebrate(*this, m_callBack);
}

// --- The truck ---

void Truck::OnInitial(std::function<void()> action) {
    m_callBack = std::move(action);
    m_truck->SetTrigger("Open");
}

void Truck::CallBackInVoke() {
    m_truck->SetTrigger("Open");
    After(GameSeconds(0), [this] { if (m_callBack) m_callBack(); });
}

void Truck::OnTriggerEnter(Collider& other) {
    if (other.object->tag == "Player" && !std::exchange(m_end, true)) CallBackInVoke();
}

// --- The game ---

void FruitManager::Describe(Type<FruitManager>& type) {
    type.Needs("m_truck", &FruitManager::m_truck);
    type.Needs("m_owner", &FruitManager::m_owner);
    type.Needs("m_russiablock", &FruitManager::m_russiablock);
    type.Needs("m_storeManager", &FruitManager::m_storeManager);
    type.Needs("m_fruitCamera", &FruitManager::m_fruitCamera);
    type.Needs("m_completeEffect", &FruitManager::m_completeEffect);
}

void FruitManager::OnPreInitial() {
    LeagueTotal::SendEventByNoLabel("zqmpl024");
    m_truck->OnInitial(nullptr);
    m_storeManager->OnEndCallBack([this] {
        m_owner->SetActive(false);    // he is with the officer now
        m_callBack();
    });
    m_russiablock->OnInitialize([this] { CrossFadeTransition(); });
    m_russiablock->OnDropObj(*m_storeManager);
}

void FruitManager::OnFrame() {
    if (BasicEntry::IsDebugBuild() && input.KeyPressed("s")) OnPreInitial();
}

void FruitManager::OnDestroyed() {
    Singleton::OnDestroyed();
    Sounds().DestorySound("11012", true);
}

}  // namespace police
