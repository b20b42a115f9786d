#pragma once

#include "cookie/Character.h"
#include "cookie/CookieRuleHandler.h"
#include "cookie/TourFinger.h"

namespace police {

// Controls one game in the candy shop: tutorial, clock, hints and end. Gives access to the parts of the game.
class CookieController : public Singleton<CookieController> {
public:
    Ref<CookieMap> map;
    Ref<CookieRuleHandler> cookieRuleHandler;
    std::vector<CookieType> ALL_COOKIE_TYPES{CookieType::Blue, CookieType::Green, CookieType::Purple, CookieType::ClueBox,
                                             CookieType::Yellow};    // hints search in this order
    std::vector<Ref<Character>> characters;    // the first one's wish sets the chances of new cookies
    Ref<TourFinger> sz;
    Ref<Object> imageTimeDK, imageTime;        // the time bar, and its filling: full at scale 1
    Ref<Object> glow, effectOfTime;            // visible when time runs short
    Ref<Object> zheZhao;                       // the dark layer over all that is not needed now
    Ref<Object> successEffect;
    Ref<Object> image_Update;                  // the restart button
    std::vector<Ref<Object>> unactiveStar;     // places for the stars of a customer who is fed

    float gameTime = 90;                       // seconds left
    bool isStop = false;                       // paused: the tray ignores touches, the clock stops
    bool isTeach = false;                      // the tutorial is running
    bool isGameOver = false;                   // won: the ice of all boxes is gone

    std::vector<CookieType> GetOtherTypes(const std::vector<CookieType>& needTypes) const;
    void GenerateBanList();                    // before a game: removes one type that nobody wants
    void StartTishiCoroutine(float t);         // after t seconds: a voice, and three cookies shake
    void StopTishiCoroutine() { StopRoutines("TishiReminder"); }
    void StopTeacher();                        // called after each chain of the tutorial
    void HideTour();                           // ends the tutorial and starts the game
    void ShakeCoroutine();                     // shakes the tutorial's cookies now and then
    void StopShakeCoroutine() { StopRoutines("ShakeReminder"); }
    void AddTime(float seconds);
    Vec3 EndOfBar(float more) const;           // end of the bar with `more` seconds added
    void Success();

    void ClickStop();
    void ClickPlay();                          // continues shortly after the dialog has closed
    void ClickReturn();                        // continues at once
    void ClickUpdate();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<CookieController>& type);

private:
    void InstantiateGame() { StartGame(); }    // after the opening transition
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
