#pragma once

#include "parts/Singleton.h"

// Components that show or destroy objects after a time. They are for scene files; C++ code calls `After()` instead.
namespace police::timed {

// Hides its object at the start and shows it after delayTime seconds.
class Delay : public Component {
public:
    float delayTime = 1;
    void OnFirstFrame() override {
        object->SetActive(false);
        After(GameSeconds(delayTime), [this] { object->SetActive(true); });
    }
    static void Describe(Type<Delay>& type) { type.Field("delayTime", &Delay::delayTime); }
};

// Hides the first child of its object and shows it after delayTime seconds. If isReset is true, this is repeated each time the
// object is enabled.
class DelayToEnable : public Component {
public:
    float delayTime = 1;
    bool isReset = false;
    void OnFirstFrame() override { if (!isReset) Hide(); }
    void OnEnabled() override { if (isReset) Hide(); }
    static void Describe(Type<DelayToEnable>& type) {
        type.Field("delayTime", &DelayToEnable::delayTime);
        type.Field("isReset", &DelayToEnable::isReset);
    }

private:
    void Hide() {
        object->Child(0)->SetActive(false);
        delays.Cancel(showing);
        showing = After(GameSeconds(delayTime), [this] { object->Child(0)->SetActive(true); });
    }
    CallId showing = 0;
};

// Destroys its object after `lifetime` seconds.
class Destroy : public Component {
public:
    float lifetime = 2;
    void OnCreated() override { object->Destroy(GameSeconds(lifetime)); }
    static void Describe(Type<Destroy>& type) { type.Field("lifetime", &Destroy::lifetime); }
};

}  // namespace police::timed
