#pragma once

#include "parts/Singleton.h"
#include "view/Renderers.h"

namespace police {

// A place on the board. It shows the picture of a stolen thing, and then the found thing.
class ClueCheck : public Component {
public:
    Ref<SpriteRenderer> old, found;
    Ref<Object> aside;                       // where the old picture goes
    Ref<Object> effect;
    static void Describe(Type<ClueCheck>& type);
};

// The board with the three stolen things. It slides in when the search begins.
class CluesUICheck : public Singleton<CluesUICheck> {
public:
    std::vector<Ref<ClueCheck>> cluesUIs;    // from left to right
    Ref<Object> effectObj;                   // template of the effect where a thing is found

    void ShakeUI();                          // shakes one picture after the other
    void ShowRightEffect(Vec3 place);
    void OnClickRight(Vec3 from, const std::string& name);    // a thing has been found at `from`

    void OnFirstFrame() override;
    static void Describe(Type<CluesUICheck>& type);

private:
    void StartCheckUI();
    void Win();
    void SetLevel();                         // for the next game
    Vec3 oldPosi{0};
    size_t nowIndex = 0;                     // number of found things
};

}  // namespace police
