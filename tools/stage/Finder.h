#pragma once

#include <string>
#include <vector>

#include "stage/Play.h"
#include "world/Scene.h"

namespace stage {

// Everything in the loaded scenes, or below one object, that a thing's name fits, hidden or not.
std::vector<Ref<Component>> FindComponents(const Thing& thing, const Object* below = nullptr);

// The objects that a thing means to a finger: its own, what its member holds, or the buttons bound to that method.
std::vector<Ref<Object>> FindObjects(const Thing& thing);

// The values of Class.field, one for each that is there; of a static field, one.
std::vector<std::string> ReadValues(const Thing& thing);
bool SameValue(const std::string& value, const std::string& wanted);    // numbers as such

// Sets the field of all that are there, or of those below one object. Gives how many.
int WriteValue(const Thing& thing, const std::string& value, Object* below = nullptr);

}  // namespace stage
