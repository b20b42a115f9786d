#pragma once

#include "parts/Singleton.h"
#include "view/Renderers.h"

namespace police {

// A place on the board of CluesUICheck. It shows the picture of a stolen thing, and later also the found thing.
class ClueCheck : public Component {
public:
    Ref<SpriteRenderer> old, found;          // `old`: picture of the stolen thing; `found`: the found thing
    Ref<Object> aside;                       // the picture moves to this place, and takes its size, when the thing is found
    Ref<Object> effect;                      // shown when the found thing has arrived
    static void Describe(Type<ClueCheck>& type);
};

// The board with the three stolen things that the child looks for. It slides in when the camera reaches the scanner's screen.
class CluesUICheck : public Singleton<CluesUICheck> {
public:
    std::vector<Ref<ClueCheck>> cluesUIs;    // the three places on the board, from left to right
    Ref<Object> effectObj;                   // template of the effect that appears on a found thing

    void ShakeUI();                          // shakes the pictures of the stolen things, one after the other
    void ShowRightEffect(Vec3 place);        // shows a copy of effectObj at this position in the world
    // Call when a thing has been found: the thing flies from the position `from` in the world to the board. `name` is the name
    // of the sprite that shows the thing; other names are ignored.
    void OnClickRight(Vec3 from, const std::string& name);

    void OnFirstFrame() override;
    static void Describe(Type<CluesUICheck>& type);

private:
    void StartCheckUI();
    void Win();
    void SetLevel();                         // sets the difficulty of the next security check, by the number of wrong taps
    Vec3 oldPosi{0};
    size_t nowIndex = 0;                     // number of found things
};

}  // namespace police
