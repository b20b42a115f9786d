#pragma once

#include "console/LogList.h"
#include "ui/Widgets.h"

namespace console {

// The buttons below the console's list. A button's label names what its next press does; the press reads the label to know it.
class LogProcessController : public Component {
public:
    Ref<Rect> ViewRectTransform;             // the list
    Ref<Rect> SmallWindow, BigWindow;        // its two positions and sizes
    Ref<AutoScrollController> AutoScroll;
    std::vector<Ref<Button>> ButtonGroup;    // hidden together with the list
    Ref<Dropdown> commandDropdown;
    Ref<Text> screenLabel, listLabel, pauseLabel, filterLabel;

    void FullScreenButton();
    void ShowLogConsole();
    void PauseOrRecoveryGame();
    void ClearAllLogs();
    void ShowUmengLogsOrAllLogs();
    void CommandDropdown();
    static void Describe(Type<LogProcessController>& type);
};

// Fills the console with sample lines.
class InitAuto : public Component {
public:
    void OnFirstFrame() override;
    void Log() { engineLog.Info(Sample("a line")); }
    void Error() { engineLog.Error(Sample("an error")); }
    void Warning() { engineLog.Warning(Sample("a warning")); }
    void Umeng() { AutoAddLogMessage::Instance->AddLog(Sample("for the statistics"), "", AutoLog::Umeng); }
    static void Describe(Type<InitAuto>& type);

private:
    std::string Sample(const char* kind) { return kind + (" " + std::to_string(index++)); }
    int index = 0;
};

}  // namespace console
