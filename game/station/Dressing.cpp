#include "station/Dressing.h"

#include "base/Random.h"
#include "memory/LeagueTotal.h"
#include "parts/SceneLoader.h"
#include "soundtrack/SoundManager.h"
#include "station/DragCloths.h"
#include "world/Tween.h"

namespace police {

namespace {

constexpr const char* DressingTimer = "场景时长-换装页面";
constexpr const char* LooksDown = "02002_1塔维换装反馈_下看";
constexpr const char* LooksUp = "02002_2塔维换装反馈_上看";

std::string WearingSound(ClothsType type) {
    using enum ClothsType;
    switch (type) {
        case MinJingFu: return "CJ03_02服装_物件佩戴在塔维身上-警服";
        case ShouKao: return "CJ03_02服装_物件佩戴在塔维身上-手铐";
        case DuiJiangJi: return "CJ03_02服装_物件佩戴在塔维身上-对讲机";
        case XingJingMao: return "09001戴特警帽";
        case JiaoJingMao: return "";
        default: return "CJ03_02服装_物件佩戴在塔维身上-帽子";
    }
}

}  // namespace

// --- The officer ---

void TavikControlCloths::Describe(Type<TavikControlCloths>& type) {
    type.Needs("startPoint", &TavikControlCloths::startPoint);
    type.Needs("touGu", &TavikControlCloths::touGu);
    type.Field("typeOf", &TavikControlCloths::typeOf);
    type.Field("isMoveOver", &TavikControlCloths::isMoveOver);
    type.Field("isInitCloths", &TavikControlCloths::isInitCloths);
    type.Field("count", &TavikControlCloths::count);
}

void TavikControlCloths::OnCreated() {
    Singleton::OnCreated();
    shakeCloths = Get<ShakeCloths>();
    anima = Get<Animator>();
    CaseType& now = DataManage::Instance().NowCaseType;
    if (now == CaseType::None) now = typeOf;
    typeOf = now;
    clothsList = Dressed::GetCaseClothsList(now);

    MoveTo(object, startPoint->Position(), 1).With(Ease::Linear).OnComplete(this, [this] {
        RotateTo(object, startPoint->Rotation(), 0.5f).OnComplete(this, [this] {
            anima->SetTrigger("runEnd");
            isMoveOver = true;
        });
    });
    Utility::OnStateEnterAction.Add<&TavikControlCloths::StateEnter>(this);
    Utility::OnStateExitAction.Add<&TavikControlCloths::StateExit>(this);
    Sounds().PlaySceneSound("CJ03_01塔维跑步入场");
    LeagueTotal::SendEvent("zqmpl004", LeagueTotal::CaseMessage(now));
    LeagueTotal::SendTotalTimeBegin(DressingTimer);
}

void TavikControlCloths::OnDestroyed() {
    LeagueTotal::SendTotalTimeEnd(DressingTimer);
    Singleton::OnDestroyed();
}

void TavikControlCloths::OnCloths(ClothsType type) {
    DebugBuild::Log("穿上衣服");
    for (const char* before : {LooksDown, LooksUp})
        if (Sounds().isPlay(before)) Sounds().DestorySound(before, true);
    count++;
    if (count >= int(clothsList.size())) {
        anima->SetTrigger("end");
    } else {
        Sounds().PlaySceneSound(IsHat(type) ? LooksUp : LooksDown);
        anima->SetTrigger(IsHat(type) ? "onClothsUp" : "onClothsDown");
    }
    EndLookAt();
    if (IsCoat(type)) {
        isInitCloths = true;
        onClothsAction.Raise();
    }
    std::string sound = WearingSound(type);
    if (!sound.empty() && !Sounds().isPlay(sound)) Sounds().PlaySceneSound(sound);
}

void TavikControlCloths::TurnHead(float share) {
    StopTweens(this);
    TweenTo(this, look, share, 0.2f).InRealTime().For(this);
}

void TavikControlCloths::LookAtCloths(Ref<Object> thing) {
    if (lookSpaceTime > 0) return;
    cloths = thing;
    TurnHead(1);
}

void TavikControlCloths::EndLookAt() {
    lookSpaceTime = 0.5f;
    cloths = nullptr;
    TurnHead(0);
}

// Turns the head after the animation, which resets it in every frame.
void TavikControlCloths::OnLateFrame() {
    if (lookSpaceTime >= 0) lookSpaceTime -= clocks.frame;
    if (cloths) {
        Vec3 at = cloths->Position();
        // In front of him, so that he never turns his back on the child.
        aim = {at.x + 2, glm::clamp(at.y, 0.0f, 1.1f), at.z};
    }
    if (look <= 0) return;
    Quat own = touGu->Rotation();
    touGu->SetRotation(Slerp(own, FromTo(touGu->Up(), aim - touGu->Position()) * own, look));
}

void TavikControlCloths::StateEnter(Animator& animator, const StateInfo& state) {
    if (&animator != anima.Get()) return;
    if (state.IsName("换装反馈上") || state.IsName("换装反馈下")) Sounds().DestorySound("02008", true);
    if (state.IsName("渴望换装") && !Sounds().isPlay("02001塔维渴望换装")) Sounds().PlaySceneSound("02001塔维渴望换装");
    if (state.IsName("完成")) {
        Sounds().PlaySceneSound("02003塔维换装完毕");
        Sounds().PlayVoice("02009", 1.5f);
        float pause = glm::clamp(Sounds().GetClipLength("02009") + 1.5f, 3.0f, 10.0f);
        After(GameSeconds(pause), [] { SceneLoader::Instance().LoadScene("大场景"); });
    }
}

void TavikControlCloths::StateExit(Animator& animator, const StateInfo& state) {
    if (&animator != anima.Get()) return;
    if (state.IsName("跑步")) Sounds().PlayVoice("02008");
    if (state.IsName("完成")) {
        DebugBuild::Log("完成穿衣服");
        LeagueTotal::SendEvent("zqmpl005", LeagueTotal::CaseMessage(typeOf));
    }
}

// --- Hints ---

void ShakeCloths::Describe(Type<ShakeCloths>& type) {
    type.Field("isIdle", &ShakeCloths::isIdle);
    type.Field("shakeTime", &ShakeCloths::shakeTime);
}

void ShakeCloths::OnFirstFrame() {
    isIdle = false;
    Utility::OnStateEnterAction.Add(this, [this](Animator&, const StateInfo& state) {
        if (state.IsName("换装待机")) isIdle = true;
    });
}

void ShakeCloths::ReSet() {
    isIdle = false;
    shakeTime = 5;
}

void ShakeCloths::OnFrame() {
    if (shakeTime > 0) {
        if (isIdle) shakeTime -= clocks.frame;
        return;
    }
    Shake();
    shakeTime = 5;
}

void ShakeCloths::Shake() {
    std::vector<Ref<DragCloths>> choice = FindAll<DragCloths>();
    if (!TavikControlCloths::Instance()->isInitCloths)
        std::erase_if(choice, [](Ref<DragCloths> thing) { return !thing->isCoat(); });
    if (!choice.empty()) choice[size_t(chance.Range(0, int(choice.size())))]->PlayTipsEffect();
}

// --- Small things ---

void ClickTavikCloths::Describe(Type<ClickTavikCloths>& type) {
    type.Base<BaseClick>();
    type.Field("isIdle", &ClickTavikCloths::isIdle);
}

void ClickTavikCloths::OnFirstFrame() {
    BaseClick::OnFirstFrame();
    anima = Get<Animator>();
    auto idles = [this](bool now) {
        return [this, now](Animator&, const StateInfo& state) {
            if (state.IsName("换装待机")) isIdle = now;
        };
    };
    Utility::OnStateEnterAction.Add(this, idles(true));
    Utility::OnStateExitAction.Add(this, idles(false));
}

void ClickTavikCloths::OnClick() {
    if (isIdle) anima->SetTrigger("click");
}

void TeacherCloths::Describe(Type<TeacherCloths>& type) {
    type.Needs("shouZhi", &TeacherCloths::shouZhi);
    type.Field("isDoTeacher", &TeacherCloths::isDoTeacher);
}

void TeacherCloths::OnFirstFrame() {
    shouZhi->SetActive(false);
    Utility::OnStateExitAction.Add(this, [this](Animator&, const StateInfo& state) {
        if (state.IsName("渴望换装")) StartTeacher();
    });
}

void TeacherCloths::StartTeacher() { DebugBuild::Log("暂时关闭引导"); }

void TeacherCloths::Stop() {
    isDoTeacher = true;
    StopTweens(shouZhi.Get());
    shouZhi->SetActive(false);
}

void HideTavikMesh::OnFirstFrame() {
    auto collect = [this](std::vector<Ref<Object>>& into, std::initializer_list<const char*> names) {
        for (const char* name : names)
            if (Ref<Object> part = object->Child(name)) into.push_back(part);
    };
    collect(faceMeshList, {"tavik_jinbi L", "tavik_jinbi R", "tavik_xiao L", "tavik_xiao R", "tavik_xingxingyanL",
                           "tavik_xingxingyanr", "tavik_yun L", "tavik_yun R"});
    collect(ClothMeshList, {"tavik_body", "tavik_weiba", "tavik_hudiejie"});
    ControlFaceMesh(false);
}

void HideTavikMesh::ControlFaceMesh(bool value) {
    for (Ref<Object> part : faceMeshList) part->SetActive(value);
}

void HideTavikMesh::ControlClothMesh(bool value) {
    for (Ref<Object> part : ClothMeshList) part->SetActive(value);
}

void EnableYiJiaCloths::Describe(Type<EnableYiJiaCloths>& type) { type.Needs("target", &EnableYiJiaCloths::target); }

void EnableYiJiaCloths::OnFirstFrame() {
    After(RealSeconds(0.1), [this] {
        if (!target || !target->IsActive()) object->SetActive(false);
    });
}

void SetShaderQueue::Describe(Type<SetShaderQueue>& type) {
    type.Field("render", &SetShaderQueue::render);
    type.Field("queue", &SetShaderQueue::queue);
}

void SetShaderQueue::OnFirstFrame() {
    if (render.empty()) render.push_back(Get<MeshRenderer>());
    for (Ref<MeshRenderer> one : render) {
        if (!one->MaterialOf(0)) one->OwnMaterial();
        one->materials[0]->queue = queue;
    }
}

}  // namespace police
