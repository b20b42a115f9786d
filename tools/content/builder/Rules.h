#pragma once

#include <functional>
#include <string>
#include <vector>

namespace content {

class Step;

// How to build content files of one kind, such as *.model. These files are called sources. For a new kind, add a line to the
// table in Rules.cpp.
struct Rule {
    std::string ending;                      // ending of the file names of this kind
    // Increase this number after a code change that affects the built files: then all sources of this kind are built again.
    int version = 1;
    // Builds one source. Empty if the items from `parts` are built instead, or if files of this kind are only read by other
    // sources, as with .clip.
    std::function<void(Step&)> build;

    enum Turn {
        First,                               // these rules read only sources; they run first, on all cores
        Then,                                // these rules also read built files; they run after `First`
    } turn = First;

    // An item of a source, such as a line of voices.tsv. Each item is built and cached separately.
    struct Part {
        std::string text;                    // the item as written in the source
        std::function<void(Step&)> build;
    };
    // Returns the items of a source. If this function is empty, sources are built as a whole.
    std::function<std::vector<Part>(const std::string& file)> parts = {};
};

// Returns the rule for a source. `place` is the path of the source below the folder content/.
const Rule& RuleFor(const std::string& place);

}  // namespace content
