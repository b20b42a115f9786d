#pragma once

#include "cookie/CreateIce.h"
#include "memory/CaseState.h"
#include "securitycheck/SecurityCheckControl.h"
#include "town/PlayerStorageData.h"
#include "ui/Dropdown.h"

namespace console {

using namespace police;

// A dropdown with which developers change a value of the game. It then loads a scene to show the effect. The index of an option
// is the value that it selects. Release builds hide the dropdown.
class Picker : public Component {
public:
    Ref<Dropdown> drop;
    std::string scene;    // the scene that is loaded after a change; "" reloads the current scene

    virtual void OnChange();
    void OnFirstFrame() override;
    static void Describe(Type<Picker>& type);

private:
    virtual int Now() const = 0;    // the present value
    virtual void Choose(int value) = 0;
};

// Selects the case that the officer works on.
class CaseTypeSelete : public Picker {
    int Now() const override { return int(DataManage::Instance().NowCaseType); }
    void Choose(int value) override { DataManage::Instance().NowCaseType = CaseType(value); }
public:
    static void Describe(Type<CaseTypeSelete>& type) { type.Base<Picker>(); }
};

class LevelSelect : public Picker {    // selects the level of the chase
    int Now() const override { return int(PlayerStorageData::GetBranchTaskDifficulty(BranchTaskEnum::超市跑酷)); }
    void Choose(int value) override {
        PlayerStorageData::SetBranchTaskDifficulty(BranchTaskEnum::超市跑酷, GameDifficultyEnum(value));
    }
public:
    void OnChange() override;
    static void Describe(Type<LevelSelect>& type) { type.Base<Picker>(); }
};

class checkSelete : public Picker {    // selects the level of the security check
    int Now() const override { return int(SecurityCheckControl::levelType()); }
    void Choose(int value) override { SecurityCheckControl::SetSecurityCheckLevel(value); }
public:
    static void Describe(Type<checkSelete>& type) { type.Base<Picker>(); }
};

class chibingganSelete : public Picker {    // selects the level of the cookie game
    int Now() const override { return int(CreateIce::levelType()); }
    void Choose(int value) override { CreateIce::SetIceLevel(LevelType(value)); }
public:
    static void Describe(Type<chibingganSelete>& type) { type.Base<Picker>(); }
};

// A button that deletes all saved data. The current scene keeps the data that it has already loaded.
class DeleteAllDataTest : public Component {
public:
    void OncLICK();
    void OnFirstFrame() override;
    static void Describe(Type<DeleteAllDataTest>& type) { type.Method<&DeleteAllDataTest::OncLICK>("OncLICK"); }
};

}  // namespace console
