#pragma once

#include "parts/Singleton.h"

namespace police {

// Keeps the child on the way to the case: barriers across other roads, fewer once it has won a medal there, and covers over
// what happens elsewhere. They come in while the opening flight is under way, and show all at once.
class RoadBlockMap : public Component {
public:
    std::vector<Ref<Object>> listObjs;                            // hidden until the flight comes to the case

    void Load(const std::string& name) { Start(LoadAsyncObjs(name)); }
    void LoadObj(const std::string& name);                        // at once, and shown
    void Open();                                                  // the barriers shrink away

    void OnFirstFrame() override;
    static void Describe(Type<RoadBlockMap>&) {}

private:
    Routine LoadAsyncObjs(std::string name);
    void ShowObj();
};

}  // namespace police
