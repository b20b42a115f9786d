/*
 * Reads plays into a flat list of lines. Parser splits the text and strips comments; Words cuts a
 * line into words, and ReadLine takes these from a Reader in order, filling the fields that the
 * verb needs. The lines of an included file take the place of the line that names it, and an
 * "each" line records how many lines after it are its own. Mistakes are collected while reading
 * goes on, and ParsePlay throws them together at the end.
 */
#include "stage/Play.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

#include "base/Files.h"
#include "base/Text.h"
#include "base/Type.h"

namespace stage {

Thing ReadThing(const std::string& text) {
    Thing thing;
    thing.text = thing.type = text;
    // The search for the dot starts at the closing bracket, so a dot in the wanted value does not
    // count: in A[b=1.5].c the member is c.
    size_t open = text.find('['), close = text.find(']'), dot = text.find('.', close == std::string::npos ? 0 : close);
    if (dot != std::string::npos) thing.member = text.substr(dot + 1);
    // Ends at the bracket or the dot, whichever comes first. Without either, both are npos and the
    // whole text is the class.
    thing.type = text.substr(0, std::min(open, dot));
    if (open != std::string::npos) {
        size_t equals = text.find('=', open);
        // A missing equals sign is npos, which is greater than close, so this test catches it too.
        if (close == std::string::npos || equals > close) throw PlayError(text + " should read Class[field=value]");
        thing.field = text.substr(open + 1, equals - open - 1);
        thing.wanted = text.substr(equals + 1, close - equals - 1);
    }
    const TypeInfo* type = types.Find(thing.type);
    if (!type) throw PlayError("there is no class " + thing.type);
    // "name" needs no field of the class: Finder then compares the object's name.
    if (!thing.field.empty() && thing.field != "name" && !type->Field(thing.field))
        throw PlayError(fmt::format("{} has no field {}", thing.type, thing.field));
    if (!thing.member.empty() && !type->Field(thing.member) && !type->Method(thing.member))
        throw PlayError(fmt::format("{} has neither a field nor a method {}", thing.type, thing.member));
    return thing;
}

namespace {

struct Word {
    std::string text;
    bool quoted = false;    // never a keyword
};

std::vector<Word> Words(std::string_view text) {
    std::vector<Word> words;
    for (size_t i = 0; i < text.size();) {
        if (text[i] == ' ') {
            i++;
            continue;
        }
        Word word;
        // Spaces inside quotes stay in the word, and the quotes are dropped: "Main Menu" is one
        // word, and "" is an empty one. A quote that is not closed runs to the end of the text.
        for (bool open = false; i < text.size() && (open || text[i] != ' '); i++) {
            if (text[i] == '"') open = !open, word.quoted = true;
            else word.text += text[i];
        }
        words.push_back(std::move(word));
    }
    return words;
}

// Reads the words of a line from left to right. Throws a PlayError if one is missing or wrong.
class Reader {
public:
    explicit Reader(std::vector<Word> words) : words(std::move(words)) {}

    bool AtEnd() const { return at == words.size(); }
    bool Next(std::string_view keyword) const { return !AtEnd() && !words[at].quoted && words[at].text == keyword; }
    // Moves on only if the keyword is there; otherwise the word stays for the next test.
    bool Take(std::string_view keyword) { return Next(keyword) && ++at; }
    void Need(std::string_view keyword) {
        if (!Take(keyword)) throw PlayError(fmt::format("\"{}\" is missing{}", keyword, AtEnd() ? "" : " before " + words[at].text));
    }
    std::string Text(const char* what) {
        if (AtEnd()) throw PlayError(fmt::format("{} is missing", what));
        return words[at++].text;
    }
    // Text up to the next keyword.
    std::string Rest(const char* what) {
        // The first word is taken even if it is a keyword; after that, an unquoted keyword ends
        // the text. Several spaces outside quotes become one.
        std::string text = Text(what);
        while (!AtEnd() && !Next("until") && !Next("within") && !Next("for") && !Next("where")) text += " " + words[at++].text;
        return text;
    }
    float Number(const char* what) {
        std::string text = Text(what);
        double number;
        if (!ParseNumber(text, number)) throw PlayError(fmt::format("{} must be a number, not {}", what, text));
        return float(number);
    }
    float Seconds(const char* what = "the time in seconds") {
        float seconds = Number(what);
        if (seconds < 0) throw PlayError(fmt::format("{} is negative", what));
        return seconds;
    }

    Thing TakeThing() {
        double x, y;
        // Two numbers in a row are a point and use up two words; anything else is a single word
        // for ReadThing. A lone number is therefore taken for a class name.
        if (at + 1 < words.size() && ParseNumber(words[at].text, x) && ParseNumber(words[at + 1].text, y)) {
            Thing point;
            point.text = words[at].text + " " + words[at + 1].text;
            point.point = Vec2(x, y);
            at += 2;
            return point;
        }
        return ReadThing(Text("the target of the finger"));
    }

    Vec2 Direction() {
        std::string way = Text("the direction");
        if (way == "left") return {-1, 0};
        if (way == "right") return {1, 0};
        if (way == "up") return {0, 1};
        if (way == "down") return {0, -1};
        throw PlayError(way + " is not left, right, up or down");
    }

    Question TakeQuestion() {
        Question question;
        // Remembered so that the loop at the end can rebuild the condition's text, including
        // "not", from the words used.
        size_t first = at;
        question.negated = Take("not");
        std::string kind = Text("the condition");
        if (kind == "scene") question.kind = Question::Scene, question.wanted = Rest("the scene's name");
        else if (kind == "seen") question.kind = Question::Seen, question.thing = TakeThing();
        else if (kind == "value") {
            question.kind = Question::Value;
            question.thing = ReadThing(Text("Class.field"));
            if (question.thing.member.empty()) throw PlayError("value needs Class.field and the expected value");
            question.wanted = Rest("the value");
        } else if (kind == "pref") {
            question.kind = Question::Preference;
            question.key = Text("the preference's key");
            question.wanted = Rest("the value");
        } else if (kind == "heard") question.kind = Question::Heard, question.wanted = Rest("the sound");
        else if (kind == "said") question.kind = Question::Said, question.wanted = Rest("the text");
        else if (kind == "sent") question.kind = Question::Sent, question.wanted = Rest("the call");
        else if (kind == "no") question.kind = Question::Faults, Need("faults");
        else throw PlayError(fmt::format("\"{}\" is no condition; use scene, seen, value, pref, heard, said, sent or no faults", kind));
        for (size_t i = first; i < at; i++) question.text += (i > first ? " " : "") + words[i].text;
        return question;
    }

    // Expects that "until" has been taken. The time after "within" is required, so each such line
    // has a limit.
    void TakeUntil(Line& line) {
        line.what = TakeQuestion();
        Need("within");
        line.within = Seconds();
    }

private:
    std::vector<Word> words;
    size_t at = 0;
};

void ReadGesture(Reader& words, Line& line) {
    const std::string& verb = line.verb;
    // Defaults, which "in" may replace further down. For hold the time is compulsory, so its 0.1
    // is overwritten.
    line.seconds = verb == "drag" || verb == "turn" ? 0.5f : verb == "swipe" ? 0.2f : 0.1f;
    if (verb == "second") words.Need("finger");
    if (verb == "key") {
        line.key = words.Text("the key");
    } else if (verb == "swipe") {
        line.toward = words.Direction() * 0.4f;
    } else {
        line.things.push_back(words.TakeThing());
    }
    if (verb == "second") {
        while (words.Take("to")) line.things.push_back(words.TakeThing());
        if (!std::ranges::all_of(line.things, [](const Thing& thing) { return thing.point.has_value(); }))
            throw PlayError("the second finger needs points, such as 0.9 0.1");
        // A single point gives 0 seconds, which in Hand::Join means a third of the gesture; a path
        // of several points gets 0.5.
        line.seconds = line.things.size() > 1 ? 0.5f : 0;
    }
    if (verb == "hold") line.seconds = words.Seconds();
    if (verb == "turn") words.Need("to"), line.degrees = words.Number("the angle in degrees");
    if (verb == "drag") {
        if (words.Take("toward")) {
            line.toward = words.Direction();
            line.toward *= words.Number("the distance in screen heights");
        } else {
            words.Need("to");
            do line.things.push_back(words.TakeThing());
            while (words.Take("to"));
        }
    }
    // hold has already read its time, and key takes none.
    if (verb != "hold" && verb != "key" && words.Take("in")) line.seconds = words.Seconds();
    if (verb != "second" && words.Take("until")) words.TakeUntil(line);
}

void ReadLine(Reader& words, Line& line) {
    line.verb = words.Text("a verb");
    const std::string& verb = line.verb;
    if (verb == "with") {
        static const std::vector<std::string> keys = {"channel", "language", "date", "seed", "rate", "load", "size", "save", "debug", "config"};
        line.key = words.Text("the key");
        if (std::find(keys.begin(), keys.end(), line.key) == keys.end())
            throw PlayError(fmt::format("\"{}\" is no setting; use {}", line.key, Join(keys, ", ")));
        line.value = words.Rest("the value");
    } else if (verb == "scene") {
        line.key = words.Rest("the scene's name");
        if (words.Take("where")) line.what = words.TakeQuestion();
    } else if (verb == "wait") {
        line.seconds = words.Seconds();
    } else if (verb == "until") {
        words.TakeUntil(line);
    } else if (verb == "expect") {
        line.what = words.TakeQuestion();
        if (words.Take("for")) line.seconds = words.Seconds();
    } else if (verb == "set") {
        if (words.Take("pref")) line.key = words.Text("the preference's key");
        else line.things.push_back(ReadThing(words.Text("Class.field")));
        if (!line.things.empty() && line.things[0].member.empty()) throw PlayError("set needs Class.field and a value");
        line.value = words.Rest("the value");
    } else if (verb == "answer") {
        line.key = words.Text("the method or request");
        words.Rest("the answer");
        // Cut from the whole line, since Words drops quotes: from answer getInfo {"a": 1} the
        // value is {"a": 1}. The call of Rest above only moves past the words.
        line.value = Trim(std::string_view(line.text).substr(line.text.find(line.key) + line.key.size()));    // with all quotes, for JSON
    } else if (verb == "each") {
        line.seconds = words.Seconds();
        words.Need("for");
        std::string span = words.Text("the whole time");
        double number;
        // The colon belongs to the last word: "each 0.5 for 10:" gives seconds 0.5 and span 10. A
        // step of 0 is refused here; Seconds has already refused negative ones.
        if (!span.ends_with(':') || !ParseNumber(span.substr(0, span.size() - 1), number) || line.seconds <= 0)
            throw PlayError("this should read \"each S for T:\"");
        line.span = float(number);
    } else if (verb == "do" || verb == "picture") {
        line.key = words.Text("the file");
    } else if (verb == "bot") {
        line.key = words.Text("the bot's name");
        words.Need("until");
        words.TakeUntil(line);
    } else if (verb == "tap" || verb == "hold" || verb == "drag" || verb == "turn" || verb == "swipe" ||
               verb == "second" || verb == "key") {
        ReadGesture(words, line);
    } else if (verb != "start" && verb != "pause" && verb != "resume" && verb != "quit") {
        throw PlayError(fmt::format("\"{}\" is no verb of a play", verb));
    }
    // Leftover words are an error, so a misspelt keyword does not pass unnoticed.
    if (!words.AtEnd()) throw PlayError(fmt::format("\"{}\" does not belong here", words.Text("")));
}

// A comment begins with "#" and a space: "#ffd080" is a colour.
std::string_view WithoutComment(std::string_view text) {
    bool open = false;
    for (size_t i = 0; i < text.size(); i++) {
        if (text[i] == '"') open = !open;
        // Counts only outside quotes, at the start or after a space, and before a space or the
        // end: Bell#2 keeps its mark.
        if (text[i] == '#' && !open && (i == 0 || text[i - 1] == ' ') && (i + 1 == text.size() || text[i + 1] == ' '))
            return text.substr(0, i);
    }
    return text;
}

class Parser {
public:
    std::vector<Line> lines;
    std::vector<std::string> faults;

    void Read(const std::string& text, const std::string& file, int depth = 0) {
        // head is an index, not a pointer, because the lines may move in memory as the vector
        // grows.
        struct Block { size_t head, indent; };
        std::vector<Block> open;    // `each` lines whose indented lines are being read
        auto close = [&] {
            Line& head = lines[open.back().head];
            // With the head at index 4 and 7 lines in all, 2 lines are inside. Lines of nested
            // blocks and included files count too.
            head.inner = lines.size() - open.back().head - 1;
            // Faulty lines are not added, so a block with nothing but faulty lines is reported as
            // empty as well.
            if (!head.inner) Fault(head, "each needs indented lines below it");
            open.pop_back();
        };
        int number = 0;
        for (const std::string& whole : Split(Replace(text, "\t", "    "), '\n')) {
            number++;
            std::string_view content = WithoutComment(whole);
            Line line{file, std::string(Trim(content)), number};
            if (line.text.empty()) continue;
            // A line indented no deeper than a head ends that head's block, perhaps several nested
            // ones. This happens before the line is read, so a faulty line ends blocks too.
            size_t indent = content.find_first_not_of(' ');
            while (!open.empty() && indent <= open.back().indent) close();
            try {
                if (indent > 0 && open.empty()) throw PlayError("only lines below \"each\" may be indented");
                Reader words(Words(line.text));
                ReadLine(words, line);
                if (line.verb == "do") {
                    // A file that includes itself would never end; more than 20 levels are taken
                    // for such a circle.
                    if (depth > 20) throw PlayError("plays call each other in a circle");
                    std::string other = (std::filesystem::path(file).parent_path() / line.key).string();
                    // The inner Read keeps its own list of open blocks, so the included file
                    // starts again at indent 0, even below an "each" line.
                    Read(ReadFile(other), other, depth + 1);
                    continue;
                }
                if (line.verb == "each") open.push_back({lines.size(), indent});
                lines.push_back(std::move(line));
            } catch (const std::exception& error) {
                // The faulty line is left out and reading goes on, so one run can report mistakes
                // in several lines.
                Fault(line, error.what());
            }
        }
        while (!open.empty()) close();
    }

private:
    void Fault(const Line& line, const std::string& what) {
        faults.push_back(fmt::format("{}:{}: {}", line.file, line.number, what));
    }
};

}  // namespace

std::vector<Line> ParsePlay(const std::string& text, const std::string& file) {
    Parser parser;
    parser.Read(text, file);
    if (!parser.faults.empty()) throw PlayError(Join(parser.faults, "\n"));
    // The move avoids copying the list, since a member of a local object is not moved
    // automatically.
    return std::move(parser.lines);
}

std::vector<Line> ReadPlay(const std::string& file) { return ParsePlay(ReadFile(file), file); }

}  // namespace stage
