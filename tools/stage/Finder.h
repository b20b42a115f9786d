#pragma once

#include <string>
#include <vector>

#include "ui/Pointer.h"

namespace stage {

using namespace engine;

// What a play names: "ClickPhone", "ChooseCasePhone[caseType=Rob]", "Doorbell.door" (what a field holds),
// "StartSceneStart.OnClick" (the button bound to that method).
std::vector<Ref<Component>> FindComponents(const std::string& name);
std::vector<Ref<Object>> FindObjects(const std::string& name);

// A field by "Class.member" or "Class[...].member": its value as text. False when there is none.
bool ReadValue(const std::string& name, std::string& value);
// Sets a field on all that are there; gives how many.
int WriteValue(const std::string& name, const std::string& value, Object* below = nullptr);

// Where a finger can touch a thing: a place in view, with a fingertip's breadth of it free. Else why not.
bool TouchPoint(Ref<Object> object, Vec2& point, std::string& why);

}  // namespace stage
