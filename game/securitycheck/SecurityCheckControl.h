#pragma once

#include "memory/CaseMemory.h"
#include "memory/CaseState.h"
#include "parts/Singleton.h"

namespace police {

// The security check of the subway station. Three passengers put their suitcases on a belt. One suitcase holds three stolen
// things, the clues, whose pictures the child has seen in the city. The child starts the belt, and looks for these things on
// the scanner's screen. Their owner is the thief.
class SecurityCheckControl : public Singleton<SecurityCheckControl>, public SecurityCheckMemory {
public:
    int ClickWrongCount = 0;                 // taps on things that weren't stolen
    bool isKaiChang = false;                 // the camera has reached the scanner's screen
    bool isGameOver = false;                 // all stolen things are found
    int PrisonerBoxIndex = 0;                // the thief's suitcase

    static void SetSecurityCheckLevel(int level);
    static std::string GetCluesTargetName(LevelType level, int index);    // picture of the thing in the luggage
    static bool isInClues(LevelType level, const std::string& name);         // true for a clue's picture in the city
    static bool isInCluesTarget(LevelType level, const std::string& name);   // true for a clue's picture in the luggage
    void Won();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<SecurityCheckControl>& type);

private:
    void ChoosePrisoner();
    void Pack();
    void luggageCheckComplete();
};

}  // namespace police
