/*
 * Joins path parts from left to right, adding a slash only where the left part doesn't end in one.
 * An empty part leaves the other unchanged.
 */
#include "core/PathUtil.h"

#include "base/Error.h"
#include "base/Text.h"

namespace quillo {

std::string PathUtil::Build(std::string path, const std::vector<std::string>& paths) {
    for (const std::string& part : paths) path = Combine(path, part);
    // Conversion comes after joining, so only a real "/" at the start of a part replaces what is
    // before it: "a" and "\\b" give "a//b", not "/b".
    return paths.empty() ? path : engine::Replace(std::move(path), "\\", "/");
}

std::string PathUtil::Combine(const std::string& path1, const std::string& path2) {
    if (path1.empty()) return path2;
    if (path2.empty()) return path1;
    if (path1.find('\0') != std::string::npos) throw engine::ArgumentException("Illegal characters in path1.");
    if (path2.find('\0') != std::string::npos) throw engine::ArgumentException("Illegal characters in path2.");
    return CombinePathNoCheck(path1, path2);
}

std::string PathUtil::CombinePathNoCheck(const std::string& path1, const std::string& path2) {
    if (path2.starts_with('/')) return path2;
    return path1 + (path1.ends_with('/') ? "" : "/") + path2;
}

}  // namespace quillo
