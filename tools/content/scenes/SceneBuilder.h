#pragma once

#include <deque>
#include <string>
#include <vector>

#include "scenes/Checker.h"

namespace content {

// Converts the YAML of a scene or template to the JSON that the game reads: inserts templates, replaces paths by numbers and
// checks every value. tools/content/README.md describes the format.
class SceneBuilder : public Checker {
public:
    using Checker::Checker;
    Data BuildScene();
    Data BuildTemplate();    // needed fields may be missing: the scene sets them

private:
    struct Field {
        const FieldInfo* info;
        Data value;
        int from = -1;           // the object at which its paths begin; -1: from a built template, which has no paths
    };
    struct Part {
        const TypeInfo* type;
        int line = 0;
        bool enabled = true;
        std::vector<Field> fields = {};
        const Field* Find(const std::string& name) const;
    };
    struct Node {
        std::string name, tag;
        int parent = -1, line = 0, layer = -1;
        bool active = true;
        Data at, turn, size, rotation;    // null: default
        std::vector<Part> parts = {};
        std::vector<int> children = {};
    };
    struct Place {               // of a component
        int node = -1, part = -1;
        Data Written() const { return Data::List{node, part}; }
    };

    // First step: reads the file and inserts all templates.
    void ReadObjects(const Data& objects, int parent);
    void ReadObject(const std::string& name, const Data& said, const Data& row, int parent);
    int Add(int parent, const std::string& name, int line);
    int Use(const std::string& path, int parent, int line);
    void Apply(int node, const Data& said, bool whole = false);    // whole: `said` has the keys use and rows, too
    Part& PartOf(int node, const TypeInfo& type, int line);
    void SetPart(int node, const std::string& type, const Data& fields, int from);
    void SetInside(int node, const std::string& path, const Data& value);

    // Second step, once all objects are known: converts and checks the fields.
    Data Settle(bool mayStayOpen);
    void FillNeeds(int node, int part, const TypeInfo& type, bool mayStayOpen);
    void CheckNames(int node, const Part& part);
    std::string GraphFor(int node, const Part& part, const std::string& field) const;
    std::vector<Place> Fitting(const TypeInfo& type) const;
    Data Reference(const Data& written, const TypeInfo& wanted) override;
    Data Call(const Data& written, const ValueType* payload) override;
    int FindPart(int node, const TypeInfo& type) const;    // -1 if not found
    int FindNode(const std::string& path, int from) const;
    std::vector<int> Named(const std::string& name, int parent) const;
    std::string PathOf(int node) const;
    Data Written() const;

    std::deque<Node> nodes;      // in the order of the file, parents before their children
    std::vector<int> roots;
    int from = 0;                // the object where the paths of the current value begin
    bool inValues = false;       // of a call, which cannot refer to objects
};

// Returns the first needed field that a built template leaves out, such as "Doorbell.door"; "" if it is complete.
std::string OpenNeed(const Data& built);

}  // namespace content
