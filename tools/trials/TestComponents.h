#pragma once

#include <set>

#include "physics/NavAgent.h"
#include "touch/InputBases.h"
#include "trials/teshmeshcre.h"
#include "view/Camera.h"

// Small components that each try out one thing.
namespace police {

// A tool that a child moves over an object. After touching three of the four objects "trigger1" to "trigger4", the watering
// can (喷壶) sets completePenHu to true, and the iron (熨斗) sets completeYunDou.
class CheckTrigger : public Component, public ContactListener {
public:
    inline static bool completePenHu = false, completeYunDou = false;
    void OnTriggerEnter(Collider& other) override;
    int Finished() const { return int(reached.size()); }

private:
    std::set<std::string> reached;
};

// Calls the function given to OnInitial once, when a collider enters the trigger on its object.
class ColliderCallBack : public Component, public ContactListener {
public:
    void OnInitial(std::function<void()> callback) { m_callback = std::move(callback); }
    void OnTriggerEnter(Collider&) override {
        if (auto call = std::exchange(m_callback, nullptr)) call();
    }

private:
    std::function<void()> m_callback;
};

// --- Meshes ---

class listMeshTest : public Component {          // logs the vertex colours of its object's mesh
public:
    void OnFirstFrame() override;
};

class LookAtNormalTest : public Component {      // draws the normals of its object's mesh
public:
    void OnFrame() override;
};

class testclosth : public Component {            // adds the outfit `trans` to the figure on its object, as separate meshes
public:
    Ref<Object> trans;
    void OnFirstFrame() override;
    static void Describe(Type<testclosth>& type) { type.Needs("trans", &testclosth::trans); }
};
class testrescol : public Component {            // puts a head on the figure on its object
public:
    Ref<Object> head;
    void OnFirstFrame() override;
    static void Describe(Type<testrescol>& type) { type.Needs("head", &testrescol::head); }
};
class testclothsee : public Component {          // combines its figure and the outfit `source` into one mesh
public:
    Ref<Object> source;
    static void AddSkinnedMeshFromModle(Ref<Object> target, Ref<Object> source, bool isAddCollider);
    void OnFirstFrame() override { AddSkinnedMeshFromModle(object, source, false); }
    static void Describe(Type<testclothsee>& type) { type.Needs("source", &testclothsee::source); }
};

// --- Lines ---

class testUVmesh : public Component {            // lays a ribbon through the points in `list`
public:
    std::vector<Vec3> list;
    void OnFirstFrame() override { Get<teshmeshcre>()->CreatepOint(list); }
    static void Describe(Type<testUVmesh>& type);
};

// Logs the point in which the line from `judge` to `judgeEnd` crosses the line from (0, 0, 0) to (1, 0, 1).
class testlined : public Component {
public:
    Vec3 judge{0}, judgeEnd{0};
    void OnFirstFrame() override;
    static void Describe(Type<testlined>& type);
};

// Places cubes along an S-shaped (logistic) curve.
class testlogi : public Component {
public:
    float Logistic_L = 1, Logistic_K = 1, Logistic_X0 = 0;    // L: highest value of the curve; K: steepness; X0: its middle
    Vec3 startPoint{0}, endPoint{0};
    std::shared_ptr<Template> cube;

    float Logistic(float x) const { return Logistic_L / (1 + std::exp(-Logistic_K * (x - Logistic_X0))); }
    // Returns points of the curve from `start` to `end`, on the ground; empty if start and end have the same x.
    std::vector<Vec3> Curve(Vec3 start, Vec3 end) const;

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<testlogi>& type);

private:
    static constexpr int Count = 100;
    std::vector<Ref<Object>> objList;
};

// --- Movement and touch ---

class testforce : public Component {             // accelerates its object along x
public:
    float a = 1;                                 // metres per second squared
    void OnFrame() override;
    static void Describe(Type<testforce>& type);

private:
    float velocity = 0;
};

class testnav : public Component {               // lets its object walk to the object `end`
public:
    Ref<Object> end;
    void OnFirstFrame() override { Get<NavAgent>()->Go(end->Position()); }
    static void Describe(Type<testnav>& type);
};

class testclickds : public BaseClick {           // during a touch, logs a message for each collider under the finger
public:
    Ref<Camera> camera;
    void OnFrame() override;
    static void Describe(Type<testclickds>& type);

protected:
    void OnClick() override { DebugBuild::Log(object->name); }
};

// --- Other tests ---

class testChildcount : public Component {        // shows that ChildCount includes destroyed children until the frame ends
public:
    void OnFirstFrame() override;
};

class testmentry : public Component {            // creates one object of each template
public:
    std::vector<std::shared_ptr<Template>> objs;
    void OnFirstFrame() override;
    static void Describe(Type<testmentry>& type) { type.Field("objs", &testmentry::objs); }
};

class TestPause : public Component {             // disables itself
public:
    void OnFirstFrame() override { SetEnabled(false); }
};

class NewBehaviourScript : public Component {    // creates two buttons that change the colour of the light
public:
    std::shared_ptr<Texture> greenLightMap, redLightMap;
    void OnFirstFrame() override;
    static void Describe(Type<NewBehaviourScript>& type);

private:
    void AddButton(Object& canvas, const char* name, float down, std::shared_ptr<Texture> map);
    static void Shine(const Texture& map);
};

// --- Types without behaviour so far ---

struct DataGenerator : Component {};
struct HeMaC : Component {};
struct MediatorManager : Component {};
struct MoveToDestination : Component {};
struct ObstacleData : Component {};
struct PointOfRed : Component {};
struct GameInstanceManager : Component {
    void OnInitialized() {}
    void OnInstance(int) {}
};
struct CWManager : Component {
    Ref<ColliderCallBack> m_callBack;
    static void Describe(Type<CWManager>& type) { type.Field("m_callBack", &CWManager::m_callBack); }
};
struct Message {
    Vec3 pos{0}, roate{0}, scale{0};
};
struct Point {                                   // a pair of places
    Ref<Object> x, y;
    static void Describe(Type<Point>& type);
};

}  // namespace police
