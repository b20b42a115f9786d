/*
 * Lays a path of small touchable nodes between the corners and lets a finger pull the figure along
 * it. A press chooses the starting object in `lastNode`; while the finger is held, Lead looks for
 * a near node in each frame, moves the figure there and makes it the new `lastNode`. The goal is
 * tested before each step and after each move. A repeating timer shakes the figure when no step
 * has happened for a while.
 */
#include "trials/DragDirection.h"

#include "parts/Screens.h"
#include "ui/Input.h"
#include "world/Tween.h"

namespace police {

void DragDirection::Describe(Type<DragDirection>& type) {
    type.Needs("Player", &DragDirection::Player);
    type.Needs("Parent", &DragDirection::Parent);
    type.Needs("node", &DragDirection::node);
    type.Needs("m_intervalObj", &DragDirection::m_intervalObj);
    type.Field("m_width", &DragDirection::m_width);
    type.Field("m_interVal", &DragDirection::m_interVal);
    type.Field("m_test", &DragDirection::m_test);
}

void DragDirection::OnFirstFrame() {
    SetInteveralPath();
    m_originScale = Player->LocalScale();
    HintAfter(0.1f);
}

// --- The path ---

void DragDirection::SetInteveralPath() {
    path.clear();
    // The path stays empty, and OnFrame then ignores the finger.
    if (m_intervalObj.size() < 9) return DebugBuild::LogError(object->name + ": a path needs nine corners");
    std::vector<Vec3> w;
    for (const Ref<Object>& corner : m_intervalObj) w.push_back(corner->LocalPosition());
    const Vec3 right{1, 0, 0}, up{0, 1, 0};
    AddNodes(w[0], -up, w[0].y - w[1].y, 1.2f);
    AddNodes(w[1], right, w[2].x - w[1].x);
    // Starts at the lower end. The direction of a piece doesn't matter, since nodes are found by
    // touch and distance, but its length must be positive.
    AddNodes(w[4], up, w[3].y - w[4].y, 1.2f);
    AddNodes(w[4], -right, w[4].x - w[5].x);
    AddNodes(w[6], up, w[5].y - w[6].y);
    AddNodes(w[8], -right, w[8].x - w[7].x);
}

void DragDirection::AddNodes(Vec3 from, Vec3 way, float length, float widening) {
    constexpr float Step = 0.02f;
    // A length of 0.11 gives count = 6, so seven nodes, the last at 0.12.
    const int count = int(length / Step) + 1;    // the last node is a little beyond the end
    for (int i = 0; i <= count; i++) {
        Ref<Object> made = path.emplace_back(node->Make(Parent.Get()));
        made->SetLocalPosition(from + way * (Step * float(i)));
        Ref<BoxCollider> touched = made->Get<BoxCollider>();
        // Thin along the path, wide across it.
        touched->size = way.x == 0 ? Vec3(m_width * widening, Step, m_width) : Vec3(Step, m_width, m_width);
        touched->Changed();
    }
}

// --- The finger ---

Ref<Object> DragDirection::UnderFinger() const {
    constexpr float Reach = 0.3f;
    for (const RayHit& hit : RaycastAll(SimpleCameraManager::Instance()->m_uiCamera->RayThrough(input.Pointer()))) {
        const Ref<Object> touched = hit.collider->object;
        if (touched->tag != "Player") continue;
        // `lastNode` can be null at a press, so the distance is not checked here.
        if (input.Pressed()) return touched;
        // The figure covers nodes, so it is skipped during a drag to find those behind it.
        if (touched != Player && glm::distance(touched->LocalPosition(), lastNode->LocalPosition()) <= Reach) return touched;
    }
    return nullptr;
}

void DragDirection::OnFrame() {
    if (path.empty()) return;
    if (input.Pressed()) lastNode = UnderFinger();
    if (input.Held() && lastNode) Lead();
}

bool DragDirection::IsThere() {
    if (glm::distance(Player->LocalPosition(), m_intervalObj.at(6)->LocalPosition()) >= m_interVal) return false;
    // Cleared before the call, so it runs once. The result stays true at the goal, which stops
    // Lead.
    if (auto call = std::exchange(m_callBack, nullptr)) call();
    return true;
}

void DragDirection::Lead() {
    if (IsThere()) return;
    const Ref<Object> currentNode = UnderFinger();
    if (!currentNode) return;
    lastNode = currentNode;
    // Ends the previous move and scaling, which would compete with the new ones.
    StopTweens(Player.Get());
    if (currentNode != Player)
        MoveTo(Player, currentNode->Position(), 0.1f).With(Ease::Linear).For(Player.Get()).OnComplete(this, [this] { IsThere(); });
    Player->SetLocalScale(m_originScale * 1.2f);
    ScaleTo(Player, m_originScale, 0.1f).After(0.2f).For(Player.Get());
    HintAfter(3);
}

void DragDirection::HintAfter(float seconds) {
    // Keeps a single timer pending: each step of the figure postpones the hint.
    delays.Cancel(hint);
    hint = After(GameSeconds(seconds), [this] {
        ShakeMove(Player, {m_test, m_test, 0}, 0.5f);
        HintAfter(3.4f);
    });
}

}  // namespace police
