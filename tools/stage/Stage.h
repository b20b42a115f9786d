#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "device/Window.h"
#include "stage/Finder.h"
#include "stage/Play.h"

namespace stage {

// Plays a script on the real program, with scripted time and fingers.
class Stage {
public:
    explicit Stage(std::string program) : program(std::move(program)) {}

    // Plays all lines from the given one on; throws PlayError at the first that does not hold.
    void Play(const std::vector<Line>& lines, size_t from = 0);
    void PrintCost() const;

    std::map<std::string, std::string> settings;    // of `with`
    bool measures = false;
    std::string folder;                             // of the play's file: pictures go where it is called from
    std::string playFile;

    // A player of its own: knows what a child sees and uses only the finger. Called once a frame.
    using Bot = std::function<void(Stage&)>;
    static std::map<std::string, Bot>& Bots();

    void Finger(int id, Vec2 from, Vec2 to, float seconds);    // down, along, up; takes its time in frames
    void Run(float seconds);
    void Step();

private:
    struct Spoken { std::string kind, text; };

    void Do(Line line, const std::vector<Line>& lines, size_t index);
    void Start(bool fromIcon);
    void StartScene(const std::string& name, const std::vector<std::string>& where);
    void Gesture(Line& line);
    void OneGesture(const std::vector<std::string>& words);
    void Each(Line& line);
    void Picture(const std::string& file);
    void Set(const std::vector<std::string>& words);
    bool Holds(std::vector<std::string> what, std::string& found);
    void WaitUntil(const std::vector<std::string>& what, float seconds);
    Vec2 Place(const std::vector<std::string>& words);
    [[noreturn]] void Fail(const std::string& what) const;
    bool Touchable() const;

    std::string program;
    Line current;
    bool started = false, forked = false;
    float frame = 1.0f / 60;
    double seconds = 0;
    std::vector<Spoken> spoken;          // everything heard, said and sent, in order
    size_t heardTo = 0;                  // the next search begins here
    std::vector<std::pair<std::string, std::string>> stageSettings;
    std::unique_ptr<Window> window;
    int nextFinger = 0;

    std::vector<float> costs;            // milliseconds of the main thread, by frame
    double waited = 0, longestWait = 0;
    std::string longestAt;
};

}  // namespace stage
