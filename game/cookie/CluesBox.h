#pragma once

#include "cookie/Board.h"
#include "cookie/Overlay.h"
#include "memory/CaseState.h"
#include "motion/Animator.h"
#include "touch/InputBases.h"
#include "view/Particles.h"
#include "world/Scene.h"

namespace police {

// One of the three frozen boxes, each with a clue to the thief. Cookies of the type ClueBox, the clue cookies, break the ice.
// When all three boxes are free of ice, the child can tap them to open them.
class BoxIndex : public BaseClick {
public:
    Ref<Object> ice;
    Ref<SpriteRenderer> sprite;                // shows the cracks in the ice
    std::vector<std::shared_ptr<Texture>> IceSprites;    // pictures for `sprite`: few cracks, many cracks
    // `effect` plays when clue cookies arrive, `dianZhuiEffect` when the ice cracks, `boomEffect` when it breaks.
    Ref<ParticleSystem> effect, dianZhuiEffect, boomEffect;
    // `boxEffect` plays when the box has moved to the middle of the screen, `BaoXiangEffect` when it opens.
    Ref<ParticleSystem> boxEffect, BaoXiangEffect;
    std::shared_ptr<Template> clue;            // the clue in the box
    float clueSize = 1.5f;                     // scale of the clue when it has come out of the box
    int nowCount = 0;                          // clue cookies for this box, including those still flying to it
    bool isOpen = false;

    bool isComplete() const;                   // true if the box has enough clue cookies, including those still flying to it
    void OnCookieMove();                       // called when clue cookies have arrived
    void PlayBoxEffect();                      // called when the box is in the middle of the screen
    void Open();
    void Click() { Open(); }
    void Shake(float delay);                   // shakes a closed box after `delay` seconds, as a hint

    void OnFirstFrame() override;
    static void Describe(Type<BoxIndex>& type);

protected:
    void OnClick() override;

private:
    void Crack();
    void MoveSprite();
    Ref<Animator> anima;
    int nowSpriteIndex = 0;                    // visible cracks: 0 none, 1 few, 2 many
};

// The three frozen boxes over the tray. The game is won when all three are free of ice.
class CluesBox : public Singleton<CluesBox> {
public:
    std::vector<Ref<BoxIndex>> boxIndexes;     // the boxes, in the order in which their ice breaks
    std::vector<Ref<Object>> endPoint;         // the boxes' places in the middle of the screen, where the child opens them
    Ref<Object> ring;                          // the ring with all keys, hidden until the third box is open
    Ref<TavikCookie> tavikCookie;
    std::vector<std::shared_ptr<Texture>> cluseSprite;    // pictures of the clues, for the story after the game

    static constexpr int cookieCount = 9;      // number of clue cookies that free all three boxes
    static int CookieCountOfLevel(LevelType level) { return level < LevelType::None ? cookieCount : 0; }
    void Init();                               // shows the boxes one after the other
    void Check(const Bite& bite);              // sends clue cookies to the next frozen box; other types are ignored
    bool isComplete() const;    // true if all boxes have enough clue cookies, including those still flying to them
    void HideIceSprite();                      // called when the ice of a box has broken; the third box wins the game
    void DoMove2EndPoint();                    // moves the boxes to the middle of the screen
    void ShakeUI();                            // shakes closed boxes now and then
    void OnBoxClick();                         // call when a box opens; the third box ends the scene and loads the city
    void Collect(Ref<Object> key);             // call when a key has risen from its box; all three fly onto their ring
    bool isBoxMoveOver = false;                // true: the boxes are in the middle, and the child can open them

    void OnCreated() override;
    void OnDestroyed() override;
    static void Describe(Type<CluesBox>& type);

private:
    void Send(Vec3 from);
    void RandomShake();

    std::vector<Ref<Object>> keys;
    int iceCount = 0;                          // clue cookies that were eaten, but not yet sent to a box
    int nowCount = 0, clickBoxCount = 0;       // `nowCount`: number of boxes without ice; `clickBoxCount`: number of open boxes
    CallId shaking = 0;
};

}  // namespace police
