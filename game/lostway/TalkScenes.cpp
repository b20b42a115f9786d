/*
 * Plays the talk that follows an event. SubSceneManager makes the talk's object from a template,
 * passes it a function to call at the end, and starts it. A coroutine then poses the figures and
 * speaks the lines one after another. Its last step calls back into SubSceneManager::End(), which
 * takes down the talk and then tells whoever asked for it.
 */
#include "lostway/TalkScenes.h"

#include "citymap/CameraMap.h"
#include "citymap/ReporterMap.h"
#include "figures/Lively.h"
#include "soundtrack/SoundManager.h"
#include "world/Scene.h"

namespace police {

void TalkScene::Describe(Type<TalkScene>& type) {
    type.Needs("m_sceneCamera", &TalkScene::m_sceneCamera);
    type.Needs("m_tavik", &TalkScene::m_tavik);
    type.Needs("m_friend", &TalkScene::m_friend);
    type.Needs("hedgehog", &TalkScene::hedgehog);
}

void TalkScene::OnEnterTalk() {
    CameraMap::Instance()->MoveTo(m_sceneCamera, 0);
    Start(TalkProcess());
}

Routine TalkScene::TalkProcess() {
    // Each table is indexed by line and has four entries, so a talk may have at most four lines.
    static const char* const officer[] = {"待机", "说话", "待机", "高兴"};
    static const char* const other[] = {"说话", "待机", "指路", "待机"};
    static const char* const little[] = {"高兴", "盼着", "看路", "欢呼"};
    for (size_t i = 0; i < lines.size(); i++) {
        m_tavik->CrossFade(officer[i], 0.2f);
        m_friend->CrossFade(other[i], 0.2f);
        hedgehog->CrossFade(little[i], 0.2f);
        // m_friend speaks the even lines and m_tavik the odd ones, so the hedgehog turns to the
        // speaker.
        LookAt(hedgehog->object, (i % 2 ? m_tavik : m_friend)->object);
        std::string line = lines[i];
        if (i == 2) line += ReporterMannageMap::randomId == 0 ? "_1" : "_2";
        co_await GameSeconds(Sounds().PlayVoice(line)->Length());
    }
    co_await GameSeconds(0.1);
    m_tavik->CrossFade("敬礼", 0.2f);
    m_friend->CrossFade("高兴", 0.2f);
    co_await GameSeconds(1.2);
    // Through End(), this call can destroy the talk that the coroutine belongs to, so it has to
    // stay the last step.
    back();
}

void SubCarScene::Leave() {
    // Detached from the talk's object, the friend isn't destroyed along with it.
    m_friend->object->SetParent(nullptr);
    m_friend->CrossFade("高兴", 0.2f);
}

void SubSceneManager::Loading(ColliderType m_type, std::function<void()> m_backMainScene) {
    m_callBack = std::move(m_backMainScene);
    LoadingSubScene(m_type);
}

void SubSceneManager::LoadingSubScene(ColliderType m_type) {
    // The name is appended directly, so m_basePath must bring its own separator.
    m_subScene = resources.Need<Template>(m_basePath + NameOf(m_type))->Make();
    Ref<TalkScene> talk = m_subScene->Get<TalkScene>();
    talk->Oninitialize([this] { End(); });
    talk->OnEnterTalk();
}

void SubSceneManager::End() {
    // m_subScene is emptied first, so a second End() stops at the check below, and m_callBack
    // already finds no current talk.
    Ref<Object> talk = std::exchange(m_subScene, nullptr);
    if (!talk) return;    // the child has already left the talk
    talk->Get<TalkScene>()->Leave();
    talk->Destroy();
    Sounds().ClearSound();
    m_callBack();
}

}  // namespace police
