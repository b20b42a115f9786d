#include "source/Yaml.h"

#include <yaml-cpp/yaml.h>

#include "base/Files.h"
#include "base/Text.h"

namespace content {
namespace {

Data Scalar(const YAML::Node& node) {
    const std::string& text = node.Scalar();
    if (node.Tag() == "!") return text;    // quoted
    if (text == "true") return true;
    if (text == "false") return false;
    if (text.empty() || text == "~" || text == "null") return {};
    int64_t whole;
    double number;
    if (text.size() > 1 && text[0] == '0' && std::isdigit(text[1])) return text;    // an id, such as "01001"
    if (ParseNumber(text, whole)) return whole;
    if ((std::isdigit(text[0]) || text[0] == '.' || text[0] == '-' || text[0] == '+') && ParseNumber(text, number)) return number;
    return text;
}

Data Tree(const YAML::Node& node, const std::string& file) {
    Data data;
    if (node.IsScalar()) data = Scalar(node);
    if (node.IsSequence()) {
        data = Data::List();
        for (const YAML::Node& item : node) data.Add(Tree(item, file));
    }
    if (node.IsMap()) {
        data = Data::Map();
        for (const auto& member : node) {
            const std::string& name = member.first.Scalar();
            if (data.Has(name)) throw SourceError(file, member.first.Mark().line + 1, "\"" + name + "\" is defined twice");
            Data& value = data.Set(name, Tree(member.second, file));
            value.line = member.first.Mark().line + 1;
        }
    }
    if (!data.line) data.line = node.Mark().line + 1;
    return data;
}

}  // namespace

Data ParseYaml(const std::string& text, const std::string& file) {
    try {
        return Tree(YAML::Load(text), file);
    } catch (const YAML::Exception& exception) {
        throw SourceError(file, exception.mark.line + 1, exception.msg);
    }
}

Data ReadYaml(const std::string& file) { return ParseYaml(ReadFile(file), file); }

}  // namespace content
