#pragma once

#include <string>
#include <vector>

namespace quillo {

struct PathUtil {
    // Joins the parts with "/". A part that begins with "/" replaces everything before it, so check names
    // that come from outside the program. Converts backslashes to "/", except if there is only one part.
    static std::string Build(std::string path, const std::vector<std::string>& paths);
    template <class... Parts> static std::string Build(std::string path, const Parts&... paths) {
        return Build(std::move(path), std::vector<std::string>{paths...});
    }
    static std::string Combine(const std::string& path1, const std::string& path2);    // throws if a path contains the byte 0
    static std::string CombinePathNoCheck(const std::string& path1, const std::string& path2);
};

}  // namespace quillo
