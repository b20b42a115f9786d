#pragma once

#include "parts/Singleton.h"

// Things that come and go by the clock. For scene data: code says the same with After.
namespace police::timed {

// Hides its object at the start and shows it after a while.
class Delay : public Component {
public:
    float delayTime = 1;
    void OnFirstFrame() override {
        object->SetActive(false);
        After(GameSeconds(delayTime), [this] { object->SetActive(true); });
    }
    static void Describe(Type<Delay>& type) { type.Field("delayTime", &Delay::delayTime); }
};

// The same for its first child, once or each time that it is shown itself.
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

class Destroy : public Component {
public:
    float lifetime = 2;
    void OnCreated() override { object->Destroy(GameSeconds(lifetime)); }
    static void Describe(Type<Destroy>& type) { type.Field("lifetime", &Destroy::lifetime); }
};

}  // namespace police::timed
