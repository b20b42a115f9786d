#include "citymap/roadTips.h"

#include "ui/Input.h"

namespace police {

void roadTips::Describe(Type<roadTips>& type) {
    type.Static("tipIsClick", &tipIsClick);
    type.Needs("endPosition", &roadTips::endPosition);
    type.Needs("road", &roadTips::road);
    type.Field("TwoPointDis", &roadTips::TwoPointDis);
    type.Field("totalPointCount", &roadTips::totalPointCount);
    type.Field("Tip2", &roadTips::Tip2);
    type.Field("isFindRoadIsEnd", &roadTips::isFindRoadIsEnd);
}

void roadTips::OnFirstFrame() { totalPointCount += 2; }    // the first two places lie under the car

void roadTips::OnFrame() {
    if (input.KeyPressed("rightbutton")) Ask();
    if (!input.Pressed() || !isFindRoadIsEnd) return;
    for (Ref<Object> piece : trail) piece->Destroy();
    trail.clear();
}

void roadTips::Ask() {
    if (!tipIsClick) return;
    if (Ref<Object> hint = std::exchange(Tip2, nullptr)) hint->SetActive(false);
    if (!trail.empty()) return;
    DebugBuild::Log("Begin find road");
    isFindRoadIsEnd = false;
    Make(object->Position());
    Start(getRoad());
}

Ref<Object> roadTips::Make(Vec3 place) {
    Ref<Object> piece = road->Make();
    piece->tag = "roadTips";
    piece->SetPosition(place);
    trail.push_back(piece);
    return piece;
}

Routine roadTips::getRoad() {
    Ref<Object> ghost = trail.front();
    Ref<NavAgent> agent = ghost->Get<NavAgent>();
    agent->Go(endPosition->Position());
    std::vector<Vec3> places{ghost->Position()};    // the first one is where it set off
    size_t next = 2;
    while (int(next) < totalPointCount && glm::distance(ghost->Position(), endPosition->Position()) >= 1.5f) {
        co_await NextFrame();
        if (glm::distance(ghost->Position(), places.back()) <= TwoPointDis) continue;
        places.push_back(ghost->Position());
        if (places.size() < next + 2) continue;
        const Vec3 from = places[next] + Vec3(0, 0.5f, 0), to = places[next + 1];
        Make(places[next])->SetRotation(LookRotation(to - from));
        next++;
    }
    agent->Stop();
    DebugBuild::Log(std::to_string(next));
    isFindRoadIsEnd = true;
}

}  // namespace police
