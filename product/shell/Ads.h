#pragma once

#include "core/Singletons.h"

namespace quillo {

enum class ADPosition { NONE, TOP_LEFT, TOP_CENTER, TOP_RIGHT, BOTTOM_LEFT, BOTTOM_CENTER, BOTTOM_RIGHT };

// The banner advertisement that the phone may show over the game. Windows that need the whole screen suppress it while they are
// open.
class BannerAD {
public:
    static void Show(ADPosition position = ADPosition::TOP_CENTER) { Show(position, true); }
    static void Hide() { Hide(true); }
    static void Hide(bool changeFlag);    // Hide(false): hides the banner only until the suppression ends
    // SuppressADFromShowing(true): from now on, Show() takes effect only when the suppression ends. A banner that is already
    // visible stays visible; to hide it, call Hide(false).
    // SuppressADFromShowing(false): ends the suppression, and shows the banner unless Hide() was called.
    static void SuppressADFromShowing(bool enable);
    static bool IsShown() { return isShown; }
    static bool IsSuppressed() { return isSuppressed; }

private:
    static void Show(ADPosition position, bool changeFlag);
    inline static bool isShown = false, isSuppressed = false;
    inline static ADPosition lastPosition = ADPosition::NONE;
};

// Requests a full-screen advertisement at each call of BeginShowInsertAD, except for the first call after the title scene.
class ShowInsertAD : public Component {
public:
    bool isWelcomeEntry = false;    // true: the next call of BeginShowInsertAD requests nothing
    static Ref<ShowInsertAD> Instance();    // never null: creates the component if necessary
    void BeginShowInsertAD();
    void SetIsWelcomeEntry(bool isEntry) { isWelcomeEntry = isEntry; }
    void ResetEntryState() { isWelcomeEntry = false; }
    void OnCreated() override;

private:
    bool noNativeAd = false, isA005 = false, isBanNativeEditorV2 = false;
    inline static Ref<ShowInsertAD> instance;
};

// Base of ShowInsertADEntry and ShowNativeEntry1: waits until the component's object comes into view.
class SeenOnce {
public:
    float time = 0.15f;            // seconds between two checks
    bool canBeSeen = false, isCanShowNative = false;    // canBeSeen: the object has come into view; isCanShowNative is unused
    float delayTime = 0;           // seconds to wait after the object has come into view
    static void Describe(Type<SeenOnce>& type) { type.Field("delayTime", &SeenOnce::delayTime); }

protected:
    void Watch(Component& self, const char* told);
};

// Requests an advertisement when its object comes into view, and then destroys the object. The object needs a MeshRenderer.
class ShowInsertADEntry : public Component, public SeenOnce {
public:
    void SetDelayTime(float seconds) { delayTime = seconds; }
    void OnCreated() override { Watch(*this, "------GameScene Can Be Seen---------"); }
    void OnFirstFrame() override { Start(Ask()); }
    static void Describe(Type<ShowInsertADEntry>& type) { type.Base<SeenOnce>(); }

private:
    Routine Ask();
};

// Requests an advertisement when its object comes into view, without a delay. Doesn't destroy the object.
class ShowNativeEntry1 : public MonoSingleton<ShowNativeEntry1>, public SeenOnce {
public:
    void InitialDelayTime(float seconds) { delayTime = seconds; }    // has no effect: this class ignores delayTime
    void OnFirstFrame() override { Start(Ask()); }
    static void Describe(Type<ShowNativeEntry1>& type) { type.Base<SeenOnce>(); }

protected:
    void OnAwake() override { Watch(*this, "-NativeAd--GameScene Can Be Seen"); }

private:
    Routine Ask();
};

// Adds a ShowInsertADEntry to its object, and passes delayTime on to it.
class GameManagerEntery : public Component {
public:
    float delayTime = 0;
    void OnCreated() override { object->Add<ShowInsertADEntry>()->SetDelayTime(delayTime); }
    static void Describe(Type<GameManagerEntery>& type) {
        type.FullName("Quillo.Police.GameManagerEntery");
        type.Field("delayTime", &GameManagerEntery::delayTime);
    }
};

// Requests full-screen advertisements in the title scene, and after every four minutes of play. Only for packages that disable
// ShowInsertAD.
class ShowNativeAD : public Component {
public:
    static constexpr float AD_TIME = 240;    // seconds of play between two advertisements
    static Ref<ShowNativeAD> Instance();     // never null: creates the component if necessary
    void DelayInvoke();              // call when the title scene opens
    void ResetAgeAdTimeEndWel();     // call when the child starts to play
    void ResetAgeAdTime() { currentTime = clocks.game; }    // starts the four minutes again
    void ShowOlderAgeNative();       // requests an advertisement now

    void OnCreated() override;
    void OnFrame() override;

private:
    void ShowOnWelcome();
    bool NoPlayingAD = false, noNativeAd = false, isA005 = false, isBanNativeEditorV2 = false;
    bool isPlaying = false, isAlreadyShowADinGameScene = true;
    double currentTime = 0;
    CallId check = 0;                // the delayed call of ShowOnWelcome
    inline static Ref<ShowNativeAD> instance;
};

}  // namespace quillo
