#pragma once

#include "station/Dressed.h"
#include "station/EffectCloths.h"
#include "touch/InputBases.h"

namespace police {

class HideTavikMesh;

// A piece of the outfit that lies in the changing room. Let go over the officer, it flies onto him, and the worn piece
// takes its place. All pieces lie in the scene; those of other cases hide themselves.
class DragCloths : public BaseDrag {
public:
    ClothsType clothsType = ClothsType::MinJingFu;
    int index = 0;               // its place in the order of appearing, and its slot among the effects
    Ref<Object> endPoint;        // where it flies to; missing: to the worn piece
    float moveTime = 0.4f;       // seconds of that flight
    bool isComplete = false;     // it flies, or is on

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
    void Init();                 // grows into view, in its turn
    void Dress();
    void FlyTo(Ref<Object> worn);
    void PutOn(Ref<Object> worn, Vec3 size);
    Ref<ParticleSystem> MyOwn(const std::vector<Ref<ParticleSystem>>& effects) const;    // in its slot
    void Show(const std::vector<Ref<ParticleSystem>>& effects);
    void Glimmer(bool on);

    Ref<EffectCloths> effectCloths;
    Ref<HideTavikMesh> hideTavikMesh;
};

}  // namespace police
