#include "world/Ref.h"

#include <fmt/format.h>

#include <cstdlib>

namespace engine {
namespace {

std::vector<uint32_t>& FreeSlots() {
    static std::vector<uint32_t>& slots = *new std::vector<uint32_t>;    // things may outlive static objects
    return slots;
}

}  // namespace

namespace detail {

uint32_t* lives = nullptr;

void Missing(const void* reference, const std::type_info& type) {
    throw NullReferenceException(fmt::format("the {} is null or destroyed", ShortName(type)), reference);
}

}  // namespace detail

Thing::Thing() {
    static uint32_t used = 0, room = 0;
    auto& free = FreeSlots();
    if (free.empty()) {
        if (used == room) {
            room = room ? room * 2 : 1024;
            detail::lives = static_cast<uint32_t*>(std::realloc(detail::lives, room * sizeof(uint32_t)));
        }
        slot = used++;
        detail::lives[slot] = 0;
    } else {
        slot = free.back();
        free.pop_back();
    }
}

Thing::~Thing() {
    detail::lives[slot]++;
    FreeSlots().push_back(slot);
}

}  // namespace engine
