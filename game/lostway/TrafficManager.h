#pragma once

#include "lostway/dragtestred.h"

namespace police {

// The control panel of the traffic light. When its knob has come to the right end the light changes, the panel slides away,
// and the officer's car crosses.
class TrafficManager : public Component {
public:
    Ref<dragtestred> m_callBack;             // the knob
    Ref<Object> panel;                       // the part that slides
    std::function<void()> m_action;          // never called

    void OnFirstFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<TrafficManager>& type);

private:
    void AfterCutScene();
    Routine WaitToStart();
};

}  // namespace police
