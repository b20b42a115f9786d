#pragma once

#include <iterator>

#include "memory/CaseState.h"

namespace police {

// A character who may be the thief of the subway case.
struct Suspect {
    const char* name;               // name of his picture and of his figure
    const char* caught;             // sound when the officer catches him
    const char *walking, *sad;      // sounds when he walks to his cell, and when he is sorry there
    // In seconds. The catch takes at least catchTime; `sad` plays sadDelay after he reaches the cell.
    float catchTime, sadDelay;
};
inline constexpr Suspect Suspects[] = {    // in the order of NPCType
    {"狐狸", "05004塔维抓狐狸", "07006狐狸沮丧走路", "07007狐狸牢里难过", 4.1f, 0},
    {"老鼠", "05002塔维抓老鼠", "07002老鼠沮丧走路", "07003老鼠牢里难过", 3.1f, 0},
    {"猴子", "05003塔维抓蜂猴", "07004蜂猴沮丧走路", "07005蜂猴牢里难过", 4.5f, 2}};
static_assert(std::size(Suspects) == size_t(NPCType::None));

constexpr const Suspect* SuspectOf(NPCType type) { return type < NPCType::None ? &Suspects[size_t(type)] : nullptr; }

}  // namespace police
