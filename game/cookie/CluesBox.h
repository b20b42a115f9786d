#pragma once

#include "cookie/Board.h"
#include "cookie/Overlay.h"
#include "memory/CaseState.h"
#include "motion/Animator.h"
#include "touch/InputBases.h"
#include "view/Particles.h"
#include "world/Scene.h"

namespace police {

// One of the three boxes. Clue cookies break its ice; when all are free, a tap opens it.
class BoxIndex : public BaseClick {
public:
    Ref<Object> ice;
    Ref<SpriteRenderer> sprite;                // the cracks in it
    std::vector<std::shared_ptr<Texture>> IceSprites;    // few, many
    Ref<ParticleSystem> effect, dianZhuiEffect, boomEffect;    // cookies arrive, the ice cracks, and breaks
    Ref<ParticleSystem> boxEffect, BaoXiangEffect;    // it has come to the middle, it was opened
    std::shared_ptr<Template> clue;            // what lies in it
    float clueSize = 1.5f;
    int nowCount = 0;                          // clue cookies that it got, those on their way too
    bool isOpen = false;

    bool isComplete() const;
    void OnCookieMove();                       // they have arrived
    void PlayBoxEffect();                      // it has come to the middle
    void Open();
    void Click() { Open(); }
    void Shake(float delay);

    void OnFirstFrame() override;
    static void Describe(Type<BoxIndex>& type);

protected:
    void OnClick() override;

private:
    void Crack();
    void MoveSprite();
    Ref<Animator> anima;
    int nowSpriteIndex = 0;                    // cracks seen: none, few, many
};

// The three frozen boxes over the tray. The game is won when the third one is free.
class CluesBox : public Singleton<CluesBox> {
public:
    std::vector<Ref<BoxIndex>> boxIndexes;     // in the order in which they are broken
    std::vector<Ref<Object>> endPoint;         // where they are opened
    Ref<Object> zheZhao;                       // the shade behind them
    Ref<TavikCookie> tavikCookie;
    std::vector<std::shared_ptr<Texture>> cluseSprite;    // what is in them, for the story after the game

    static constexpr int cookieCount = 9;      // clue cookies for all three
    static int CookieCountOfLevel(LevelType level) { return level < LevelType::None ? cookieCount : 0; }
    void Init();                               // they come up, one after the other
    void Check(const Bite& bite);              // counts those that were eaten
    bool isComplete() const;                   // there are enough for all of them, those on their way too
    void HideIceSprite();                      // a box is free
    void DoMove2EndPoint();
    void ShakeUI();                            // asks the child to open them, again and again
    void OnBoxClick();                         // the child has opened one
    bool isBoxMoveOver = false;                // they can be opened

    void OnCreated() override;
    void OnDestroyed() override;
    static void Describe(Type<CluesBox>& type);

private:
    void Send(Vec3 from);
    void RandomShake();

    int iceCount = 0;                          // eaten and not yet sent
    int nowCount = 0, clickBoxCount = 0;       // boxes free, boxes opened
    CallId shaking = 0;
};

}  // namespace police
