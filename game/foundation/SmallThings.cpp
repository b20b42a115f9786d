/*
 * Holds the bodies of several small components that mostly work on their own: buttons, the scale
 * of the UI, line breaks, colliders and a choice of things. The Describe functions tie members to
 * names given as text, which the compiler doesn't compare with the members. The UI scale is the
 * one value shared between components: the controller computes it on creation, and adapters read
 * it in their first frame.
 */
#include "foundation/SmallThings.h"

#include "base/Text.h"
#include "foundation/Utility.h"
#include "view/Camera.h"
#include "world/Tween.h"

namespace police {

// --- ButtonScaleUGUI ---

void ButtonScaleUGUI::Describe(Type<ButtonScaleUGUI>& type) {
    type.Field("tweenTarget", &ButtonScaleUGUI::tweenTarget);
    type.Field("pressed", &ButtonScaleUGUI::pressed);
    type.Field("duration", &ButtonScaleUGUI::duration);
}

void ButtonScaleUGUI::OnFirstFrame() {
    if (!tweenTarget) tweenTarget = object;
    // The size to return to is noted once; a scale set later is lost at the next release.
    originalScale = tweenTarget->LocalScale();
}

// In real time: the buttons of a dialog move while the game stands still.
void ButtonScaleUGUI::Tween(Vec3 scale) {
    // A quick tap releases the button before it has grown. Without this, two tweens would pull at
    // the same scale.
    StopTweens(this);
    ScaleTo(tweenTarget, scale, duration).With(Ease::Linear).InRealTime().For(this);
}

// --- UIScaleController ---

void UIScaleController::Describe(Type<UIScaleController>& type) {
    type.Order(-49);
    type.Field("idealResolution", &UIScaleController::idealResolution);
}
void UIScaleController::OnCreated() {
    // Also guards the division below. After the error ScaleFactor keeps its last value, which is
    // static and may come from an earlier scene.
    if (idealResolution.x <= 0 || idealResolution.y <= 0) return DebugBuild::LogError("idealResolution is no size");
    // The smaller ratio wins, so that the whole layout fits: a screen of 2732 x 1152 against 1366
    // x 768 gives 2 and 1.5, hence 1.5.
    ScaleFactor = std::min(float(screen.width) / idealResolution.x, float(screen.height) / idealResolution.y);
}
void UIScaleAdapter::OnFirstFrame() {
    Ref<Canvas> canvas = Get<Canvas>();
    // The canvas must not scale by itself as well. The factor is read once, so later changes don't
    // reach it.
    canvas->scales = false;
    canvas->factor = UIScaleController::ScaleFactor;
}

// --- FixArText ---

void FixArText::Describe(Type<FixArText>& type) {
    type.Needs("text", &FixArText::text);
    type.Field("isUsingSB", &FixArText::isUsingSB);
    type.Field("subLength", &FixArText::subLength);
}

// Replaces the text in place, once. A second pass would count the added line breaks as letters and
// add more.
void FixArText::OnFirstFrame() { text->text = ArLanguage(text->text); }

std::string FixArText::ArLanguage(const std::string& textStr) const {
    if (!isUsingSB) return textStr;
    DebugBuild::Log("A阿语真");
    return subStr(textStr);
}

// Cuts line after line from the front, at the last space within the first `subLength` letters, or
// right there if there is none. The space stays at the end of its line. With 5, "ab cd efg"
// becomes "ab ", "cd " and "efg". The result ends in a line break, even for an empty text.
std::string FixArText::subStr(const std::string& str) const {
    // With 0, a text without spaces would lose nothing in each round, and the loop below would
    // never end.
    if (subLength < 1) {
        DebugBuild::LogError(object->name + ": subLength must be at least 1");
        return str;
    }
    // Counted in code points, not bytes: Arabic letters take two bytes in UTF-8 and could be cut
    // in half.
    std::u32string left = FromUtf8(str), lines;
    const size_t longest = size_t(subLength);
    while (left.size() >= longest) {
        size_t space = left.rfind(U' ', longest - 1);
        size_t line = space == left.npos ? longest : space + 1;
        lines += left.substr(0, line) + U'\n';
        left.erase(0, line);
    }
    return ToUtf8(lines + left + U'\n');
}

// --- OnTriggerEvent ---

void OnTriggerEvent::Describe(Type<OnTriggerEvent>& type) {
    type.Field("OnTrigger", &OnTriggerEvent::OnTrigger);
    type.Field("OnTriggerStayEven", &OnTriggerEvent::OnTriggerStayEven);
    type.Field("OnTriggerExitEven", &OnTriggerEvent::OnTriggerExitEven);
    type.Field("OnCollisionEnterEven", &OnTriggerEvent::OnCollisionEnterEven);
}

// --- DynamicMeshCollider ---

void Describe(EnumType<BakeMeshUpdate>& type) { type.Values({"OnAwake", "OnEnable", "OnUpdate"}); }
void DynamicMeshCollider::Describe(Type<DynamicMeshCollider>& type) {
    type.Requires<MeshCollider>();
    type.Field("updateBakeMesh", &DynamicMeshCollider::updateBakeMesh);
}
// Takes the triangles of the figure's present pose, so the object needs a SkinnedMeshRenderer
// beside the collider that Describe requires. In the OnUpdate mode this happens every frame.
void DynamicMeshCollider::BakeMesh() { Get<MeshCollider>()->SetTriangles(Get<SkinnedMeshRenderer>()->Bake()->Triangles()); }

// --- GPoolManger ---

void GPoolManger::Describe(Type<GPoolManger>& type) {
    type.Field("game", &GPoolManger::game);
    type.Method<&GPoolManger::ChooseType>("ChooseType");
}

void GPoolManger::ChooseType(int id) {
    // A wrong number leaves the thing shown so far as it is.
    if (id < 0 || id >= int(game.size())) return DebugBuild::LogError(object->name + " has no thing " + std::to_string(id));
    // Hides everything before it shows the chosen one, so a thing that is in the list twice still
    // ends up visible.
    for (Ref<Object> thing : game) thing->SetActive(false);
    game[size_t(id)]->SetActive(true);
}

// --- NimsaCloth ---

void NimsaCloth::Describe(Type<NimsaCloth>& type) { type.Needs("souce", &NimsaCloth::souce); }
void NimsaCloth::OnFirstFrame() { Utility::AddSkinnedMeshFromModle(object, souce, false); }

void LightbeamSettings::Describe(Type<LightbeamSettings>& type) {
    type.Base<Table>();
    type.Field("RadiusTop", &LightbeamSettings::RadiusTop);
    type.Field("RadiusBottom", &LightbeamSettings::RadiusBottom);
    type.Field("Length", &LightbeamSettings::Length);
    type.Field("Subdivisions", &LightbeamSettings::Subdivisions);
    type.Field("SubdivisionsHeight", &LightbeamSettings::SubdivisionsHeight);
}

}  // namespace police
