#pragma once

#include <functional>
#include <map>
#include <string>

#include "world/Event.h"

namespace quillo {

using namespace engine;

enum class EvalType { EnglishWord, ChineseWord, EnglishSentence, ChineseSentence };

// The phone's service that scores how well a child reads aloud. Call Initialize and wait for onReady. Then Start records a line
// until Stop or Cancel, and results arrive as events. Start, Stop and Cancel throw before onReady.
class SpeechEval {
public:
    using Text = const std::string&;
    using StringEngineEvent = Event<std::string>;
    using IntStringEngineEvent = Event<int, std::string>;

    inline static Event<> onReady, onBegin, onStop, onPlaybackComplete;
    // Timeouts. Front: the child doesn't begin to speak. Back: the child has stopped speaking. Record: the recording is too
    // long.
    inline static Event<> onFrontVADTimeout, onBackVADTimeout, onRecordTimeout;

    // These events pass on the service's texts unchanged. onResult: the scores as JSON. onResultFileName: name of the recording
    // on the server.
    inline static StringEngineEvent onError, onRealtimeEval, onVolumeUpdate, onResult, onResultFileName;
    inline static IntStringEngineEvent onEnd;        // the service's code and message; code 999: the message was unreadable

    // Does nothing if the service is initialised already. The time parameters are in the service's own units.
    static void Initialize();
    static void Initialize(bool isLogEnable, bool isOutputLog, int logLevel, Text userId, bool isOpenVAD, int frontVADTime,
                           int backVADTime, bool isOpenVolume, bool isOpenRealTimeMode, int serverTimeout, int connectTimeout,
                           int sampleRate, int sampleBytes, int channel);
    static bool IsAvailable();                       // asks the phone; false before Initialize
    static bool IsReady() { return _isReady; }
    static bool IsEvaluating();
    // If this function is called again before the user has answered, only the last callback is called.
    static void RequestRecordPermission(std::function<void(bool)> onResult);

    // `refText` is the line that the child reads. The other parameters, from `rank` on, are settings of the service.
    static void Start(EvalType evalType, Text refText, int rank = 100, bool symbol = false, float precision = 1,
                      float rateScale = 1, int typeThreshold = 4, bool phdet = false, bool feedback = false,
                      bool syllable = false, bool syldet = false, Text phones = "", bool outputPhones = false,
                      int enableCompareAudio = 0, Text stdAudioUrl = "");
    static void Stop();
    static void Cancel();

    static std::string GetSoundPath();               // path of the last recording
    static void PlaybackSpeech(std::function<void()> onComplete = nullptr);    // onComplete is ignored: use onPlaybackComplete
    static void StopPlaybackSpeech();
    static void Destroy();                           // ends the service and removes all listeners of its events

    static void OnRecordPermissionCallback(Text data);    // called with the phone's answer; "1": the game may record

    // Functions that handle the phone's messages, by message name.
    using Messages = std::map<std::string, std::function<void(Text text)>>;
    static const Messages& NativeMessages();

    static void Describe(Type<SpeechEval>& type);

private:
    static void CheckInit();
    static void OnEndMessage(Text text);
    inline static bool _inited = false, _isReady = false, _isEvaluating = false;
    inline static std::function<void(bool)> _recordPermissionAction;
};

// Converts between EvalType and the names that the service uses. Unknown names throw.
struct SpeechEvalUtil {
    static std::string GetCoreType(EvalType t);
    static EvalType GetEvalType(const std::string& coreType);
    // Calls the callback in a static field of SpeechEval. `callbackMethod` is the field's name, such as
    // "_recordPermissionAction".
    static void NativeCallback(const std::string& callbackMethod, const Any& data);
};

}  // namespace quillo
