/*
 * Holds the steps of the panel that closes a case: a picture of the scene is taken, shrinks into a
 * framed photo, and the officer receives a medal and gives advice while its text is typed. Most
 * steps start with IShow() and keep the callback until they are done, then empty it before calling
 * it, so it runs once. Two steps feed the next: ScreenWarn shows the texture that Screenshot has
 * stored, and TextViewWarn paces its letters by the voice that TavikWarn has started. Calling them
 * in another order would give an old or empty photo, or text without the right timing.
 */
#include "station/WarnSteps.h"

#include <algorithm>
#include <map>

#include "core/BasicEntry.h"
#include "memory/CaseState.h"
#include "parts/Utility.h"
#include "soundtrack/SoundManager.h"
#include "station/CountryTextData.h"
#include "station/Dressed.h"
#include "view/Camera.h"
#include "figures/Lively.h"
#include "view/Particles.h"
#include "windows/QuibArabianTextSupport.h"
#include "world/Tween.h"

namespace police {

// --- The capture ---

void Screenshot::Describe(Type<Screenshot>& type) { type.Method<&Screenshot::ScreenShot>("ScreenShot"); }

void Screenshot::IShow(std::function<void()> complete) {
    whenDone = std::move(complete);
    Start(Capture());
}

std::shared_ptr<Texture> Screenshot::ScreenShot() {
    // The new picture is ready only after the frame has ended, so the caller gets the one from
    // before, which is null on the first call.
    std::shared_ptr<Texture> before = texture;
    Start(Capture());
    return before;
}

Routine Screenshot::Capture() {
    auto target = std::make_shared<RenderTarget>(screen.width, screen.height);
    // A temporary object carries a copy of the main camera, so the target and background set here
    // never touch the real one.
    Ref<Object> test = Object::Create("Test");
    if (Ref<Camera> main = Camera::Main()) {
        Ref<Camera> camera = test->Add<Camera>();
        camera->CopyFrom(*main);
        camera->SetEnabled(false);    // draws this one picture, not the coming frames
        camera->background = {0, 0, 0, 0};
        if (camera->clear != Camera::Clear::Sky) camera->clear = Camera::Clear::Colour;
        camera->target = target;
        test->SetPosition(main->object->Position());
        test->SetRotation(main->object->Rotation());
        // Has to happen before Render(), or a figure caught blinking would have closed eyes in the
        // photo.
        for (Ref<Lively> figure : FindAll<Lively>()) figure->OpenEyes();
        camera->Render();
    }
    co_await EndOfFrame();
    std::vector<uint32_t> pixels = target->ReadBack();
    // Sets the highest byte, the opacity, to full. The background is cleared with opacity 0, and
    // without this step it would let the panel show through: 0x00000000 becomes 0xFF000000.
    for (uint32_t& pixel : pixels) pixel |= 0xFF000000;
    texture = std::make_shared<Texture>(screen.width, screen.height, std::move(pixels));
    test->Destroy();
    target = nullptr;
    co_await NextFrame();
    // The callback runs a frame after the texture is stored, so it can rely on the new picture.
    if (auto complete = std::exchange(whenDone, nullptr)) complete();
    Sounds().PlaySceneSound("CJ08_02界面定格拍照");
}

// --- The photo ---

void ScreenWarn::Describe(Type<ScreenWarn>& type) {
    type.Field("image", &ScreenWarn::image);
    type.Field("photoBack", &ScreenWarn::photoBack);
    type.Field("whiteImage", &ScreenWarn::whiteImage);
    type.Field("EndPosi", &ScreenWarn::EndPosi);
}

void ScreenWarn::OnFirstFrame() {
    if (!image) image = Get<Image>();
    image->SetEnabled(false);
    photoBack->SetEnabled(false);
}

void ScreenWarn::IShow(std::function<void()> complete) {
    onComplete = std::move(complete);
    SetScreenShot(Find<Screenshot>()->texture);
}

void ScreenWarn::Round(float radius) {
    // Works on a copy, since other images may share the material and would get round corners too.
    auto look = image->material ? std::make_shared<Material>(*image->material) : std::make_shared<Material>();
    look->numbers["_RoundedRadius"] = radius;
    image->material = look;
}

void ScreenWarn::SetScreenShot(std::shared_ptr<Texture> texture) {
    DebugBuild::Log("截图");
    image->SetEnabled(true);
    photoBack->SetEnabled(true);
    image->sprite = texture;
    Round(0);

    // In units of the canvas, which has the shape of the screen and at least 1024 by 768 units.
    float a = float(screen.width) / float(screen.height);
    // A screen of 16 by 9 gives 1365 by 768, one of 5 by 4 gives 1024 by 819.
    Vec2 whole = a > 4 / 3.0f ? Vec2(std::floor(768 * a), 768) : Vec2(1024, std::floor(1024 / a));
    // Up to a ratio of 2 the height is 300, so 16 by 9 gives about 533 by 300. Beyond that the
    // width stays at 600: a ratio of 2.4 gives 600 by 250.
    Vec2 small = a <= 2 ? Vec2(300 * a, 300) : Vec2(600, 600 / a);
    Ref<Rect> photo = image->Get<Rect>(), back = photoBack->Get<Rect>();
    // Read before the first call of place(), which overwrites the frame's rectangle. The values
    // from the scene serve as offsets to the photo's position and size.
    const Vec4 margins(back->position, back->size);
    auto place = [photo, back, margins](Vec4 at) {    // the frame stays around the photo
        photo->position = Vec2(at), photo->size = Vec2(at.z, at.w);
        at += margins;
        back->position = Vec2(at), back->size = Vec2(at.z, at.w);
    };
    place(Vec4(Vec2(0), whole));
    image->object->GetAbove<Canvas>()->Arrange();
    // With the photo at position 0 and the canvas arranged, its local position is just the offset
    // of its anchors. Subtracting it turns the end point into a position relative to the anchors.
    Vec2 anchors(image->object->LocalPosition());
    // Narrower screens move the photo further left: x is -28 from a ratio of 2 upwards, about -59
    // at 16 by 9, and -120 at 4 by 3.
    Vec2 end = Vec2(a <= 2 ? -28 + 138 * (a - 2) : -28, EndPosi->LocalPosition().y) - anchors;

    whiteImage->object->SetActive(true);
    TweenTo(whiteImage.Get(), [this] { const Colour& c = whiteImage->colour; return Vec4(c.r, c.g, c.b, c.a); },
            [this](Vec4 c) { whiteImage->colour = {c.r, c.g, c.b, c.a}; }, Vec4(1, 1, 1, 0), 0.5f);
    TurnLocalTo(Ref<Object>(image->object->Parent()), EndPosi->LocalEuler(), 1.5f).After(0.5f);
    // Starts when the white flash has faded after 0.5 seconds, so the photo rests after 2 seconds.
    // The corners become round only then; while it fills the screen they are square.
    TweenTo(photo.Get(), [photo] { return Vec4(photo->position, photo->size); }, place, Vec4(end, small), 1.5f)
        .After(0.5f)
        .OnComplete(this, [this] {
            Round(37);
            if (auto complete = std::exchange(onComplete, nullptr)) complete();
        });
}

// --- The officer ---

void TavikWarn::Describe(Type<TavikWarn>& type) {
    type.Field("animaTavik", &TavikWarn::animaTavik);
    type.Field("medal", &TavikWarn::medal);
    type.Field("medalObj", &TavikWarn::medalObj);
    type.Needs("pictures", &TavikWarn::pictures);
    type.Field("textureOfMedal", &TavikWarn::textureOfMedal);
    type.Method<&TavikWarn::MedalEnd>("MedalEnd");
}

void TavikWarn::OnFirstFrame() {
    Ref<ControlWarn> panel = ControlWarn::Instance();
    for (Ref<Object> hidden : {Ref<Object>(animaTavik->object), Ref<Object>(medal->object), medalObj}) hidden->SetActive(false);

    // The template places him for a screen of 16 by 9; on a narrower one he stands nearer to the photo.
    float narrower = std::max(0.0f, 1 - float(screen.width) / float(screen.height) * 9 / 16);
    object->SetLocalPosition(object->LocalPosition() - Vec3(animaTavik->object->LocalPosition().x * narrower, 0, 0));

    size_t type = size_t(panel->medalType);
    if (type < textureOfMedal.size())
        for (Ref<Object> shown : {Ref<Object>(medal->object), medalObj})
            for (Ref<MeshRenderer> part : shown->GetAllBelow<MeshRenderer>(true))
                if (!dynamic_cast<ParticleSystem*>(part.Get())) part->OwnMaterial().texture = textureOfMedal[type];
    for (Ref<Object> item : Dressed::DressCaseCloths(animaTavik->object, panel->caseType))
        for (const char* carried : {"手铐", "对讲机", "警务通"})
            if (item->name.find(carried) != std::string::npos) item->SetActive(false);
    Utility::OnStateEnterAction.Add<&TavikWarn::OnStateEnter>(this);
}

void TavikWarn::IShow(std::function<void()> complete) {
    Ref<Object> officer = animaTavik->object;
    officer->SetActive(true);
    const Vec3 place = officer->LocalPosition();
    officer->SetLocalPosition(place - Vec3(0, 2, 0));    // he rises into the picture
    MoveLocalTo(officer, place, 0.6f).With(Ease::BackOut);
    medal->object->SetActive(true);
    // Kept until OnStateEnter() sees the talking state; the medal's animation comes first.
    whenDone = std::move(complete);
    Sounds().PlayVoice("05001");
    medal->SetTrigger("show");
}

void TavikWarn::MedalEnd() {
    medalObj->SetActive(true);
    medal->object->SetActive(false);
    animaTavik->SetTrigger("happy");
    Sounds().PlaySceneSound("06001带勋章反馈");
}

void TavikWarn::OnStateEnter(Animator&, const StateInfo& state) {
    // The event reports state changes of any animator, so the state's name and a waiting callback
    // decide whether this one counts.
    if (!whenDone || !state.IsName("说话")) return;
    auto complete = std::exchange(whenDone, nullptr);    // he says it once
    DebugBuild::Log("塔维说叮嘱内容");
    struct Advice { const char *voice, *state; };    // the state is the officer's gestures, and the pictures of the same name
    static const std::map<CaseType, Advice> advices = {
        {CaseType::Steal, {"05007", "一起找"}}, {CaseType::Rob, {"05003", "别追"}}, {CaseType::Losthings, {"05004", "放回"}},
        {CaseType::LostWay, {"05005", "原地等"}}, {CaseType::Traffic, {"05006", "过马路"}}, {CaseType::LostPet, {"05008", "牵好"}},
        {CaseType::Station, {"05002", "上带子"}}, {CaseType::None, {"05002", "上带子"}}};
    // at() throws for a case without an entry, so a new case needs its advice here.
    const Advice& advice = advices.at(ControlWarn::Instance()->caseType);
    pictures->object->SetActive(true);
    pictures->Play(advice.state);
    animaTavik->CrossFadeIn(advice.state, 0.2f);
    // Must be stored before complete() runs, because TextViewWarn::IShow() reads its length.
    sound = Sounds().PlayVoice(advice.voice);
    complete();
    After(RealSeconds(sound->Length()), [this] { animaTavik->SetTrigger("idle"); });
}

// --- The medal ---

void MedalWarn::Describe(Type<MedalWarn>& type) {
    type.Field("effect", &MedalWarn::effect);
    type.Field("zheZhao", &MedalWarn::zheZhao);
    type.Method<&MedalWarn::SetEffect>("SetEffect");
    type.Method<&MedalWarn::Move2Tavik>("Move2Tavik");
    type.Method<&MedalWarn::End>("End");
}

void MedalWarn::OnFirstFrame() {
    zheZhao->SetActive(false);
    effect->SetActive(false);
}

void MedalWarn::SetEffect() {
    Sounds().PlaySceneSound("CJ08_01展示勋章");
    zheZhao->SetActive(true);
    // The panel's button stays off while the medal is on show, until Move2Tavik() switches it on
    // again.
    ControlWarn::Instance()->button->SetEnabled(false);
    effect->SetActive(true);
}

void MedalWarn::Move2Tavik() {
    zheZhao->SetActive(false);
    ControlWarn::Instance()->button->SetEnabled(true);
}

void MedalWarn::End() { object->GetAbove<TavikWarn>()->MedalEnd(); }

// --- The text ---

void TextViewWarn::Describe(Type<TextViewWarn>& type) {
    type.Needs("contentText", &TextViewWarn::contentText);
    type.Field("dialogText", &TextViewWarn::dialogText);
    type.Field("cachedStr", &TextViewWarn::cachedStr);
    type.Property("IsPrinting", &TextViewWarn::IsPrinting);
}

void TextViewWarn::OnFirstFrame() {
    contentText->text.clear();
    dialogText = CountryTextData::TextOf(ControlWarn::Instance()->caseType);
}

void TextViewWarn::IShow(std::function<void()> complete) {
    OnPrintFinished = std::move(complete);
    Ref<TavikWarn> officer = Find<TavikWarn>();
    // Without a voice the duration is 0, and the letters are not spread over time.
    Start(Print(officer && officer->sound ? officer->sound->Length() : 0));
}

Routine TextViewWarn::Print(double duration) {
    constexpr float Room = 128;    // the height of the text's place; a longer text grows upwards
    bool english = BasicEntryInternalExt::GetLanguage() == "en";
    // English text is typed a second faster: for a voice of 6 seconds the letters take 5, and the
    // callback comes at 6.5 instead of 7.
    if (english) duration = std::max(0.0, duration - 1);
    Ref<quillo::QuibArabianTextSupport> arabic = contentText->Get<quillo::QuibArabianTextSupport>();
    if (!arabic) {    // letters so large that the whole advice has room below the photo
        contentText->text = dialogText;
        // The whole text is laid out once and the resulting letter size is fixed. With bestFit
        // left on, the letters would shrink while the text grows.
        contentText->size = contentText->Layout().size;
        contentText->bestFit = false;
    }
    DebugBuild::Log("开始打字");
    isPrinting = true;
    contentText->text.clear();
    cachedStr.clear();
    std::vector<std::string> letters;
    for (char byte : dialogText) {
        // Splits UTF-8 into characters: a byte of the form 10xxxxxx continues the last one, any
        // other begins a new one. So 0xC3 0xA9 stays together as one letter, and half a character
        // is never shown.
        if ((byte & 0xC0) != 0x80) letters.emplace_back();
        letters.back() += byte;
    }
    double start = clocks.game;
    for (size_t i = 0; i < letters.size(); i++) {
        cachedStr += letters[i];
        if (arabic) arabic->SetText(cachedStr);
        else contentText->text = cachedStr;
        float high = contentText->PreferredSize().y;
        // Half the excess moves the text up: at a height of 160 it rises by 16.
        if (high > Room) contentText->Get<Rect>()->position.y = (high - Room) * 0.5f;
        // Each letter's time is counted from the start, so late frames do not add up. Ten letters
        // in 5 seconds appear 0.5 seconds apart.
        double next = start + duration * double(i + 1) / double(letters.size());
        co_await GameSeconds(next - clocks.game);
    }
    if (english) co_await GameSeconds(0.5);
    co_await GameSeconds(1);
    // Cleared before the callback, so that code called from it already sees the printing as
    // finished.
    isPrinting = false;
    if (auto complete = std::exchange(OnPrintFinished, nullptr)) complete();
}

}  // namespace police
