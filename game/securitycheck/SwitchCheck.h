#pragma once

#include "touch/InputBases.h"

namespace police {

class TeacherCheck;

// The lever that starts the luggage belt. After a pull of 20 degrees to the right, it swings the rest of the way by itself.
class SwitchCheck : public BaseDragDirection {
public:
    Event<> TurnOnComplete;                  // raised when the lever has swung all the way
    Ref<Object> scale;                       // the lever, which turns about its foot and grows when held
    Ref<Object> switchButton;                // the part that shakes as a hint
    // Degrees that the lever turns when the finger moves by 1 degree around the lever's foot.
    float rotaSpeed = 1;
    bool isStart = false;                    // true: the suitcases are on the belt, so the lever can be pulled

    static Ref<SwitchCheck> Instance() { return Find<SwitchCheck>(); }
    void Tips();                             // shakes the lever, as a hint

    void OnFirstFrame() override;
    void OnFrame() override;                 // on a computer, the right mouse button calls Tips()
    static void Describe(Type<SwitchCheck>& type);

protected:
    void DragBegin(Ref<Object> pressed) override;
    void DragOver() override;
    void Direction(BaseDragDiretionEnum way) override;

private:
    void Turn(float degrees);
    // Returns the vector from the lever's foot to the finger, or `otherwise` if the finger isn't on the lever.
    Vec3 FromFoot(Vec3 otherwise) const;
    Routine Open();

    bool isEnd = false;
    float time_ = 0, totalAngel = 0;
    Vec3 oldPos{0}, newPos{0};
};

}  // namespace police
