#pragma once

#include "memory/CaseMemory.h"
#include "memory/CaseState.h"
#include "parts/Singleton.h"

namespace police {

// The security check of the subway station. Three passengers put their suitcases on the belt, the child starts it and looks
// for the three stolen things in what the scanner shows. Whoever owns that suitcase is the thief.
class SecurityCheckControl : public Singleton<SecurityCheckControl>, public SecurityCheckMemory {
public:
    int ClickWrongCount = 0;                 // taps on other things
    bool isKaiChang = false;                 // the scanner's screen is reached
    bool isGameOver = false;                 // all three are found
    int PrisonerBoxIndex = 0;                // the thief's suitcase

    static void SetSecurityCheckLevel(int level);
    static std::string GetCluesTargetName(LevelType level, int index);    // as it lies in the luggage
    static bool isInClues(LevelType level, const std::string& name);         // is one of its pictures as the map shows them
    static bool isInCluesTarget(LevelType level, const std::string& name);   // as they lie in the luggage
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
