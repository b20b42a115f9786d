#pragma once

#include "parts/Singleton.h"

namespace police {

// A game of tracing: a path of many small nodes, along which a finger leads a figure. It takes no node that is further than
// 0.3 away; all places are those in the space that nodes, figure and corners share.
class DragDirection : public Component {
public:
    Ref<Object> Player;                  // the figure
    Ref<Object> Parent;                  // of the nodes
    std::shared_ptr<Template> node;      // with a BoxCollider, and tagged "Player" as all that a finger can take up
    std::vector<Ref<Object>> m_intervalObj;    // nine corners: the path's pieces lie between them, the seventh is the goal
    float m_width = 0.2f;                // of the path, for fingers
    float m_interVal = 0.1f;             // from the goal: there
    float m_test = 10;                   // degrees that the figure sways when nobody leads it
    std::function<void()> m_callBack;    // once, at the goal

    void OnitialScene(std::function<void()> m_callBack) { this->m_callBack = std::move(m_callBack); }
    void SetInteveralPath();

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<DragDirection>& type);

private:
    void AddNodes(Vec3 from, Vec3 way, float length);
    Ref<Object> UnderFinger() const;     // a node or the figure; while it leads that, only the next nodes count
    void Lead();
    bool IsThere();
    void HintAfter(float seconds);

    std::vector<Ref<Object>> path;
    Ref<Object> lastNode;
    Vec3 m_originScale{1};
    CallId hint = 0;
};

}  // namespace police
