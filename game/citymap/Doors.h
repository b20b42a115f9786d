#pragma once

#include "touch/InputBases.h"

namespace police {

// Doors on the city map that open when the story of a case needs it. The map has one door of each class, so that code can find
// a door by its class.

// A door with two wings that slide apart or turn.
class DoorMap : public Component {
public:
    // left, right: the wings of the door.
    // end1: place of the left wing when the door is open. end2: place of the right wing when the door is open.
    Ref<Object> left, right, end1, end2;
    void openDoor();                        // opens at once, with the sound of the candy shop's door
    static void Describe(Type<DoorMap>& type);

protected:
    void Open(float after);
};
class BankDoorMap : public DoorMap {
public:
    void openDoor();                        // begins to open half a second after the call
    static void Describe(Type<BankDoorMap>& type) { type.Base<DoorMap>(); }
};

// A door that turns on its hinge.
class HingeMap : public Component {
public:
    Vec3 opened{0, -100, 0};                // local angles of the open door
    static void Describe(Type<HingeMap>& type) { type.Field("opened", &HingeMap::opened); }

protected:
    void Turn(float seconds);
};
class OpenDoor : public HingeMap {          // the door of the rabbit's house
public:
    void OpenTheDoor() { Turn(0.5f); }
    static void Describe(Type<OpenDoor>& type) { type.Base<HingeMap>(); }
};
class OpenHeMaDoor : public HingeMap {      // the door of the hippo's house
public:
    void OpenDoor();
    static void Describe(Type<OpenHeMaDoor>& type) { type.Base<HingeMap>(); }
};
class WoodHouseDoorMap : public HingeMap {
public:
    void OpenDoor() { Turn(1); }
    static void Describe(Type<WoodHouseDoorMap>& type) { type.Base<HingeMap>(); }
};

// A surveillance camera on a pole. A tap turns it away, the next tap back. It also turns while the rabbit talks about it.
class RotaMinitorMap : public BaseClick {
public:
    Vec3 away{0, 90, 0};                    // the camera's local angles when it is turned away
    void RotaMonitor();                     // turns the camera away
    void RestRota();                        // turns the camera back

    void OnFirstFrame() override;
    static void Describe(Type<RotaMinitorMap>& type);

protected:
    void OnClick() override;

private:
    void TurnTo(Vec3 angles);
    Vec3 oldRota{0};
    bool isRotaing = false, isAway = false;
};

}  // namespace police
