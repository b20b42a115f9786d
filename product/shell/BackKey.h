#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/Singletons.h"

namespace quillo {

// What the phone's back key does. Whoever shows something over the game adds a handler of its own: the newest goes first.
class QuibEscapeModuleBase : public Component {
public:
    bool IsActive = false;
    void InitEscape() { IsActive = true; }

    // Each gives the handler that it has added. One that answers true ends the press.
    struct QuibEscapeExtraObject;
    using Handler = std::shared_ptr<const QuibEscapeExtraObject>;
    Handler AddExtraEscape(Thing* thisObj, std::function<void()> action);
    Handler AddExtraEscapeWithInterupt(Thing* thisObj, std::function<bool()> interuptFn);
    void RemoveExtraEscape(Thing* thisObj);
    void RemoveExtraEscape(Thing* thisObj, const Handler& fn);

    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroyed() override;

protected:
    virtual void Init() {}
    virtual void OnEscapeClick() = 0;

private:
    void EscapeHandler();
    void ClearDeadObjs();
    std::vector<Handler> extraObjs;
};

// Packages for abroad: in the first scene a second press within two seconds leaves the game; elsewhere the game decides.
class QuibEscapeInternationalModuleBase : public QuibEscapeModuleBase {
public:
    void OnFrame() override;
    static void Describe(Type<QuibEscapeInternationalModuleBase>& type) { type.Base<QuibEscapeModuleBase>(); }

protected:
    void OnEscapeClick() override;
    virtual void OnEscape(const std::string& sceneName) = 0;
    void PressToLeave();    // the first one says so, the second one does

private:
    float m_EscTime = 0;
    bool m_IsClicked = false;
};

// Packages for home: the phone asks whether to leave.
class QuibEscapeAndroid : public QuibEscapeModuleBase {
public:
    void OnFirstFrame() override;
    static void Describe(Type<QuibEscapeAndroid>& type) { type.Base<QuibEscapeModuleBase>(); }

protected:
    void OnEscapeClick() override;
};

// How a game says what the key does: by a module like this one, named GoogleChannelBack.
class GoogleChannelBackExample : public QuibEscapeInternationalModuleBase {
public:
    static void Describe(Type<GoogleChannelBackExample>& type) { type.Base<QuibEscapeInternationalModuleBase>(); }

protected:
    void OnEscape(const std::string&) override {}
};

// Packages for abroad whose game has not said it: tells its developer, for three seconds.
class QuibEscapeEmpty : public QuibEscapeModuleBase {
public:
    static void Describe(Type<QuibEscapeEmpty>& type) { type.Base<QuibEscapeModuleBase>(); }

protected:
    void OnEscapeClick() override;

private:
    Ref<Object> warningObj;
};

// Picks the module for this package.
class QuibAndroidEscapeController : public Component {
public:
    static Ref<QuibEscapeModuleBase> CurrentInstance() { return currentInstance; }
    void SelectChaneelBack();
    void OnFirstFrame() override;

private:
    inline static Ref<QuibEscapeModuleBase> currentInstance;
};

// "Press again to leave", in the game's language.
struct EscapeTipManager {
    static std::string GetTip();
};

}  // namespace quillo
