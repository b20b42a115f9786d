#pragma once

#include <string>

#include "base/Text.h"

namespace quillo {

struct PathUtil {
    // Joins the parts with "/". A part that begins with "/" replaces what stands before it, so a name from outside has to be
    // checked first. Backslashes become "/", but for a path that stands alone.
    template <class... Parts> static std::string Build(std::string path, const Parts&... paths) {
        ((path = Combine(path, paths)), ...);
        return sizeof...(paths) ? engine::Replace(std::move(path), "\\", "/") : path;
    }
    static std::string Combine(const std::string& path1, const std::string& path2);
};

}  // namespace quillo
