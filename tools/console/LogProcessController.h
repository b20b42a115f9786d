#pragma once

#include "console/LogList.h"
#include "ui/Widgets.h"

namespace console {

// The buttons below the console's list. The words on each say what its next press does; they decide it, too.
class LogProcessController : public Component {
public:
    Ref<Rect> ViewRectTransform;             // the list
    Ref<Rect> SmallWindow, BigWindow;        // the places that it can take
    Ref<AutoScrollController> AutoScroll;
    std::vector<Ref<Button>> ButtonGroup;    // come and go with the list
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

// Fills the console with samples, so that there is something to try it with.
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
