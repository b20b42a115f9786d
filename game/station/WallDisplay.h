#pragma once

#include "memory/CaseState.h"
#include "touch/InputBases.h"
#include "view/Camera.h"
#include "view/Glow.h"
#include "view/Particles.h"

namespace police {

class ClickPhone;
class DialogPhone;

// A building on the wall display. A tap chooses the case that happened there.
class ChooseCasePhone : public BaseClick {
public:
    CaseType caseType = CaseType::Steal;
    Ref<Object> map, dialogPosi;               // map is the building's model, dialogPosi the place of the speech bubble
    std::shared_ptr<Texture> colorTexture;     // the building's texture while it is chosen; null: no change
    Ref<DialogPhone> dialogPhone;

    // Moves the building forward, enlarges it, and then calls `complete`. If isClick is true, the building first shrinks, like
    // a pressed button.
    void Scale(bool isClick, std::function<void()> complete);
    void ShowBack();                           // shows the building half a second after the call
    void ReturnOrigin();                       // moves the building back to its place on the map

    void OnFirstFrame() override;
    static void Describe(Type<ChooseCasePhone>& type);

protected:
    void OnClick() override;

private:
    void PopOut(std::function<void()> complete);
    Ref<Object> clickScale;                    // position and scale of the building while it is chosen
    Ref<MeshRenderer> render;
    std::shared_ptr<Texture> originTexture;
    Vec3 mapOldPosi{0};
    bool isScale = false;
};

// On the main camera of the phone room: moves it between the desk and the wall display.
class CameraPhone : public Component {
public:
    Ref<Object> mapPoint, originPoint;         // mapPoint is at the wall display, originPoint at the desk
    Ref<Camera> defaultAddCamera, maxCamera;   // other cameras that move with the main one; may be null
    Ref<ClickPhone> clickPhone;

    void MoveToMap();
    void ReturnOrigin();
    void MoveAddCamera(Ref<Object> tar, float time, float delay);

    void OnFirstFrame() override;
    static void Describe(Type<CameraPhone>& type);
};

// The display on the wall of the phone room. It shows a map of the city, on which the child can choose a case.
class MapControlPhone : public BaseClick {
public:
    Event<> OnClickMap;
    Ref<Glow> glowEffect;                      // the bright rim around buildings that can be tapped
    Ref<Object> backGround, effectObj;         // effectObj is visible while the child can choose a case
    Ref<ParticleSystem> effectTips, openEffect;    // play when the display is switched on; may be null
    Ref<DialogPhone> dialog;
    std::vector<Ref<ChooseCasePhone>> choose;

    // isClick() returns whether the display was ever switched on, also in earlier runs of the game. If so, the map is visible
    // as soon as the scene opens. SetClick() saves that the display was switched on.
    static bool isClick();
    static void SetClick();

    void ShowBack();                           // switches the display on
    void ShowDialog();      // lets the child choose a case; if the telephone has chosen one, starts its call
    void OnShowDialog();    // ends the choice: hides `effectObj` and the bright rims
    void ReturnOrigin();    // ends the choice, and moves the buildings back to their places

    void OnFirstFrame() override;
    static void Describe(Type<MapControlPhone>& type);

protected:
    void OnClick() override;
};

// Shows sparkles over one random building of the wall display.
class MapTipsEffectPhone : public Component {
public:
    std::vector<Ref<Object>> map;              // the buildings
    std::vector<Ref<ParticleSystem>> tips;     // the sparkles of each building, in the order of `map`
    int nowIndex = 0;

    void Stop();
    void RandomShowMapTips();
    void AllHide();

    void OnFirstFrame() override { AllHide(); }
    static void Describe(Type<MapTipsEffectPhone>& type);
};

// Makes the officer point at the telephone when it first rings after the scene has opened, so that the child taps it.
class TeacherPhone : public Component {
public:
    bool isClickTeach = true;                  // true until the officer has pointed at the telephone
    Ref<Object> shouzhi;                       // a pointing hand; not used, always hidden

    void StartTeach();
    void EndTeach();

    void OnFirstFrame() override;
    static void Describe(Type<TeacherPhone>& type);
};

}  // namespace police
