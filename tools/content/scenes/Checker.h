#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Type.h"
#include "source/Yaml.h"

namespace content {

// What a source speaks of beyond itself.
struct Links {
    // A template as built; null when there is none.
    std::function<Data(const std::string& path)> built;
    // What is wrong with the path of an asset; "" when it is one of that type.
    std::function<std::string(const TypeInfo& type, const std::string& path)> faultOfAsset;
    // Whether there is a "sound" or "scene" of that name, or a "state", "trigger" or "parameter" in that animator graph.
    std::function<bool(const std::string& kind, const std::string& name, const std::string& graph)> knows;
};

// Checks what a source says against the type list, down to the last value. All that is wrong is gathered, with its line.
class Checker {
public:
    Checker(std::string file, const Links& links) : file(std::move(file)), links(links) {}
    virtual ~Checker() = default;

    // What the game reads for a written value. `what` is its name in messages: "Light.colour".
    Data Check(const Data& written, const ValueType& type, const std::string& what);
    Data CheckFields(const Data& written, const TypeInfo& type);                 // of a record
    const FieldInfo* Settable(const TypeInfo& type, const std::string& field, int line);    // null, and a fault: none

    void Fault(int line, const std::string& what);
    void ThrowFaults() const;    // all of them in one exception, if there are any

protected:
    // Only scenes have objects to refer to. These throw when there is none such.
    virtual Data Reference(const Data& written, const TypeInfo& wanted);
    virtual Data Call(const Data& written, const ValueType* payload);

    void CheckName(const Data& name, const FieldInfo& field, const std::string& what, const std::string& graph);
    const std::string file;
    const Links& links;

private:
    std::vector<std::string> faults;
};

// Builds a source that holds one record: a *.table.yaml, which says of which `type` it is, or one of a given type.
Data BuildRecord(const std::string& file, const Links& links, const TypeInfo* type = nullptr);

// All that the checks know of the type list, as text: sources are checked anew when it changes.
std::string TellTypes();

}  // namespace content
