#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

// The camera of the security check. It moves from the belt to the scanner's screen, and in the end to the place where the thief
// is caught.
class CameraCheck : public Singleton<CameraCheck> {
public:
    Event<> moveComplete;                    // raised when the camera has reached the scanner's screen
    // Disabled cameras: this camera takes over their position, rotation and field of view. `endPoint` looks at the scanner's
    // screen, and `catchPoint` at the place where the thief is caught.
    Ref<Camera> endPoint, catchPoint;

    void MoveTo(Ref<Camera> target, float time, std::function<void()> complete = nullptr);
    void Move2Catch() { MoveTo(catchPoint, 0); }

    void OnCreated() override;
    void OnFirstFrame() override;
    static void Describe(Type<CameraCheck>& type);

private:
    // Returns the field of view to use on this screen: larger if the screen is narrower than 16:9, to keep the visible width.
    float Widened(float fieldOfView) const;
};

}  // namespace police
