#include "cookie/CluesBox.h"

#include <algorithm>

#include "cookie/CookieController.h"
#include "memory/LeagueTotal.h"
#include "parts/SceneLoader.h"
#include "soundtrack/SoundManager.h"

namespace police {
namespace {

constexpr const char* Page = "场景时长-糖果店丢钥匙案页面";

std::string LevelMessage() { return LeagueTotal::LevelMessage(int(CreateIce::levelType())); }

}  // namespace

// --- A box ---

void BoxIndex::Describe(Type<BoxIndex>& type) {
    type.Base<BaseClick>();
    type.Needs("ice", &BoxIndex::ice);
    type.Needs("sprite", &BoxIndex::sprite);
    type.Needs("IceSprites", &BoxIndex::IceSprites);
    type.Needs("effect", &BoxIndex::effect);
    type.Needs("dianZhuiEffect", &BoxIndex::dianZhuiEffect);
    type.Needs("boomEffect", &BoxIndex::boomEffect);
    type.Needs("boxEffect", &BoxIndex::boxEffect);
    type.Needs("BaoXiangEffect", &BoxIndex::BaoXiangEffect);
    type.Needs("clue", &BoxIndex::clue);
    type.Field("clueSize", &BoxIndex::clueSize);
    type.Field("nowCount", &BoxIndex::nowCount);
    type.Field("isOpen", &BoxIndex::isOpen);
}

void BoxIndex::OnFirstFrame() {
    BaseClick::OnFirstFrame();
    anima = Get<Animator>();
}

bool BoxIndex::isComplete() const { return nowCount >= CluesBox::cookieCount / 3; }

void BoxIndex::OnCookieMove() {
    effect->Play();
    Crack();
    if (!isComplete()) return;
    ice->SetActive(false);
    boomEffect->Play();
    Sounds().PlaySceneSound("CJ05_07线索箱冰块完全碎裂");
    CluesBox::Instance()->HideIceSprite();
}

void BoxIndex::Crack() {
    const int cracks = std::min(nowCount, 2);
    if (std::exchange(nowSpriteIndex, cracks) == cracks) return;
    sprite->sprite = IceSprites.at(size_t(cracks) - 1);
    dianZhuiEffect->Play();
    Sounds().PlaySceneSound("CJ05_06线索箱冰块裂痕");
}

void BoxIndex::PlayBoxEffect() {
    DebugBuild::Log("yidong");
    boxEffect->Play();
}

void BoxIndex::Shake(float delay) {
    After(GameSeconds(delay), [this] {
        if (isOpen) return;
        anima->SetTrigger("shake");
        Sounds().PlaySceneSound("CJ06_06长时间未操作物品抖动提示");
    });
}

void BoxIndex::OnClick() {
    if (CluesBox::Instance()->isBoxMoveOver && !isOpen) Open();
}

void BoxIndex::Open() {
    isOpen = true;
    anima->SetTrigger("click");
    Sounds().PlaySceneSound("CJ05_12线索箱打开");
    After(RealSeconds(0.5), [this] { BaoXiangEffect->Play(); });
    After(RealSeconds(1), [this] { MoveSprite(); });
}

// The contents rise out of the box.
void BoxIndex::MoveSprite() {
    Ref<Object> found = clue->Make();
    found->SetPosition(object->Position() - Vec3(0, 0, 1));
    found->SetLayerOfAll(DefaultAdd);
    found->SetLocalScale(Vec3(0));
    // It is seen at once, because the voice already says so.
    ScaleTo(found, Vec3(clueSize), 1).With(Ease::CubicOut);
    MoveTo(found, found->Position() + Vec3(0, 2, 0), 1).With(Ease::CubicOut).OnComplete(this, [found] {
        CluesBox::Instance()->Collect(found);
    });
    CluesBox::Instance()->OnBoxClick();
}

// --- All three ---

void CluesBox::Describe(Type<CluesBox>& type) {
    type.Needs("boxIndexes", &CluesBox::boxIndexes);
    type.Needs("endPoint", &CluesBox::endPoint);
    type.Needs("ring", &CluesBox::ring);
    type.Needs("tavikCookie", &CluesBox::tavikCookie);
    type.Field("cluseSprite", &CluesBox::cluseSprite);
    type.Field("nowCount", &CluesBox::nowCount);
    type.Field("clickBoxCount", &CluesBox::clickBoxCount);
    type.Field("isBoxMoveOver", &CluesBox::isBoxMoveOver);
    type.Method<&CluesBox::Init>("Init");
}

void CluesBox::OnCreated() {
    Singleton::OnCreated();
    CookieMemory::oldLevel = CreateIce::levelType();
    LeagueTotal::SendEvent("zqmpl008", LevelMessage());
    LeagueTotal::SendTotalTimeBegin(Page);
}

void CluesBox::OnDestroyed() {
    LeagueTotal::SendTotalTimeEnd(Page);
    Singleton::OnDestroyed();
}

void CluesBox::Check(const Bite& bite) {
    if (CookieController::Instance()->isGameOver || bite.type != CookieType::ClueBox || bite.cookies.empty()) return;
    const Piece& middle = *bite.cookies[bite.cookies.size() / 2];
    // Cookies eaten at the same moment fly together.
    if (iceCount == 0) After(RealSeconds(0.2), [this, from = Cookie::PlaceOf(middle.i, middle.j)] { Send(from); });
    iceCount += int(bite.cookies.size());
}

void CluesBox::Send(Vec3 from) {
    int eaten = std::exchange(iceCount, 0);
    auto box = std::ranges::find_if(boxIndexes, [](Ref<BoxIndex> one) { return !one->isComplete(); });
    if (eaten < 3 || box == boxIndexes.end()) return;
    (*box)->nowCount += eaten;
    Ref<Object> flying = Place(&CookieDataManager::clues, from - Vec3(0, 0, 1));
    Sounds().PlaySceneSound("CJ05_08发光粒子飞出");
    MoveTo(flying, (*box)->ice->Position(), 1).OnComplete(this, [flying, target = *box] {
        target->OnCookieMove();
        flying->Destroy(GameSeconds(0.5));
    });
}

bool CluesBox::isComplete() const {
    const auto frozen = std::ranges::count_if(boxIndexes, [](Ref<BoxIndex> box) { return !box->isComplete(); });
    return frozen == 0 || (frozen == 1 && iceCount >= 3);    // those that will fly in a moment count, too
}

void CluesBox::HideIceSprite() {
    if (++nowCount < 3) return;
    DebugBuild::Log("成功打碎所有冰块宝箱");
    LeagueTotal::SendEvent("zqmpl009", LevelMessage());
    LeagueTotal::SendEvent("zqmpl010", LevelMessage());
    CreateIce::SetLevel(true);
    CookieController::Instance()->isGameOver = true;
    Sounds().PlaySceneSound("CJ05_10彩带散落");
}

void CluesBox::Init() {
    for (size_t i = 0; i < boxIndexes.size(); i++) ScaleTo(boxIndexes[i]->object, Vec3(2), 0.6f).After(0.3f * float(i));
}

void CluesBox::DoMove2EndPoint() {
    CookieController::Instance()->Darken(true);
    for (size_t i = 0; i < boxIndexes.size(); i++) {
        Ref<Object> box = boxIndexes[i]->object;
        box->SetLayerOfAll(DefaultAdd);
        MoveTo(box, endPoint.at(i)->Position(), 1);
        RotateTo(box, endPoint[i]->Rotation(), 1);
        ScaleTo(box, endPoint[i]->LocalScale(), 1);
    }
    Sounds().PlaySceneSound("CJ05_11线索箱飞到界面中心");
    After(RealSeconds(1), [this] {
        for (Ref<BoxIndex> box : boxIndexes) box->PlayBoxEffect();
        isBoxMoveOver = true;
        ShakeUI();
    });
}

void CluesBox::ShakeUI() {
    const size_t count = boxIndexes.size();
    for (size_t i = 0; i < count; i++) boxIndexes[count - 1 - i]->Shake(float(i));    // from the right
    shaking = delays.Every(this, GameSeconds(6), GameSeconds(3), [this] { RandomShake(); });
}

void CluesBox::RandomShake() {
    std::vector<Ref<BoxIndex>> closed = boxIndexes;
    std::erase_if(closed, [](Ref<BoxIndex> box) { return box->isOpen; });
    if (!closed.empty()) closed[size_t(chance.Range(0, int(closed.size())))]->Shake(0);
}

void CluesBox::OnBoxClick() {
    if (++clickBoxCount < 3) return;
    delays.Cancel(shaking);
    tavikCookie->Cheer();
    After(GameSeconds(Sounds().PlayVoice("03005")->Length() + 0.5f), [] {
        DebugBuild::Log("点击打开三个宝箱");
        SceneLoader::Instance().LoadScene("大场景");
    });
}

void CluesBox::Collect(Ref<Object> key) {
    keys.push_back(key);
    if (keys.size() < boxIndexes.size()) return;
    for (Ref<Object> each : keys) {
        MoveTo(each, ring->Position(), 0.5f);
        ScaleTo(each, each->LocalScale() * 0.7f, 0.5f).OnComplete(this, [each] { each->Destroy(); });
    }
    ring->SetLayerOfAll(DefaultAdd);
    const Vec3 size = ring->LocalScale();
    ring->SetLocalScale(Vec3(0));
    ScaleTo(ring, size, 0.6f).With(Ease::BackOut).After(0.35f).OnStart(this, [this] { ring->SetActive(true); });
}

}  // namespace police
