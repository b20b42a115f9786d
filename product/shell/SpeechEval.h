#pragma once

#include <functional>
#include <string>

#include "core/Singletons.h"

namespace quillo {

class NativePluginEventHandler;

// The phone's service that listens to a child reading aloud, as it reports to the game.
class SpeechEval {
public:
    inline static Event<> onReady, onBegin, onStop, onPlaybackComplete;
    inline static Event<> onFrontVADTimeout, onBackVADTimeout, onRecordTimeout;    // silence before, silence after, too long
    inline static Event<std::string> onError, onRealtimeEval, onVolumeUpdate, onResult, onResultFileName;
    inline static Event<int, std::string> onEnd;    // code and message

    static void OnRecordPermissionCallback(const std::string& data);    // "1": the game may record
    static void DescribeMessages(Type<NativePluginEventHandler>& type); // from the service's messages to these events

private:
    inline static bool _isReady = false, _isEvaluating = false;
    inline static std::function<void(bool)> _recordPermissionAction;
};

}  // namespace quillo
