#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Type.h"
#include "source/Yaml.h"

namespace content {

// Finds what a source refers to in other files.
struct Links {
    // Returns a built template; null if not found.
    std::function<Data(const std::string& path)> built;
    // Returns what is wrong with an asset's path; "" if it leads to an asset of that type.
    std::function<std::string(const TypeInfo& type, const std::string& path)> faultOfAsset;
    // Returns whether a "sound" or "scene" has that name, or a "state", "trigger" or "parameter" of that animator graph.
    std::function<bool(const std::string& kind, const std::string& name, const std::string& graph)> knows;
};

// Checks every value of a source against the type list, and collects the faults with their lines.
class Checker {
public:
    Checker(std::string file, const Links& links) : file(std::move(file)), links(links) {}
    virtual ~Checker() = default;

    // Returns the value as the game reads it. `what` is its name in messages: "Light.colour".
    Data Check(const Data& written, const ValueType& type, const std::string& what);
    Data CheckFields(const Data& written, const TypeInfo& type);                 // of a record
    // Returns the field. If sources can't set it, adds a fault and returns null.
    const FieldInfo* Settable(const TypeInfo& type, const std::string& field, int line);

    void Fault(int line, const std::string& what);
    void ThrowFaults() const;    // in one exception; does nothing without faults

protected:
    // Only scenes and templates have objects to refer to. Both throw if there is no such object.
    virtual Data Reference(const Data& written, const TypeInfo& wanted);
    virtual Data Call(const Data& written, const ValueType* payload);

    void CheckName(const Data& name, const FieldInfo& field, const std::string& what, const std::string& graph);
    const std::string file;
    const Links& links;

private:
    std::vector<std::string> faults;
};

// Builds a source with a single record. Without a type it is a *.table.yaml, which names its own.
Data BuildRecord(const std::string& file, const Links& links, const TypeInfo* type = nullptr);

// Returns the type list as text. When it changes, all sources are checked again.
std::string TellTypes();

}  // namespace content
