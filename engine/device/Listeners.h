#pragma once

#include <functional>
#include <string>

namespace engine {

// Callbacks that the game passes to the phone's plug-in. The plug-in calls them in a later frame.
using ClickListener = std::function<void(int buttonIndex)>;
using ShareListener = std::function<void(int platform, int stCode, std::string errorMsg)>;    // stCode 200: shared
using UpdateListener = std::function<void(std::string url)>;                                  // "": no new version

}  // namespace engine
