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
    Ref<Object> zhuoZi;                                  // the table below microwave and oven; its height is theirs
    std::vector<Ref<BaseFurniture>> furnitureScrite;     // what stands in the room on this visit
    WoodHouseState State = WoodHouseState::idle;
    bool isOnMoveCamera = false;                         // flies into a piece, or has just left one: no way back now

    void AddGameobj(Ref<Object> obj);
    Ref<Object> GetTrans(FurnitureType type);
    void PlayTips();                                     // sparkles on a piece that may hide something, in view if possible

    void OnClickFurniture(FurnitureType type, std::function<void()> complete);    // flies there
    void OnButtonClick();                                // the corner button: back from a piece, or out of the cabin
    void ReturnMain(bool IsNeedCallBack);                // false: the room stays shut until a second call
    void HideObjs(const std::string& nameIndex, bool isActi);    // the furniture at one place, when it is in the way
    void GetCameraByIndex(FurnitureType type, std::function<void()> complete);    // pans towards a piece at the edge

    void ShutRoom();                                     // it is busy until it is opened again
    void OpenRoom(float seconds);                        // idle after that time, unless it is shut or opened anew before

    // For what belongs to the visit of a piece: forgotten when the child goes back before. 0 seconds: the next frame.
    void UntilReturn(Thing* owner, float seconds, std::function<void()> call);

    static std::string GetFurnitureName(FurnitureType type);        // of the view of it
    static std::string GetEvenFurnitureName(FurnitureType type);    // for the parents' statistics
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
