#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "view/Renderers.h"

namespace police {

// The luggage belt. It uses three of its five suitcases, one for each passenger. When the child has pulled the lever, it
// carries them into the scanner.
class LuggageCheck : public Singleton<LuggageCheck> {
public:
    Event<> OnComplete;                      // the belt has stopped
    std::vector<Ref<Object>> boxes;
    Ref<MeshRenderer> chuanSongDai;          // the belt; its pattern moves
    float endTime = 3, moveTime = 3;         // seconds for which suitcases and pattern move
    float offset = -1;                       // how far the pattern moves, in texture widths
    float force = -1;                        // metres a second², along x
    bool isComplete = false;
    std::vector<Ref<Object>> threeBox;       // the suitcases used, by passenger

    void InitBox();                          // shows the next suitcase: number 2 first
    float Pattern() const { return chuanSongDai->MaterialOf(0)->textureOffset.x; }
    void SetPattern(float x) { chuanSongDai->OwnMaterial().textureOffset.x = x; }

    void OnFirstFrame() override;
    void OnFixedStep() override;
    static void Describe(Type<LuggageCheck>& type);

private:
    void Init();
    void StartMove();
    Ref<Object> FingNotActi(Ref<Object> parent, const std::string& name) const;    // child whose name contains this
    size_t boxIndex = 0;
    bool isStartMove = false;
    float speed = 0;
};

// A suitcase on the belt.
struct GameObjBool {
    Ref<Object> luggage;
    bool isLeft = true;                      // has not left the scanner
    static void Describe(Type<GameObjBool>& type);
};

// Moves the stopped belt together with the suitcases on the scanner's screen.
class DragLuggageCheck : public Component {
public:
    float luggageSpeed = 1;                  // metres per metre on the screen
    float chuanSongSpeed = 1;                // texture widths per metre on the screen
    std::vector<GameObjBool> luggageObjs;

    void StartDrag(Vec3 startPosi);
    void OnDrag(Vec3 posi);
    void OnTriggLeft(Ref<Object> suitcase) { Shift(suitcase, false); }     // leaves the scanner
    void OnTriggRight(Ref<Object> suitcase) { Shift(suitcase, true); }     // comes back
    static void Describe(Type<DragLuggageCheck>& type);

private:
    void Shift(Ref<Object> suitcase, bool toLeft);
    Vec3 delta{0};
    float startOffset = 0;
};

// A trigger inside the scanner. A suitcase that leaves jumps clear of the scanner, unseen. One that comes back jumps in.
class OnTriggerCheck : public Component, public ContactListener {
public:
    Ref<DragLuggageCheck> dragLugg;
    bool isLeft = false;                     // true: for suitcases that leave, from the left

    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<OnTriggerCheck>& type);
};

}  // namespace police
