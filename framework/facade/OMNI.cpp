/*
 * Supplies fallback values for a few operations and walks through all operations listed in
 * OmniOperations.inc.
 */
#include "facade/OMNI.h"

namespace quillo {

// Operations not named here get an empty Any.
Any OmniDefault(std::string_view operation) {
    if (operation == "Channel") return QuibChannel::A000;
    if (operation == "ChannelString") return "A000";
    if (operation == "GetLanguage") return "zh";
    if (operation == "IsCodeNameValid") return true;
    return {};
}

// Each MODULE opens its own block, so the alias Module can be declared again.
void OMNI::VisitAll(const std::function<void(const OmniApi::Target&)>& visit) {
#define MODULE(name, place, words) { using Module = omni::name;
#define OP(name, ...) std::remove_cvref_t<decltype(Module::name)>::Visit(visit);
#define OP_AT(place, name, ...) OP(name)
#define END }
#include "facade/OmniOperations.inc"
}

}  // namespace quillo
