#include "traffic/TrafficStory.h"

#include "memory/CaseState.h"
#include "parts/Effects.h"
#include "soundtrack/SoundManager.h"
#include "station/Dressed.h"
#include "view/Camera.h"
#include "world/Tween.h"

namespace police {

// --- The stories ---

void StoryControlTraffic::Describe(Type<StoryControlTraffic>& type) {
    type.Needs("zheZhao", &StoryControlTraffic::zheZhao);
    type.Needs("anima", &StoryControlTraffic::anima);
    type.Needs("conductor", &StoryControlTraffic::conductor);
    type.Needs("addCamera", &StoryControlTraffic::addCamera);
    type.Needs("successCamera", &StoryControlTraffic::successCamera);
    type.Needs("successeffect", &StoryControlTraffic::successeffect);
}

void StoryControlTraffic::OnFirstFrame() {
    cloths = Dressed::DressCaseCloths(anima->object, CaseType::Traffic);
    middle = anima->object->Position();
    for (Ref<Object> hidden : {zheZhao, successCamera, successeffect}) hidden->SetActive(false);
}

void StoryControlTraffic::Show(bool isShown) {
    for (Ref<Object> part : {Ref<Object>(anima->object), zheZhao, addCamera}) part->SetActive(isShown);
    conductor->object->SetActive(!isShown);    // there is only one officer
    if (!isShown) return;
    const Place podium = Podium();
    anima->object->SetPosition(podium.at);
    anima->object->SetLocalScale(Vec3(podium.size));
    Leap({middle, 1}, Dark);
}

StoryControlTraffic::Place StoryControlTraffic::Podium() const {
    const Camera& eye = *addCamera->Get<Camera>();
    auto onPodium = [&](Vec3 local) {
        const Vec2 seen = Camera::Main()->ToScreen(conductor->object->ToWorld(local));
        return eye.ToWorld({seen, eye.ToScreen(middle).z});
    };
    const Vec3 at = onPodium({0, 0, 0});
    return {at, glm::distance(at, onPodium({1, 0, 0}))};
}

void StoryControlTraffic::Leap(Place to, float shade, float delay) {
    MoveTo(anima->object, to.at, 0.3f).After(delay);
    ScaleTo(anima->object, Vec3(to.size), 0.3f).After(delay);
    FadeTo(zheZhao, shade, 0.3f).After(delay);
}

void StoryControlTraffic::HideWhistle() {
    for (Ref<Object> item : cloths)
        if (item && item->name.find("警哨") != std::string::npos) item->SetActive(false);
}

void StoryControlTraffic::StartAnima(Thing* owner, std::function<void()> complete) {
    Show(true);
    anima->SetTrigger("start");
    Sounds().PlaySceneSound("12013塔维吹口哨动作1");
    Leap(Podium(), 0, 3.7f);
    delays.After(owner, GameSeconds(4), [=, this] {
        complete();
        Show(false);
    });
}

void StoryControlTraffic::LostGame() {
    DataManage::Instance().errorCount++;
    Show(true);
    anima->SetTrigger("lost");
    HideWhistle();
}

void StoryControlTraffic::SuccessEffect() {
    Show(true);
    anima->SetTrigger("Success");
    successCamera->SetActive(true);
    successeffect->SetActive(true);
    for (const char* sound : {"12013塔维吹口哨动作2", "CJ05_10彩带散落"}) Sounds().PlaySceneSound(sound);
    After(GameSeconds(2.3), [this] { HideWhistle(); });
}

// --- The tutorial ---

void TeacherTraffic::Describe(Type<TeacherTraffic>& type) {
    type.Needs("shouZhi", &TeacherTraffic::shouZhi);
    type.Field("clickShouZhi", &TeacherTraffic::clickShouZhi);
}

void TeacherTraffic::StartDragTeach(Vec3 startPoint, Vec3 endPoint) {
    Ref<Object> hand = shouZhi->object;
    hand->SetActive(true);
    shouZhi->SetTrigger("drag");
    hand->SetPosition(startPoint);
    MoveTo(hand, endPoint, 1).After(1).For(this).OnComplete(this, [=, this] { StartDragTeach(startPoint, endPoint); });
}

Routine TeacherTraffic::Scale(std::vector<Ref<PathEndTraffic>> signs) {
    for (size_t i = signs.size(); i-- > 0;) {
        Vec3 size = signs[i]->object->LocalScale();
        ScaleTo(signs[i]->object, size * 1.5f, 0.5f).Loops(2, true);
        co_await GameSeconds(1);
    }
}

void TeacherTraffic::StopMove() {
    StopTweens(this);
    shouZhi->object->SetActive(false);
}

void TeacherTraffic::StopDragTeach() {
    StopRoutines();
    StopMove();
}

}  // namespace police
