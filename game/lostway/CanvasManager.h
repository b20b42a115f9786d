#pragma once

#include "parts/Singleton.h"

namespace police {

class RoadTipsMap;

enum class ButtonCallBack { returnMainScene, returnCurrentScene, guildMainScene };
// The buttons at the edge of the city map. One of two is visible: the first leads back to the police station, the second out
// of an event in the lost-way case (see CollierManager). The button that shows the way comes and goes with the first.
class CanvasManager : public Singleton<CanvasManager> {
public:
    Ref<Object> eventSystem;                 // passes touches to all buttons; disabled while a button slides
    Ref<Object> m_callBack, m_callBack1;     // the buttons to the station and out of the event
    Ref<RoadTipsMap> m_callBack2;            // the button that shows the way

    void ReplaceButtonCallBack(ButtonCallBack state, float delayTime);
    void SetActivate(bool isActive);         // slides the visible buttons out; ignores isActive
    void CloseAll();                         // hides both buttons without sliding
    void ShowGuildButton() {}
    void ShowGuildCallBack() {}

    void OnCreated() override;
    static void Describe(Type<CanvasManager>& type);

private:
    void ShowUi(Ref<Object> button, float delayTime);
    void HideUi(Ref<Object> button);
    float m_y = 0;                           // y position of a visible button
};

}  // namespace police
