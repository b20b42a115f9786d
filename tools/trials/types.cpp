/*
 * Registers the component types of the trials with the engine's type list, all under the module
 * "game". A new component of this group needs its own Add line and the header that declares it.
 */
#include "trials/DebugLines.h"
#include "trials/EventListener.h"
#include "trials/TestComponents.h"
#include "trials/Toys.h"
#include "trials/createPoint.h"

namespace rooms {

// The using directive stays inside the function, so the names of police don't spill into rooms.
void trials(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    // The list is sorted by character code, capitals before small letters, which makes a missing
    // or doubled entry easy to spot.
    types.Add<BezierCurve>();
    types.Add<CWManager>();
    types.Add<CheckTrigger>();
    types.Add<ColliderCallBack>();
    types.Add<Controller>();
    types.Add<Customer>();
    types.Add<DataGenerator>();
    types.Add<DebugLines>();
    types.Add<DragDirection>();
    types.Add<EventListener>();
    types.Add<GameInstanceManager>();
    types.Add<HeMaC>();
    types.Add<LookAtNormalTest>();
    types.Add<MediatorManager>();
    types.Add<MoveToDestination>();
    types.Add<NewBehaviourScript>();
    types.Add<ObstacleData>();
    types.Add<PathGoal>();
    types.Add<Peg>();
    types.Add<PegLoop>();
    types.Add<PointOfRed>();
    types.Add<TestPause>();
    types.Add<Traveller>();
    types.Add<createPoint>();
    types.Add<listMeshTest>();
    types.Add<teshmeshcre>();
    types.Add<testChildcount>();
    types.Add<testUVmesh>();
    types.Add<testclickds>();
    types.Add<testclosth>();
    types.Add<testclothsee>();
    types.Add<testforce>();
    types.Add<testlined>();
    types.Add<testlogi>();
    types.Add<testmentry>();
    types.Add<testnav>();
    types.Add<testrescol>();
}

}  // namespace rooms
