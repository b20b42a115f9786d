#pragma once

#include "cookie/Board.h"
#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "view/Glow.h"
#include "view/Renderers.h"
#include "world/Tween.h"

namespace police {

// A visible cookie on the tray. The tray's cells are one metre wide.
// A cookie may carry a prop: a bonus such as more time or a blast.
class Cookie : public Component {
public:
    CookieType type{};
    Colour crumbs;                       // colour of the crumbs when the cookie bursts
    Ref<Object> body, ice;
    PiecePtr piece;
    bool isMoving = false;               // falling: cannot be touched

    static Vec3 PlaceOf(int i, int j) { return {0.49f + float(i), 0.13f + float(j), 0}; }
    // Moves the cookie to its cell. `landing`: name of the sound that plays when it arrives.
    Tween Move(float duration, float delay, const std::string& landing = "");
    void Drop(float duration, float delay, const std::string& landing);    // moves the cookie to its cell from above the tray
    void SetPosition() { object->SetLocalPosition(PlaceOf(piece->i, piece->j)); }
    // Puts the cookie above the tray, in its column.
    void SetDropPosition() { object->SetLocalPosition(PlaceOf(piece->i, 6)); }

    void Shake() { anim->SetTrigger("shake"); }
    void Hightlight();                   // makes the cookie glow, because it is in the chain
    void Darken();                       // makes the cookie dark, because it doesn't fit the chain
    void Resume();                       // undoes Hightlight and Darken
    void CreateEffect(CookieEffectType prop);    // shows this prop on the cookie, in place of any other
    void DestroyDaoJu();                 // removes the picture of the prop
    void HideIce();
    void BoomEffect();                   // bursts the cookie; a frozen cookie only loses its ice

    void OnCreated() override;
    static void Describe(Type<Cookie>& type);

private:
    void Tint(const std::shared_ptr<Material>& material);
    Ref<Animator> anim;
    Ref<Glow> glow;
    Ref<Object> dj;
    CookieEffectType shown{};
};

// Templates of the objects that the cookie game creates while it runs.
class CookieDataManager : public Singleton<CookieDataManager> {
public:
    std::vector<std::shared_ptr<Template>> cookiesPfs;    // a cookie of each type
    std::vector<std::shared_ptr<Template>> effectsPfs;    // pictures of the props, from AddTime to Bomb
    std::vector<std::shared_ptr<Template>> numberPfs;     // pictures of numbers; element 3 shows a 3
    std::shared_ptr<Template> line, eaten, iceBreak, blast, bomb, explosion, trail, clues, clock, clockMark;
    std::shared_ptr<Template> star;                       // appears when a customer has eaten all cookies that he wanted
    std::shared_ptr<Material> dark;                       // for cookies that don't fit the chain

    std::shared_ptr<Template> GetCookiePfByType(CookieType type) const;
    Ref<Object> GetEffectByType(CookieEffectType type, Object* parent) const;    // creates a prop's picture; null for NoEfeect
    static void Describe(Type<CookieDataManager>& type);
};

// Creates an object from a template of CookieDataManager: Place(&CookieDataManager::bomb, {3, 0, -1}). `roll` turns it about
// the z axis, in degrees. `sparks` replaces the colours of its particles.
Ref<Object> Place(std::shared_ptr<Template> CookieDataManager::*effect, Vec3 at, float roll = 0,
                  const std::vector<Colour>& sparks = {});

}  // namespace police
