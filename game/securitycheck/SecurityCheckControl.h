#pragma once

#include "memory/CaseMemory.h"
#include "memory/CaseState.h"
#include "parts/Singleton.h"

namespace police {

// The security check of the subway station. Three passengers put their suitcases on a belt. One suitcase holds three stolen
// things, the clues, whose pictures the child has seen in the city. The child starts the belt, and looks for these things on
// the scanner's screen. The passenger who has them in his suitcase is the thief.
class SecurityCheckControl : public Singleton<SecurityCheckControl>, public SecurityCheckMemory {
public:
    int ClickWrongCount = 0;                 // number of taps on things that weren't stolen
    bool isKaiChang = false;                 // true: the camera has reached the scanner's screen
    bool isGameOver = false;                 // true: all stolen things are found
    int PrisonerBoxIndex = 0;                // index of the thief's suitcase

    static void SetSecurityCheckLevel(int level);    // saves the LevelType of the next game: Easy, Normal or Hard
    // Returns the name of the picture that shows a clue in the luggage. `index`: an element of CluesDataManage::cluesList.
    static std::string GetCluesTargetName(LevelType level, int index);
    // Returns true if `name` is the name of a picture that shows a clue in the city.
    static bool isInClues(LevelType level, const std::string& name);
    // Returns true if `name` is the name of a picture that shows a clue in the luggage.
    static bool isInCluesTarget(LevelType level, const std::string& name);
    void Won();                              // call when the last stolen thing is found: sets isGameOver, hides the back button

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
