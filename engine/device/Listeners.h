#pragma once

#include <functional>
#include <string>

namespace engine {

// Callbacks that the game passes to the phone's plug-in. The plug-in calls them in a later frame.
using ClickListener = std::function<void(int buttonIndex)>;     // 0: the OK button; 1: the cancel button
// `platform` is the social network's number, such as 22 for WeChat. `stCode` is 200 if the content was shared; otherwise
// `errorMsg` says why not.
using ShareListener = std::function<void(int platform, int stCode, std::string errorMsg)>;
using UpdateListener = std::function<void(std::string url)>;    // address of the new version; "" if there is none

}  // namespace engine
