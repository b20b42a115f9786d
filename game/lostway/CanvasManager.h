#pragma once

#include "parts/Singleton.h"

namespace police {

class RoadTipsMap;

enum class ButtonCallBack { returnMainScene, returnCurrentScene, guildMainScene };
// Shows and hides the buttons at the edge of the city map. During an event of the lost-way case (see CollierManager), a button
// to leave the event replaces the others.
class CanvasManager : public Singleton<CanvasManager> {
public:
    Ref<Object> eventSystem;                 // passes touches to all buttons; disabled while a button slides
    Ref<Object> m_callBack, m_callBack1;     // the button to the police station; the one to leave an event
    Ref<RoadTipsMap> m_callBack2;            // the button that shows the way to the reporter

    void ReplaceButtonCallBack(ButtonCallBack state, float delayTime);
    void SetActivate(bool isActive);         // slides the visible buttons out; ignores isActive
    void CloseAll();                         // hides m_callBack and m_callBack1 without sliding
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
