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
    Ref<Object> map, dialogPosi;               // the building's model; where the bubble opens
    std::shared_ptr<Texture> colorTexture;     // shown when chosen; missing: no change
    Ref<DialogPhone> dialogPhone;

    void Scale(bool isClick, std::function<void()> complete);    // pops out; then runs complete
    void ShowBack();
    void ReturnOrigin();

    void OnFirstFrame() override;
    static void Describe(Type<ChooseCasePhone>& type);

protected:
    void OnClick() override;

private:
    void PopOut(std::function<void()> complete);
    Ref<Object> clickScale;                    // place and size when it has popped out
    Ref<MeshRenderer> render;
    std::shared_ptr<Texture> originTexture;
    Vec3 mapOldPosi{0};
    bool isScale = false;
};

// The main camera of the phone room. Other cameras move with it.
class CameraPhone : public Component {
public:
    Ref<Object> mapPoint, originPoint;
    Ref<Camera> defaultAddCamera, maxCamera;
    Ref<ClickPhone> clickPhone;

    void MoveToMap();
    void ReturnOrigin();
    void MoveAddCamera(Ref<Object> tar, float time, float delay);

    void OnFirstFrame() override;
    static void Describe(Type<CameraPhone>& type);
};

// The display on the wall with the map of the city.
class MapControlPhone : public BaseClick {
public:
    Event<> OnClickMap;
    Ref<Glow> glowEffect;                      // on the scene's camera
    Ref<Object> backGround, effectObj;         // the lit map; effects shown while any case can be chosen
    Ref<ParticleSystem> effectTips, openEffect;
    Ref<DialogPhone> dialog;
    std::vector<Ref<ChooseCasePhone>> choose;

    // Whether the display has ever been switched on on this phone.
    static bool isClick();
    static void SetClick();

    void ShowBack();
    void ShowDialog();
    void OnShowDialog();
    void ReturnOrigin();

    void OnFirstFrame() override;
    static void Describe(Type<MapControlPhone>& type);

protected:
    void OnClick() override;
};

// Sparkles over single buildings.
class MapTipsEffectPhone : public Component {
public:
    std::vector<Ref<Object>> map;
    std::vector<Ref<ParticleSystem>> tips;     // in the order of the buildings
    int nowIndex = 0;

    void Stop();
    void RandomShowMapTips();
    void AllHide();

    void OnFirstFrame() override { AllHide(); }
    static void Describe(Type<MapTipsEffectPhone>& type);
};

// Once per visit, the officer shows that the ringing telephone can be tapped.
class TeacherPhone : public Component {
public:
    bool isClickTeach = true;
    Ref<Object> shouzhi;                       // a pointing finger

    void StartTeach();
    void EndTeach();

    void OnFirstFrame() override;
    static void Describe(Type<TeacherPhone>& type);
};

}  // namespace police
