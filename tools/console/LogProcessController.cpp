/*
 * Carries out the presses of the console's buttons. Three of the switches keep their state only in
 * the text of their labels: a method compares the text, acts, and writes the text for the next
 * press, so a label's first text must agree with the initial state. Changes of size, visibility or
 * filter end in RecoveryAutoScroll, which makes the list follow the newest line again. InitAuto
 * supplies sample lines.
 */
#include "console/LogProcessController.h"

#include "core/ObjectExtensions.h"

namespace console {

void LogProcessController::Describe(Type<LogProcessController>& type) {
    using Panel = LogProcessController;
    type.Needs("ViewRectTransform", &Panel::ViewRectTransform);
    type.Needs("SmallWindow", &Panel::SmallWindow);
    type.Needs("BigWindow", &Panel::BigWindow);
    type.Needs("AutoScroll", &Panel::AutoScroll);
    type.Needs("ButtonGroup", &Panel::ButtonGroup);
    type.Needs("commandDropdown", &Panel::commandDropdown);
    type.Needs("screenLabel", &Panel::screenLabel);
    type.Needs("listLabel", &Panel::listLabel);
    type.Needs("pauseLabel", &Panel::pauseLabel);
    type.Needs("filterLabel", &Panel::filterLabel);
    type.Method<&Panel::FullScreenButton>("FullScreenButton");
    type.Method<&Panel::ShowLogConsole>("ShowLogConsole");
    type.Method<&Panel::PauseOrRecoveryGame>("PauseOrRecoveryGame");
    type.Method<&Panel::ClearAllLogs>("ClearAllLogs");
    type.Method<&Panel::ShowUmengLogsOrAllLogs>("ShowUmengLogsOrAllLogs");
    type.Method<&Panel::CommandDropdown>("CommandDropdown");
}

void LogProcessController::FullScreenButton() {
    const bool grows = screenLabel->text == "全屏";
    // The place is copied first, because its size is handed to the list below.
    CopyFrom(*ViewRectTransform, grows ? *BigWindow : *SmallWindow);
    screenLabel->text = grows ? "窗口" : "全屏";
    AutoScroll->ReSetRectTransformSize(ViewRectTransform->size);
}

void LogProcessController::ShowLogConsole() {
    const bool shows = listLabel->text == "显示";
    ViewRectTransform->object->SetActive(shows);
    for (const auto& button : ButtonGroup) button->object->SetActive(shows);
    listLabel->text = shows ? "隐藏" : "显示";
    // Refilling on hiding also ends scrolling by hand, so the list follows new lines while it is
    // hidden and shows the newest ones when it returns.
    if (!shows) AutoScroll->RecoveryAutoScroll();
}

void LogProcessController::PauseOrRecoveryGame() {
    // Any scale other than 1 becomes 1: 0 and 0.5 both lead to normal speed, and only 1 leads to a
    // pause. An earlier slow motion is therefore not restored.
    clocks.scale = clocks.scale == 1 ? 0 : 1;
    pauseLabel->text = clocks.scale == 0 ? "恢复" : "暂停";
}

void LogProcessController::ClearAllLogs() {
    // CurrentIndex points into the stored lines, so the list and the store have to be emptied
    // together.
    AutoScroll->ClearData();
    if (AutoAddLogMessage::Instance) AutoAddLogMessage::Instance->Init();
}

void LogProcessController::ShowUmengLogsOrAllLogs() {
    struct Step {
        const char *label, *next;
        LogStyle shows;
    };
    // Each row holds the present label, the next label and the filter to set. Pressing 友盟 shows
    // analytics events and offers 错误; pressing that shows errors and offers 全部. This text matches
    // no row, so the search stops at the last one, which removes the filter and offers 友盟 again.
    static constexpr Step steps[] = {{"友盟", "错误", LogStyle::Umeng}, {"错误", "全部", LogStyle::Error}, {"", "友盟", LogStyle::None}};
    const Step* step = steps;
    while (*step->label && filterLabel->text != step->label) step++;
    filterLabel->text = step->next;
    // Set before the list is refilled, since refilling reads the lines through this filter.
    AutoAddLogMessage::Instance->LogStyle = step->shows;
    AutoScroll->RecoveryAutoScroll();
}

void LogProcessController::CommandDropdown() { engineLog.Warning("命令这个功能，暂时关闭"); }

void InitAuto::Describe(Type<InitAuto>& type) {
    type.Method<&InitAuto::Log>("Log");
    type.Method<&InitAuto::Error>("Error");
    type.Method<&InitAuto::Warning>("Warning");
    type.Method<&InitAuto::Umeng>("Umeng");
}

void InitAuto::OnFirstFrame() {
    Ref<AutoAddLogMessage> console = AutoAddLogMessage::Instance;
    for (int i = 0; i < 20; i++) {
        const std::string number = std::to_string(i);
        // With a console, 0, 5, 10 and 15 become analytics events, 7 and 14 errors and the other
        // 14 numbers plain lines. Without one, 0 becomes an error and 5, 10 and 15 plain lines.
        if (i % 5 == 0 && console) console->AddLog("for the statistics " + number, "", AutoLog::Umeng);
        else if (i % 7 == 0) engineLog.Error("this is error " + number);
        else engineLog.Info("I don't know who!" + number);
    }
}

}  // namespace console
