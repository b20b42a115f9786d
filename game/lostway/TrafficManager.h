#pragma once

#include "lostway/dragtestred.h"

namespace police {

// The game of the traffic light: a control panel with a knob. When the child has dragged the knob to the correct end of its
// groove, the light turns green, the panel slides away, and the officer's car crosses.
class TrafficManager : public Component {
public:
    Ref<dragtestred> m_callBack;             // the knob
    Ref<Object> panel;                       // the visible panel, which slides in and out
    std::function<void()> m_action;          // never called

    void OnFirstFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<TrafficManager>& type);

private:
    void AfterCutScene();
    Routine WaitToStart();
};

}  // namespace police
