#pragma once

#include "core/ReflectionUtil.h"
#include "memory/Prelude.h"

namespace console {

using namespace police;

// Adds a static method to the commands of the phone's console. Write it in the `Describe` function of the class; a method may
// have several entries with different arguments.
//
//     type.Method<&Purse::Fill>("Fill");
//     type.Attribute(MethodEntryAttribute("Fill", "a full purse", {100}));
class MethodEntryAttribute {
public:
    struct Entry;
    MethodEntryAttribute(std::string method, std::string description, Values args = {})
        : Method(std::move(method)), Description(std::move(description)), Args(std::move(args)) {}

    std::string Method, Description;    // Description: the name of the command
    Values Args;
    std::string ToString() const;

    static const std::vector<Entry>& MethodEntrys();    // of all classes; cached

private:
    static std::vector<Entry> GetMethodEntrys();
};

struct MethodEntryAttribute::Entry {
    MethodEntryAttribute attribute;
    const MethodInfo* method;
};

}  // namespace console
