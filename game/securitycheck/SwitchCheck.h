#pragma once

#include "touch/InputBases.h"

namespace police {

class TeacherCheck;

// The lever of the belt. When the child has pulled it to the right a little, it swings over by itself.
class SwitchCheck : public BaseDragDirection {
public:
    Event<> TurnOnComplete;
    Ref<Object> scale;                       // the lever: turns about its foot, grows when held
    Ref<Object> switchButton;                // the part that shakes as a hint
    float rotaSpeed = 1;                     // degrees per degree of the finger around its foot
    bool isStart = false;                    // the suitcases are there

    static Ref<SwitchCheck> Instance() { return Find<SwitchCheck>(); }
    void Tips();                             // shakes, as a hint

    void OnFirstFrame() override;
    void OnFrame() override;                 // the right mouse button shows the hint
    static void Describe(Type<SwitchCheck>& type);

protected:
    void DragBegin(Ref<Object> pressed) override;
    void DragOver() override;
    void Direction(BaseDragDiretionEnum way) override;

private:
    void Turn(float degrees);
    Vec3 FromFoot(Vec3 otherwise) const;     // finger position; `otherwise` if off the lever
    Routine Open();

    bool isEnd = false;
    float time_ = 0, totalAngel = 0;
    Vec3 oldPos{0}, newPos{0};
};

}  // namespace police
