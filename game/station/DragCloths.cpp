/*
 * Lets the child drag pieces of clothing onto the officer. Needed pieces other than coats start at
 * size zero and grow when the officer's onClothsAction calls Init. A drag runs from DragBegin
 * through OnDraging to DragOver, which either puts the piece back or calls Dress. Dress creates
 * the worn piece hidden, lets the dragged one fly to it, and PutOn then swaps the two and tells
 * the officer. The officer's isMoveOver blocks dragging until he is in place, and isComplete
 * blocks it once a piece has landed.
 */
#include "station/DragCloths.h"

#include "memory/CaseState.h"
#include "soundtrack/SoundManager.h"
#include "station/Dressing.h"
#include "view/Camera.h"
#include "view/Glow.h"
#include "world/Tween.h"
#include "figures/Skeleton.h"

namespace police {

namespace {

std::string VoiceOf(ClothsType type) {
    using enum ClothsType;
    switch (type) {
        case ShouKao: return "02003";
        case JingXiao: return "02004";
        case JingFuTong: return "02005";
        case FangGeShouTao: return "02006";
        case DuiJiangJi: return "02007";
        // Coats share one line, and so do the remaining types without a case of their own.
        default: return IsCoat(type) ? "02001" : "02002";
    }
}

bool Has(const std::string& name, std::string_view part) { return name.find(part) != std::string::npos; }

// Returns whether a thing dropped here lands on the officer.
bool IsOverOfficer(const Object& thing) {
    Camera& eye = *Camera::Main();
    // The test goes through the thing's place on the screen, so its distance from the camera
    // doesn't matter. It counts as a hit if the ray meets, at any depth up to 1000, a collider
    // whose object name contains one of the three parts.
    Ray ray = eye.RayThrough(Vec2(eye.ToScreen(thing.Position())));
    for (const RayHit& hit : RaycastAll(ray, 1000, AllButIgnored, true))
        for (const char* part : {"ExposeTransform001", Skeleton::Chest, "ClothsArea"})
            if (Has(hit.collider->object->name, part)) return true;
    return false;
}

}  // namespace

void DragCloths::Describe(Type<DragCloths>& type) {
    type.Base<BaseDrag>();
    type.Field("clothsType", &DragCloths::clothsType);
    type.Field("index", &DragCloths::index);
    type.Field("endPoint", &DragCloths::endPoint);
    type.Field("moveTime", &DragCloths::moveTime);
    type.Field("isComplete", &DragCloths::isComplete);
}

void DragCloths::OnFirstFrame() {
    TavikControlCloths& officer = *TavikControlCloths::Instance();
    bool isLost = officer.typeOf == CaseType::LostWay || officer.typeOf == CaseType::LostPet;
    if (isLost && clothsType == ClothsType::DuiJiangJi) {
        object->SetPosition(object->Position() + Vec3(0, 0.5f, 0));    // one shelf up: the police phone has its place
        index = 1;
    }
    hideTavikMesh = officer.Get<HideTavikMesh>();
    BaseDrag::OnFirstFrame();
    effectCloths = object->GetAbove<EffectCloths>();
    Ref<Animator> still = object->GetBelow<Animator>(true);
    if (!still) still = object->GetAbove<Animator>();
    if (still) Destroy(*still);

    bool needed = std::ranges::count(officer.clothsList, clothsType) > 0;
    object->SetActive(needed);
    // Coats keep their size and are visible from the start. Init recognizes them by that and
    // leaves them alone.
    if (needed && !isCoat()) object->SetLocalScale(Vec3(0));
    officer.onClothsAction.Add<&DragCloths::Init>(this);
}

void DragCloths::OnFrame() {
    if (TavikControlCloths::Instance()->isMoveOver) BaseDrag::OnFrame();
}

void DragCloths::Init() {
    if (object->LocalScale().x >= 0.1f) return;
    // The pieces appear one after another: index 0 at once, index 1 after 0.6 seconds, index 2
    // after 1.2.
    ScaleTo(object, oldScale, 1).With(Ease::BackOut).After(float(index) * 0.6f).For(object).OnStart(this, [this] {
        Show(effectCloths->actiEffect);
        Sounds().PlaySceneSound("CJ03_03道具出现");
    });
}

Ref<ParticleSystem> DragCloths::EffectAtIndex(const std::vector<Ref<ParticleSystem>>& effects) const {
    // An index past the end gives null, and Show then does nothing.
    return index < int(effects.size()) ? effects[size_t(index)] : nullptr;
}

// The pieces share their effects, so the effect moves to this piece first.
void DragCloths::Show(const std::vector<Ref<ParticleSystem>>& effects) {
    Ref<ParticleSystem> effect = EffectAtIndex(effects);
    if (!effect) return;
    effect->object->SetPosition(object->Position());
    effect->Play();
}

void DragCloths::PlayTipsEffect() {
    Show(effectCloths->tipsEffect);
    Glimmer(true);
    After(GameSeconds(2), [this] {
        Ref<ParticleSystem> tips = EffectAtIndex(effectCloths->tipsEffect);
        // After two seconds the rim stays lit only if the hint effect loops and the child isn't
        // dragging the piece.
        Glimmer(!isDrag && tips && tips->looping);
    });
}

void DragCloths::Glimmer(bool on) {
    if (Ref<Glow> rim = Get<Glow>()) rim->SetEnabled(on);
}

void DragCloths::DragBegin(Ref<Object>) {
    TavikControlCloths& officer = *TavikControlCloths::Instance();
    if (!officer.isMoveOver || isComplete) {    // too early, or already put on
        isDrag = false;
        return;
    }
    if (Ref<ParticleSystem> tips = EffectAtIndex(effectCloths->tipsEffect)) {
        tips->Stop();
        for (Ref<ParticleSystem> part : tips->object->GetAllBelow<ParticleSystem>()) part->Clear();
    }
    Glimmer(false);
    std::string voice = VoiceOf(clothsType);
    if (!Sounds().isPlay(voice)) Sounds().PlayVoice(voice);
    // Otherwise that tween would go on overwriting the scale set in the next line.
    StopTweens(object);    // it may still be growing
    Scale(1.2f);
    SetDragObjLayer("DefaultAdd");
    if (Ref<TeacherCloths> teacher = Find<TeacherCloths>()) teacher->Stop();
    officer.shakeCloths->ReSet();
    officer.LookAtCloths(object);
    Sounds().PlaySceneSound("TY00_02点击或拖动某个物品");
}

void DragCloths::OnDraging(Vec3 posi) {
    if (!isComplete) object->SetPosition(posi);
}

void DragCloths::DragOver() {
    if (isComplete) return;
    if (IsOverOfficer(*object)) {
        // Set before the flight begins: from now on OnDraging no longer moves the piece, and
        // DragBegin refuses it.
        isComplete = true;
        Dress();
        return;
    }
    SetDragObjLayer("Default");
    RestPosition();
    // After a miss, this and EndLookAt undo what DragBegin did with ReSet and LookAtCloths.
    TavikControlCloths::Instance()->shakeCloths->isIdle = true;
    TavikControlCloths::Instance()->EndLookAt();
}

void DragCloths::Dress() {
    TavikControlCloths& officer = *TavikControlCloths::Instance();
    Ref<Object> worn = Dressed::DressCloth(officer.object, clothsType);
    if (isCoat()) hideTavikMesh->ControlClothMesh(true);    // until the jacket has reached him
    if (!worn) return PutOn(nullptr, Vec3(1));              // counts anyway, so that the child can go on
    // Uniforms come with white gloves. If he gets others, his paws are bare until then.
    if (isCoat() && std::ranges::count(officer.clothsList, ClothsType::FangGeShouTao) > 0)
        worn->Child("hands")->Get<MeshRenderer>()->materials = {resources.Load<Material>("dressing/paws")};
    // Read the size before PutOn starts its pulse; PutOn needs it to restore the exact scale.
    Vec3 size = worn->LocalScale();
    worn->SetActive(false);
    StopTweens(object);
    FlyTo(worn);
    // This must come after FlyTo, which lengthens moveTime for a hat on the arc.
    After(GameSeconds(moveTime), [this, worn, size] { PutOn(worn, size); });
}

void DragCloths::FlyTo(Ref<Object> worn) {
    // With the same parent, the worn piece's local position can serve directly as the target of
    // the local moves below.
    object->SetParent(worn->Parent());
    if (!endPoint && isHat()) {    // in an arc past his face, above his head, then down onto it
        const Vec3 on = worn->LocalPosition();    // along the head's axes: y runs to the nose, z downwards
        const float above = Has(worn->name, "刑警帽") ? 0.2f : 0.1f, sink = moveTime * 0.75f;
        MoveLocalTo(object, Axis::X, on.x, moveTime);
        MoveLocalTo(object, Axis::Y, on.y, moveTime).With(Ease::Linear);
        // Since z runs downwards, subtracting `above` puts the hat over its final place. The
        // sinking starts when this move has ended.
        MoveLocalTo(object, Axis::Z, on.z - above, moveTime).With(Ease::BackOut).OnComplete(this, [this, worn, sink] {
            SetDragObjLayer("Default");
            MoveTo(object, worn->Position(), sink);
            RotateTo(object, worn->Rotation(), sink);
            ScaleTo(object, worn->LocalScale(), sink);
        });
        // With moveTime 1, the arc takes 1 second and the sinking would last until 1.75. PutOn
        // comes at 1.5, so the worn hat replaces this one during the last part of the sinking.
        // `sink` was computed from the old value and doesn't change.
        moveTime *= 1.5f;
        return;
    }
    // A set endPoint replaces the worn piece's position as the target, also for hats, and the
    // piece then keeps its rotation.
    MoveTo(object, endPoint ? endPoint->Position() : worn->Position(), moveTime);
    if (!endPoint) RotateTo(object, worn->Rotation(), moveTime);
    ScaleTo(object, worn->LocalScale(), moveTime);
}

// `worn` is null if the officer has no such piece. The visible part is then skipped, but the
// officer is still told, and the dragged piece still disappears.
void DragCloths::PutOn(Ref<Object> worn, Vec3 size) {
    TavikControlCloths& officer = *TavikControlCloths::Instance();
    if (worn) {
        if (isCoat()) {
            if (effectCloths->clothsEffect) effectCloths->clothsEffect->Play();
            hideTavikMesh->ControlClothMesh(false);
        }
        worn->SetActive(true);
        float pulse = Has(worn->name, "刑警帽") ? 1.1f : 1.3f;
        // A hat is squashed rather than enlarged evenly: with a pulse of 1.3 its y shrinks to
        // about 0.77 of its size. Setting the scale at the end leaves exactly `size`.
        ScaleTo(worn, size * Vec3(pulse, isHat() ? 1 / pulse : pulse, pulse), 0.3f).Loops(2, true).OnComplete(worn.Get(), [worn, size] {
            worn->SetLocalScale(size);
        });
    }
    // The action still refers to this piece, so it must be removed before the object is destroyed.
    officer.onClothsAction.Remove(this);
    officer.OnCloths(clothsType);
    isDrag = false;
    object->Destroy();
}

}  // namespace police
