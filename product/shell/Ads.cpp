/*
 * Decides when the phone is asked for banners and full-screen advertisements. BannerAD remembers
 * what the game last wanted, so that it can restore it after a suppression. ShowInsertAD is
 * triggered by objects coming into view, ShowNativeAD by the title scene and the game clock; both
 * read their switches once, on creation. They use isBanNativeEditorV2 in opposite ways: set, it
 * stops the first and enables the second.
 */
#include "shell/Ads.h"

#include "core/VelmoCfg.h"
#include "shell/NativeEntry.h"
#include "bridge/QuibAndroid.h"
#include "view/Renderers.h"

namespace quillo {
namespace {

std::string Flag(bool value) { return value ? "True" : "False"; }

bool IsA005() {
    bool is = BasicEntryInternalExt::Channel() == QuibChannel::A005;
    if (is) ULog::Info("======================A005");
    return is;
}

// Surviving scene changes matters because the components carry state from one scene to the next,
// such as isWelcomeEntry and currentTime.
template <class T> Ref<T> MakeKept(const char* name) {
    Ref<Object> made = Object::Create(name);
    made->KeepAcrossScenes();
    return made->Add<T>();
}

}  // namespace

// --- The banner ---

void BannerAD::Show(ADPosition position, bool changeFlag) {
    // Recorded before the suppression check, so that a Show(TOP_LEFT) made during a suppression
    // appears at TOP_LEFT when it ends.
    lastPosition = position;
    if (changeFlag) isShown = true;
    if (isSuppressed) return ULog::Info("[BannerAD]:Show being suppressed");
    NativeEntry::Ins().ShowAdView(position);
    ULog::Info("[BannerAD]:Shown");
}

void BannerAD::Hide(bool changeFlag) {
    NativeEntry::Ins().HideAdView();
    ULog::Info("[BannerAD]:Hidden");
    // Hide(false) leaves isShown set, which is how the end of a suppression knows to bring the
    // banner back.
    if (changeFlag) isShown = false;
}

void BannerAD::SuppressADFromShowing(bool enable) {
    // Must be cleared before the call of Show below, which would otherwise return early.
    isSuppressed = enable;
    if (enable) return;
    ULog::Info("[BannerAD]:Releasing suppress");
    if (isShown) Show(lastPosition, false);
    else Hide(false);
}

// --- On scene entry ---

Ref<ShowInsertAD> ShowInsertAD::Instance() {
    if (!instance) {
        ULog::Info("==========Init Insert Ad V2======");
        instance = MakeKept<ShowInsertAD>("[ShowInsertADV2]");
    }
    return instance;
}

void ShowInsertAD::OnCreated() {
    noNativeAd = VelmoCfgKeys::NoNativeAd();
    isA005 = IsA005();
    isBanNativeEditorV2 = VelmoCfgKeys::DisableNativeADV2();
    ULog::Info("ShowNativeAd.noNativeAd:" + Flag(noNativeAd));
    ULog::Info("ShowNativeAd.isA005:" + Flag(isA005));
    ULog::Info("-----Native2---isBanNativeV2" + Flag(isBanNativeEditorV2));
}

void ShowInsertAD::BeginShowInsertAD() {
    // The exchange uses up the welcome mark, even if the next check then prevents the request. If
    // the ban is set, the mark is not touched.
    if (isBanNativeEditorV2 || std::exchange(isWelcomeEntry, false)) return;
    ULog::Info("--------------------Loading Native AD V2-----------------");
    if (noNativeAd || !isA005) return;
    ULog::Info("--------------------Play Native AD  V2 Succeed-----------------------");
    QuibAndroid::ShowOlderAgeNative();
}

void SeenOnce::Watch(Component& self, const char* told) {
    // One visible renderer is enough. The exchange lets only the first of them write the log line.
    for (Ref<MeshRenderer> renderer : self.object->GetAll<MeshRenderer>())
        renderer->onBecameVisible.Add(&self, [this, told] {
            if (!std::exchange(canBeSeen, true)) ULog::Info(told);
        });
}

// Polls every `time` seconds, so the request can come up to 0.15 seconds late by default, plus
// delayTime. Destroying the object comes last, because this component belongs to it.
Routine ShowInsertADEntry::Ask() {
    while (!canBeSeen) co_await GameSeconds(time);
    co_await GameSeconds(delayTime);
    ULog::Error("-NativeAd--GameScene Be Seen");
    ShowInsertAD::Instance()->BeginShowInsertAD();
    object->Destroy();
}

Routine ShowNativeEntry1::Ask() {
    while (!canBeSeen) co_await GameSeconds(time);
    ShowInsertAD::Instance()->BeginShowInsertAD();
}

// --- By the clock ---

Ref<ShowNativeAD> ShowNativeAD::Instance() {
    if (!instance) {
        ULog::Info("==========Init ad");
        instance = MakeKept<ShowNativeAD>("[ShowNativeAD]");
    }
    return instance;
}

void ShowNativeAD::OnCreated() {
    noNativeAd = VelmoCfgKeys::NoNativeAd();
    // Below age 4 this stops only the advertisements during play; ShowOnWelcome does not check it.
    NoPlayingAD = QuibAndroid::GetAppAge() < 4;
    isA005 = IsA005();
    isBanNativeEditorV2 = VelmoCfgKeys::DisableNativeADV2();
    currentTime = clocks.game;
    ULog::Info("ShowNativeAd.noNativeAd:" + Flag(noNativeAd));
    ULog::Info("ShowNativeAd.NoPlayingAD:" + Flag(NoPlayingAD));
    ULog::Info("ShowNativeAd.isA005:" + Flag(isA005));
    ULog::Info("-----Native1---isBanNativeV2" + Flag(isBanNativeEditorV2));
}

void ShowNativeAD::DelayInvoke() {
    // Stops the check in OnFrame and lets ShowOnWelcome through. If play starts within the second,
    // isPlaying is true again and the delayed call does nothing.
    isPlaying = false;
    delays.Cancel(check);    // may be called twice for one title
    check = After(GameSeconds(1), [this] { ShowOnWelcome(); });
}

void ShowNativeAD::ShowOnWelcome() {
    // The flag starts as true, so the first title check that gets this far only clears it, and the
    // next one requests an advertisement. An advertisement during play sets it again, which skips
    // one more title check.
    if (noNativeAd || !isA005 || isPlaying || std::exchange(isAlreadyShowADinGameScene, false)) return;
    ShowOlderAgeNative();
}

void ShowNativeAD::ResetAgeAdTimeEndWel() {
    isPlaying = true;
    ResetAgeAdTime();
}

void ShowNativeAD::OnFrame() {
    // With currentTime at 100, the request comes in the first frame after 340, not at 340 itself.
    if (NoPlayingAD || noNativeAd || !isA005 || !isPlaying || clocks.game - currentTime <= AD_TIME) return;
    // Without this restart, every following frame would request another advertisement.
    ResetAgeAdTime();
    isAlreadyShowADinGameScene = true;
    ShowOlderAgeNative();
}

void ShowNativeAD::ShowOlderAgeNative() {
    if (isBanNativeEditorV2) QuibAndroid::ShowOlderAgeNative();
    ULog::Info("=========ShowOlderAgeNative==");
}

}  // namespace quillo
