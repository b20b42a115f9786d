#pragma once

#include "core/ReflectionUtil.h"
#include "memory/Prelude.h"

namespace console {

using namespace police;

// Offers a static method of the game as a command of the phone's own console. It stands beside the method, in the description
// of its class; one method may be offered several times, with other arguments.
//
//     type.Method<&Purse::Fill>("Fill");
//     type.Attribute(MethodEntryAttribute("Fill", "a full purse", {100}));
class MethodEntryAttribute {
public:
    struct Entry;
    MethodEntryAttribute(std::string method, std::string description, Values args = {})
        : Method(std::move(method)), Description(std::move(description)), Args(std::move(args)) {}

    std::string Method, Description;    // the description is the command's name
    Values Args;
    std::string ToString() const;

    static const std::vector<Entry>& MethodEntrys();    // of all classes, looked up once

private:
    static std::vector<Entry> GetMethodEntrys();
};

struct MethodEntryAttribute::Entry {
    MethodEntryAttribute attribute;
    const MethodInfo* method;
};

}  // namespace console
