#include "cookie/Overlay.h"

#include "cookie/CookieController.h"
#include "memory/CaseState.h"
#include "parts/PausePanel.h"
#include "parts/SceneLoader.h"
#include "soundtrack/SoundManager.h"
#include "station/Dressed.h"
#include "world/Tween.h"

namespace police {

void CanvasUICookie::Describe(Type<CanvasUICookie>& type) {
    type.Needs("StopImage", &CanvasUICookie::StopImage);
    type.Needs("ReturnImage", &CanvasUICookie::ReturnImage);
    type.Needs("button", &CanvasUICookie::button);
    type.Method<&CanvasUICookie::ChangeImage>("ChangeImage");
    type.Method<&CanvasUICookie::OnReturnMain>("OnReturnMain");
}

void CanvasUICookie::ClickStop() {
    if (StopImage->ActiveSelf()) PausePanel::Instance()->ShowDelay(0.5f);
    else SceneLoader::Instance().LoadPolice();
}

void CanvasUICookie::ChangeImage() {
    for (Ref<Object> face : {StopImage, ReturnImage}) face->SetActive(!face->ActiveSelf());
}

void CanvasUICookie::OnReturnMain() {
    if (CookieController::Instance()->isGameOver) return;    // what is won stays won
    if (std::exchange(hasGivenUp, true)) return;             // a child taps until something happens
    DebugBuild::Log("点击 返回警局");
    CreateIce::SetLevel(false);
}

void CanvasUICookie::MoveUp() { MoveLocalTo(button, oldPosi + Vec3(0, 200, 0), 1); }
void CanvasUICookie::MoveDown() { MoveLocalTo(button, oldPosi, 1); }

void TavikCookie::Describe(Type<TavikCookie>& type) {
    type.Needs("searcher", &TavikCookie::searcher);
    type.Needs("anima", &TavikCookie::anima);
    type.Needs("corner", &TavikCookie::corner);
}

void TavikCookie::OnFirstFrame() {
    Dressed::DressCaseCloths(anima->object, CaseType::Steal);
    anima->object->SetActive(false);
    anima->object->SetLayerOfAll(DefaultAdd);
}

void TavikCookie::Appear() {
    searcher->object->SetActive(false);    // there is only one officer
    anima->object->SetActive(true);
}

void TavikCookie::Cheer() {
    Appear();
    Ref<Object> officer = anima->object;
    anima->CrossFade("高兴", 0);
    officer->SetLocalPlace(corner->LocalPosition() - Vec3(0, 2, 0), corner->LocalRotation(), corner->LocalScale());
    MoveTo(officer, corner->Position(), 0.5f).With(Ease::BackOut);
}

void TavikCookie::GameOver() {
    DebugBuild::Log("失败");
    DataManage::Instance().errorCount++;
    SoundManager& sounds = Sounds();
    sounds.PlayVoice("03006");
    sounds.PlaySceneSound("04001塔维沮丧", 0, true);
    sounds.PlaySceneSound("CJ05_13游戏失败的背景音效");
    Appear();
    CreateIce::SetLevel(false);
    After(RealSeconds(4), [] { SceneLoader::Instance().LoadScene(SceneLoader::PoliceScene); });
}

}  // namespace police
