#pragma once

#include "core/BasicEntry.h"
#include "device/Phone.h"
#include "traffic/TrafficGameControl.h"
#include "ui/Dropdown.h"

namespace police {

// A dropdown for developers, which shows the saved level of the traffic game. Choosing another level opens that level. Visible
// only in debug builds and in the editor.
class TrafficLevelSeleteTest : public Component {
public:
    Ref<Dropdown> drop;

    void OnChange() {
        const int level = drop->value;
        if (level == TrafficGameControl::GetLevle()) return;
        TrafficGameControl::SetTrafficGameControlLevel(level);
        scenes.Load(TrafficGameControl::Scenes[level]);
    }
    void OnFirstFrame() override {
        object->SetActive(BasicEntry::IsDebugBuild() || phone.inEditor);
        drop->SetValue(TrafficGameControl::GetLevle());
    }
    static void Describe(Type<TrafficLevelSeleteTest>& type) {
        type.Needs("drop", &TrafficLevelSeleteTest::drop);
        type.Method<&TrafficLevelSeleteTest::OnChange>("OnChange");
    }
};

}  // namespace police
