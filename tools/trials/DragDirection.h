#pragma once

#include "parts/Singleton.h"

namespace police {

// A tracing game: a finger leads a figure along a path, which consists of many small nodes. In each frame, the figure can move
// only to a node that is at most 0.3 away from its last node. Distances are measured between local positions, so the nodes,
// the figure and the corners must share one coordinate space.
class DragDirection : public Component {
public:
    Ref<Object> Player;                  // the figure; it needs a collider and the tag "Player"
    Ref<Object> Parent;                  // parent object of the nodes
    std::shared_ptr<Template> node;      // template of a node; it needs a BoxCollider and the tag "Player"
    // Nine corners of the path. The path begins with a straight piece from the eighth corner to the ninth, and then leads from
    // the first corner to the seventh, which is the goal.
    std::vector<Ref<Object>> m_intervalObj;
    float m_width = 0.2f;                // width of the area along the path that reacts to a finger
    float m_interVal = 0.1f;             // the goal is reached when the figure is nearer than this
    float m_test = 0.03f;                // distance by which the figure shakes as a hint, while nobody touches it
    std::function<void()> m_callBack;    // called once, when the figure reaches the goal

    void OnitialScene(std::function<void()> m_callBack) { this->m_callBack = std::move(m_callBack); }
    void SetInteveralPath();

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<DragDirection>& type);

private:
    void AddNodes(Vec3 from, Vec3 way, float length, float widening = 1);
    Ref<Object> UnderFinger() const;     // the node or figure under the finger; during a drag, only a near node
    void Lead();
    bool IsThere();
    void HintAfter(float seconds);

    std::vector<Ref<Object>> path;
    Ref<Object> lastNode;
    Vec3 m_originScale{1};
    CallId hint = 0;
};

}  // namespace police
