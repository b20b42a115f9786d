#include "web/Escape.h"

#include <fmt/format.h>

#include <charconv>

namespace engine {
namespace {

std::string Escaped(std::string_view text, std::string_view kept) {
    std::string escaped;
    for (char sign : text) {
        bool plain = (sign >= '0' && sign <= '9') || (sign >= 'A' && sign <= 'Z') || (sign >= 'a' && sign <= 'z');
        if (plain || kept.find(sign) != std::string_view::npos) escaped += sign;
        else escaped += fmt::format("%{:02X}", uint8_t(sign));
    }
    return escaped;
}

}  // namespace

std::string UrlEscaped(std::string_view text) { return Escaped(text, "-._~"); }
std::string WholeUrlEscaped(std::string_view url) { return Escaped(url, "-._~:/?#[]@!$&'()*+,;="); }

std::string FormText(const std::vector<std::pair<std::string, std::string>>& fields) {
    std::string text;
    for (const auto& [name, value] : fields) text += (text.empty() ? "" : "&") + UrlEscaped(name) + "=" + UrlEscaped(value);
    return text;
}

std::string PlusEscaped(std::string_view text) {
    std::string escaped;
    for (char sign : text) {
        if (sign == ' ') escaped += '+';
        else if (sign < 32 || sign > 126 || std::string_view("@&;:<>=?\"'/\\!#%+$,{}|^[]`").find(sign) != std::string_view::npos)
            escaped += fmt::format("%{:02x}", uint8_t(sign));
        else escaped += sign;
    }
    return escaped;
}

std::string PlusUnescaped(std::string_view text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); i++) {
        uint8_t byte;
        const char* digits = text.data() + i + 1;
        if (text[i] == '%' && i + 2 < text.size() && std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            plain += char(byte);
            i += 2;
        } else {
            plain += text[i] == '+' ? ' ' : text[i];
        }
    }
    return plain;
}

}  // namespace engine
