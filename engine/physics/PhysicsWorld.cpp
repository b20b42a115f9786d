/*
 * Mirrors the colliders into Bullet, which only detects overlaps here and moves nothing, and tells
 * ContactListeners about contacts. Add gives a collider its body, but Place puts it into Bullet's
 * world later, when PlaceAll runs before a query. At Moment::Contacts, TellContacts compares the
 * pairs that touch now with those of its previous run, and derives enter, stay and exit from the
 * difference. Carriers decide which colliders belong together and which pairs count.
 */
#include "physics/PhysicsWorld.h"

#include <algorithm>

#include "data/Glb.h"
#include "data/Resources.h"
#include "physics/Start.h"
#include "world/World.h"

namespace engine {
namespace {

// Only colliders of a Rigidbody (Carried) cause contacts: scenery never touches scenery. Each collider has an explicit group
// and mask, because by default Bullet finds no contacts between colliders that code moves and those that stand still.
enum Group { Standing = 1, Carried = 2 };

// Splits a matrix into rotation and scale. If it is mirrored, scale.x is negative.
void Decompose(const Mat4& matrix, Quat& turn, Vec3& scale) {
    glm::mat3 axes(matrix);
    for (int i = 0; i < 3; i++) {
        scale[i] = std::max(glm::length(axes[i]), 1e-4f);    // an object of size 0 has no rotation
        axes[i] = axes[i] / scale[i];
    }
    // A rotation cannot mirror, so one axis is flipped and the sign moves into the scale. A
    // mirroring in y also ends up in scale.x, with a turn that makes up for it.
    if (glm::determinant(axes) < 0) axes[0] = -axes[0], scale.x = -scale.x;
    turn = glm::quat_cast(axes);
    turn = glm::dot(turn, turn) > 0.5f ? glm::normalize(turn) : Quat(1, 0, 0, 0);
}

}  // namespace

PhysicsWorld& Physics() {
    static PhysicsWorld& physics = *new PhysicsWorld;    // colliders may outlive static objects
    return physics;
}

namespace {

// Returns null if no node has the mesh. The indices of each primitive count from its own first
// point, so they are resolved before the next primitive is read; a point shared by two triangles
// appears twice in the result.
std::shared_ptr<Asset> ReadCollisionMesh(const std::string& file, const std::string& part) {
    auto glb = Glb::Open(file);
    const Data& node = glb->NodeWithMesh(part);
    if (node.IsNull()) return nullptr;
    std::vector<Vec3> corners;
    for (const Data& piece : glb->json["meshes"][size_t(node["mesh"].Integer())]["primitives"].Items()) {
        std::vector<Vec3> points = glb->Points(piece["attributes"]["POSITION"].Integer());
        for (uint32_t corner : glb->Triangles(piece["indices"].Integer())) corners.push_back(points.at(corner));
    }
    return std::make_shared<CollisionMesh>(corners);
}

}  // namespace

void StartPhysics() {
    resources.Reads<CollisionMesh>(".glb", ReadCollisionMesh);
    world.At(Moment::Contacts, [] { Physics().TellContacts(); });
}

// --- Colliders ---

void PhysicsWorld::Add(Collider& collider) {
    collider.body = std::make_unique<Collider::Body>();
    // Numbers are not reused: a collider that is removed and added again gets a new one, so
    // contacts recorded earlier no longer match it.
    collider.body->number = ++count;
    collider.body->object.setUserPointer(&collider);
    collider.body->object.setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT);
    colliders.push_back(&collider);
}

void PhysicsWorld::Remove(Collider& collider) {
    if (!collider.body) return;
    // Bullet holds a plain pointer to the object, so it must let go before the body is destroyed.
    // A collider that was not placed yet, or has no shape, has no handle.
    if (collider.body->object.getBroadphaseHandle()) bullet.removeCollisionObject(&collider.body->object);
    std::erase(colliders, &collider);
    collider.body = nullptr;
}

void PhysicsWorld::Carry(Object& object, bool on) {
    if (on) carriers.insert(&object);
    else carriers.erase(&object);
    for (Collider* collider : colliders) {
        Collider::Body& body = *collider->body;
        if (body.carrier != &object && !collider->object->IsBelow(object)) continue;
        // No body may keep pointing to an object that has stopped carrying. The next Place looks
        // up the carrier again and adds the collider with the matching group.
        body.carrier = nullptr;
        body.changed = true;
    }
}

// Returns the nearest carrier, starting with the object itself, or null. If a car and its wheel
// both carry, the wheel's colliders belong to the wheel.
Object* PhysicsWorld::CarrierOf(Object* object) const {
    while (object && !carriers.count(object)) object = object->Parent();
    return object;
}

void PhysicsWorld::Place(Collider& collider) {
    Collider::Body& body = *collider.body;
    Object& object = *collider.object;
    if (!body.changed && body.moves == object.Moves()) return;
    body.moves = object.Moves();

    Quat turn;
    Vec3 scale;
    Decompose(object.Matrix(), turn, scale);
    Object* carrier = carriers.empty() ? nullptr : CarrierOf(&object);
    // Tolerates rounding, which varies as an object turns: at scale 2, changes up to 0.0002 are
    // ignored. The comparison is with the scale of the current shape, so slow growth adds up until
    // the shape is rebuilt.
    bool resized = glm::any(glm::greaterThan(glm::abs(scale - body.scale), glm::abs(scale) * 1e-4f));
    // The exchange has to come first: after a true operand, || would skip it and `changed` would
    // stay set.
    bool anew = std::exchange(body.changed, false) || resized || carrier != body.carrier;
    if (anew) {
        // Bullet takes group and mask only when an object is added, and the old shape is freed
        // below, so the object leaves the world first.
        if (body.object.getBroadphaseHandle()) bullet.removeCollisionObject(&body.object);
        body.scale = scale;
        body.carrier = carrier;
        body.shape = collider.Shape(scale);
        body.object.setCollisionShape(body.shape.get());
    }
    if (!body.shape) return;
    Vec3 at = object.ToWorld(collider.centre);
    body.object.setWorldTransform(btTransform({turn.x, turn.y, turn.z, turn.w}, ToBullet(at)));
    // A moved object needs its bounding box updated, or the broad phase would look for it in the
    // old place; adding computes the box anyway. Two Standing objects never pair, as group 1 is
    // not in mask 2.
    if (!anew) bullet.updateSingleAabb(&body.object);
    else bullet.addCollisionObject(&body.object, carrier ? Carried : Standing, carrier ? Standing | Carried : Carried);
}

void PhysicsWorld::PlaceAll() {
    for (Collider* collider : colliders) Place(*collider);
}

// --- Contacts ---

namespace {

template <class Call>
void Tell(Object& object, Collider& other, Call call) {
    // Tested before each listener, since the previous one may have destroyed the other collider.
    Ref<Collider> still = &other;
    for (size_t i = 0; still && i < object.Components().size(); i++) {    // by index: a listener may add components
        auto* listener = dynamic_cast<ContactListener*>(object.Components()[i].get());
        if (!listener) continue;
        try {
            call(*listener, other);
        } catch (const std::exception& exception) {
            ReportFault(object.Components()[i].get(), "a contact", exception);
        }
    }
}

}  // namespace

bool PhysicsWorld::Contact::IsValid() const {
    auto is = [](const Ref<Collider>& collider, uint64_t number) {
        return collider && collider->body && collider->body->number == number;
    };
    // Colliders that have come under the same carrier, or have both lost theirs, no longer count
    // as a contact.
    return is(one, first) && is(other, second) && one->body->carrier != other->body->carrier;
}

void PhysicsWorld::FindContacts() {
    PlaceAll();
    // The broad phase pairs overlapping boxes, then the dispatcher computes contact points for
    // those pairs. A manifold may exist while the shapes are still apart, hence the distance check
    // below.
    pairs.calculateOverlappingPairs(&dispatcher);
    dispatcher.dispatchAllCollisionPairs(pairs.getOverlappingPairCache(), bullet.getDispatchInfo(), &dispatcher);
    for (int i = 0; i < dispatcher.getNumManifolds(); i++) {
        const btPersistentManifold& near = *dispatcher.getManifoldByIndexInternal(i);
        bool touch = false;    // otherwise they are only close
        for (int k = 0; k < near.getNumContacts(); k++) touch |= near.getContactPoint(k).getDistance() <= 0;
        if (!touch) continue;
        auto one = static_cast<Collider*>(near.getBody0()->getUserPointer());
        auto other = static_cast<Collider*>(near.getBody1()->getUserPointer());
        if (one->body->carrier == other->body->carrier) continue;
        // Bullet may report a pair either way round. With the lower number first, 7 and 3 are
        // stored as 3 and 7 each time, and the searches in TellContacts find the pair again.
        if (one->body->number > other->body->number) std::swap(one, other);
        touching.push_back({one->body->number, other->body->number, one, other, one->isTrigger || other->isTrigger});
    }
    // TellContacts searches this list by bisection, now and, once swapped into `before`, in its
    // next run.
    std::sort(touching.begin(), touching.end());
}

void PhysicsWorld::TellContacts() {
    std::swap(touching, before);
    touching.clear();
    if (!carriers.empty()) FindContacts();

    // Tells both sides, each time first the collider's own object and then its carrier, if that is
    // another object. The carrier is read before the call because a listener may change it.
    auto tell = [](const Contact& contact, auto call) {
        for (auto [self, other] : {std::pair(contact.one, contact.other), std::pair(contact.other, contact.one)}) {
            if (!contact.IsValid()) return;    // a listener has disabled or destroyed one
            Object* carrier = self->body->carrier;
            Tell(*self->object, *other, call);
            if (carrier && carrier != self->object && contact.IsValid()) Tell(*carrier, *other, call);
        }
    };
    // A trigger pair that touches in runs 5 and 6 gets Enter in 5, Stay in 6 and Exit in 7; other
    // pairs get only Enter. Add and Remove leave both lists alone, so listeners may enable or
    // disable colliders during these loops.
    for (const Contact& contact : touching) {
        bool known = std::binary_search(before.begin(), before.end(), contact);
        if (!contact.trigger) {
            if (!known) tell(contact, [](ContactListener& l, Collider& other) { l.OnCollisionEnter(other); });
        } else if (known) tell(contact, [](ContactListener& l, Collider& other) { l.OnTriggerStay(other); });
        else tell(contact, [](ContactListener& l, Collider& other) { l.OnTriggerEnter(other); });
    }
    for (const Contact& contact : before)
        if (contact.trigger && !std::binary_search(touching.begin(), touching.end(), contact))
            tell(contact, [](ContactListener& l, Collider& other) { l.OnTriggerExit(other); });
}

}  // namespace engine
