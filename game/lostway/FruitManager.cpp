#include "lostway/FruitManager.h"

#include "foundation/SoundManager.h"
#include "lostway/CollierManager.h"
#include "lostway/DragBlock.h"
#include "view/Renderers.h"

namespace police {

// --- The load ---

void RussiaBlockManage::Describe(Type<RussiaBlockManage>& type) {
    type.Needs("m_gameList", &RussiaBlockManage::m_gameList);
    type.Needs("m_showList", &RussiaBlockManage::m_showList);
}

Ref<Object> RussiaBlockManage::OnDropObj() {
    size_t layout = size_t(chance.Range(0, int(m_gameList.size())));
    for (Ref<Object> place : m_gameList[layout].m_obj) place->Get<MeshRenderer>()->SetEnabled(false);
    m_showList.at(layout)->SetActive(true);
    return m_showList[layout];
}

// --- The crates beside it ---

void StoreManager::OnSpawnMessage(const Object& crates) {
    for (const auto& crate : crates.Children()) {
        Ref<DragBlock> block = crate->Add<DragBlock>();
        block->reference = crate->Child(0);
        block->m_action = [this] { CompleteCallBack(); };
    }
}

void StoreManager::CompleteCallBack() {
    if (++m_blockCompleteNum < 3) return;
    LeagueTotal::SendEventByNoLabel("zqmpl025");
    FruitManager::Instance()->m_completeEffect->SetActive(true);
    FruitManager::Instance()->m_truck->SetTrigger("Loaded");
    Ref<CollierManager> events = CollierManager::Instance();
    events->isFruitEventOver = true;
    events->Celebrate(*this, m_callBack);
}

// --- All of it ---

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
    m_truck->SetTrigger("Open");
    m_storeManager->m_callBack = [this] {
        m_owner->SetActive(false);    // he comes over to the officer
        m_callBack();
    };
    m_storeManager->OnSpawnMessage(*m_russiablock->OnDropObj());
}

void FruitManager::OnDestroyed() {
    Singleton::OnDestroyed();
    SoundManager::Instance().DestorySound("11012", true);
}

}  // namespace police
