#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "view/Camera.h"

namespace police {

class ScanCameraManager;
class SubSceneManager;

// What can happen on the ride to the hedgehog's father. The first two are one and the same event at two places of the town,
// and so are the next two: the way to the father passes one of each.
enum class ColliderType { 车厢1, 车厢2, 车舒缓1, 车舒缓2, 交通灯 };    // the fruit truck, the jam, the traffic light
std::string NameOf(ColliderType type);

// A view of an event.
struct CameraNode {
    ColliderType m_collidertype{};
    Ref<Camera> m_camera;
    static void Describe(Type<CameraNode>& type);
};

// On the object of a road trigger: what stands on the road there.
struct ICallBack {
    virtual ~ICallBack() = default;
    virtual void EngineCallBack() = 0;         // the event takes over the road: hide it
    virtual void OnBeginCallBack() = 0;        // the child left the event, and will come again: show it
};

// A place on the road where the officer's car sets off an event, once.
class CollidersTrigger : public Component, public ContactListener {
public:
    ColliderType m_collidertype{};

    void OnInitialized(std::function<void(ColliderType)> action) { m_colliderCallBack = std::move(action); }    // arms it
    void ClearRoad();                          // the event's game comes
    void ReturnInitialState();                 // the event can come again

    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<CollidersTrigger>& type);

private:
    std::function<void(ColliderType)> m_colliderCallBack;    // empty once it has been set off
};

// Runs the events of the ride: takes the car and the camera away from the child, brings in the event's own game, and gives
// them back when it is over, or when the child has had enough of it.
class CollierManager : public Singleton<CollierManager> {
public:
    Ref<SubSceneManager> m_subScene;           // the thanks after a game
    Ref<ScanCameraManager> m_scanCamera;       // the views of each event
    std::vector<CameraNode> m_chooseCamera;    // further ones, for who builds the scene
    std::vector<Ref<CollidersTrigger>> m_collider;    // by ColliderType, once the ride has begun

    bool isEverythingOver = false;             // the child is leaving: games do not hand over any more
    bool isCarEventOver = false;               // all cars are parked, and all fruit is loaded,
    bool isFruitEventOver = false;             //   but the games still celebrate
    bool isFruitEnd = false, isBlockCar = false;    // the next button comes without delay
    ColliderType m_colliderType{};             // of the event that began last
    Ref<Camera> m_talkCamera;                  // the view on whoever asks for help there
    Ref<Object> o;                             // its game
    int m_hasFinshLevel = 0;                   // events of truck and jam that are over
    std::function<void()> m_callBack;          // takes the car away, or brings it back

    void OnInitialCallBack() { Start(LoadResource()); }    // sets the triggers out

    void SwitchManager(ColliderType m_type);   // begins an event
    void SwitchCarState() { SwitchManager(ColliderType::车厢1); }
    void SwitchSubCarState() { SwitchManager(ColliderType::车厢2); }
    void SwitchTrafficState() { SwitchManager(ColliderType::车舒缓1); }
    void SwitchSubTrafficState() { SwitchManager(ColliderType::车舒缓2); }
    void SwitchTrafficLightState() { SwitchManager(ColliderType::交通灯); }
    void CutCurrentState();                    // leaves it; bound to the button
    // Its game is won: confetti, a fanfare and praise. Then comes `handOver`, unless the child is leaving.
    void Celebrate(Component& game, std::function<void()> handOver);

    void OnCreated() override;
    static void Describe(Type<CollierManager>& type);

private:
    struct RoadEvent;
    const RoadEvent& Now() const;
    bool IsTruck() const { return m_colliderType <= ColliderType::车厢2; }
    CollidersTrigger& Trigger() const { return *m_collider.at(size_t(m_colliderType)); }

    Routine LoadResource();
    Routine Meet();                            // up to the game of truck and jam
    void BringGame();
    void BringPanel();                         // of the traffic light
    Ref<Object> MakeHidden(const char* game, Object* parent = nullptr);
    void Thank();                              // the game is won
    void Finish();
    void Undo();
};

}  // namespace police
