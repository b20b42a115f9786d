#pragma once

#include "parts/Singleton.h"

namespace police {

// Keeps the child on the route to the current case: barriers close other roads and the places of other cases. Once the child
// has a medal in the current case, fewer roads are closed. When a case begins, the camera first flies to the place of the case;
// the barriers from Load() appear when the camera arrives there.
class RoadBlockMap : public Component {
public:
    std::vector<Ref<Object>> listObjs;                            // the loaded barriers

    // `name`: the path of the barrier's template. If there is no such template, nothing happens.
    void Load(const std::string& name) { Start(LoadAsyncObjs(name)); }    // loads a barrier, hidden until the camera arrives
    void LoadObj(const std::string& name);                        // loads a barrier and shows it at once
    void Open();                                                  // removes all barriers from the roads at once

    void OnFirstFrame() override;
    static void Describe(Type<RoadBlockMap>&) {}

private:
    Routine LoadAsyncObjs(std::string name);
    void ShowObj();
};

}  // namespace police
