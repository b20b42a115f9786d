#include "lostway/GloabalManage.h"

#include "jigsaw/PuzzleSceneGameManager.h"
#include "lostway/CollierManager.h"
#include "lostway/FindFather.h"
#include "lostway/GManager.h"

namespace police {

void GloabalManage::Describe(Type<GloabalManage>& type) {
    type.Needs("m_colliderManager", &GloabalManage::m_colliderManager);
    type.Needs("m_cutScene", &GloabalManage::m_cutScene);
}

void GloabalManage::ReplaceScene(std::function<void()> afterwards) {
    m_callBack = std::move(afterwards);
    m_cutScene->OnFadeInOuts([this] {
        Ref<Object> jigsaw = resources.Need<Template>("LostWay/PuzzleSceneParent")->Make();
        jigsaw->Get<PuzzleScene::PuzzleSceneGameManager>()->OnInitial([this] { OnInitialRideCar(); });
    });
}

void GloabalManage::OnInitialRideCar() {
    After(RealSeconds(1.5), [this] {
        m_cutScene->OnFadeInOuts([this] { After(RealSeconds(0.1), m_callBack); });
    });
}

void GloabalManage::OnBackToCamera() {
    m_colliderManager->SetActive(true);
    m_colliderManager->Get<CollierManager>()->OnInitialCallBack();    // before the camera sees the street
    GManager::Instance()->OnInitialized(false, false, [this] { AfterFindFather(); });
}

void GloabalManage::AfterFindFather() { SpawnManager::OnSpawnObject(); }

void GloabalManage::OnInitialEnter() {
    m_colliderManager->Get<CollierManager>()->m_callBack = [] { GManager::Instance()->OnInitialized(); };
}

}  // namespace police
