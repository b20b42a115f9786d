#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Type.h"
#include "source/Yaml.h"

namespace content {

// Functions that look up what a source (a content file, such as a scene) refers to in other files.
struct Links {
    // Returns the built template of this path; null if not found.
    std::function<Data(const std::string& path)> built;
    // Returns an error message if `path` doesn't lead to an asset of this type; otherwise "".
    std::function<std::string(const TypeInfo& type, const std::string& path)> faultOfAsset;
    // Returns true if this name exists. `kind` is "sound", "scene", "state", "trigger" or "parameter". States, triggers and
    // parameters are looked up in the animator graph with the path `graph`.
    std::function<bool(const std::string& kind, const std::string& name, const std::string& graph)> knows;
};

// Checks the values of a source: each must have the type that the game expects there. Collects the faults with their lines.
class Checker {
public:
    Checker(std::string file, const Links& links) : file(std::move(file)), links(links) {}
    virtual ~Checker() = default;

    // Checks a value, and returns it in the form that the game reads. `what` is the value's name in messages: "Light.colour".
    Data Check(const Data& written, const ValueType& type, const std::string& what);
    // Checks the fields that a source sets in an object of this class. Returns them in the form that the game reads.
    Data CheckFields(const Data& written, const TypeInfo& type);
    // Returns the field of this name. If sources can't set it, adds a fault and returns null.
    const FieldInfo* Settable(const TypeInfo& type, const std::string& field, int line);

    void Fault(int line, const std::string& what);
    void ThrowFaults() const;    // throws all faults in one exception; does nothing without faults

protected:
    // `Reference()` checks a value that refers to an object. `Call()` checks a value that names a method to call on an object
    // when an event is raised. `payload` is the type of the value that the event passes; null if it passes none. Only scenes
    // and templates have objects: for other sources, both functions throw.
    virtual Data Reference(const Data& written, const TypeInfo& wanted);
    virtual Data Call(const Data& written, const ValueType* payload);

    void CheckName(const Data& name, const FieldInfo& field, const std::string& what, const std::string& graph);
    const std::string file;
    const Links& links;

private:
    std::vector<std::string> faults;
};

// Reads a source that sets the fields of one class, such as a material. Returns the fields in the form that the game reads.
// `type` is this class; null: the source is a *.table.yaml, whose `type` key names the class.
Data BuildRecord(const std::string& file, const Links& links, const TypeInfo* type = nullptr);

// Returns a text that lists all classes with their fields and methods. When this text changes, all scenes are checked again.
std::string TellTypes();

}  // namespace content
