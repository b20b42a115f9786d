/*
 * Shows the exit window, fades it in and out and carries out its taps. Open makes the instance if
 * there is none and starts the fade; the caller then fills the window through SetInfo or
 * ChangeToNoInfoMode. Both use Arrange, which sets the currentMode that OnConfirm later obeys.
 * isOpen changes as soon as a fade starts, while isAnimating blocks opening and closing until it
 * ends. Both ways of closing end in Closed, which destroys the object and allows banners again.
 */
#include "exit/PaviloEscapeWindow.h"

#include <algorithm>

#include "bridge/OpenProtocol.h"
#include "bridge/QuibAndroid.h"
#include "data/Resources.h"
#include "shell/Ads.h"
#include "shell/Analytics.h"
#include "shell/NativeEntry.h"
#include "shell/QLAudio.h"
#include "shell/Welcome.h"
#include "statistics/UmengStringHelper.h"
#include "world/Scene.h"
#include "world/Tween.h"

namespace quillo {
namespace {

// English for languages that are not listed.
struct Words {
    const char *language, *recommended, *play, *leave, *stay, *exit, *offline;
};
// English must stay first, because WordsNow falls back to the first row: "de" has no row and gets
// English.
constexpr Words AllWords[] = {
    {"en", "Tavik thinks you’ll love this", "Play now", "Leave the game?", "Play on", "Leave",
     "It can’t be downloaded now. Ask your parents for help!"},
    {"zh", "塔维猜你喜欢", "马上玩", "确定要退出吗?", "再玩玩", "退出", "不能下载了，请爸爸妈妈帮帮忙哦！"},
    {"zht", "塔維猜你喜歡", "馬上玩", "確定要退出嗎?", "再玩玩", "退出", "不能下載了，請爸爸媽媽幫幫忙哦！"},
    {"fr", "Tavik pense que tu vas adorer", "Jouer", "Quitter le jeu ?", "Continuer", "Quitter",
     "Impossible de télécharger maintenant. Demande à tes parents !"},
    {"es", "Tavik cree que te encantará", "Jugar", "¿Salir del juego?", "Seguir", "Salir",
     "Ahora no se puede descargar. ¡Pide ayuda a tus padres!"},
    {"pt", "Tavik acha que você vai adorar", "Jogar", "Sair do jogo?", "Continuar", "Sair",
     "Agora não dá para baixar. Peça ajuda aos seus pais!"},
    {"ar", "تافيك يظن أنك ستحب هذه", "العب الآن", "هل تريد الخروج؟", "أكمل اللعب", "خروج",
     "لا يمكن التنزيل الآن. اطلب المساعدة من والديك!"},
    {"ko", "타빅이 추천해요", "바로 놀기", "게임을 나갈까요?", "더 놀기", "나가기", "지금은 내려받을 수 없어요. 부모님께 도와 달라고 하세요!"},
    {"in", "Tavik rasa kamu pasti suka", "Main", "Keluar dari permainan?", "Main lagi", "Keluar",
     "Sekarang tidak bisa diunduh. Minta bantuan orang tuamu!"}};

const Words& WordsNow() {
    auto known = std::ranges::find(AllWords, BasicEntryInternalExt::GetLanguage(), &Words::language);
    return known == std::end(AllWords) ? AllWords[0] : *known;
}

void Write(const Ref<Object>& button, const char* word) { button->GetBelow<Text>()->text = word; }

// Reports to the company's statistics.
struct Told {
    // The labels sent to the statistics are fixed texts, not taken from WordsNow, so they are the
    // same in every language.
    static void Recommended(bool installed) {
        Analytics::onEvent4Zephra("51689a68-e384-48bc-b5c9-32e1169f6e3f", installed ? "已安装" : "未安装");
    }
    static void Opened(const std::string& delay) {
        Analytics::onEvent4Zephra("3b255564-14c0-4120-a193-36f9dcef0f86", UmengStringHelper::internetStateValue(), delay);
    }
    static void Action(const char* what) { Analytics::onEvent4Zephra("15b24024-7956-4025-8e88-6fe23b561cb3", what); }
};

}  // namespace

void PaviloEscapeWindow::Describe(Type<PaviloEscapeWindow>& type) {
    type.Needs("selfWin", &PaviloEscapeWindow::selfWin);
    type.Needs("titleLabel", &PaviloEscapeWindow::titleLabel);
    type.Needs("confirmBtn", &PaviloEscapeWindow::confirmBtn);
    type.Needs("exitBtn", &PaviloEscapeWindow::exitBtn);
    type.Needs("closeBtn", &PaviloEscapeWindow::closeBtn);
    type.Needs("contentImg", &PaviloEscapeWindow::contentImg);
    type.Needs("seperator", &PaviloEscapeWindow::seperator);
}

// --- Opening and closing ---

void PaviloEscapeWindow::Open() {
    // Taken before the instance is made, so that the reported delay includes loading the template.
    _startTime = RealTime::now();
    if (!_instance) CreateInstance();
    if (_instance) _instance->OpenWindow();
}
void PaviloEscapeWindow::CreateInstance() { resources.Need<Template>("PaviloEscape/PaviloEscape")->Make(); }
void PaviloEscapeWindow::Close() {
    if (_instance) _instance->CloseWindow();
}

void PaviloEscapeWindow::OnAwake() {
    object->KeepAcrossScenes();
    cg = Get<CanvasGroup>();
    // Stays hidden until OpenWindow activates it.
    object->SetActive(false);
    // The button and the picture share one handler, which tells them apart by the sender's name.
    confirmBtn->Get<AntiSpamClicker>()->Click.Add<&PaviloEscapeWindow::OnConfirm>(this);
    contentImg->Get<AntiSpamClicker>()->Click.Add<&PaviloEscapeWindow::OnConfirm>(this);
    exitBtn->Get<AntiSpamClicker>()->Click.Add(this, [this](auto) { OnExit(); });
    closeBtn->Click.Add(this, [this](auto) { CloseWindow(); });
    for (Ref<AntiSpamClicker> each : object->GetAllBelow<AntiSpamClicker>(true))
        each->Click.Add(this, [](auto) { WelcomeSceneAudio::PlayTapAudio(); });
}
// Runs however the window is closed, so the spoken introduction doesn't go on without it.
void PaviloEscapeWindow::OnDestroying() { QLAudio::Voice().StopAll(); }

void PaviloEscapeWindow::OpenWindow() {
    // The order matters: during a fade, isOpen must keep its value. A press of the back key while
    // the window fades out therefore leaves isOpen false, and PaviloEscape sees that nothing was
    // opened.
    if (isAnimating || std::exchange(isOpen, true)) return;
    object->SetActive(true);
    cg->alpha = 0;
    Fade(1, [this] { cg->interactable = true; });

    QLProductAppControl& title = QLProductAppControl::Ins();
    // Remembered for CloseWindow, which shows the home page again only if it was hidden here.
    lastWelcomeSceneState = title.WelcomeSceneStarted();
    if (lastWelcomeSceneState) title.Hide();
    // Stays in force until Closed lifts it, so each opening has to end there.
    BannerAD::SuppressADFromShowing(true);
    BannerAD::Hide(false);
    Told::Opened(OpeningDelay(std::chrono::duration<float>(RealTime::now() - _startTime).count()));
}

void PaviloEscapeWindow::CloseWindow() {
    // isOpen turns false before the fade, but the object lives on until the fade has ended.
    if (isAnimating || !std::exchange(isOpen, false)) return;
    Told::Action("关闭");
    Fade(0, [this] {
        Closed();
        if (lastWelcomeSceneState) QLProductAppControl::Ins().Show();
    });
}

void PaviloEscapeWindow::Closed() {
    object->Destroy();
    BannerAD::SuppressADFromShowing(false);
}
// Doesn't check isAnimating, so it also works in the middle of a fade. Unlike CloseWindow, it
// neither reports a closing nor brings back the home page, as the title is over.
void PaviloEscapeWindow::LeaveTitle() {
    if (_instance) _instance->Closed();
}

void PaviloEscapeWindow::Fade(float alpha, std::function<void()> atEnd) {
    isAnimating = true;
    // Taps are off during both fades; only the callback of OpenWindow turns them on again.
    cg->interactable = false;
    // Runs in real time, because the window must also fade while the game is paused.
    TweenTo(this, cg->alpha, alpha, 0.25f).InRealTime().OnComplete(this, [this, atEnd] {
        // Cleared before the callback, so that the callback may open or close again.
        isAnimating = false;
        atEnd();
    });
}

std::string PaviloEscapeWindow::OpeningDelay(float seconds) {
    // The limits rise and include their own value, and the first that fits wins: 0.5 gives
    // "0-0.5s", 0.55 gives "0.6-1s", and 4.2 passes them all.
    for (auto [longest, name] : {std::pair(0.5f, "0-0.5s"), {1, "0.6-1s"}, {2, "1-2s"}, {3, "2-3s"}, {4, "3-4s"}})
        if (seconds <= longest) return name;
    return "4s以上";
}

// --- What it shows ---

void PaviloEscapeWindow::Arrange(Mode mode) {
    // Sets the same properties in both modes, so the result doesn't depend on how the template was
    // left.
    const Words& words = WordsNow();
    bool recommends = mode == Recommendation;
    currentMode = mode;
    // The question needs no close button, since its confirm button closes the window.
    closeBtn->object->SetActive(recommends);
    contentImg->object->SetActive(recommends);
    selfWin->size = recommends ? Vec2(1122, 900) : Vec2(984, 500);
    titleLabel->Get<Rect>()->position = {0, recommends ? -90 : -140};
    seperator->position = {0, recommends ? -158 : -246};
    titleLabel->text = recommends ? words.recommended : words.leave;
    Write(confirmBtn, recommends ? words.play : words.stay);
    Write(exitBtn, words.exit);
}

void PaviloEscapeWindow::SetInfo(const PaviloEscapeData& info, std::shared_ptr<Texture> image) {
    // OnConfirm and OpenApp read this copy later, when the caller's object may have changed.
    data = info;
    Arrange(Recommendation);
    Ref<Rect> place = contentImg->Get<Rect>();
    Vec2 space = place->object->Parent()->Get<Rect>()->Size(), size(image->Width(), image->Height());
    // The smaller ratio keeps the picture's proportions and fits it into its parent: 1000 x 500 in
    // a space of 800 x 600 gives min(0.8, 1.2) = 0.8, so 800 x 400.
    place->size = size * std::min(space.x / size.x, space.y / size.y);
    // Moved only now, because the size above is read from the image, which must not be null.
    contentImg->texture = std::move(image);
    QLAudio::Voice().Play("PaviloEscape/intro");
    Told::Recommended(NativeEntry::Ins().IsAppInstalled(info.AppKey()));
}

void PaviloEscapeWindow::ChangeToNoInfoMode() { Arrange(Question); }

// --- What the child taps ---

void PaviloEscapeWindow::OnConfirm(Ref<Component> sender) {
    QLAudio::Voice().StopAll();
    // In this mode the button means "play on".
    if (currentMode == Question) return CloseWindow();
    ULog::Info("OnConfirm1");
    if (!data) return;
    ULog::Info("OnConfirm2");
    // "ShowImg" must match the name of the picture's object in the template; under another name,
    // taps on the picture would be reported as taps on the button.
    Told::Action(sender->object->name == "ShowImg" ? "图标" : "马上玩");
    OpenApp();
}

// Opens the app if it is installed, else a store or page to get it.
void PaviloEscapeWindow::OpenApp() const {
    // Logs which way was chosen, then sends the request to the phone.
    auto ask = [](const char* logged, const char* path, Data::Map parameters) {
        ULog::Info(logged);
        OpenProtocol::Invoke(path, std::move(parameters));
    };
    std::string key = data->AppKey();
    int reachability = BasicEntry::InternetReachability();
    // Comes before the network check, because an installed app can be opened offline.
    if (NativeEntry::Ins().IsAppInstalled(key)) return ask("OnConfirm31", "apk/openLink", {{"appKey", key}});
    // All ways below need a network, so the child is told in writing and by voice, and the window
    // stays open.
    if (reachability == 0) {
        ULog::Info("OnConfirm35");
        QuibAndroid::ShowToast(WordsNow().offline);
        QLAudio::Voice().Play("PaviloEscape/no_network");
        return;
    }
    if (QuibAndroid::CheckDownloadMarket())
        return ask("OnConfirm32", "apk/openMarketOrTip",
                   {{"appKey", key}, {"appName", data->app_name}, {"type", "2"}, {"adType", "selfad"}});
    if (reachability == 1) return ask("OnConfirm33", "apk/openOtherMarket", {{"appKey", key}});
    // The url may be empty here, as Read clears one that is no web address.
    ask("OnConfirm34", "apk/openLink", {{"appKey", key}, {"url", data->open_url}});
}

void PaviloEscapeWindow::OnExit() {
    // Reported first, because the next call leaves the game.
    Told::Action("退出");
    OpenProtocol::Invoke("base/exitGameForPavilo");
}

}  // namespace quillo
