#pragma once

#include "parts/Singleton.h"
#include "view/Renderers.h"

namespace police {

// A place on the board: what was stolen, and then what was found.
class ClueCheck : public Component {
public:
    Ref<SpriteRenderer> old, found;
    Ref<Object> aside;                       // where the old picture goes
    Ref<Object> effect;
    static void Describe(Type<ClueCheck>& type);
};

// The board with the three stolen things. It comes up when the child begins to look for them.
class CluesUICheck : public Singleton<CluesUICheck> {
public:
    std::vector<Ref<ClueCheck>> cluesUIs;    // from left to right
    Ref<Object> effectObj;                   // copied to wherever something is found

    void ShakeUI();                          // one picture after the other
    void ShowRightEffect(Vec3 place);
    void OnClickRight(Vec3 from, const std::string& name);    // the thing of that name has been found there

    void OnFirstFrame() override;
    static void Describe(Type<CluesUICheck>& type);

private:
    void StartCheckUI();
    void Win();
    void SetLevel();                         // of the next visit
    Vec3 oldPosi{0};
    size_t nowIndex = 0;                     // found
};

}  // namespace police
