/*
 * Drives test controls that show only in debug builds or in the editor. A picker starts with the
 * present choice; a different one is passed to Choose, and then a scene is loaded.
 */
#include "console/Pickers.h"

#include "core/BasicEntry.h"
#include "data/Preferences.h"
#include "device/Phone.h"
#include "memory/StaticManager.h"

namespace console {
namespace {

void ShowToDevelopers(Object& object) { object.SetActive(BasicEntry::IsDebugBuild() || phone.inEditor); }

}  // namespace

void Picker::Describe(Type<Picker>& type) {
    type.Needs("drop", &Picker::drop);
    type.Field("scene", &Picker::scene).Names("scene");
    type.Method<&Picker::OnChange>("OnChange");
}

void Picker::OnFirstFrame() {
    ShowToDevelopers(*object);
    drop->SetValue(Now());
}

void Picker::OnChange() {
    // Without a real change nothing is loaded, even if setting the value in OnFirstFrame should be
    // reported as a change.
    if (drop->value == Now()) return;
    Choose(drop->value);
    // Without a scene name, the active scene is loaded again.
    scenes.Load(scene.empty() ? scenes.Active() : scene);
}

void LevelSelect::OnChange() {
    // Reset first, because the call below can already load the scene.
    StaticManager::currentLevel = 0;
    Picker::OnChange();
}

void DeleteAllDataTest::OnFirstFrame() { ShowToDevelopers(*object); }

void DeleteAllDataTest::OncLICK() {
    EnglishDataTool::DeleteAll();    // otherwise its next change would write everything back
    preferences.DeleteAll();
    DebugBuild::Log("删除所有存档");
}

}  // namespace console
