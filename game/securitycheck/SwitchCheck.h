#pragma once

#include "touch/InputBases.h"

namespace police {

class TeacherCheck;

// The lever of the belt. Pulled to the right by a finger, it swings over by itself.
class SwitchCheck : public BaseDragDirection {
public:
    Event<> TurnOnComplete;
    Ref<Object> scale;                       // the lever: turns about its foot, and grows in the hand
    Ref<Object> switchButton;                // what shakes of it
    float rotaSpeed = 1;                     // degrees for one that the finger has gone round its foot
    bool isStart = false;                    // the suitcases are there

    static Ref<SwitchCheck> Instance() { return Find<SwitchCheck>(); }
    void Tips();                             // shakes, as a hint

    void OnFirstFrame() override;
    void OnFrame() override;                 // the mouse's second button asks for the hint
    static void Describe(Type<SwitchCheck>& type);

protected:
    void DragBegin(Ref<Object> pressed) override;
    void DragOver() override;
    void Direction(BaseDragDiretionEnum way) override;

private:
    void Turn(float degrees);
    Vec3 FromFoot(Vec3 otherwise) const;     // to where the finger is
    Routine Open();

    bool isEnd = false;
    float time_ = 0, totalAngel = 0;
    Vec3 oldPos{0}, newPos{0};
};

}  // namespace police
