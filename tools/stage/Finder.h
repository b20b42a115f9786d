#pragma once

#include <string>
#include <vector>

#include "stage/Play.h"
#include "world/Scene.h"

namespace stage {

// All components that match, in the loaded scenes or below one object; hidden ones too.
std::vector<Ref<Component>> FindComponents(const Thing& thing, const Object* below = nullptr);

// The objects that a finger touches for this thing: its components' objects, those in its member, or buttons that call it.
std::vector<Ref<Object>> FindObjects(const Thing& thing);

// The values of Class.field, one for each component that matches; a static field has one.
std::vector<std::string> ReadValues(const Thing& thing);
bool SameValue(const std::string& value, const std::string& wanted);    // "1.0" equals "1"

// Sets the field in all components that match, or only in those below one object. Returns their number.
int WriteValue(const Thing& thing, const std::string& value, Object* below = nullptr);

}  // namespace stage
