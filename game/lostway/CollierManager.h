#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "view/Camera.h"

namespace police {

class ScanCameraManager;
class SubSceneManager;

// The events on the ride in the lost-way case, where the officer drives a little hedgehog to his father. Each has a game.
// Fruit truck and traffic jam have two possible places each; in a ride, only the one on the way to the father is used.
enum class ColliderType { 车厢1, 车厢2, 车舒缓1, 车舒缓2, 交通灯 };    // 2 x truck, 2 x traffic jam, traffic light
std::string NameOf(ColliderType type);

// A camera that shows an event.
struct CameraNode {
    ColliderType m_collidertype{};
    Ref<Camera> m_camera;
    static void Describe(Type<CameraNode>& type);
};

// Interface of components that show and hide the vehicles and effects near a CollidersTrigger. The component must be on the
// trigger's object.
struct ICallBack {
    virtual ~ICallBack() = default;
    virtual void EngineCallBack() = 0;         // hides vehicles and effects; called when the event's game begins
    virtual void OnBeginCallBack() = 0;        // shows vehicles and effects; called when the child leaves the game early
};

// A trigger on the road. Starts an event when the officer's car enters it for the first time.
class CollidersTrigger : public Component, public ContactListener {
public:
    ColliderType m_collidertype{};

    // Sets the function that starts the event.
    void OnInitialized(std::function<void(ColliderType)> action) { m_colliderCallBack = std::move(action); }
    void ClearRoad();                          // hides vehicles and effects near the trigger; call when the event's game begins
    void ReturnInitialState();                 // shows vehicles and effects, and lets the event start again

    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<CollidersTrigger>& type);

private:
    std::function<void(ColliderType)> m_colliderCallBack;    // starts the event; empty once it has begun
};

// Runs the events of the ride. During an event, the child can't drive.
class CollierManager : public Singleton<CollierManager> {
public:
    Ref<SubSceneManager> m_subScene;           // plays the talk after a won game
    Ref<ScanCameraManager> m_scanCamera;       // the views of each event
    std::vector<CameraNode> m_chooseCamera;    // not used by the game
    std::vector<Ref<CollidersTrigger>> m_collider;    // the triggers, by ColliderType; empty until the ride begins

    bool isEverythingOver = false;             // true while the child is leaving an event: a win no longer counts
    bool isCarEventOver = false;               // true: all cars are parked; the jam is over even if the child leaves
    bool isFruitEventOver = false;             // true: all fruit is loaded; the event is over even if the child leaves
    // `isFruitEnd` is true after the fruit truck's event, `isBlockCar` after the traffic jam. CanvasManager then shows its next
    // button without delay, and sets the variable to false.
    bool isFruitEnd = false, isBlockCar = false;
    ColliderType m_colliderType{};             // the event that began last
    Ref<Camera> m_talkCamera;                  // shows the character who asks for help
    Ref<Object> o;                             // the game of the current event
    int m_hasFinshLevel = 0;                   // number of finished events, not counting the traffic light
    std::function<void()> m_callBack;          // set by GloabalManage, but never called

    void OnInitialCallBack();                  // creates the triggers, and what stands on the road there

    void SwitchManager(ColliderType m_type);   // begins an event
    void SwitchCarState() { SwitchManager(ColliderType::车厢1); }
    void SwitchSubCarState() { SwitchManager(ColliderType::车厢2); }
    void SwitchTrafficState() { SwitchManager(ColliderType::车舒缓1); }
    void SwitchSubTrafficState() { SwitchManager(ColliderType::车舒缓2); }
    void SwitchTrafficLightState() { SwitchManager(ColliderType::交通灯); }
    void CutCurrentState();                    // leaves the current event; called by a button
    // Celebrates a won game with confetti, a fanfare and praise. Then calls handOver, unless the child is leaving the event.
    void Celebrate(Component& game, std::function<void()> handOver);

    static void Describe(Type<CollierManager>& type);

private:
    struct RoadEvent;
    const RoadEvent& Now() const;
    bool IsTruck() const { return m_colliderType <= ColliderType::车厢2; }
    CollidersTrigger& Trigger() const { return *m_collider.at(size_t(m_colliderType)); }

    Routine Meet();                            // truck and traffic jam only: shows who asks for help, then starts the game
    void BringGame();
    void BringPanel();                         // starts the traffic light's game
    Ref<Object> MakeHidden(const char* game, Object* parent = nullptr);
    void Thank();                              // truck and traffic jam only: plays the talk after the won game
    void Finish();
    void Undo();
};

}  // namespace police
