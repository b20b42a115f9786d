#pragma once

#include "console/LogList.h"
#include "ui/Widgets.h"

namespace console {

// The buttons below the list of the log console, a developer's view of the log on the screen. A button's label names what its
// next press does. The code compares the label's text to decide what to do.
class LogProcessController : public Component {
public:
    Ref<Rect> ViewRectTransform;             // the list of log lines
    Ref<Rect> SmallWindow, BigWindow;        // the list's place on the screen: small in a window, or on the full screen
    Ref<AutoScrollController> AutoScroll;
    std::vector<Ref<Button>> ButtonGroup;    // buttons that are hidden together with the list
    Ref<Dropdown> commandDropdown;
    Ref<Text> screenLabel, listLabel, pauseLabel, filterLabel;

    void FullScreenButton();                 // switches between window and full screen
    void ShowLogConsole();                   // shows or hides the list
    void PauseOrRecoveryGame();              // pauses the game, or continues it
    void ClearAllLogs();
    void ShowUmengLogsOrAllLogs();           // switches to the next filter: analytics events, errors or all lines
    void CommandDropdown();                  // does nothing but log a warning: commands are switched off
    static void Describe(Type<LogProcessController>& type);
};

// Fills the log console with sample lines, to try it out.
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
