#pragma once

#include "woodcabin/BaseFurniture.h"
#include "woodcabin/Turning.h"
#include "woodcabin/ZipperPath.h"

namespace police {

class ZipperAnimaWood;

// The wardrobe, a tent of cloth with two zippers. The lost thing may hang behind either of them.
class YiGuiWood : public BaseFurniture {
public:
    bool isOnDragZipper = false;                                     // true: a finger is pulling a zipper

    // Shows the lost thing if the zipper in front of it is open far enough. Call in each frame until the zipper is fully open.
    // name: the name of the zipper's object; precentage: how far the zipper is open, 0 to 1.
    void OnDragZipper(const std::string& name, float precentage);

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<YiGuiWood>& type);

protected:
    void OnClick() override { FlyHere("0"); }

private:
    void Tips();
    std::vector<Ref<ZipperAnimaWood>> zippers;
    bool isCompleteLeft = false, isCompleteRight = false;
    float time = 0;                          // seconds without a pull; at 8, a zipper shines as a hint
};

// The pull of a zipper: the part that the finger drags. The pull follows the finger along the zipper's path, in the opening
// direction only.
class DragZipperWood : public Component {
public:
    Event<> DragBegin, EndDrag;
    Ref<Object> meshCollider;                // touch area; its parent object grows during the drag
    std::vector<Ref<Object>> movePath;       // the points of the zipper's path, from closed to open
    float speed = 1;                         // metres that the pull moves for each metre of the finger
    float CurrentPrecentage = 0;             // how far the zipper is open, 0 to 1

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<DragZipperWood>& type);

private:
    void OnBeginDrag();
    void OnDrag();
    void Hold(bool on);
    Vec3 FingerPlace() const;                // position of the finger in world space, at the pull's depth

    ZipperPath path;                         // in world space
    MovingSound sound{"10027打开衣柜"};
    Vec2 oldMousePosi{0};
    Vec3 oldPlace{0};
    bool isDraging = false;
};

// The cloth that a zipper opens. The object's name tells the side: 左拉链 (left), 右拉链 (right).
class ZipperAnimaWood : public Component {
public:
    Ref<Object> lightEffect;                 // shines at the pull, as a hint
    Ref<DragZipperWood> dragZipper;
    bool isComplete = false;                 // true: the cloth is fully open

    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<ZipperAnimaWood>& type);

private:
    Ref<YiGuiWood> yiGui;
};

}  // namespace police
