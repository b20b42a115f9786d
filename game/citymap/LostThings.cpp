#include "citymap/LostThings.h"

#include "citymap/Reporters.h"
#include "soundtrack/SoundManager.h"
#include "view/Renderers.h"

namespace police {

void ThoughtMap::Describe(Type<ThoughtMap>& type) { type.Needs("back", &ThoughtMap::back); }

void ThoughtMap::PopUp(const std::vector<Ref<Object>>& pictures) {
    for (Ref<Object> each : pictures) each->SetActive(true);
    back->SetActive(true);
    Vec3 place = back->Position();
    back->SetPosition(place - Vec3(0, 0.5f, 0));
    back->SetLocalScale(Vec3(0));
    MoveTo(back, place, 0.5f);
    ScaleTo(back, size, 0.5f);
    Sounds().PlaySceneSound("10004浮想框出现");
}

void ThoughtMap::Hide() {
    ScaleTo(back, Vec3(0), 0.3f).OnComplete(this, [this] { back->SetActive(false); });
}

void ThinkOfLostMap::Describe(Type<ThinkOfLostMap>& type) {
    type.Base<ThoughtMap>();
    type.Needs("lostObjs", &ThinkOfLostMap::lostObjs);
}

void ThinkOfLostMap::ShowClues() { PopUp({lostObjs.at(size_t(LostThingData::lostThingType))}); }
void ThinkOfLostMap::ShowLoseWay() { PopUp(lostObjs); }

void CluesMap::Describe(Type<CluesMap>& type) {
    type.Base<ThoughtMap>();
    type.Needs("cluesObjs", &CluesMap::cluesObjs);
}

void CluesMap::ShowClues() { PopUp({cluesObjs.at(size_t(object->GetAbove<NimsaMap>()->levelType))}); }

// --- Things that spring out ---

void SpawnLose::Describe(Type<SpawnLose>& type) {
    type.Field("m_time", &SpawnLose::m_time);
    type.Needs("m_storeList", &SpawnLose::m_storeList);
    type.Field("m_showThings", &SpawnLose::m_showThings);
}

// While the things fly past his face, they are small.
void SpawnLose::Show(Vec3 originPosition) {
    for (size_t i = 0; i < m_storeList.size(); i++) {
        Ref<Object> thing = m_storeList[i];
        if (i == m_showPosition.size()) m_showPosition.push_back(thing->Position());
        thing->SetPosition(originPosition);
        MoveTo(thing, m_showPosition[i], m_time / 2);
        ScaleTo(thing, Vec3(0.248f), m_time * 0.75f).With(Ease::BackOut).After(m_time / 4);
    }
}

void SpawnLose::Hide(Vec3 originPosition) {
    for (Ref<Object> thing : m_storeList) {
        MoveTo(thing, originPosition, m_time / 2).After(m_time / 2);
        ScaleTo(thing, Vec3(0), m_time).With(Ease::Linear);
    }
}

void SpawnLoseThings::Describe(Type<SpawnLoseThings>& type) {
    type.Base<SpawnLose>();
    type.Needs("bag", &SpawnLoseThings::bag);
    type.Needs("lid", &SpawnLoseThings::lid);
}

void SpawnLoseThings::ShowBag() {
    bag->SetActive(true);
    bag->SetLocalScale(Vec3(0));
    ScaleTo(bag, Vec3(1), m_time).With(Ease::BackOut);
}

void SpawnLoseThings::Show(Vec3 originPosition) {
    lid->SetActive(false);
    SpawnLose::Show(originPosition);
}

void SpawnLoseThings::Hide(Vec3 originPosition) {
    SpawnLose::Hide(originPosition);
    ScaleTo(bag, Vec3(0), m_time).With(Ease::Linear);
}

void SpawnLoseThings::OnFirstFrame() {
    CluesDataManage::SetClues();
    auto sprites = CluesDataManage::GetListSprite();
    for (size_t i = 0; i < sprites.size(); i++) m_storeList.at(i)->Get<SpriteRenderer>()->sprite = sprites[i];
}

}  // namespace police
