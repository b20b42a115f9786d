#pragma once

#include "core/BasicEntry.h"
#include "traffic/TrafficGameControl.h"

namespace police {

// For developers: three buttons that jump to another level. Hidden in what players get.
class TrafficLevelSeleteTest : public Component {
public:
    void OnChange(int level) {
        if (level == int(TrafficGameControl::levelType())) return;
        TrafficGameControl::SetTrafficGameControlLevel(level);
        static constexpr const char* names[] = {"交通堵塞案简单", "交通堵塞案中等", "交通堵塞案高级"};
        scenes.Load(names[level]);
    }
    void OnFirstFrame() override { object->SetActive(BasicEntry::IsDebugBuild()); }
    static void Describe(Type<TrafficLevelSeleteTest>& type) {
        type.Method<&TrafficLevelSeleteTest::OnChange>("OnChange");
    }
};

}  // namespace police
