#pragma once

#include "lostway/CollierManager.h"
#include "motion/Animator.h"
#include "view/Camera.h"

namespace police {

// An event is a small game that interrupts the ride in the lost-way case: the child helps a character. In the talk after the
// event, this character thanks the officer and tells him the way. The little hedgehog listens to both.
class TalkScene : public Component {
public:
    Ref<Camera> m_sceneCamera;
    Ref<Animator> m_tavik, m_friend, hedgehog;

    // Sets the function to call when the talk ends.
    void Oninitialize(std::function<void()> m_callBack) { back = std::move(m_callBack); }
    void OnEnterTalk();    // starts the talk; call Oninitialize() first
    virtual void Leave() {}    // called when the talk ends, before it is destroyed
    static void Describe(Type<TalkScene>& type);

protected:
    // lines: names of the recorded sentences, spoken in turn by m_friend and m_tavik. The third tells the way to the father of
    // a lost hedgehog. TalkScene appends "_1" or "_2" to that sentence's name, depending on where the father waits.
    explicit TalkScene(std::vector<const char*> lines) : lines(std::move(lines)) {}

private:
    Routine TalkProcess();
    std::vector<const char*> lines;
    std::function<void()> back;
};

class SubFruitScene : public TalkScene {             // the talk with the hippo, whose fruit is on the truck again
public:
    SubFruitScene() : TalkScene({"11020", "11021", "11022", "11023"}) {}
    static void Describe(Type<SubFruitScene>& type) { type.Base<TalkScene>(); }
};
class SubCarScene : public TalkScene {               // the talk with the rabbit, who can cross the bridge again
public:
    SubCarScene() : TalkScene({"11025", "11026", "11027", "11028"}) {}
    void Leave() override;                           // the rabbit stays, and waves
    static void Describe(Type<SubCarScene>& type) { type.Base<TalkScene>(); }
};

class SubTruckScene : public TalkScene {             // the officer only salutes; not used by the game
public:
    SubTruckScene() : TalkScene({}) {}
    static void Describe(Type<SubTruckScene>& type) { type.Base<TalkScene>(); }
};

// Starts and ends the talk that follows an event.
class SubSceneManager : public Component {
public:
    std::string m_basePath;                          // folder of the talks' templates, which are named after the events

    // m_backMainScene: called when the talk has ended.
    void Loading(ColliderType m_type, std::function<void()> m_backMainScene);    // starts the talk that follows this event
    void LoadingSubScene(ColliderType m_type);       // like Loading(), but keeps the last m_backMainScene
    Ref<Object> ReturnObject() const { return m_subScene; }    // the current talk, or null
    void End();                                      // ends the talk, and calls the function passed to Loading()

    static void Describe(Type<SubSceneManager>& type) { type.Field("m_basePath", &SubSceneManager::m_basePath); }

private:
    Ref<Object> m_subScene;
    std::function<void()> m_callBack;
};

}  // namespace police
