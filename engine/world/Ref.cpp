#include "world/Ref.h"

#include <fmt/format.h>

namespace engine {
namespace {

std::vector<uint32_t>& FreeSlots() {
    static std::vector<uint32_t>& slots = *new std::vector<uint32_t>;    // things may end after everything else
    return slots;
}

}  // namespace

namespace detail {

std::vector<uint32_t> lives;

void Missing(const void* reference, const std::type_info& type) {
    throw NullReferenceException(fmt::format("a missing {}", ShortName(type)), reference);
}

}  // namespace detail

Thing::Thing() {
    auto& free = FreeSlots();
    if (free.empty()) {
        slot = uint32_t(detail::lives.size());
        detail::lives.push_back(0);
    } else {
        slot = free.back();
        free.pop_back();
    }
}

Thing::~Thing() {
    if (slot >= detail::lives.size()) return;    // the program ends
    detail::lives[slot]++;
    FreeSlots().push_back(slot);
}

}  // namespace engine
