#pragma once

#include <string>
#include <vector>

namespace quillo {

struct PathUtil {
    // Joins the parts with "/". A part that begins with "/" replaces what stands before it, so a name from outside has to be
    // checked first. Backslashes become "/", but for a path that stands alone.
    static std::string Build(std::string path, const std::vector<std::string>& paths);
    template <class... Parts> static std::string Build(std::string path, const Parts&... paths) {
        return Build(std::move(path), std::vector<std::string>{paths...});
    }
    static std::string Combine(const std::string& path1, const std::string& path2);    // throws for a name that no file has
    static std::string CombinePathNoCheck(const std::string& path1, const std::string& path2);
};

}  // namespace quillo
