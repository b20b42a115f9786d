#pragma once

#include "parts/Singleton.h"

namespace police {

class BaseFurniture;
class CameraWood;
class OverlayWood;

// The kinds of furniture: microwave, oven, fridge, toy box, curtain, rubbish, medicine box, rice cooker, bookcase, wardrobe.
enum class FurnitureType { WeiBoLu, KaoXiang, BingXiang, WanJuXiang, ChuangLian, LaJi, YaoXiang, DianFanBao, ShuGui, YiGui };

enum class WoodHouseState { idle, busy, gameOver, None };    // idle: furniture can be tapped

// The hippo's cabin, where something is lost. When the child taps a piece of furniture, the camera flies to this piece, and the
// child opens the piece. If the piece is empty, the camera flies back.
class InteractWood : public Singleton<InteractWood> {
public:
    bool isGameOver = false;                             // true: the lost thing has been found
    Ref<CameraWood> cameraWood;
    Ref<OverlayWood> uiControl;
    Ref<Object> zhuoZi;    // table below the microwave or oven; its height depends on which of them is there
    std::vector<Ref<BaseFurniture>> furnitureScrite;     // the pieces of furniture that were chosen for this round
    WoodHouseState State = WoodHouseState::idle;
    bool isOnMoveCamera = false;    // true: the camera is flying to a piece of furniture, or back to the room

    void AddGameobj(Ref<Object> obj);                    // adds a piece of furniture to this round
    // Returns the piece of furniture of this type. If this round has none, logs an error and returns the cabin's object.
    Ref<Object> GetTrans(FurnitureType type);
    void PlayTips();    // shows sparkles on a random piece that may still hide the lost thing; if possible, on one in view

    // Flies the camera to the piece of furniture of this type, then calls `complete`.
    void OnClickFurniture(FurnitureType type, std::function<void()> complete);
    void OnButtonClick();    // called when the corner button is tapped: leads back from a piece, or out of the cabin
    void ReturnMain(bool IsNeedCallBack);    // flies back to the room; true: furniture accepts taps again
    // The room has five places for furniture. nameIndex: the name of a place, such as "3".
    void HideObjs(const std::string& nameIndex, bool isActi);    // shows (true) or hides the furniture at a place
    // Turns the camera towards the piece of this type if that piece is near the screen's edge. Then calls `complete`.
    void GetCameraByIndex(FurnitureType type, std::function<void()> complete);

    void ShutRoom();                                     // taps on furniture are ignored until OpenRoom()
    void OpenRoom(float seconds);    // accepts taps again after `seconds`, unless ShutRoom() or OpenRoom() is called first

    // Calls `call` after `seconds` (0: in the next frame), unless the child first returns to the room with the corner button.
    void UntilReturn(Thing* owner, float seconds, std::function<void()> call);

    static std::string GetFurnitureName(FurnitureType type);        // name of the camera view of this furniture
    static std::string GetEvenFurnitureName(FurnitureType type);    // name of this furniture in the statistics
    float GetCameraMoveTime(FurnitureType type) const;              // seconds that the camera needs to reach this furniture
    std::string soundName() const;                                  // name of the voice clip that says what is lost

    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<InteractWood>& type);

private:
    void ChangeCameraState(FurnitureType type);
    float tipsTime = 3;                                  // seconds without a touch; at 8, a piece sparkles as a hint
    std::vector<CallId> untilReturn;
    CallId opening{};
};

}  // namespace police
