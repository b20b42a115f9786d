#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/Singletons.h"

namespace quillo {

// Base of the modules that handle the phone's back key. Code that shows something over the game adds a handler of its own. The
// newest handler is called first, the module's own OnEscapeClick last.
class QuibEscapeModuleBase : public Component {
public:
    bool IsActive = false;    // false: ignores the back key
    void InitEscape() { IsActive = true; }

    // Add a handler that belongs to thisObj, and return it. The handler is removed when thisObj is destroyed. An interuptFn
    // that returns true consumes the press: nothing else is called.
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
    virtual void OnEscapeClick() = 0;    // called when no handler has consumed the press

private:
    void EscapeHandler();
    void ClearDeadObjs();
    std::vector<Handler> extraObjs;
};

// For packages abroad: in the title scene, a second press within two seconds leaves the game. In other scenes, OnEscape decides
// what happens.
class QuibEscapeInternationalModuleBase : public QuibEscapeModuleBase {
public:
    void OnFrame() override;
    static void Describe(Type<QuibEscapeInternationalModuleBase>& type) { type.Base<QuibEscapeModuleBase>(); }

protected:
    void OnEscapeClick() override;
    virtual void OnEscape(const std::string& sceneName) = 0;    // handles the back key in all scenes except the title scene
    void PressToLeave();    // the first press shows a tip, the second leaves

private:
    float m_EscTime = 0;
    bool m_IsClicked = false;
};

// For packages of stores in China: the phone asks whether to leave.
class QuibEscapeAndroid : public QuibEscapeModuleBase {
public:
    void OnFirstFrame() override;
    static void Describe(Type<QuibEscapeAndroid>& type) { type.Base<QuibEscapeModuleBase>(); }

protected:
    void OnEscapeClick() override;
};

// Example of the module that a game provides for packages abroad. The game's own class must be called GoogleChannelBack.
class GoogleChannelBackExample : public QuibEscapeInternationalModuleBase {
public:
    static void Describe(Type<GoogleChannelBackExample>& type) { type.Base<QuibEscapeInternationalModuleBase>(); }

protected:
    void OnEscape(const std::string&) override {}
};

// For packages abroad whose game lacks the class GoogleChannelBack: the back key shows a warning about this for three seconds.
class QuibEscapeEmpty : public QuibEscapeModuleBase {
public:
    static void Describe(Type<QuibEscapeEmpty>& type) { type.Base<QuibEscapeModuleBase>(); }

protected:
    void OnEscapeClick() override;

private:
    Ref<Object> warningObj;
};

// At the start of the game, creates the module that handles the back key in this package.
class QuibAndroidEscapeController : public Component {
public:
    static Ref<QuibEscapeModuleBase> CurrentInstance() { return currentInstance; }
    void SelectChaneelBack();
    void OnFirstFrame() override;

private:
    inline static Ref<QuibEscapeModuleBase> currentInstance;
};

// Returns the tip "press again to leave" in the game's language.
struct EscapeTipManager {
    static std::string GetTip();
};

}  // namespace quillo
