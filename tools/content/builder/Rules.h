#pragma once

#include <functional>
#include <string>
#include <vector>

namespace content {

class Step;

// How the sources of one kind are built. To build a new kind, add a line in Rules.cpp.
struct Rule {
    std::string ending;                      // of the source's name
    int version = 1;                         // raised when these files are built in another way than before
    std::function<void(Step&)> build;        // empty: part of other sources, nothing by itself

    enum Turn {
        First,                               // asks only for other sources; on all cores
        Then,                                // asks for built files too, in whatever order it needs them
    } turn = First;

    // A source that holds many things, each built and kept by itself.
    struct Part {
        std::string text;                    // all that the source says of it
        std::function<void(Step&)> build;
    };
    std::function<std::vector<Part>(const std::string& file)> parts = {};
};

const Rule& RuleFor(const std::string& place);    // the first one whose ending fits

}  // namespace content
