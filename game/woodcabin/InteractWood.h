#pragma once

#include "parts/Singleton.h"

namespace police {

class BaseFurniture;
class CameraWood;
class OverlayWood;

// The kinds of furniture: microwave, oven safe, fridge, toy box, curtain, rubbish, medicine box, rice cooker, bookcase,
// wardrobe.
enum class FurnitureType { WeiBoLu, KaoXiang, BingXiang, WanJuXiang, ChuangLian, LaJi, YaoXiang, DianFanBao, ShuGui, YiGui };

enum class WoodHouseState { idle, busy, gameOver, None };    // idle: the whole room is seen and waits for a tap

// The hippo's cabin, where something is lost. The child taps a piece of furniture, flies to it, opens it, and flies back
// when nothing was in it.
class InteractWood : public Singleton<InteractWood> {
public:
    bool isGameOver = false;                             // no more hints
    Ref<CameraWood> cameraWood;
    Ref<OverlayWood> uiControl;
    Ref<Object> zhuoZi;                                  // table below the microwave or oven, which sets its height
    std::vector<Ref<BaseFurniture>> furnitureScrite;     // the furniture chosen for this game
    WoodHouseState State = WoodHouseState::idle;
    bool isOnMoveCamera = false;                         // the camera flies to a piece or back: the button can't lead back

    void AddGameobj(Ref<Object> obj);
    Ref<Object> GetTrans(FurnitureType type);
    void PlayTips();                                     // sparkles on a piece that may hide something, in view if possible

    void OnClickFurniture(FurnitureType type, std::function<void()> complete);    // flies there, then calls `complete`
    void OnButtonClick();                                // the corner button: back from a piece, or out of the cabin
    void ReturnMain(bool IsNeedCallBack);                // false: taps stay disabled until a call with true
    void HideObjs(const std::string& nameIndex, bool isActi);    // hides or shows the furniture at a place, "0" to "4"
    void GetCameraByIndex(FurnitureType type, std::function<void()> complete);    // first pans if that piece is at the edge

    void ShutRoom();                                     // busy until OpenRoom
    void OpenRoom(float seconds);                        // idle after that time; a later ShutRoom or OpenRoom cancels this

    // Delays a call that belongs to the visit of a piece. The corner button cancels it. 0 seconds: the next frame.
    void UntilReturn(Thing* owner, float seconds, std::function<void()> call);

    static std::string GetFurnitureName(FurnitureType type);        // name of its camera view
    static std::string GetEvenFurnitureName(FurnitureType type);    // its name in the statistics
    float GetCameraMoveTime(FurnitureType type) const;              // seconds
    std::string soundName() const;                                  // the voice that says what is lost

    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<InteractWood>& type);

private:
    void ChangeCameraState(FurnitureType type);
    float tipsTime = 3;                                  // seconds without a touch; the next hint comes at 8
    std::vector<CallId> untilReturn;
    CallId opening{};
};

}  // namespace police
