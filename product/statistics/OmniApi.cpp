/*
 * Lets other modules call the usage statistics in Analytics by name. Each entry ties a name to a
 * function, either directly or through a small lambda that converts, reorders or fills in
 * arguments. Several entries may share a name if their parameters differ. The entries keep no
 * state and just pass the call on.
 */
#include "statistics/OmniApi.h"

#include "shell/Analytics.h"

namespace quillo {
namespace {

using A = Analytics;
using text = std::string;
using TextMap = std::map<text, text>;

A::Attributes All(const TextMap& map) { return {map.begin(), map.end()}; }

// Registers two forms: without and with a last argument `toHash`.
template <class... Given> void Both(Type<UmengOmniApi>& type, const char* name, void (*tell)(bool toHash, Given...)) {
    // `toHash` comes first in `tell` because a parameter pack can be deduced only at the end of a
    // list. Callers still give it last: ("a", "b", true) becomes tell(true, "a", "b"), and ("a",
    // "b") becomes tell(false, "a", "b").
    type.Method(name, [tell](Given... given) { tell(false, given...); });
    type.Method(name, [tell](Given... given, bool toHash) { tell(toHash, given...); });
}

}  // namespace

void UmengOmniApi::Describe(Type<UmengOmniApi>& type) {
    type.FullName("Quillo.Product.UmengOmniApi");
    type.Method("Pay", [](float cash, int source, float coin) { A::Pay(cash, source, coin); });
    type.Method("Buy", [](text item, int amount, float price) { A::Buy(item, amount, price); });
    type.Method("Use", [](text item, int amount, float price) { A::Use(item, amount, price); });
    type.Method<&A::StartLevel>("StartLevel");
    type.Method<&A::FinishLevel>("FinishLevel");
    type.Method<&A::FailLevel>("FailLevel");
    type.Method<&A::SetUserLevel>("SetUserLevel");
    // Analytics has more than one Bonus, so its address alone wouldn't say which is meant. The
    // cast doesn't check the number: callers must give one that BonusSource has.
    type.Method("Bonus", [](float coin, int source) { A::Bonus(coin, BonusSource(source)); });
    type.Method("Bonus", [](text item, int amount, float price, int source) { A::Bonus(item, amount, price, BonusSource(source)); });
    type.Method<&A::PageBegin>("PageBegin");
    type.Method<&A::PageEnd>("PageEnd");

    // The plus turns the lambda into a plain function pointer. Without it the compiler couldn't
    // deduce `Given`, since deduction doesn't convert a lambda to a pointer.
    Both(type, "Event", +[](bool toHash, text event) { A::Event(event, toHash); });
    Both(type, "Event", +[](bool toHash, text event, text label) { A::Event(event, label, toHash); });
    Both(type, "Event", +[](bool toHash, text event, TextMap attributes) { A::Event(event, All(attributes), toHash); });
    Both(type, "Event", +[](bool toHash, text event, text key, text value) { A::Event(event, key, value, toHash); });
    Both(type, "Event", +[](bool toHash, text event, TextMap attributes, int value) {
        A::Event(event, All(attributes), value, toHash);
    });
    type.Method("EventWithDict", [](text event, TextMap attributes) { A::Event(event, All(attributes)); });

    Both(type, "EventBegin", +[](bool toHash, text event) { A::EventBegin(event, toHash); });
    Both(type, "EventBegin", +[](bool toHash, text event, text label) { A::EventBegin(event, label, toHash); });
    // Here Analytics takes the hash flag as its second argument, before the two texts, while the
    // shorter forms take it last.
    type.Method("EventBegin", [](text event, text label, text value) { A::EventBegin(event, false, label, value); });
    type.Method("EventBgin", [](text event, text label, text value, bool toHash) { A::EventBegin(event, toHash, label, value); });
    Both(type, "EventEnd", +[](bool toHash, text event) { A::EventEnd(event, toHash); });
    Both(type, "EventEnd", +[](bool toHash, text event, text label) { A::EventEnd(event, label, toHash); });
    Both(type, "EventEnd", +[](bool toHash, text event, text key, text value) { A::EventEnd(event, toHash, key, value); });
    Both(type, "EventDuration", +[](bool toHash, text event, int milliseconds) { A::EventDuration(event, milliseconds, toHash); });
    Both(type, "EventDuration", +[](bool toHash, text event, text label, int milliseconds) {
        A::EventDuration(event, label, milliseconds, toHash);
    });
}

void ZephraOmniApi::Describe(Type<ZephraOmniApi>& type) {
    type.FullName("Quillo.Product.ZephraOmniApi");
    // A pointer needs a fixed parameter list, so each number of texts is an entry of its own.
    type.Method<&A::onEvent4Zephra<>>("Event");
    type.Method<&A::onEvent4Zephra<text>>("Event");
    type.Method<&A::onEvent4Zephra<text, text>>("Event");
    type.Method<&A::onEvent4Zephra<text, text, text>>("Event");
    type.Method("TrackMap", [](text a, text key, text value) { A::StartTrackMap(a, key, value); });
    type.Method("TrackMap", [](text a, text b, text key, text value) { A::StartTrackMap(a, b, key, value); });
    type.Method<&A::StartTrack<text>>("Track");
    type.Method<&A::StartTrack<text, text>>("Track");
    type.Method<&A::StartEvent<>>("EventBegin");
    type.Method<&A::StartEvent<text>>("EventBegin");
    type.Method<&A::StartEvent<text, text>>("EventBegin");
    type.Method<&A::EndEvent>("EventEnd");
    // A function pointer carries no default arguments. The lambda gives the short form, and the
    // entry below it needs the full list.
    type.Method("ActivateView", [](text scene) { A::ActivateView(scene); });
    type.Method<&A::ActivateView>("ActivateView");
}

}  // namespace quillo
