/*
 * A press of the back key is offered to the registered handlers from the newest to the oldest, and
 * reaches the module's own OnEscapeClick if none of them consumes it. QuibAndroidEscapeController
 * chooses the module by platform and channel, adds it to its own object and switches it on. The
 * module polls the key once per frame. Handlers refer to their owners without keeping them alive,
 * so entries of destroyed owners are swept out of extraObjs before a press is passed on.
 */
#include "shell/BackKey.h"

#include <algorithm>
#include <ranges>

#include "bridge/OpenProtocol.h"
#include "bridge/QuibAndroid.h"
#include "core/BasicEntry.h"
#include "core/ReflectionUtil.h"
#include "core/TimerSystem.h"
#include "core/VelmoCfg.h"
#include "data/Json.h"
#include "data/Resources.h"
#include "shell/PList.h"
#include "ui/Canvas.h"
#include "ui/Input.h"
#include "ui/Text.h"

namespace quillo {

void QuibEscapeModuleBase::OnFirstFrame() {
    Init();
    // Removes handlers of destroyed owners even if the back key is not pressed for a long time.
    TimerSystem::Interval(this, 10, [this](int) { ClearDeadObjs(); });
}

void QuibEscapeModuleBase::OnFrame() {
    if (!input.KeyPressed("escape")) return;
    ULog::Info("Android Escape Handling!!!");
    EscapeHandler();
}

void QuibEscapeModuleBase::OnDestroyed() { ULog::Info("Android Escape Destroying!!!"); }

struct QuibEscapeModuleBase::QuibEscapeExtraObject {
    engine::Ref<Thing> Ref;    // its owner
    std::function<bool()> OnEscape;
};

QuibEscapeModuleBase::Handler QuibEscapeModuleBase::AddExtraEscapeWithInterupt(Thing* thisObj, std::function<bool()> interuptFn) {
    return extraObjs.emplace_back(std::make_shared<QuibEscapeExtraObject>(thisObj, std::move(interuptFn)));
}
QuibEscapeModuleBase::Handler QuibEscapeModuleBase::AddExtraEscape(Thing* thisObj, std::function<void()> action) {
    // The comma expression runs the action and then returns false. Such a handler doesn't consume
    // the press, so older handlers and OnEscapeClick still run.
    return AddExtraEscapeWithInterupt(thisObj, [action = std::move(action)] { return action(), false; });
}
void QuibEscapeModuleBase::RemoveExtraEscape(Thing* thisObj) {
    std::erase_if(extraObjs, [&](const Handler& extra) { return extra->Ref.Get() == thisObj; });
}
void QuibEscapeModuleBase::RemoveExtraEscape(Thing* thisObj, const Handler& fn) {
    // Compares pointers, so fn must be the handler that the adding function returned. Other
    // handlers of the same owner stay.
    std::erase_if(extraObjs, [&](const Handler& extra) { return extra == fn && extra->Ref.Get() == thisObj; });
}

void QuibEscapeModuleBase::ClearDeadObjs() {
    std::erase_if(extraObjs, [](const auto& extra) { return !extra->Ref; });
}

void QuibEscapeModuleBase::EscapeHandler() {
    if (!IsActive) return;
    ClearDeadObjs();
    // The copy also keeps a handler's function alive while it runs, even if it removes itself. A
    // handler added during this press waits for the next one.
    auto now = extraObjs;    // handlers may add or remove handlers
    for (const auto& extra : std::views::reverse(now)) {
        // A handler called earlier in this loop may have destroyed this one's owner or removed
        // this one from extraObjs.
        if (!extra->Ref || std::ranges::find(extraObjs, extra) == extraObjs.end()) continue;
        try {
            if (extra->OnEscape()) return;
        } catch (const std::exception& exception) {
            // A handler that throws counts as not having consumed the press, and the loop goes on
            // with the next older one.
            ULog::Exception(exception);
        }
    }
    OnEscapeClick();
}

void QuibEscapeInternationalModuleBase::OnEscapeClick() {
    if (scenes.ActiveIndex() != 1) {
        const std::string& name = scenes.Active();
        // Cuts off the folders: "a/b/Main" becomes "Main". Without a slash, rfind returns npos,
        // npos + 1 is 0, and the whole name remains.
        return OnEscape(name.substr(name.rfind('/') + 1));
    }
    PressToLeave();
}

void QuibEscapeInternationalModuleBase::PressToLeave() {
    m_EscTime = 0;
    // exchange returns the old value while flipping the flag. The first press finds false and
    // shows the tip, the second finds true and leaves.
    if (std::exchange(m_IsClicked, !m_IsClicked)) OpenProtocol::Invoke("base/exit");
    else QuibAndroid::ShowToast(EscapeTipManager::GetTip());
}

void QuibEscapeInternationalModuleBase::OnFrame() {
    // The key is handled before the time is counted, so a press in the very frame in which the two
    // seconds run out still leaves the game.
    QuibEscapeModuleBase::OnFrame();
    if (!m_IsClicked) return;
    m_EscTime += clocks.frame;
    if (m_EscTime > 2) m_EscTime = 0, m_IsClicked = false;
}

void QuibEscapeAndroid::OnFirstFrame() {
    auto recommended = VelmoCfg::App().GetString("pavilo_selfad_target_and");
    ULog::Info(std::string("pavilo-escape:") + (recommended ? "True" : "False"));
    if (!recommended) return;
    // This JSON text becomes a single value inside the arguments of the call below.
    std::string app = WriteJson(Data::Map{{"appKey", *recommended}, {"params", ""}});    // for the phone's own exit panel
    OpenProtocol::Invoke("base/setSharedPreferences", Data::Map{{"key", "back_panel_and_elect_app_data"}, {"value", app}});
}

void QuibEscapeAndroid::OnEscapeClick() { QuibAndroid::ShowClosingAdvertisement(); }

void QuibEscapeEmpty::OnEscapeClick() {
    // One warning at a time: further presses are ignored until the shown one has been destroyed.
    if (warningObj) return;
    warningObj = Object::Create("[QuibEscapeWarning]");
    Ref<Canvas> canvas = warningObj->Add<Canvas>();
    canvas->order = 1000;
    canvas->After(GameSeconds(3), [notice = warningObj] { notice->Destroy(); });    // the notice may outlive this module
    auto fill = [](const char* name, Object& parent) {
        Ref<Object> made = Object::Create(name, &parent);
        Ref<Rect> rect = made->Add<Rect>();
        // Anchors from 0 to 1 with no extra size stretch the new object over its whole parent.
        rect->anchorMin = Vec2(0), rect->anchorMax = Vec2(1), rect->size = Vec2(0);
        return made;
    };
    Ref<Object> image = fill("Image", *warningObj);
    image->Add<Image>()->colour = {1, 1, 1, 0.65f};
    Ref<Text> text = fill("Text", *image)->Add<Text>();
    text->text = "当前谷歌返回功能未实现!\n请参照GoogleChannelBackExample编写对应返回功能!";
    text->size = 30;
    text->colour = {0, 0, 0};
}

void QuibAndroidEscapeController::OnFirstFrame() {
    SelectChaneelBack();
    if (!object->Parent()) object->KeepAcrossScenes();    // else it lives as long as its parent
}

void QuibAndroidEscapeController::SelectChaneelBack() {
    if (BasicEntry::IsIOSPlatform()) return;
    bool abroad = BasicEntryInternalExt::IsChannelInternational();
    const TypeInfo* module = abroad ? &InfoOf<QuibEscapeEmpty>() : &InfoOf<QuibEscapeAndroid>();
    // The game's class is found by its name, so this code needs no reference to it. If there is
    // none, QuibEscapeEmpty stays chosen.
    if (abroad)
        for (const TypeInfo* type : ReflectionUtil::FindSubTypesInAllAssemblies<QuibEscapeModuleBase>())
            if (type->name == "GoogleChannelBack") module = type;
    // The cast relies on module being a subtype of QuibEscapeModuleBase, which holds for both
    // defaults and for the types searched above.
    currentInstance = static_cast<QuibEscapeModuleBase*>(&object->Add(*module));
    currentInstance->IsActive = true;
}

std::string EscapeTipManager::GetTip() {
    // Read once, at the first call. A failure is logged and not tried again.
    static const PList tips = [] {
        PList read;
        try {
            read.Load(resources.Find("config/back_tip", ".plist"));
        } catch (const std::exception& exception) {
            ULog::Exception(exception);
        }
        return read;
    }();
    auto tip = tips.values.find(BasicEntryInternalExt::GetLanguage());
    // A language without an entry, or an entry that isn't a text, gives "".
    auto text = tip == tips.values.end() ? nullptr : std::get_if<std::string>(&tip->second);
    return text ? *text : "";
}

}  // namespace quillo
