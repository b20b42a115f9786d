#pragma once

#include "parts/Singleton.h"

namespace police {

// Keeps the child on the route to the current case: barriers close other roads and the places of other cases. Once the child
// has a medal in the current case, fewer roads are closed. Barriers from Load() stay hidden until the camera's opening flight
// reaches the place of the current case.
class RoadBlockMap : public Component {
public:
    std::vector<Ref<Object>> listObjs;                            // the loaded barriers

    void Load(const std::string& name) { Start(LoadAsyncObjs(name)); }
    void LoadObj(const std::string& name);                        // loads a barrier and shows it at once
    void Open();                                                  // shrinks all barriers until they are invisible

    void OnFirstFrame() override;
    static void Describe(Type<RoadBlockMap>&) {}

private:
    Routine LoadAsyncObjs(std::string name);
    void ShowObj();
};

}  // namespace police
