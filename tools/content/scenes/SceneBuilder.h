#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/Type.h"
#include "source/Yaml.h"

namespace content {

// Turns the YAML of a scene or template into the JSON that the game reads, and checks every word of it against the type
// list. README.md tells the language.
class SceneBuilder {
public:
    // Gives the source of a template by its path: its YAML file's name, or the built JSON of a figure.
    struct TemplateSource { std::string yaml; Data built; };
    using FindTemplate = std::function<TemplateSource(const std::string& path)>;

    explicit SceneBuilder(FindTemplate find) : find(std::move(find)) {}

    // All faults of the file at once, in one exception.
    Data Build(const std::string& file, bool isTemplate);

private:
    struct Part {
        const TypeInfo* type = nullptr;
        bool enabled = true;
        int line = 0;
        Data::Map fields;       // references as {"$": node number, "part": index}
        bool settled = false;   // comes from a template: checked there
    };
    struct Node {
        int number = 0;
        std::string name, tag;
        int layer = -1;
        Data at, turn, size, rotation;
        bool active = true;
        std::vector<Part> parts;
        std::vector<std::unique_ptr<Node>> children;
        Node* parent = nullptr;
        int line = 0;
    };
    using Nodes = std::vector<std::unique_ptr<Node>>;

    void ReadObjects(const Data& map, Node* parent, Nodes& into);
    std::unique_ptr<Node> ReadObject(const std::string& name, const Data& said, Node* parent, const Data& user);
    void Apply(Node& node, const Data& said);
    void ReadPart(Node& node, const std::string& type, const Data& fields);
    void SetInside(Node& node, const std::string& path, const Data& value);
    std::unique_ptr<Node> Use(const std::string& path, const Data& at);
    std::unique_ptr<Node> FromBuilt(const Data& built);

    void Settle(Node& node);
    Data Resolve(const Data& value, const ValueType& type, Node& node, const std::string& where);
    Data ResolveReference(const Data& value, const TypeInfo& wanted, Node& node, const std::string& where);
    Data ResolveCall(const Data& value, Node& node);
    Node* FindNode(const std::string& path, Node& from);
    Data Fitting(const TypeInfo& wanted, Node& except, int& count);
    template <class Visit> void ForAll(Nodes& nodes, Visit visit);
    void Fault(int line, const std::string& what);

    FindTemplate find;
    std::string file;
    Nodes roots;
    int lastNumber = 0;
    std::vector<std::string> faults;
};

}  // namespace content
