#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "view/Renderers.h"

namespace police {

// The luggage belt. Of its five suitcases three are used, one for each passenger; once the lever has been pulled it carries
// them into the scanner.
class LuggageCheck : public Singleton<LuggageCheck> {
public:
    Event<> OnComplete;                      // it has stopped
    std::vector<Ref<Object>> boxes;
    Ref<MeshRenderer> chuanSongDai;          // its pattern runs along
    float endTime = 3, moveTime = 3;         // seconds that the suitcases and the pattern run
    float offset = -1;                       // pictures that the pattern runs on
    float force = -1;                        // metres a second², along x
    bool isComplete = false;
    std::vector<Ref<Object>> threeBox;       // the suitcases used, by passenger

    void InitBox();                          // the next one is put down: number 2 first
    float Pattern() const { return chuanSongDai->MaterialOf(0)->textureOffset.x; }
    void SetPattern(float x) { chuanSongDai->OwnMaterial().textureOffset.x = x; }

    void OnFirstFrame() override;
    void OnFixedStep() override;
    static void Describe(Type<LuggageCheck>& type);

private:
    void Init();
    void StartMove();
    Ref<Object> FingNotActi(Ref<Object> parent, const std::string& name) const;    // a child by part of its name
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

// Once the belt has stopped, it goes along with the suitcases on the scanner's screen.
class DragLuggageCheck : public Component {
public:
    float luggageSpeed = 1;                  // metres for one on the screen
    float chuanSongSpeed = 1;                // pictures for a metre on the screen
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

// Within the scanner: what leaves it shall lie clear of it, and jumps there unseen; and back again.
class OnTriggerCheck : public Component, public ContactListener {
public:
    Ref<DragLuggageCheck> dragLugg;
    bool isLeft = false;                     // for what comes from the left, and leaves

    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<OnTriggerCheck>& type);
};

}  // namespace police
