#include "station/Title.h"

#include "core/BasicEntry.h"
#include "data/Resources.h"
#include "memory/CaseState.h"
#include "memory/LeagueTotal.h"
#include "parts/SceneLoader.h"
#include "parts/Utility.h"
#include "shell/Ads.h"
#include "shell/Welcome.h"
#include "soundtrack/SoundManager.h"
#include "station/Dressed.h"
#include "station/PhoneRoom.h"
#include "station/TitleLife.h"
#include "touch/BannerUtility.h"
#include "world/Tween.h"

namespace police {
namespace {

constexpr const char* PlayTimer = "场景时长-PLAY页面";
constexpr const char* FirstPlay = "zqmpl001";

}  // namespace

// --- The scene ---

void StartSceneStart::Describe(Type<StartSceneStart>& type) {
    type.Needs("endCamera", &StartSceneStart::endCamera);
    type.Needs("addDefaultCamera", &StartSceneStart::addDefaultCamera);
    type.Field("animaObjs", &StartSceneStart::animaObjs);
    type.Needs("ButtonAnima", &StartSceneStart::ButtonAnima);
    type.Needs("idleCar", &StartSceneStart::idleCar);
    type.Needs("titleImage", &StartSceneStart::titleImage);
    type.Needs("Cloths", &StartSceneStart::Cloths);
    type.Needs("tavik", &StartSceneStart::tavik);
    type.Needs("bird", &StartSceneStart::bird);
    type.Field("TvBtn", &StartSceneStart::TvBtn);
    type.Field("welcomeRailoCanvas", &StartSceneStart::welcomeRailoCanvas);
    type.Field("isClick", &StartSceneStart::isClick);
    type.Method<&StartSceneStart::OnClick>("OnClick");
}

void StartSceneStart::OnFirstFrame() {
    TavikControlPhone::isPlayKaiChang = true;
    DataManage::Instance().isLoseGame = false;
    KeepScreen::instance()->DoSomeThings();
    for (Ref<Animator> departing : animaObjs) departing->object->SetActive(false);

    // The title's Rect sets its position, so its parent drops.
    titleImage->object->GetAbove<Canvas>()->Arrange();
    Ref<Object> title = titleImage->object->Parent();
    Vec3 place = title->Position();
    title->SetPosition(place + Vec3(0, 4, 0));
    engine::MoveTo(title, place, 1)
        .With(Ease::BackOut)
        .After(1)
        .OnStart(this, [] { Sounds().PlaySceneSound("CJ01_01标题文字下落"); })
        .OnComplete(this, [this] { ButtonAnima->object->SetActive(true); });

    Utility::AddSkinnedMeshFromModle(tavik, Cloths);
    Dressed::Hide(tavik);
    LeagueTotal::SendTotalTimeBegin(PlayTimer);
    BannerAD::Hide();
}

void StartSceneStart::OnClick() {
    if (std::exchange(isClick, true)) return;
    if (TvBtn) {
        if (Ref<Collider> collider = TvBtn->Get<Collider>()) Destroy(*collider);
        ScaleTo(TvBtn, Vec3(0), 1).OnComplete(this, [this] { TvBtn->SetActive(false); });
    }
    if (welcomeRailoCanvas) welcomeRailoCanvas->SetActive(false);
    for (Ref<Animator> departing : animaObjs) {
        departing->object->SetActive(true);
        departing->SetTrigger("click");
    }
    idleCar->Stop();
    After(GameSeconds(4.5), [] { SceneLoader::Instance().LoadPolice(); });
    ButtonAnima->SetTrigger("click");
    Sounds().PlaySceneSound("CJ01_04警车开出");
    Sounds().PlaySceneSound("TY00_02点击或拖动某个物品");
    MoveTo(endCamera, 2, 3);
    bird->MoveUp();

    if (!PlayerPrefsDataManage::isHasKey(FirstPlay)) {
        PlayerPrefsDataManage::SetInt(FirstPlay, 1);
        LeagueTotal::SendEventByNoLabel(FirstPlay);
    }
    ShowNativeAD::Instance()->ResetAgeAdTimeEndWel();
    QLProductAppControl::Ins().Hide();
    InitApp::EndWelScene();
}

void StartSceneStart::MoveTo(Ref<Camera> target, float time, float delay) {
    for (Ref<Camera> camera : {Camera::Main(), addDefaultCamera}) {
        engine::MoveTo(camera->object, target->object->Position(), time).After(delay);
        RotateTo(camera->object, target->object->Rotation(), time).After(delay);
        TweenTo(camera.Get(), camera->fieldOfView, target->fieldOfView, time).After(delay);
    }
}

void StartSceneStart::OnDestroyed() { LeagueTotal::SendTotalTimeEnd(PlayTimer); }

// --- Title and music ---

void ImageOfCountry::Describe(Type<ImageOfCountry>& type) {
    type.Field("id", &ImageOfCountry::id);
    type.Field("ImgPosition", &ImageOfCountry::ImgPosition);
}

void TitleImageStart::Describe(Type<TitleImageStart>& type) {
    type.Needs("image", &TitleImageStart::image);
    type.Field("imageOfCountry", &TitleImageStart::imageOfCountry);
    type.Field("age", &TitleImageStart::age);
}

void TitleImageStart::OnFirstFrame() {
    for (const ImageOfCountry& country : imageOfCountry)
        if (country.id == BasicEntryInternalExt::GetLanguage()) {
            image->Get<Rect>()->position = country.ImgPosition;
            break;
        }
    if (age && BasicEntryInternalExt::IsKindofInternational()) age->SetActive(false);
    image->sprite = resources.Load<Texture>("Title/" + BasicEntryInternalExt::GetLanguage());
    if (image->sprite) image->SetNativeSize();
    else image->SetEnabled(false);    // an image without a picture would be a plain area
}

void InitApp::Describe(Type<InitApp>& type) { type.FullName("Quillo.Police.InitApp"); }
void InitApp::OnFirstFrame() {
    QLProductAppControl::Ins().StartWelcomeScene();
    BGMPlayer::Ins()->Play(BGM::Val("BGM01_欢迎界面"), 1);
}
void InitApp::EndWelScene() { QLProductAppControl::Ins().EndWelcomeScene(); }

// --- The video button ---

void PlayMvController::Describe(Type<PlayMvController>& type) {
    type.FullName("Quillo.Police.PlayMvController");
    type.Method<&PlayMvController::OnPointerClick>("OnPointerClick");
}

void PlayMvController::OnFirstFrame() {
    _originScale = object->LocalScale();
    ScaleTo(object, _originScale * 1.1f, 0.8f).With(Ease::SineOut).Loops(-1, true);
}

void PlayMvController::OnPointerClick() { ScaleTo(object, _originScale * 1.2f, 0.5f).With(Ease::SineOut); }

// --- Sounds of animators ---

void PlaySoundStart::Describe(Type<PlaySoundStart>& type) { type.Method<&PlaySoundStart::PlayIdle>("PlayIdle"); }
void PlaySoundStart::PlayIdle() { Sounds().PlaySceneSound("CJ01_05塔维跑步"); }

void ButtonSoundStart::Describe(Type<ButtonSoundStart>& type) { type.Method<&ButtonSoundStart::Play>("Play"); }
void ButtonSoundStart::Play() { Sounds().PlaySceneSound("CJ01_02Play键弹出"); }

}  // namespace police
