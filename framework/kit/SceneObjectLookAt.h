#pragma once

#include "view/Camera.h"

namespace quillo {

using namespace engine;

// Turns a head, or anything else, towards a target or the pointer, as far as its neck allows.
class SceneObjectLookAt : public Component {
public:
    Ref<Object> pivot;                      // what is turned
    Ref<Object> referenceTransform;         // its axes say where ahead, up and right are; missing: the world's
    bool useCustomOriginRotation = false;   // else it rests as it stands when it is created
    Vec3 customOriginRotation{0};           // how it rests within its parent, degrees
    Ref<Object> target;                     // missing: the pointer
    Ref<Camera> mouseCamera;                // that the pointer is seen through; missing: the main one
    float turnSpeed = 0.4f;                 // share of the way that it turns in a frame, 0 to 1
    float maxHorizontalAngle = 60;          // degrees from side to side; 0: all around
    float maxVerticalAngle = 60;            // from top to bottom

    void SetOriginRotation(Vec3 rotationEuler) { _originRotation = FromEuler(rotationEuler); }
    void SetOriginRotationLocal(Vec3 rotationEuler);

    void OnCreated() override;
    void OnLateFrame() override;
    static void Describe(Type<SceneObjectLookAt>& type);

private:
    Vec3 _upVector{0, 1, 0}, _forwardVector{0, 0, 1}, _rightVector{1, 0, 0};
    Quat _originRotation{1, 0, 0, 0};
};

}  // namespace quillo
