#pragma once

#include "parts/Singleton.h"

namespace police {

class RoadTipsMap;

// A set of buttons at the edge of the city map. returnMainScene: the buttons for driving. returnCurrentScene: the button that
// leads from a small game back to the ride. guildMainScene: no button.
enum class ButtonCallBack { returnMainScene, returnCurrentScene, guildMainScene };
// Shows and hides the buttons at the edge of the city map. In the lost-way case, small games interrupt the ride. During a small
// game, the other buttons are replaced by a button that leads back to the ride.
class CanvasManager : public Singleton<CanvasManager> {
public:
    Ref<Object> eventSystem;                 // passes touches to all buttons; disabled while a button slides
    Ref<Object> m_callBack, m_callBack1;     // buttons: `m_callBack` to the police station, `m_callBack1` back to the ride
    Ref<RoadTipsMap> m_callBack2;            // the button that shows the way to the character who called the police

    // Slides the visible buttons out, and the set `state` in. delayTime: seconds until the buttons for driving slide in.
    void ReplaceButtonCallBack(ButtonCallBack state, float delayTime);
    void SetActivate(bool isActive);         // slides the visible buttons out; ignores isActive
    void CloseAll();                         // hides m_callBack and m_callBack1 without sliding
    void ShowGuildButton() {}                // does nothing
    void ShowGuildCallBack() {}              // does nothing

    void OnCreated() override;
    static void Describe(Type<CanvasManager>& type);

private:
    void ShowUi(Ref<Object> button, float delayTime);
    void HideUi(Ref<Object> button);
    float m_y = 0;                           // y position of a visible button
};

}  // namespace police
