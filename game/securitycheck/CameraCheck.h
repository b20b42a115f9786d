#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

// The camera of the security check: at the belt, before the scanner's screen, and where the thief is caught.
class CameraCheck : public Singleton<CameraCheck> {
public:
    Event<> moveComplete;                    // it is before the screen
    Ref<Camera> endPoint, catchPoint;        // stand there to be copied

    void MoveTo(Ref<Camera> target, float time, std::function<void()> complete = nullptr);
    void Move2Catch() { MoveTo(catchPoint, 0); }

    void OnCreated() override;
    void OnFirstFrame() override;
    static void Describe(Type<CameraCheck>& type);

private:
    // Tablets are less wide than phones. They see as much from side to side, and more above and below.
    float Widened(float fieldOfView) const;
};

}  // namespace police
