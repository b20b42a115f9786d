/*
 * Runs the stages of the city map and the calls of the characters by the road. The value of
 * mapState in the first frame decides whether the opening is played. If it is, camera and officer
 * start together, and the camera's routine reports back through ShowCase() and KaiChangEnd(),
 * which lets the child drive. The characters begin to call when their bodies become visible, and
 * repeat it until they are out of sight or isStopAllSayHiVoice silences them.
 */
#include "citymap/ControlMap.h"

#include "citymap/CameraMap.h"
#include "citymap/TavikControlMap.h"
#include "citymap/TeacherMap.h"
#include "memory/LeagueTotal.h"
#include "memory/StaticManager.h"
#include "parts/SceneLoader.h"
#include "soundtrack/SoundManager.h"

namespace police {

constexpr const char* PageTimer = "场景时长-出警页面";

void ControlMap::Describe(Type<ControlMap>& type) {
    type.Static("mapState", &mapState);
    type.Needs("cameraMap", &ControlMap::cameraMap);
    type.Needs("teacherMap", &ControlMap::teacherMap);
    type.Needs("mask", &ControlMap::mask);
    type.Field("screen", &ControlMap::screen);
    type.Field("testCase", &ControlMap::testCase);
}

// Asks DataManage at each call, so a newly chosen case counts at once.
CaseType ControlMap::caseType() {
    CaseType now = DataManage::Instance().NowCaseType;
    return casetype = now == CaseType::None ? testCase : now;
}

void ControlMap::OnFirstFrame() {
    if (mapState == MapState::StartAnima) {
        // Kept separately because mapState changes to Idle after the opening, while OnDestroyed()
        // still has to know whether the timer was started.
        isStartAnima = true;
        LeagueTotal::SendTotalTimeBegin(PageTimer);
        LeagueTotal::SendEvent("zqmpl006", LeagueTotal::CaseMessage(caseType()));
    }
    ControlUV::Ins()->StartTavikAnima(UVAnimaType::Out, this, [this] {
        if (mapState == MapState::StartAnima) After(RealSeconds(0.1), [this] { KaiChang(); });
    });
}

void ControlMap::KaiChang() {
    cameraMap->KaiChang();
    TavikControlMap::Instance()->KaiChang();
}

void ControlMap::KaiChangEnd() {
    Sounds().PlaySceneSound("CJ04_03警车启动");
    // Set before the event is raised, so that its listeners already find the driving stage.
    mapState = MapState::Idle;
    KaiChangEndAction.Raise();
}

void ControlMap::HideScreen() {
    SceneLoader::won = this;
    if (screen) screen->SetActive(false);
}

void ControlMap::OnDestroyed() {
    // In the lost-way case, the jigsaw ended the timer when it began.
    bool isRunning = DataManage::Instance().NowCaseType == CaseType::LostWay ? !StaticManager::isBeginPuzzle : isStartAnima;
    if (isRunning) LeagueTotal::SendTotalTimeEnd(PageTimer);
    StaticManager::isBeginPuzzle = false;
    Singleton::OnDestroyed();
}

void UIControlMap::Describe(Type<UIControlMap>& type) { type.Method<&UIControlMap::LoadScene>("LoadScene"); }
void UIControlMap::LoadScene() { SceneLoader::Instance().LoadPolice(); }

// --- Characters who call out by the road ---

static const char* const Calls[] = {"11031兔兔招手示意", "11030河马招手示意"};    // by AnimalType

void OnSceneManage::Describe(Type<OnSceneManage>& type) { type.Field("animType", &OnSceneManage::animType); }

void OnSceneManage::OnFirstFrame() {
    Ref<MeshRenderer> body = object->GetBelow<SkinnedMeshRenderer>();
    body->onBecameVisible.Add<&OnSceneManage::PlayRelevant>(this);
    body->onBecameInvisible.Add<&OnSceneManage::Leave>(this);
    // The body may be visible before the handlers are added, and then no event would announce it.
    if (body->IsVisible()) PlayRelevant();
}

void OnSceneManage::PlayRelevant() {
    // Set before the early returns, so that a character who is too far away now tries again when
    // his wait in OnFrame() is over.
    m_canPlay = true;
    m_audio = nullptr;
    if (ControlMap::Instance()->isStopAllSayHiVoice) return;
    if (glm::distance(object->Position(), TavikControlMap::Instance()->object->Position()) > 16) return;
    SoundManager& sounds = Sounds();
    sounds.DestorySound(Calls[int(AnimalType::hema)], true);    // he and the rabbit interrupt each other
    // The hippo cuts off a rabbit's call, but a rabbit doesn't: if that sound is still playing,
    // isPlay() below keeps him from starting it twice.
    if (animType == AnimalType::hema) sounds.DestorySound(Calls[int(AnimalType::rabbit)], true);
    const std::string own = Calls[int(animType)];
    if (!sounds.isPlay(own)) m_audio = sounds.PlaySceneSound(own)->Source();
    if (m_audio) sourceLength = float(m_audio->Time());
}

void OnSceneManage::OnFrame() {
    if (!m_canPlay) return;
    if (ControlMap::Instance()->isStopAllSayHiVoice) {
        // The exchange empties m_audio, so the sound is stopped once and not in each silent frame.
        if (std::exchange(m_audio, nullptr)) Sounds().DestorySound(Calls[int(animType)], true);
        return;
    }
    m_time += clocks.frame;
    if (m_time <= sourceLength + 8) return;
    PlayRelevant();
    m_time = 0;
}

void OnSceneManage::Leave() {
    m_canPlay = false;
    Sounds().DestorySound(Calls[int(animType)], false);
}

}  // namespace police
