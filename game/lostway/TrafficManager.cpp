/*
 * Runs the traffic-light game from the panel's entrance to the car's crossing. The first frame
 * slides the panel in and gives the knob a function to call on success. That function switches the
 * light and starts a coroutine, which plays the closing sequence by fixed waits and finally
 * destroys this object. OnDestroyed() then brings back the banner and turns the rider back.
 */
#include "lostway/TrafficManager.h"

#include "citymap/TavikControlMap.h"
#include "lostway/CanvasManager.h"
#include "lostway/GManager.h"
#include "lostway/ShowWhichLight.h"
#include "memory/LeagueTotal.h"
#include "parts/Effects.h"
#include "shell/Ads.h"
#include "soundtrack/SoundManager.h"
#include "world/Tween.h"

namespace police {

void TrafficManager::Describe(Type<TrafficManager>& type) {
    type.Needs("m_callBack", &TrafficManager::m_callBack);
    type.Needs("panel", &TrafficManager::panel);
}

void TrafficManager::OnFirstFrame() {
    BannerAD::Hide();
    LeagueTotal::SendEventByNoLabel("zqmpl026");
    m_callBack->OnInitialized([this] { AfterCutScene(); });
    TavikControlMap::Instance()->carControl->HideLight();
    TurnRider(52);    // his face fits between the bar and the seat
    const Vec3 rest = panel->LocalPosition();
    // The resting place is read before this shift, so the panel starts 2 units below it and rises
    // back to exactly where the scene put it.
    panel->SetLocalPosition(rest - Vec3(0, 2, 0));
    MoveLocalTo(panel, rest, 0.5f).With(Ease::BackOut);
}

void TrafficManager::OnDestroyed() {
    TurnRider(0);
    // Destruction can also come before the game is won, and the lights may be gone by then, hence
    // the null check that the other methods do without.
    if (Ref<ShowWhichLight> lights = ShowWhichLight::Instance()) lights->SwitchCamara()->object->SetActive(false);
    BannerAD::Show();
    Sounds().DestorySound("11009", true);
}

void TrafficManager::AfterCutScene() {
    ShowWhichLight::Instance()->SwitchWhichBlueLight();
    Start(WaitToStart());
}

Routine TrafficManager::WaitToStart() {
    SoundManager& sounds = Sounds();
    CanvasManager::Instance()->SetActivate(false);
    co_await GameSeconds(1);

    const Vec3 here = panel->Position();
    // Only x changes, and it is a world coordinate, unlike in OnFirstFrame(). The slide takes 0.9
    // of the 1.2 seconds waited below, so the car starts 0.3 seconds after the panel has left.
    MoveTo(panel, {178, here.y, here.z}, 0.9f);
    sounds.PlaySceneSound("11011操控面板划出");
    co_await GameSeconds(1.2);

    TavikControlMap& officer = *TavikControlMap::Instance();
    const Ref<NavAgent> car = officer.agent;
    sounds.PlaySceneSound("11032绿灯车启动开走");
    EffectPlay::Instance()->Play("彩带特效");
    // The drive is cut off by time, not by arrival: Stop() follows two seconds later, wherever the
    // car is.
    car->Go(ShowWhichLight::Instance()->ReturnVector3());
    car->Resume();
    officer.carControl->SetActiLight();
    for (const auto& anima : {officer.tavikAnima, officer.carAnima}) anima->SetTrigger("startMove");
    sounds.PlayVoice("11011");
    co_await GameSeconds(2);

    EffectPlay::Instance()->Stop("彩带特效");
    GManager::Instance()->ReturnMessage();
    car->Stop();
    for (const auto& anima : {officer.tavikAnima, officer.carAnima}) anima->SetTrigger("stop");
    ShowWhichLight::Instance()->SetAllLightGreen();
    Find<TraffictLight>()->Get<BoxCollider>()->SetEnabled(false);
    for (Ref<Colliderback> road : FindAll<Colliderback>()) road->Get<BoxCollider>()->SetEnabled(false);    // this light stays
    co_await GameSeconds(1);

    sounds.PlayVoice("11018");
    CanvasManager::Instance()->ReplaceButtonCallBack(ButtonCallBack::returnMainScene, 0);
    LeagueTotal::SendEventByNoLabel("zqmpl027");
    // Destroying the object runs OnDestroyed(), so the clean-up there needs no call from here.
    object->Destroy();
}

}  // namespace police
