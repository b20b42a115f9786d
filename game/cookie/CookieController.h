#pragma once

#include "cookie/Character.h"
#include "cookie/CookieRuleHandler.h"
#include "cookie/TourFinger.h"

namespace police {

// One game in the candy shop: a first lesson, the clock, hints, and how it ends. All parts of the game find each other here.
class CookieController : public Singleton<CookieController> {
public:
    Ref<CookieMap> map;
    Ref<CookieRuleHandler> cookieRuleHandler;
    std::vector<CookieType> ALL_COOKIE_TYPES{CookieType::Blue, CookieType::Green, CookieType::Purple, CookieType::ClueBox,
                                             CookieType::Yellow};    // hints look for them in this order
    std::vector<Ref<Character>> characters;    // what the first one wants is baked the most
    Ref<TourFinger> sz;
    Ref<Object> imageTimeDK, imageTime;        // the bar, and its filling: full at a size of 1
    Ref<Object> glow, effectOfTime;            // time runs short
    Ref<Object> zheZhao;                       // the shade over all that doesn't matter now
    Ref<Object> successEffect;
    Ref<Object> image_Update;                  // the button that begins the game anew
    std::vector<Ref<Object>> unactiveStar;     // where the first customer is fed: a place for the star of each of his wishes

    float gameTime = 90;                       // seconds left
    bool isStop = false;                       // no finger on the tray, and the clock stands still
    bool isTeach = false;                      // the lesson runs
    bool isGameOver = false;                   // all boxes are free

    std::vector<CookieType> GetOtherTypes(const std::vector<CookieType>& needTypes) const;
    void GenerateBanList();                    // before a game: one type that nobody wants is left out of it
    void StartTishiCoroutine(float t);         // after so many seconds, a voice and three cookies that shake
    void StopTishiCoroutine() { StopRoutines("TishiReminder"); }
    void StopTeacher();                        // a chain of the lesson is done
    void HideTour();                           // the lesson is over, and the game begins
    void ShakeCoroutine();                     // the lesson waits for the child
    void StopShakeCoroutine() { StopRoutines("ShakeReminder"); }
    void AddTime(float seconds);
    Vec3 EndOfBar(float more) const;           // where its filling will end with so many seconds more
    void Success();

    void ClickStop();
    void ClickPlay();                          // the game goes on, a moment after the dialog has closed
    void ClickReturn();                        // it goes on at once
    void ClickUpdate();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<CookieController>& type);

private:
    void InstantiateGame() { StartGame(); }    // the curtain is open
    void StartGame();
    void Teacher();
    void Teacher2();
    void ShowLesson();
    void PutAway();                            // the finger and the shade
    void ShowTime();
    void Win();
    void Lose();
    Routine TishiReminder(float t);
    Routine ShakeReminder();

    bool isBegin = false;                      // the clock runs
    bool isWon = false;
    int teacherCount = 0;                      // chains of the lesson that are done
    inline static bool isUpdate = false;       // was begun anew once: the lesson is known
};

}  // namespace police
