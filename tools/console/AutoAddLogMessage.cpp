/*
 * Collects log lines from any thread, stores them and passes those that the filter admits to the
 * scrolling list. A line goes from AddLog through the main thread's queue to AddLogOnMainThread,
 * which puts it in allLogs and then shows it; IsManualMove decides which scroll controller gets
 * it. The list reads stored lines again through GetLogsForType, so both ways must sort lines with
 * the same CategoryOf.
 */
#include "console/AutoAddLogMessage.h"

#include <fmt/format.h>

#include "console/LogList.h"
#include "core/ThreadHelper.h"

namespace console {
namespace {

// Exceptions are not errors here: they appear only without a filter.
LogStyle CategoryOf(LogType type) {
    return type == LogType::Error ? LogStyle::Error : type == AutoLog::Umeng ? LogStyle::Umeng : LogStyle::None;
}

Colour GetLogColor(LogType type) {
    switch (type) {
        case LogType::Warning: return {1, 0.92f, 0.016f};
        case LogType::Log: return {1, 1, 1};
        case AutoLog::Umeng: return {0, 1, 0};
        default: return {1, 0, 0};
    }
}

}  // namespace

std::string AutoLog::ToString() const {
    const Date::Parts at = time.InParts();
    return fmt::format("{}-{:02}-{:02} {:02}:{:02}:{:02}\n{}\n{}", at.year, at.month, at.day, at.hour, at.minute, at.second,
                       LogString, StackTrace);
}

void AutoAddLogMessage::Describe(Type<AutoAddLogMessage>& type) { type.Field("LogStyle", &AutoAddLogMessage::LogStyle); }

void AutoAddLogMessage::OnCreated() {
    Instance = this;
    Init();
    autoScroll = object->Child(0)->Get<AutoScrollController>();
    manualScroll = object->Child(0)->Get<ManualScrollController>();
    // Listening starts last, because AddLogOnMainThread uses both scroll controllers.
    listener = engineLog.Listen([this](const LogLine& line) { AddLog(line.text, line.stack, line.type); });
}

void AutoAddLogMessage::OnDestroyed() { engineLog.StopListening(listener); }

void AutoAddLogMessage::Init() {
    // Alone, the name means the member; before ::, C++ looks only for types and namespaces and so
    // finds the enum.
    LogStyle = LogStyle::None;
    allLogs.clear();
}

void AutoAddLogMessage::AddLog(const std::string& text, const std::string& stack, LogType type) {
    // The lambda holds copies of the texts, since it can run after the caller has returned. The
    // check of store drops the line if the console is gone by then.
    ThreadHelper::QueueOnMainThread([store = Ref(this), text, stack, type] {
        if (store) store->AddLogOnMainThread(text, stack, type);
    });
}

void AutoAddLogMessage::AddLogOnMainThread(const std::string& text, const std::string& stack, LogType type) {
    const Date now = Date::FromUnixMilliseconds(clocks.milliseconds).ToLocal();
    // Stored before the filter is checked, so that a hidden line can appear once the filter
    // changes.
    allLogs.push_back(std::make_shared<AutoLog>(AutoLog{text, stack, type, now, GetLogColor(type)}));
    if (LogStyle != LogStyle::None && LogStyle != CategoryOf(type)) return;
    if (manualScroll->IsManualMove) manualScroll->AddLog(*allLogs.back());
    else autoScroll->AddLog(*allLogs.back());
}

AutoAddLogMessage::Logs AutoAddLogMessage::GetLogsForType(console::LogStyle style) const {
    // Copies the pointers, not the lines; erasing from this copy leaves allLogs as it is.
    Logs logs = allLogs;
    if (style != LogStyle::None) std::erase_if(logs, [style](const auto& log) { return CategoryOf(log->type) != style; });
    return logs;
}

}  // namespace console
