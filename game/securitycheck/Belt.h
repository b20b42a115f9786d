#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "view/Renderers.h"

namespace police {

// The luggage belt of the subway station. Three passengers put suitcases on it. When the child has pulled the lever, the belt
// carries them into the scanner.
class LuggageCheck : public Singleton<LuggageCheck> {
public:
    Event<> OnComplete;                      // raised when the belt has stopped
    std::vector<Ref<Object>> boxes;          // five suitcases, of which three are used
    Ref<MeshRenderer> chuanSongDai;          // the belt's surface, with a pattern that moves
    float endTime = 3, moveTime = 3;         // seconds; the suitcases move for `endTime`, the pattern for `moveTime`
    float offset = -1;                       // how far the pattern moves in moveTime, in texture widths
    float force = -1;                        // acceleration of the suitcases along x, in m/s²
    bool isComplete = false;                 // true: the belt has carried the suitcases into the scanner
    std::vector<Ref<Object>> threeBox;       // the three suitcases of this game, chosen at random

    void InitBox();                          // shows one more suitcase; the last one of threeBox comes first
    float Pattern() const { return chuanSongDai->MaterialOf(0)->textureOffset.x; }
    void SetPattern(float x) { chuanSongDai->OwnMaterial().textureOffset.x = x; }

    void OnFirstFrame() override;
    void OnFixedStep() override;
    static void Describe(Type<LuggageCheck>& type);

private:
    void Init();
    void StartMove();
    Ref<Object> FingNotActi(Ref<Object> parent, const std::string& name) const;    // the first child whose name contains `name`
    size_t boxIndex = 0;
    bool isStartMove = false;
    float speed = 0;
};

// A suitcase on the belt. Inside the scanner, where the child can't see the suitcase, it jumps 0.7 m ahead. When the child
// moves the belt backwards, the suitcase jumps back.
struct GameObjBool {
    Ref<Object> luggage;
    bool isLeft = true;                      // false: the suitcase has jumped ahead, and not back again
    static void Describe(Type<GameObjBool>& type);
};

// The scanner's screen shows X-ray pictures of the suitcases. When the child moves these pictures, this component moves the
// belt with the real suitcases.
class DragLuggageCheck : public Component {
public:
    float luggageSpeed = 1;                  // metres that the belt's suitcases move for each metre on the scanner's screen
    float chuanSongSpeed = 1;                // texture widths that the pattern moves for each metre on the scanner's screen
    std::vector<GameObjBool> luggageObjs;

    void StartDrag(Vec3 startPosi);          // call when the pictures begin to move, with their world position
    void OnDrag(Vec3 posi);                  // call after each movement, with the new world position of the pictures
    // Makes the suitcase jump ahead, unless it has done so already.
    void OnTriggLeft(Ref<Object> suitcase) { Shift(suitcase, false); }
    // Makes the suitcase jump back, if it has jumped ahead before.
    void OnTriggRight(Ref<Object> suitcase) { Shift(suitcase, true); }
    static void Describe(Type<DragLuggageCheck>& type);

private:
    void Shift(Ref<Object> suitcase, bool toLeft);
    Vec3 delta{0};
    float startOffset = 0;
};

// A trigger inside the scanner. It makes suitcases jump, as described at GameObjBool.
class OnTriggerCheck : public Component, public ContactListener {
public:
    Ref<DragLuggageCheck> dragLugg;
    bool isLeft = false;                     // true: suitcases that reach the trigger jump ahead; false: they jump back

    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<OnTriggerCheck>& type);
};

}  // namespace police
