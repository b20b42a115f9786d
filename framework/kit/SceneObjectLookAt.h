#pragma once

#include "view/Camera.h"

namespace quillo {

using namespace engine;

// Turns a head or another object towards a target or the pointer, within limits. The rest rotation is the one in which the
// object looks straight ahead.
class SceneObjectLookAt : public Component {
public:
    Ref<Object> pivot;                      // the object that turns
    Ref<Object> referenceTransform;         // object whose z axis is straight ahead and y axis is up; null: the world's axes
    bool useCustomOriginRotation = false;   // false: the rest rotation is that of `pivot` on creation
    Vec3 customOriginRotation{0};           // rest rotation relative to the parent, degrees
    Ref<Object> target;                     // the object to look at; null: the pointer
    Ref<Camera> mouseCamera;                // camera that converts the pointer to a point in the scene; null: the main camera
    float turnSpeed = 0.4f;                 // fraction of the remaining angle to turn in each frame, 0 to 1
    float maxHorizontalAngle = 60;          // degrees: 60 allows 30 to each side; 0: no limit
    float maxVerticalAngle = 60;            // degrees: 60 allows 30 up and 30 down; 0: no limit

    // Sets the rest rotation relative to the world, in degrees.
    void SetOriginRotation(Vec3 rotationEuler) { _originRotation = FromEuler(rotationEuler); }
    // Sets the rest rotation relative to the parent of `pivot`, in degrees.
    void SetOriginRotationLocal(Vec3 rotationEuler);

    void OnCreated() override;
    void OnLateFrame() override;
    static void Describe(Type<SceneObjectLookAt>& type);

private:
    Vec3 _upVector{0, 1, 0}, _forwardVector{0, 0, 1}, _rightVector{1, 0, 0};
    Quat _originRotation{1, 0, 0, 0};
};

}  // namespace quillo
