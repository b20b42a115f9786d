#pragma once

#include "cookie/Board.h"
#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "view/Glow.h"
#include "view/Renderers.h"
#include "world/Tween.h"

namespace police {

// A visible cookie on the tray. The tray's cells are one metre wide.
class Cookie : public Component {
public:
    CookieType type{};
    Colour crumbs;                       // colour of its crumbs
    Ref<Object> body, ice;
    PiecePtr piece;
    bool isMoving = false;               // falling: cannot be touched

    static Vec3 PlaceOf(int i, int j) { return {0.49f + float(i), 0.13f + float(j), 0}; }
    Tween Move(float duration, float delay, const std::string& landing = "");    // to its cell; `landing`: a sound
    void Drop(float duration, float delay, const std::string& landing);          // to its cell, from above the tray
    void SetPosition() { object->SetLocalPosition(PlaceOf(piece->i, piece->j)); }
    void SetDropPosition() { object->SetLocalPosition(PlaceOf(piece->i, 6)); }    // above the tray

    void Shake() { anim->SetTrigger("shake"); }
    void Hightlight();
    void Darken();
    void Resume();
    void CreateEffect(CookieEffectType prop);    // shows this prop instead of any other
    void DestroyDaoJu();
    void HideIce();
    void BoomEffect();                   // bursts; its object is removed later

    void OnCreated() override;
    static void Describe(Type<Cookie>& type);

private:
    void Tint(const std::shared_ptr<Material>& material);
    Ref<Animator> anim;
    Ref<Glow> glow;
    Ref<Object> dj;
    CookieEffectType shown{};
};

// Templates for what the game creates while it runs.
class CookieDataManager : public Singleton<CookieDataManager> {
public:
    std::vector<std::shared_ptr<Template>> cookiesPfs;    // one of each type
    std::vector<std::shared_ptr<Template>> effectsPfs;    // the props by CookieEffectType, from AddTime on
    std::vector<std::shared_ptr<Template>> numberPfs;     // by the number that they show
    std::shared_ptr<Template> line, eaten, iceBreak, blast, bomb, explosion, trail, clues, clock, clockMark;
    std::shared_ptr<Template> star;                       // for a fulfilled wish, where customers are fed
    std::shared_ptr<Material> dark;                       // of cookies that don't fit the chain

    std::shared_ptr<Template> GetCookiePfByType(CookieType type) const;
    Ref<Object> GetEffectByType(CookieEffectType type, Object* parent) const;    // null for NoEfeect
    static void Describe(Type<CookieDataManager>& type);
};

// Creates an object from one of these templates: Place(&CookieDataManager::bomb, {3, 0, -1}). `roll` is in degrees; `sparks`
// replaces the colours of its particles.
Ref<Object> Place(std::shared_ptr<Template> CookieDataManager::*effect, Vec3 at, float roll = 0,
                  const std::vector<Colour>& sparks = {});

}  // namespace police
