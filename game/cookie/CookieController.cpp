#include "cookie/CookieController.h"

#include <algorithm>

#include "audio/BGMPlayer.h"
#include "cookie/CluesBox.h"
#include "cookie/Overlay.h"
#include "cookie/StreamPrefs.h"
#include "memory/CaseState.h"
#include "memory/LeagueTotal.h"
#include "parts/Effects.h"
#include "parts/PausePanel.h"
#include "parts/SceneLoader.h"
#include "soundtrack/SoundManager.h"

namespace police {
namespace {

constexpr float FullBar = 90, MostTime = 180;    // seconds

}  // namespace

void CookieController::Describe(Type<CookieController>& type) {
    type.Needs("map", &CookieController::map);
    type.Needs("cookieRuleHandler", &CookieController::cookieRuleHandler);
    type.Field("ALL_COOKIE_TYPES", &CookieController::ALL_COOKIE_TYPES);
    type.Needs("characters", &CookieController::characters);
    type.Needs("sz", &CookieController::sz);
    type.Needs("imageTimeDK", &CookieController::imageTimeDK);
    type.Needs("imageTime", &CookieController::imageTime);
    type.Needs("glow", &CookieController::glow);
    type.Needs("effectOfTime", &CookieController::effectOfTime);
    type.Needs("zheZhao", &CookieController::zheZhao);
    type.Needs("successEffect", &CookieController::successEffect);
    type.Needs("image_Update", &CookieController::image_Update);
    type.Field("unactiveStar", &CookieController::unactiveStar);
    type.Field("gameTime", &CookieController::gameTime);
    type.Field("isStop", &CookieController::isStop);
    type.Field("isTeach", &CookieController::isTeach);
    type.Field("isGameOver", &CookieController::isGameOver);
    type.Field("isBegin", &CookieController::isBegin);
    type.Static("isUpdate", &isUpdate);
    type.Method<&CookieController::GenerateBanList>("GenerateBanList");
    type.Method<&CookieController::ClickStop>("ClickStop");
    type.Method<&CookieController::ClickPlay>("ClickPlay");
    type.Method<&CookieController::ClickReturn>("ClickReturn");
    type.Method<&CookieController::ClickUpdate>("ClickUpdate");
}

// --- The beginning ---

void CookieController::OnCreated() {
    Singleton::OnCreated();
    zheZhao->SetActive(false);
}

void CookieController::OnFirstFrame() {
    ControlUV::Ins()->StartTavikAnima(UVAnimaType::Out, this, [this] { InstantiateGame(); });
}

void CookieController::StartGame() {
    DebugBuild::Log("StartGame started");
    for (Ref<Character> character : characters) {
        character->SetIndex();
        character->NextCookieType();
    }
    DebugBuild::Log("NeedTypes: " + InfoOf<CookieType>().NameOf(int(characters.at(0)->CurrentCookieType())));
    LevelType level = CreateIce::levelType();
    map->oven.emplace(ALL_COOKIE_TYPES, characters.at(0)->CurrentCookieType(), level, chance);
    map->FillBoard();
    if (level != LevelType::Easy) Sounds().PlayVoice("03007", 1);
    isBegin = level != LevelType::Easy || isUpdate;
    if (isBegin) return;
    CanvasUICookie::Instance()->MoveUp();
    isStop = true;
    After(RealSeconds(2), [this] { Teacher(); });
}

std::vector<CookieType> CookieController::GetOtherTypes(const std::vector<CookieType>& needTypes) const {
    std::vector<CookieType> others = ALL_COOKIE_TYPES;
    for (CookieType type : needTypes) std::erase(others, type);
    return others;
}

void CookieController::GenerateBanList() {
    const std::vector<CookieType> unwanted = GetOtherTypes({CookieType::ClueBox, characters.at(0)->CurrentCookieType()});
    if (!unwanted.empty()) std::erase(ALL_COOKIE_TYPES, unwanted[size_t(chance.Range(0, int(unwanted.size())))]);
}

// --- The tutorial: a finger shows two chains ---

void CookieController::Teacher() {
    if (isBegin) return;    // the customer's first wish is fulfilled, which ends the tutorial
    map->GenerateThreeCookies();
    Sounds().PlayVoice("03007");
    ShowLesson();
    sz->Move(map->threeCookies);
}

void CookieController::Teacher2() {
    if (isBegin) return;
    map->GenerateThreeCookies2();
    ShowLesson();
    sz->Move2(map->threeCookies);
}

void CookieController::ShowLesson() {
    isTeach = true;
    Darken(true);
    ShakeCoroutine();
    isStop = false;
}

void CookieController::StopTeacher() {
    DebugBuild::Log(std::to_string(++teacherCount) + "Teacher2");
    if (teacherCount > 1) return HideTour();
    PutAway();
    isStop = true;
    After(RealSeconds(2), [this] { Teacher2(); });
}

void CookieController::PutAway() {
    StopShakeCoroutine();
    sz->StopMove();
    Darken(false);
    map->LowerThreeCookies();
}

void CookieController::HideTour() {
    PutAway();
    isTeach = isStop = false;
    CanvasUICookie::Instance()->MoveDown();
    isBegin = true;
}

void CookieController::Darken(bool dark) {
    zheZhao->SetActive(true);
    FadeTo(zheZhao, dark ? Dark : 0, 0.4f).InRealTime().OnComplete(this, [this, dark] { zheZhao->SetActive(dark); });
}

void CookieController::ShakeCoroutine() {
    DebugBuild::Log("start shake");
    StopShakeCoroutine();
    if (!unactiveStar.empty()) Start(ShakeReminder(), "ShakeReminder");
}

// Shakes the tutorial's cookies one after the other, while nobody touches them.
Routine CookieController::ShakeReminder() {
    co_await GameSeconds(5);
    while (isTeach) {
        for (const PiecePtr& piece : map->threeCookies) {
            Ref<Cookie> cookie = map->Get(piece);
            if (cookie && cookieRuleHandler->chain.Cookies().empty()) cookie->Shake();
            co_await GameSeconds(0.3);
        }
        co_await GameSeconds(2);
    }
}

// --- Hints ---

void CookieController::StartTishiCoroutine(float t) {
    StopTishiCoroutine();
    if (!isGameOver && isBegin) Start(TishiReminder(t), "TishiReminder");
}

Routine CookieController::TishiReminder(float t) {
    co_await Until([] { return !Sounds().isPlay("03007", true); });    // the instruction is heard to its end
    co_await GameSeconds(t);
    if (!Sounds().isPlay("03023")) Sounds().PlayVoice("03023");
    while (true) {
        map->IsEffectiveMap(true);
        co_await GameSeconds(2);
    }
}

// --- The clock ---

void CookieController::OnFrame() {
    if (gameTime < 0) return;
    if (isGameOver) {
        if (!std::exchange(isWon, true)) Win();
        return;
    }
    // The dialog opens shortly after its button, and the last cookies fly for a while. The game cannot be lost meanwhile.
    if (!isBegin || isStop || CluesBox::Instance()->isComplete()) return;
    gameTime -= clocks.frame;
    ShowTime();
    if (gameTime < 0) Lose();
}

void CookieController::ShowTime() {
    imageTime->SetLocalScale({Clamp01(gameTime / FullBar), 1, 1});
    bool isShort = gameTime <= 22 && !isGameOver;
    if (isShort && !glow->ActiveSelf()) Sounds().PlaySceneSound("CJ05_09时间UI倒计时");
    glow->SetActive(isShort);
    effectOfTime->SetActive(isShort);
}

void CookieController::AddTime(float seconds) { gameTime = std::min(gameTime + seconds, MostTime); }

Vec3 CookieController::EndOfBar(float more) const {
    Ref<Object> full = imageTime->Parent();
    return full->ToWorld({Clamp01((gameTime + more) / FullBar), 0, 0});
}

// --- The end ---

void CookieController::Win() {
    SceneLoader::won = this;
    ShowTime();
    StopTishiCoroutine();
    cookieRuleHandler->LetGo();
    StreamPrefs::FirstTime("FIRST_SUCCESS");
    successEffect->SetActive(true);
    for (Ref<Character> customer : characters) customer->Get<Animator>()->CrossFade("欢呼", 0.2f);
    CluesBox::Instance()->tavikCookie->searcher->CrossFade("欢呼", 0.2f);
    map->Thaw();
    map->Start(map->GetPosition());
}

void CookieController::Success() {
    DebugBuild::Log("成功");
    CluesBox::Instance()->DoMove2EndPoint();
}

void CookieController::Lose() {
    BGMPlayer::Ins()->Stop(0);    // at once: a fade would stop with game time
    StopTishiCoroutine();
    cookieRuleHandler->LetGo();
    clocks.scale = 0;
    isStop = true;
    CanvasUICookie::Instance()->button->SetActive(false);
    for (Ref<Object> thing : {glow, effectOfTime, imageTimeDK}) thing->SetActive(false);
    Darken(true);
    LeagueTotal::SendEvent("zqmpl009", LeagueTotal::LevelMessage(int(CreateIce::levelType())));
    CluesBox::Instance()->tavikCookie->GameOver();
}

// --- Buttons ---

void CookieController::ClickStop() {
    CanvasUICookie::Instance()->ClickStop();
    DebugBuild::Log("暂停按钮");
    isStop = true;
}

void CookieController::ClickPlay() { After(RealSeconds(0.5), [this] { ClickReturn(); }); }

void CookieController::ClickReturn() {
    isStop = false;
    clocks.scale = 1;
}

void CookieController::ClickUpdate() {
    if (isGameOver) {    // what is won stays won
        PausePanel::Instance()->Close();
        return ClickPlay();
    }
    ScaleTo(image_Update, Vec3(0), 0.5f).InRealTime().OnComplete(this, [this] {
        if (isGameOver) return image_Update->SetLocalScale(Vec3(1));    // won in this moment
        isUpdate = true;
        clocks.scale = 1;
        Sounds().ClearSound();
        scenes.Load("chibinggan");
    });
}

}  // namespace police
