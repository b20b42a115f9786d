#pragma once

#include <deque>
#include <string>
#include <vector>

#include "scenes/Checker.h"

namespace content {

// Converts the YAML of a scene or template to the JSON that the game reads: inserts templates, replaces the paths of objects by
// their indices, and checks every value. tools/content/README.md describes the format.
class SceneBuilder : public Checker {
public:
    using Checker::Checker;
    Data BuildScene();
    Data BuildTemplate();    // required fields may be missing: scenes that use the template can set them

private:
    // A field of a component, as the source sets it.
    struct Field {
        const FieldInfo* info;
        Data value;
        // Index of the object from which paths in `value` are looked up; -1: `value` comes from a built template, where indices
        // have already replaced the paths.
        int from = -1;
    };
    // A component of an object.
    struct Part {
        const TypeInfo* type;
        int line = 0;
        bool enabled = true;
        std::vector<Field> fields = {};
        const Field* Find(const std::string& name) const;
    };
    // An object of the scene.
    struct Node {
        std::string name, tag;
        int parent = -1, line = 0, layer = -1;
        bool active = true;
        // Position, rotation and scale; null: default. `turn` is in degrees, `rotation` a quaternion; only one of them is set.
        Data at, turn, size, rotation;
        std::vector<Part> parts = {};
        std::vector<int> children = {};
    };
    struct Place {               // the place of a component: index of its object, and its index in that object's parts
        int node = -1, part = -1;
        Data Written() const { return Data::List{node, part}; }
    };

    // First step: reads the file and inserts all templates.
    void ReadObjects(const Data& objects, int parent);
    void ReadObject(const std::string& name, const Data& said, const Data& row, int parent);
    int Add(int parent, const std::string& name, int line);
    int Use(const std::string& path, int parent, int line);
    // Applies the keys in `said` to an object. If `whole` is true, skips the keys `use` and `rows`, which were applied before;
    // otherwise these two keys are a fault.
    void Apply(int node, const Data& said, bool whole = false);
    Part& PartOf(int node, const TypeInfo& type, int line);
    void SetPart(int node, const std::string& type, const Data& fields, int from);
    void SetInside(int node, const std::string& path, const Data& value);

    // Second step, once all objects are known: converts and checks the fields. `mayStayOpen`: required fields may be missing.
    Data Settle(bool mayStayOpen);
    void FillNeeds(int node, int part, const TypeInfo& type, bool mayStayOpen);
    void CheckNames(int node, const Part& part);
    std::string GraphFor(int node, const Part& part, const std::string& field) const;
    std::vector<Place> Fitting(const TypeInfo& type) const;
    Data Reference(const Data& written, const TypeInfo& wanted) override;
    Data Call(const Data& written, const ValueType* payload) override;
    int FindPart(int node, const TypeInfo& type) const;    // index of the object's component of this type; -1 if not found
    int FindNode(const std::string& path, int from) const;
    std::vector<int> Named(const std::string& name, int parent) const;
    std::string PathOf(int node) const;
    Data Written() const;

    std::deque<Node> nodes;      // all objects, in the order of the file; parents come before their children
    std::vector<int> roots;
    int from = 0;                // index of the object from which paths in the current value are looked up
    bool inValues = false;       // true: the current value is an argument of a call, which cannot refer to objects
};

// Returns the first required field that a built template doesn't set, such as "Doorbell.door"; "" if it sets all of them.
std::string OpenNeed(const Data& built);

}  // namespace content
