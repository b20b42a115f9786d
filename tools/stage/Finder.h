#pragma once

#include <string>
#include <vector>

#include "stage/Play.h"
#include "world/Scene.h"

namespace stage {

// Returns all components that `thing` describes, even hidden ones. A Thing names a target in a play (a test script), such as
// "ClickPhone" or "Bell.door". Searches all loaded scenes; if `below` is given, only this object and its descendants.
std::vector<Ref<Component>> FindComponents(const Thing& thing, const Object* below = nullptr);

// Returns the objects that a finger must touch for this thing. If the thing is a class, these are the objects with such a
// component; if it is a field, the objects in the field; if it is a method, the buttons that call the method.
std::vector<Ref<Object>> FindObjects(const Thing& thing);

// Returns the values of Class.field, one for each component that matches. A static field has one value.
std::vector<std::string> ReadValues(const Thing& thing);
bool SameValue(const std::string& value, const std::string& wanted);    // true if the values are equal; "1.0" equals "1"

// Sets Class.field in all components that FindComponents(thing, below) returns, and returns their number.
int WriteValue(const Thing& thing, const std::string& value, Object* below = nullptr);

}  // namespace stage
