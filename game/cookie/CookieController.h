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
    std::vector<CookieType> ALL_COOKIE_TYPES{CookieType::Blue, CookieType::Green, CookieType::Purple, CookieType::ClueBox,
                                             // Types of cookies in this round; hints look for chains in this order.
                                             CookieType::Yellow};
    std::vector<Ref<Character>> characters;    // customers; the first one's wish sets how often the oven makes each type
    Ref<TourFinger> sz;                        // shows the chains of the tutorial
    Ref<Object> imageTimeDK, imageTime;        // the time bar; its filling, which is full at scale 1
    Ref<Object> glow, effectOfTime;            // visible when time runs short
    Ref<Object> zheZhao;                       // dark layer; only what matters at the moment is in front of it
    Ref<Object> successEffect;
    Ref<Object> image_Update;                  // the restart button
    std::vector<Ref<Object>> unactiveStar;     // places for the stars of a customer who is fed

    float gameTime = 90;                       // seconds left
    bool isStop = false;                       // paused: the tray ignores touches, the clock stops
    bool isTeach = false;                      // the tutorial is running
    bool isGameOver = false;                   // won: all three boxes are free

    std::vector<CookieType> GetOtherTypes(const std::vector<CookieType>& needTypes) const;    // ALL_COOKIE_TYPES without these
    void GenerateBanList();                    // removes one type that no customer wants; call before the game starts
    void StartTishiCoroutine(float t);    // gives a hint after t seconds: a voice, and three cookies that make a chain shake
    void StopTishiCoroutine() { StopRoutines("TishiReminder"); }
    void StopTeacher();                        // call when the child has made a chain of the tutorial; the second one ends it
    void HideTour();                           // ends the tutorial and starts the game
    void ShakeCoroutine();                     // shakes the tutorial's cookies now and then
    void StopShakeCoroutine() { StopRoutines("ShakeReminder"); }
    void AddTime(float seconds);
    Vec3 EndOfBar(float more) const;           // where the time bar would end with so many more seconds, in world space
    void Success();                            // moves the free boxes to the middle, where the child opens them

    void ClickStop();                          // the pause button
    void ClickPlay();                          // the dialog's button "continue": goes on after half a second
    void ClickReturn();                        // goes on at once
    void ClickUpdate();                        // the restart button; after a win, it only closes the dialog

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<CookieController>& type);

private:
    void InstantiateGame() { StartGame(); }    // called after the opening transition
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
    inline static bool isUpdate = false;       // restarted once: no tutorial any more
};

}  // namespace police
