#pragma once

#include "station/Dressed.h"
#include "station/EffectCloths.h"
#include "touch/InputBases.h"

namespace police {

class HideTavikMesh;

// A piece of the officer's outfit, which the child drags to him in the changing room. When dropped on him, it flies to its
// place on his body. There it is replaced by the "worn piece", which is part of his model. The scene contains all pieces, but
// shows only those for the current case.
class DragCloths : public BaseDrag {
public:
    ClothsType clothsType = ClothsType::MinJingFu;
    // Pieces with a lower index appear first. The index also selects the particle effects of the piece (EffectCloths).
    int index = 0;
    Ref<Object> endPoint;        // target of the flight; null: the position of the worn piece
    float moveTime = 0.4f;       // duration of the flight in seconds
    bool isComplete = false;     // true once the piece was dropped on the officer

    void PlayTipsEffect();
    bool isCoat() const { return IsCoat(clothsType); }
    bool isHat() const { return IsHat(clothsType); }

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<DragCloths>& type);

protected:
    void DragBegin(Ref<Object> obj) override;
    void OnDraging(Vec3 posi) override;
    void DragOver() override;

private:
    void Init();                 // makes the piece grow into view, after those with a lower index
    void Dress();
    void FlyTo(Ref<Object> worn);
    void PutOn(Ref<Object> worn, Vec3 size);
    Ref<ParticleSystem> EffectAtIndex(const std::vector<Ref<ParticleSystem>>& effects) const;    // null if not found
    void Show(const std::vector<Ref<ParticleSystem>>& effects);
    void Glimmer(bool on);

    Ref<EffectCloths> effectCloths;
    Ref<HideTavikMesh> hideTavikMesh;
};

}  // namespace police
