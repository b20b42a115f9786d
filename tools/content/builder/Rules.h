#pragma once

#include <functional>
#include <string>
#include <vector>

namespace content {

class Step;

// How to build sources of one kind. For a new kind, add a line to the table in Rules.cpp.
struct Rule {
    std::string ending;                      // of the file name
    int version = 1;                         // raise it when these files are built in another way
    std::function<void(Step&)> build;        // empty: other sources read this one

    enum Turn {
        First,                               // reads sources only; runs on all cores
        Then,                                // also reads built files
    } turn = First;

    // One item of a source, built and cached by itself: a line of voices.tsv.
    struct Part {
        std::string text;                    // its content in the source
        std::function<void(Step&)> build;
    };
    std::function<std::vector<Part>(const std::string& file)> parts = {};
};

const Rule& RuleFor(const std::string& place);    // the first rule with a matching ending

}  // namespace content
