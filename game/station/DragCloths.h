#pragma once

#include "station/Dressed.h"
#include "station/EffectCloths.h"
#include "touch/InputBases.h"

namespace police {

class HideTavikMesh;

// A piece of the outfit in the changing room. When dropped on the officer it flies onto him, and the worn piece replaces it.
// The scene contains all pieces; those that the case doesn't need hide themselves.
class DragCloths : public BaseDrag {
public:
    ClothsType clothsType = ClothsType::MinJingFu;
    int index = 0;               // order of appearing, and index of its effects in EffectCloths
    Ref<Object> endPoint;        // where it flies to; missing: to the worn piece
    float moveTime = 0.4f;       // seconds of the flight
    bool isComplete = false;     // dropped on the officer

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
    void Init();                 // grows into view, in the order of index
    void Dress();
    void FlyTo(Ref<Object> worn);
    void PutOn(Ref<Object> worn, Vec3 size);
    Ref<ParticleSystem> EffectAtIndex(const std::vector<Ref<ParticleSystem>>& effects) const;    // null if none
    void Show(const std::vector<Ref<ParticleSystem>>& effects);
    void Glimmer(bool on);

    Ref<EffectCloths> effectCloths;
    Ref<HideTavikMesh> hideTavikMesh;
};

}  // namespace police
