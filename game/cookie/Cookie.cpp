#include "cookie/Cookie.h"

#include "soundtrack/SoundManager.h"
#include "view/Particles.h"

namespace police {

void Cookie::Describe(Type<Cookie>& type) {
    type.Field("type", &Cookie::type);
    type.Field("crumbs", &Cookie::crumbs);
    type.Needs("body", &Cookie::body);
    type.Needs("ice", &Cookie::ice);
}

void Cookie::OnCreated() {
    anim = Get<Animator>();
    glow = Get<Glow>();
}

Tween Cookie::Move(float duration, float delay, const std::string& landing) {
    isMoving = true;
    return MoveLocalTo(object, PlaceOf(piece->i, piece->j), duration).After(delay).OnComplete(this, [this, landing] {
        anim->SetTrigger("dropshake");
        if (!landing.empty()) Sounds().PlaySceneSound(landing);
        isMoving = false;
    });
}

void Cookie::Drop(float duration, float delay, const std::string& landing) {
    SetDropPosition();
    // Those that fall farther overtake the others: they pass in front.
    for (Ref<Object> part : {body, ice}) part->SetLocalPosition({0, 0, -0.03f * float(Board::Size - piece->j)});
    object->SetActive(false);
    Move(duration, delay, landing).OnStart(this, [this] { object->SetActive(true); });
}

void Cookie::Hightlight() {
    anim->SetBool("chosen", true);
    glow->SetEnabled(true);
}

void Cookie::Darken() { Tint(CookieDataManager::Instance()->dark); }

void Cookie::Resume() {
    Tint(nullptr);
    anim->SetBool("chosen", false);
    glow->SetEnabled(false);
}

void Cookie::Tint(const std::shared_ptr<Material>& material) {
    for (Ref<MeshRenderer> part : body->GetAllBelow<MeshRenderer>())
        if (material) part->materials = {material};
        else part->materials.clear();
}

void Cookie::CreateEffect(CookieEffectType prop) {
    if (std::exchange(shown, prop) == prop) return;
    DestroyDaoJu();
    dj = CookieDataManager::Instance()->GetEffectByType(prop, body.Get());
}

void Cookie::DestroyDaoJu() {
    if (dj) dj->Destroy();
}

void Cookie::HideIce() {
    if (!ice->ActiveSelf()) return;
    ice->SetActive(false);
    Place(&CookieDataManager::iceBreak, object->Position());
    Sounds().PlaySceneSound("CJ05_05糖果冰块碎");
}

void Cookie::BoomEffect() {
    if (piece && piece->isIceEffect) return HideIce();    // also when a second blast hits it
    body->SetActive(false);
    Place(&CookieDataManager::eaten, object->Position(), 0, {crumbs, crumbs, Colour()});
    Sounds().PlaySceneSound("CJ05_02糖果消除");
}

void CookieDataManager::Describe(Type<CookieDataManager>& type) {
    type.Needs("cookiesPfs", &CookieDataManager::cookiesPfs);
    type.Needs("effectsPfs", &CookieDataManager::effectsPfs);
    type.Needs("numberPfs", &CookieDataManager::numberPfs);
    type.Needs("line", &CookieDataManager::line);
    type.Needs("eaten", &CookieDataManager::eaten);
    type.Needs("iceBreak", &CookieDataManager::iceBreak);
    type.Needs("blast", &CookieDataManager::blast);
    type.Needs("bomb", &CookieDataManager::bomb);
    type.Needs("explosion", &CookieDataManager::explosion);
    type.Needs("trail", &CookieDataManager::trail);
    type.Needs("clues", &CookieDataManager::clues);
    type.Needs("clock", &CookieDataManager::clock);
    type.Needs("clockMark", &CookieDataManager::clockMark);
    type.Needs("dark", &CookieDataManager::dark);
    type.Field("star", &CookieDataManager::star);
}

std::shared_ptr<Template> CookieDataManager::GetCookiePfByType(CookieType type) const {
    for (const auto& cookie : cookiesPfs)
        if (cookie->root->Get<Cookie>()->type == type) return cookie;
    return nullptr;
}

Ref<Object> CookieDataManager::GetEffectByType(CookieEffectType type, Object* parent) const {
    return type == CookieEffectType::NoEfeect ? nullptr : effectsPfs.at(size_t(type) - 1)->Make(parent);
}

Ref<Object> Place(std::shared_ptr<Template> CookieDataManager::*effect, Vec3 at, float roll,
                  const std::vector<Colour>& sparks) {
    Ref<Object> made = ((*CookieDataManager::Instance()).*effect)->Make();
    made->SetPosition(at);
    if (roll != 0) made->SetEuler({0, 0, roll});
    if (Ref<ParticleSystem> particles = made->Get<ParticleSystem>()) {
        if (!sparks.empty()) particles->colours = sparks;
        particles->Play();    // not before it is in its place
    }
    return made;
}

}  // namespace police
