/*
 * Shows a short list of messages in the lower half of the screen and formats source positions for
 * the log. The first call of GetIns creates the object. OnAwake builds the canvas and the label
 * that PrintInfo and SetGuiStyle write to, so both need it to have run.
 */
#include "kit/ScreenDebug.h"

#include <algorithm>

#include "base/Text.h"
#include "core/BasicEntry.h"
#include "device/Phone.h"

namespace quillo {

void ScreenDebug::Describe(Type<ScreenDebug>& type) { type.FullName("Quillo.Velmo.ScreenDebug"); }

Ref<ScreenDebug> ScreenDebug::GetIns() {
    return Ins() ? Ins() : Object::Create("&Velmo_ScreenDebug")->Add<ScreenDebug>();
}

void ScreenDebug::OnAwake() {
    object->KeepAcrossScenes();
    Ref<Canvas> canvas = object->Add<Canvas>();
    canvas->order = 32000;
    canvas->scales = false;    // in pixels

    Ref<Object> lowerHalf = Object::Create("messages", object);
    Ref<Rect> rect = lowerHalf->Add<Rect>();
    rect->anchorMin = {0, 0};
    rect->anchorMax = {1, 0.5f};
    rect->SetOffsets({0, 0}, {0, 15});

    label = lowerHalf->Add<Text>();
    // Keeps the overlay from catching touches meant for the game.
    label->raycastTarget = false;
    TextStyle style;
    style.size = 30;
    style.align = TextStyle::Align::LowerCentre;
    SetGuiStyle(style);
}

void ScreenDebug::PrintInfo(const std::string& s) {
    engineLog.Info(s);
    if (!BasicEntry::IsDebugBuild() && !phone.inEditor) return;
    debugList.push_back(s);
    // With a count of 5, the sixth message pushes out the first. After the count was lowered,
    // several go at once.
    if (debugList.size() > count) debugList.erase(debugList.begin(), debugList.end() - ptrdiff_t(count));
    label->text = Join(debugList, "\n") + "\n";
}

void ScreenDebug::SetGuiStyle(const TextStyle& gs, Colour colour) {
    static_cast<TextStyle&>(*label) = gs;
    label->colour = colour;
}

// The lower bound also keeps a negative value from becoming a huge size_t. A list that is now too
// long is cut at the next message.
void ScreenDebug::SetMaximumMessageCount(int value) { count = size_t(std::max(value, 1)); }

// --- CustomLog ---

void CustomLog::LogErrorType(const std::string& info, const TypeInfo* type, int line) {
    LogError(type ? CustomLogCommon::FormatContent(info, type->name, line) : info);
}

// For example, "boom", "Toy" and 12 give "boom" and, on the next line, "VELMOMARKPATH..(at
// Toy:12)".
std::string CustomLogCommon::FormatContent(const std::string& content, const std::string& classFileNameOrFilePath, int line) {
    return fmt::format("{}\n{}(at {}:{})", content, LogMark, classFileNameOrFilePath, line);
}

}  // namespace quillo
