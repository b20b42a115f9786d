#pragma once

#include <functional>

#include "models/Model.h"

namespace content {

// Builds a *.model source: a `figure`, `parts`, or both.
//
//     # The bell at the gate.
//     gloss: 0.8
//     parts:
//     - { lathe: [[0, .3], [.12, .28], [.2, 0], [.22, 0]], colour: "#FFC53D" }
//     - { ball: .03, at: [0, -.02, 0], colour: "#4A3242" }
class PartReader {
public:
    using Finder = std::function<Data(const std::string& path)>;    // another model's source, by its path

    PartReader(Model& model, std::string file, Finder find) : model(model), file(std::move(file)), find(std::move(find)) {}
    void Read(const Data& source);

private:
    void ReadPart(const Data& part, Finish finish, const Mat4& place);
    void ReadGroup(const Data& group, const Finish& finish, const Mat4& place);
    Shape MakeShape(const Data& part);
    Finish FinishOf(const Data& part, Finish from);
    Mat4 PlaceOf(const Data& part, bool mirrored) const;
    [[noreturn]] void Fail(const Data& at, const std::string& what) const;

    Model& model;
    std::string file;
    Finder find;
    std::map<std::string, Colour> colours;    // that the source names for all its parts
    const class Figure* figure = nullptr;
};

}  // namespace content
