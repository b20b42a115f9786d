#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "models/BuildModel.h"
#include "models/Model.h"

namespace content {

// Adds the parts of a *.model source, and of the models that it uses, to a model. README.md describes the format.
class PartReader {
public:
    PartReader(Model& model, const FindSource& find) : model(model), find(find) {}
    void Read(const std::string& file, float fine = 1);    // below 1: simpler shapes without round edges

    std::string clips;            // the source of its clips; "" if it has none

private:
    struct Ground { Mat4 place; const Head* head; };    // a unit ball or a head, on which parts can lie

    // What a part inherits from its groups.
    struct Scope {
        std::string file;
        const Values* values = nullptr;
        std::map<std::string, Colour> colours;
        Finish finish;
        Mat4 place{1};
        float side = 1;           // -1 in a mirrored copy
        const Head* head = nullptr;
        Mat4 headPlace{1};
        std::vector<Ground> grounds;
    };

    // Reads a source with these parameters, and returns all its parameters. `part` is the part that uses it, or null.
    Values ReadSource(const std::string& file, const Data& with, const Scope& user, const Data* part);
    void ReadParts(const Data& parts, Scope& scope);
    void ReadPart(const Data& said, Scope& around);
    void ReadOne(const Data& part, Scope scope, Scope& around);
    void AddShape(const Data& part, const Scope& scope);

    Finish FinishOf(const Data& part, const Scope& scope) const;
    Colour ColourOf(const Data& said, const Scope& scope) const;
    Binding BindingOf(const Data& said, const Scope& scope) const;
    std::vector<Shape::Band> BandsOf(const Data& said, const Scope& scope, Vec2 ends) const;
    Shape MakeShape(const Data& part, const Scope& scope) const;
    Shape MakeTube(const Data& part, const Scope& scope, bool& placed) const;
    Mat4 PlaceOf(const Data& part, const Scope& scope) const;
    float Front(const Scope& scope, const Mat4& place, Vec2 at) const;    // z of the ground at this point

    Model& model;
    const FindSource& find;
    Values bodyValues;            // the parameters of the skeleton, which all its parts can use
    std::vector<std::string> open;    // the sources being read, to find one that uses itself
    std::vector<std::unique_ptr<Head>> heads;
    bool fineSaid = false;
};

}  // namespace content
