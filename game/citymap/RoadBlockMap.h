#pragma once

#include "parts/Singleton.h"

namespace police {

// Keeps the child on the way to the case: puts barriers across other roads (fewer after the first medal), and closes the
// places of other cases. Loads all of this hidden, and shows it when the opening flight reaches the case.
class RoadBlockMap : public Component {
public:
    std::vector<Ref<Object>> listObjs;                            // what was loaded

    void Load(const std::string& name) { Start(LoadAsyncObjs(name)); }
    void LoadObj(const std::string& name);                        // loads and shows it at once
    void Open();                                                  // shrinks the barriers away

    void OnFirstFrame() override;
    static void Describe(Type<RoadBlockMap>&) {}

private:
    Routine LoadAsyncObjs(std::string name);
    void ShowObj();
};

}  // namespace police
