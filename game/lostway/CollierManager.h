#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "view/Camera.h"

namespace police {

class ScanCameraManager;
class SubSceneManager;

// The events on the ride to the hedgehog's father. Fruit truck and jam have two places each; the way to the father passes one
// of them.
enum class ColliderType { 车厢1, 车厢2, 车舒缓1, 车舒缓2, 交通灯 };    // 2 x fruit truck, 2 x jam, traffic light
std::string NameOf(ColliderType type);

// A view of an event.
struct CameraNode {
    ColliderType m_collidertype{};
    Ref<Camera> m_camera;
    static void Describe(Type<CameraNode>& type);
};

// A component beside a CollidersTrigger that shows and hides the vehicles on the road there.
struct ICallBack {
    virtual ~ICallBack() = default;
    virtual void EngineCallBack() = 0;         // the event's game begins: hide them
    virtual void OnBeginCallBack() = 0;        // the child left the event early: show them again
};

// A trigger on the road: the officer's car starts an event there, once.
class CollidersTrigger : public Component, public ContactListener {
public:
    ColliderType m_collidertype{};

    void OnInitialized(std::function<void(ColliderType)> action) { m_colliderCallBack = std::move(action); }    // arms it
    void ClearRoad();                          // call when the event's game begins
    void ReturnInitialState();                 // the event can start again

    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<CollidersTrigger>& type);

private:
    std::function<void(ColliderType)> m_colliderCallBack;    // empty when it has started
};

// Runs the events of the ride. The child can't drive during an event's game, until it is won or the child leaves it.
class CollierManager : public Singleton<CollierManager> {
public:
    Ref<SubSceneManager> m_subScene;           // the thanks after a game
    Ref<ScanCameraManager> m_scanCamera;       // the views of each event
    std::vector<CameraNode> m_chooseCamera;    // more views, for scene authors
    std::vector<Ref<CollidersTrigger>> m_collider;    // by ColliderType; empty until the ride begins

    bool isEverythingOver = false;             // the child is leaving: a won game changes nothing any more
    bool isCarEventOver = false;               // all cars are parked: leaving doesn't bring the jam back
    bool isFruitEventOver = false;             // all fruit is loaded: leaving doesn't bring the crates back
    bool isFruitEnd = false, isBlockCar = false;    // fruit loaded, cars parked: the next button slides in at once
    ColliderType m_colliderType{};             // the event that began last
    Ref<Camera> m_talkCamera;                  // the view of the character who asks for help
    Ref<Object> o;                             // the event's game
    int m_hasFinshLevel = 0;                   // number of finished events, without the traffic light
    std::function<void()> m_callBack;          // hides the car, or brings it back

    void OnInitialCallBack() { Start(LoadResource()); }    // creates the triggers

    void SwitchManager(ColliderType m_type);   // begins an event
    void SwitchCarState() { SwitchManager(ColliderType::车厢1); }
    void SwitchSubCarState() { SwitchManager(ColliderType::车厢2); }
    void SwitchTrafficState() { SwitchManager(ColliderType::车舒缓1); }
    void SwitchSubTrafficState() { SwitchManager(ColliderType::车舒缓2); }
    void SwitchTrafficLightState() { SwitchManager(ColliderType::交通灯); }
    void CutCurrentState();                    // leaves the event; called by a button
    // A game is won: confetti, a fanfare and praise. Then calls handOver, unless the child is leaving.
    void Celebrate(Component& game, std::function<void()> handOver);

    void OnCreated() override;
    static void Describe(Type<CollierManager>& type);

private:
    struct RoadEvent;
    const RoadEvent& Now() const;
    bool IsTruck() const { return m_colliderType <= ColliderType::车厢2; }
    CollidersTrigger& Trigger() const { return *m_collider.at(size_t(m_colliderType)); }

    Routine LoadResource();
    Routine Meet();                            // truck and jam: from the trigger to the game
    void BringGame();
    void BringPanel();                         // the traffic light's game
    Ref<Object> MakeHidden(const char* game, Object* parent = nullptr);
    void Thank();                              // the game is won
    void Finish();
    void Undo();
};

}  // namespace police
