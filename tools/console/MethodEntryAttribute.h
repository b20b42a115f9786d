#pragma once

#include "core/ReflectionUtil.h"
#include "memory/Prelude.h"

namespace console {

using namespace police;

// Offers a static method of a class as a command in the phone's console, which the native plug-in for Android shows. Add the
// attribute in the class's `Describe` function, as below. A method may have several such entries with different arguments.
//
//     type.Method<&Purse::Fill>("Fill");
//     type.Attribute(MethodEntryAttribute("Fill", "a full purse", {100}));
class MethodEntryAttribute {
public:
    struct Entry;
    MethodEntryAttribute(std::string method, std::string description, Values args = {})
        : Method(std::move(method)), Description(std::move(description)), Args(std::move(args)) {}

    std::string Method, Description;    // Method: name of the method; Description: name of the command
    Values Args;                        // arguments of the call
    std::string ToString() const;

    static const std::vector<Entry>& MethodEntrys();    // the entries of all classes; collected at the first call

private:
    static std::vector<Entry> GetMethodEntrys();
};

struct MethodEntryAttribute::Entry {
    MethodEntryAttribute attribute;
    const MethodInfo* method;
};

}  // namespace console
