#pragma once

#include "cookie/Character.h"
#include "cookie/CookieRuleHandler.h"
#include "cookie/TourFinger.h"

namespace police {

// Controls one round of the cookie game: tutorial, clock, hints and end. The child links cookies on a tray into chains. Chains
// of clue cookies free three frozen boxes; the child wins if all are free in time.
class CookieController : public Singleton<CookieController> {
public:
    Ref<CookieMap> map;
    Ref<CookieRuleHandler> cookieRuleHandler;
    // Types of cookies in this round. Hints look for chains in this order.
    std::vector<CookieType> ALL_COOKIE_TYPES{CookieType::Blue, CookieType::Green, CookieType::Purple, CookieType::ClueBox,
                                             CookieType::Yellow};
    std::vector<Ref<Character>> characters;    // customers; only the wish of the first one affects the game
    Ref<TourFinger> sz;                        // the finger that shows the chains of the tutorial
    Ref<Object> imageTimeDK, imageTime;        // `imageTimeDK`: the time bar; `imageTime`: its filling, full at scale 1
    Ref<Object> glow, effectOfTime;            // visible when time runs short
    Ref<Object> zheZhao;                       // darkens the shop during the tutorial and after a loss
    Ref<Object> successEffect;
    Ref<Object> image_Update;                  // the restart button
    std::vector<Ref<Object>> unactiveStar;     // where the stars appear that a customer gets for fulfilled wishes

    float gameTime = 90;                       // seconds left
    bool isStop = false;                       // paused: the tray ignores touches, the clock stops
    bool isTeach = false;                      // the tutorial is running
    bool isGameOver = false;                   // true after a win, but not after a loss

    // Returns ALL_COOKIE_TYPES without needTypes.
    std::vector<CookieType> GetOtherTypes(const std::vector<CookieType>& needTypes) const;
    // Removes a random type from ALL_COOKIE_TYPES, but never ClueBox or the type that the customer wants. Call before the game.
    void GenerateBanList();
    void StartTishiCoroutine(float t);         // gives a hint after t seconds: a voice speaks, and a possible chain shakes
    void StopTishiCoroutine() { StopRoutines("TishiReminder"); }
    void StopTeacher();                        // call after each chain in the tutorial; the second chain ends the tutorial
    void HideTour();                           // ends the tutorial and starts the game
    void Darken(bool dark);                    // lets the dark layer appear or disappear, within a moment
    void ShakeCoroutine();                     // shakes the tutorial's cookies now and then
    void StopShakeCoroutine() { StopRoutines("ShakeReminder"); }
    void AddTime(float seconds);
    Vec3 EndOfBar(float more) const;           // where the time bar would end after AddTime(more), in world space
    void Success();                            // moves the boxes to the middle of the screen, where the child opens them

    void ClickStop();                          // called when the pause button is tapped
    void ClickPlay();                          // called by the dialog's "continue" button; ends the pause after 0.5 s
    void ClickReturn();                        // ends the pause immediately; called by ClickPlay()
    // Called by the restart button. Restarts the game, or after a win only closes the pause dialog.
    void ClickUpdate();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<CookieController>& type);

private:
    void InstantiateGame() { StartGame(); }    // called when the scene has become fully visible
    void StartGame();
    void Teacher();
    void Teacher2();
    void ShowLesson();
    void PutAway();                            // hides the finger and the dark layer
    void ShowTime();
    void Win();
    void Lose();
    Routine TishiReminder(float t);
    Routine ShakeReminder();

    bool isBegin = false;                      // the clock runs
    bool isWon = false;
    int teacherCount = 0;                      // finished chains of the tutorial
    inline static bool isUpdate = false;       // the child has restarted the game: no tutorial any more
};

}  // namespace police
