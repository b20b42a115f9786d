#pragma once

#include "woodcabin/BaseFurniture.h"

namespace police {

// The microwave: a button opens its door.
class WeiBoLuWood : public BaseFurniture {
public:
    Ref<Object> button, tipsObj;    // button: opens the door; tipsObj: a hint that points at the button
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<WeiBoLuWood>& type);

protected:
    void OnCompleteClick() override { Swing(DoorSound); }

private:
    static constexpr const char* DoorSound = "10020微波炉门打开";
    void OnClickButton();
    bool isDone = false;            // true: the button has been pressed
    float teachTime = 4;            // seconds without a press; at 7, a hint points at the button
};

}  // namespace police
