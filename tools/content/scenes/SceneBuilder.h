#pragma once

#include <deque>
#include <string>
#include <vector>

#include "scenes/Checker.h"

namespace content {

// Turns the YAML of a scene or template into the JSON that the game reads: templates put in, paths become numbers, every
// word checked. The language is told in tools/content/README.md.
class SceneBuilder : public Checker {
public:
    using Checker::Checker;
    Data BuildScene();
    Data BuildTemplate();    // what it needs may stay open: the scene that uses it gives it

private:
    struct Field {
        const FieldInfo* info;
        Data value;
        int from = -1;           // the object under which it is written; -1: settled, as the game reads it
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
        Data at, turn, size, rotation;    // null: as usual
        std::vector<Part> parts = {};
        std::vector<int> children = {};
    };
    struct Place {               // of a component
        int node = -1, part = -1;
        Data Written() const { return Data::List{node, part}; }
    };

    // Reading: what stands in the file, with all templates put in.
    void ReadObjects(const Data& objects, int parent);
    void ReadObject(const std::string& name, const Data& said, const Data& row, int parent);
    int Add(int parent, const std::string& name, int line);
    int Use(const std::string& path, int parent, int line);
    void Apply(int node, const Data& said, bool whole = false);    // whole: it also says what was used to make it
    Part& PartOf(int node, const TypeInfo& type, int line);
    void SetPart(int node, const std::string& type, const Data& fields, int from);
    void SetInside(int node, const std::string& path, const Data& value);

    // Settling, once all objects are there.
    Data Settle(bool mayStayOpen);
    void FillNeeds(int node, int part, const TypeInfo& type, bool mayStayOpen);
    void CheckNames(int node, const Part& part);
    std::string GraphFor(int node, const Part& part, const std::string& field) const;
    std::vector<Place> Fitting(const TypeInfo& type) const;
    Data Reference(const Data& written, const TypeInfo& wanted) override;
    Data Call(const Data& written, const ValueType* payload) override;
    int FindPart(int node, const TypeInfo& type) const;    // -1: none
    int FindNode(const std::string& path, int from) const;
    std::vector<int> Named(const std::string& name, int parent) const;
    std::string PathOf(int node) const;
    Data Written() const;

    std::deque<Node> nodes;      // parents before their children, in the order of the file: their numbers stay
    std::vector<int> roots;
    int from = 0;                // where the paths of the value being settled begin
    bool inValues = false;       // of a call: these cannot refer to objects
};

// The first thing that a built template still needs from whoever uses it: "Doorbell.door"; "" when it is complete.
std::string OpenNeed(const Data& built);

}  // namespace content
