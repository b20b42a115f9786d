/*
 * Publishes the static functions and events of SpeechEval as methods that can be found by name.
 * Plain functions are registered directly, while small lambdas adapt those whose parameters
 * differ, such as an evaluation kind given as a number. The class keeps no state of its own: calls
 * and listeners end up at SpeechEval.
 */
#include "speech/OmniApi.h"

#include "speech/SpeechEval.h"

namespace quillo {

void SpeechEvalOmniApi::Describe(Type<SpeechEvalOmniApi>& type) {
    using S = SpeechEval;
    using Text = S::Text;
    type.FullName("Quillo.Product.SpeechEvaluation.SpeechEvalOmniApi");
    // The registered text is what callers look up, so its spelling must stay, although the
    // function behind it is spelled differently.
    type.Method<&S::IsAvailable>("IsAvaliable");
    type.Method<&S::IsEvaluating>("IsEvaluating");
    using Plain = void();
    using Set = void(bool, bool, int, Text, bool, int, int, bool, bool, int, int, int, int, int);
    // Initialize has two overloads, and the cast selects the one meant. Set must repeat the
    // parameter list exactly, or the cast does not compile.
    type.Method<static_cast<Plain*>(&S::Initialize)>("Initialize");
    type.Method<static_cast<Set*>(&S::Initialize)>("Initialize");
    // The number is converted without a check. A kind that is not in the table makes Start throw
    // an ArgumentException before it sends a request.
    type.Method("Start", [](int evalType, Text refText) { S::Start(EvalType(evalType), refText); });
    type.Method("Start", [](int evalType, Text refText, int rank, bool symbol, float precision, float rateScale,
                            int typeThreshold, bool phdet, bool feedback, bool syllable, bool syldet, Text phones,
                            bool outputPhones, int enableCompareAudio, Text stdAudioUrl) {
        S::Start(EvalType(evalType), refText, rank, symbol, precision, rateScale, typeThreshold, phdet, feedback, syllable,
                 syldet, phones, outputPhones, enableCompareAudio, stdAudioUrl);
    });
    type.Method<&S::RequestRecordPermission>("RequestRecordPermission");
    type.Method<&S::Stop>("Stop");
    type.Method<&S::Cancel>("Cancel");
    type.Method<&S::GetSoundPath>("GetSoundPath");
    type.Method("PlaybackSpeech", [](std::function<void()>) { S::PlaybackSpeech(); });
    type.Method<&S::StopPlaybackSpeech>("StopPlaybackSpeech");
    type.Method<&S::Destroy>("Destroy");
    // The getters hand out the address of the static event itself, so listeners join the very
    // event that the phone's messages raise. SpeechEval::Destroy clears those listeners too.
    type.Method("GetReadyEvent", [] { return &S::onReady; });
    type.Method("GetBeginEvent", [] { return &S::onBegin; });
    type.Method("GetStopEvent", [] { return &S::onStop; });
    type.Method("GetPlaybackCompleteEvent", [] { return &S::onPlaybackComplete; });
    type.Method("GetFrontVADTimeoutEvent", [] { return &S::onFrontVADTimeout; });
    type.Method("GetBackVADTimeoutEvent", [] { return &S::onBackVADTimeout; });
    type.Method("GetRecordTimeoutEvent", [] { return &S::onRecordTimeout; });
    type.Method("GetErrorEvent", [] { return &S::onError; });
    type.Method("GetRealtimeEvalEvent", [] { return &S::onRealtimeEval; });
    type.Method("GetVolumeUpdateEvent", [] { return &S::onVolumeUpdate; });
    type.Method("GetResultEvent", [] { return &S::onResult; });
    type.Method("GetEndEvent", [] { return &S::onEnd; });
    type.Method("GetResultFileNameEvent", [] { return &S::onResultFileName; });
}

}  // namespace quillo
