#include "data/Json.h"

#include <nlohmann/json.hpp>

#include "base/Error.h"

namespace engine {
namespace {

using nlohmann::ordered_json;

constexpr int DeepestNesting = 512;

// Builds our tree directly while the parser reads, without a tree of the library.
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    Data root;
    std::string fault;

    bool null() override { return Put({}); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(number_integer_t value) override { return Put(int64_t(value)); }
    bool number_unsigned(number_unsigned_t value) override { return Put(uint64_t(value)); }
    bool number_float(number_float_t value, const string_t&) override { return Put(value); }
    bool string(string_t& value) override { return Put(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(size_t) override { return Open(Data::Map()); }
    bool end_object() override { return open.pop_back(), true; }
    bool start_array(size_t) override { return Open(Data::List()); }
    bool end_array() override { return open.pop_back(), true; }
    bool key(string_t& value) override { return name = std::move(value), true; }
    bool parse_error(size_t at, const std::string&, const nlohmann::detail::exception& error) override {
        fault = error.what();
        (void)at;
        return false;
    }

private:
    Data* Place(Data value) {
        if (open.empty()) return root = std::move(value), &root;
        if (open.back()->IsList()) return &open.back()->Add(std::move(value));
        return &open.back()->Members().emplace_back(std::move(name), std::move(value)).second;
    }
    bool Put(Data value) { return Place(std::move(value)), true; }
    bool Open(Data value) {
        if (open.size() >= DeepestNesting) return fault = "nested too deeply", false;
        open.push_back(Place(std::move(value)));
        return true;
    }

    std::vector<Data*> open;
    std::string name;
};

ordered_json Tree(const Data& data) {
    if (data.IsBool()) return data.Bool();
    if (data.IsInteger()) return data.Integer();
    if (data.IsHuge()) return data.Huge();
    if (data.IsNumber()) return data.Number();
    if (data.IsText()) return data.Text();
    if (data.IsList()) {
        ordered_json list = ordered_json::array();
        for (const Data& item : data.Items()) list.push_back(Tree(item));
        return list;
    }
    if (data.IsMap()) {
        ordered_json map = ordered_json::object();
        for (const auto& [name, member] : data.Members()) map[name] = Tree(member);
        return map;
    }
    return nullptr;
}

}  // namespace

Data ParseJson(std::string_view text) {
    Builder builder;
    if (!nlohmann::json::sax_parse(text, &builder)) throw FormatException(builder.fault);
    return std::move(builder.root);
}

std::string WriteJson(const Data& data, bool indented) {
    return Tree(data).dump(indented ? 2 : -1, ' ', false, nlohmann::json::error_handler_t::replace);
}

}  // namespace engine
