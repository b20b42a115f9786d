#pragma once

#include "parts/Singleton.h"

namespace police {

class RoadTipsMap;

// The buttons at the edge of the screen. One at a time slides in: back to the station, or out of the event that is on. The
// one that shows the way comes and goes with the first.
enum class ButtonCallBack { returnMainScene, returnCurrentScene, guildMainScene };
class CanvasManager : public Singleton<CanvasManager> {
public:
    Ref<Object> eventSystem;                 // off while a button slides
    Ref<Object> m_callBack, m_callBack1;     // the buttons to the station and out of the event
    Ref<RoadTipsMap> m_callBack2;            // the one that shows the way

    void ReplaceButtonCallBack(ButtonCallBack state, float delayTime);
    void SetActivate(bool isActive);         // hides whichever is shown, whatever the argument says
    void CloseAll();                         // both, at once
    void ShowGuildButton() {}
    void ShowGuildCallBack() {}

    void OnCreated() override;
    static void Describe(Type<CanvasManager>& type);

private:
    void ShowUi(Ref<Object> button, float delayTime);
    void HideUi(Ref<Object> button);
    float m_y = 0;                           // where they rest
};

}  // namespace police
