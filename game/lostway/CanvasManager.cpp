/*
 * Swaps the map's buttons by sliding them between their resting place and a point above the
 * screen. ReplaceButtonCallBack first sends the visible ones out through SetActivate and HideUi,
 * then brings the new one in through ShowUi. Both slides share the height m_y and the switch
 * eventSystem.
 */
#include "lostway/CanvasManager.h"

#include "citymap/RoadTipsMap.h"
#include "lostway/CollierManager.h"
#include "ui/Rect.h"
#include "world/Tween.h"

namespace police {

static constexpr float above = 150;          // canvas units: out of the screen

// Starts from the button's present height, so callers set that first.
static Tween SlideTo(Ref<Object> button, float y) {
    Ref<Rect> rect = button->Get<Rect>();
    return TweenTo(rect.Get(), rect->position.y, y, 0.5f);
}

void CanvasManager::Describe(Type<CanvasManager>& type) {
    type.Needs("eventSystem", &CanvasManager::eventSystem);
    type.Needs("m_callBack", &CanvasManager::m_callBack);
    type.Needs("m_callBack1", &CanvasManager::m_callBack1);
    type.Needs("m_callBack2", &CanvasManager::m_callBack2);
}

void CanvasManager::OnCreated() {
    Singleton::OnCreated();
    // Read once, and used for m_callBack1 too; m_callBack must be at its visible place at this
    // moment.
    m_y = m_callBack->Get<Rect>()->position.y;
}

void CanvasManager::ReplaceButtonCallBack(ButtonCallBack state, float delayTime) {
    SetActivate(false);
    if (state == ButtonCallBack::returnCurrentScene) ShowUi(m_callBack1, 1);
    // Waits as long as a slide takes, so that the old button is out first. delayTime is added to
    // this half second. guildMainScene matches neither case: the buttons only slide out.
    if (state == ButtonCallBack::returnMainScene) After(RealSeconds(0.5), [=, this] {
        ShowUi(m_callBack, delayTime);
        m_callBack2->Return();
    });
}

void CanvasManager::SetActivate(bool) {
    m_callBack2->Hide();
    for (const auto& button : {m_callBack, m_callBack1})
        if (button->ActiveSelf()) HideUi(button);
}

void CanvasManager::ShowUi(Ref<Object> button, float delayTime) {
    eventSystem->SetActive(false);
    Ref<CollierManager> events = CollierManager::Instance();    // null in other cases
    // Reading a flag also clears it, so it cancels the delay for one call only.
    if (events && (std::exchange(events->isFruitEnd, false) || std::exchange(events->isBlockCar, false))) delayTime = 0;
    After(RealSeconds(delayTime), [=, this] {
        // Placed before it is activated, or the button would flash up where it was last.
        button->Get<Rect>()->position.y = m_y + above;
        button->SetActive(true);
        SlideTo(button, m_y).OnComplete(this, [this] { eventSystem->SetActive(true); });
    });
}

void CanvasManager::HideUi(Ref<Object> button) {
    eventSystem->SetActive(false);
    After(GameSeconds(0), [=, this] {
        button->Get<Rect>()->position.y = m_y;
        SlideTo(button, m_y + above).OnComplete(this, [=, this] {
            eventSystem->SetActive(true);
            // Comes only after the slide, or the button would vanish at once instead of sliding
            // out.
            button->SetActive(false);
        });
    });
}

void CanvasManager::CloseAll() {
    for (const auto& button : {m_callBack, m_callBack1}) button->SetActive(false);
}

}  // namespace police
