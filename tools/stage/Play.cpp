#include "stage/Play.h"

#include <algorithm>

#include "base/Files.h"
#include "base/Text.h"

namespace stage {

bool Line::Take(const std::string& word, std::vector<std::string>& rest) {
    auto found = std::find(words.begin(), words.end(), word);
    if (found == words.end()) return false;
    rest.assign(found + 1, words.end());
    words.erase(found, words.end());
    return true;
}

namespace {

std::vector<std::string> Words(const std::string& text) {
    std::vector<std::string> words;
    bool quoted = false, begun = false;
    for (char c : text) {
        if (c == '"') quoted = !quoted, begun = true;
        if (c == '"') { if (words.empty() || quoted) words.emplace_back(); continue; }
        if (!quoted && (c == ' ' || c == '\t')) {
            begun = false;
            continue;
        }
        if (!begun) words.emplace_back(), begun = true;
        words.back() += c;
    }
    return words;
}

}  // namespace

std::vector<Line> ReadPlay(const std::string& file) {
    std::vector<Line> lines;
    int number = 0;
    for (const std::string& whole : engine::Split(engine::ReadFile(file), '\n')) {
        number++;
        std::string text = whole.substr(0, whole.find(" #"));
        if (engine::Trim(text).empty() || engine::Trim(text)[0] == '#') continue;
        bool inner = text[0] == ' ' || text[0] == '\t';
        Line line{file, std::string(engine::Trim(text)), number, {}, {}};
        line.words = Words(line.text);
        if (inner && lines.empty()) throw PlayError{file + ":" + std::to_string(number) + ": nothing that this line belongs to"};
        (inner ? lines.back().inner : lines).push_back(std::move(line));
    }
    return lines;
}

}  // namespace stage
