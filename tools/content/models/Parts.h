#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "models/BuildModel.h"
#include "models/Model.h"

namespace content {

// Reads the parts of a *.model source, and of the models that it uses, and adds them to a model. tools/content/models/README.md
// describes the format.
class PartReader {
public:
    PartReader(Model& model, const FindSource& find) : model(model), find(find) {}
    // Reads this source. `fine` is the amount of detail. 1: full; below 1: simpler shapes without rounded edges.
    void Read(const std::string& file, float fine = 1);

    std::string clips;            // the *.clip source that the model names; "" if none

private:
    // A surface on which parts can lie: that of `head`, or of a ball of radius 1 if `head` is null.
    struct Ground { Mat4 place; const Head* head; };

    // Settings that a part inherits from the groups around it.
    struct Scope {
        std::string file;
        const Values* values = nullptr;
        std::map<std::string, Colour> colours;
        Finish finish;
        Mat4 place{1};
        float side = 1;           // -1 in a mirrored copy
        const Head* head = nullptr;
        Mat4 headPlace{1};        // place of the head in the model
        std::vector<Ground> grounds;    // surfaces on which the part can lie
    };

    // Reads a *.model source with the parameters `with`, and returns all its parameters. `part` is the part that uses this
    // source, or null.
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
    // Returns the z of the frontmost surface of `scope.grounds` at this x and y, in the coordinates of `place`.
    float Front(const Scope& scope, const Mat4& place, Vec2 at) const;

    Model& model;
    const FindSource& find;
    Values bodyValues;            // parameters of the skeleton, which all parts of the model can use
    std::vector<std::string> open;    // the sources that are being read, to detect a source that uses itself
    std::vector<std::unique_ptr<Head>> heads;
    bool fineSaid = false;
    bool bodyOnly = false;        // reads a figure for its skeleton, without its parts
};

}  // namespace content
