/*
 * Scores speech through the phone: requests go out as "soundevaluation/..." calls, and the results
 * come back later as named messages that raise static events. Initialize sends the settings, but
 * evaluation can begin only after the phone's ready message has set _isReady. Start, Stop and
 * Cancel then keep _isEvaluating, and Destroy returns to the beginning. All state is static, so
 * there is one evaluation for the whole program.
 */
#include "speech/SpeechEval.h"

#include "bridge/OpenProtocol.h"
#include "core/QLJson.h"
#include "core/ReflectionUtil.h"
#include "data/Json.h"

namespace quillo {
namespace {

bool Ask(const char* request, const Data& given = {}) {
    return OpenProtocol::Invoke(std::string("soundevaluation/") + request, given);
}

}  // namespace

// Two stages are checked: _inited says that the init request succeeded, _isReady that the phone
// has since reported ready. Between the two, calls throw the second exception.
void SpeechEval::CheckInit() {
    if (!_inited) throw InvalidOperationException("必须先初始化SpeechEval!");
    if (!_isReady) throw InvalidOperationException("SpeechEval尚未初始化成功!");
}

void SpeechEval::Initialize() {
    // A failed request leaves _inited false, so a later call tries again. After a success, further
    // calls do nothing.
    if (!_inited) _inited = Ask("init");
}

void SpeechEval::Initialize(bool isLogEnable, bool isOutputLog, int logLevel, Text userId, bool isOpenVAD, int frontVADTime,
                            int backVADTime, bool isOpenVolume, bool isOpenRealTimeMode, int serverTimeout, int connectTimeout,
                            int sampleRate, int sampleBytes, int channel) {
    // Settings passed after a successful start are ignored. To change them, call Destroy first.
    if (_inited) return;
    Data::Map settings{{"logEnable", int(isLogEnable)},
                       {"logLevel", logLevel},
                       {"isOutputLog", isOutputLog},
                       {"isOpenVad", isOpenVAD},
                       {"frontVadTime", frontVADTime},
                       {"backVadTime", backVADTime},
                       {"isOpenVolume", isOpenVolume},
                       {"isOpenRealTimeMode", isOpenRealTimeMode},
                       {"serverTimeout", serverTimeout},
                       {"connectTimeout", connectTimeout},
                       {"sampleRate", sampleRate},
                       {"sampleBytes", sampleBytes},
                       {"channel", channel}};
    ULog::Info(WriteJson(settings));    // without the child's account
    // Must stay below the log line, since the settings written there would otherwise include the
    // account.
    settings.insert(settings.begin(), {"userId", userId});
    _inited = Ask("init", settings);
}

bool SpeechEval::IsAvailable() {
    return (_inited || _isReady) && OpenProtocol::InvokeDirectly("soundevaluation/isEnable").To<bool>();
}
// The check comes first and throws, so asking before the phone is ready is an error and not simply
// false.
bool SpeechEval::IsEvaluating() { return CheckInit(), _isEvaluating; }

void SpeechEval::RequestRecordPermission(std::function<void(bool)> onResult) {
    CheckInit();
    // Holds one callback. A second request made before the answer replaces the first, whose
    // callback is then never called.
    _recordPermissionAction = std::move(onResult);
    Ask("requestRecordAudioPermssion");
}
void SpeechEval::OnRecordPermissionCallback(Text data) {
    // The field is emptied before the call, so the callback may request again without its new
    // callback being wiped. An answer that nobody waits for is ignored, and any text other than
    // "1" counts as refused.
    if (auto answer = std::exchange(_recordPermissionAction, nullptr)) answer(data == "1");
}

void SpeechEval::Start(EvalType evalType, Text refText, int rank, bool symbol, float precision, float rateScale,
                       int typeThreshold, bool phdet, bool feedback, bool syllable, bool syldet, Text phones, bool outputPhones,
                       int enableCompareAudio, Text stdAudioUrl) {
    CheckInit();
    // An unknown kind throws here, before anything is sent and before _isEvaluating changes.
    Data::Map line{{"coreType", SpeechEvalUtil::GetCoreType(evalType)},
                   {"refText", refText},
                   {"rank", rank},
                   {"symbol", int(symbol)},
                   {"precision", Codec<float>::Write(precision)},
                   {"rateScale", Codec<float>::Write(rateScale)},
                   {"typeThres", typeThreshold},
                   {"phdet", int(phdet)},
                   {"feedback", int(feedback)},
                   {"syllable", int(syllable)},
                   {"syldet", int(syldet)}};
    // Left out when empty, so the phone gets no empty list of phones.
    if (!phones.empty()) line.emplace_back("phones", phones);
    line.emplace_back("outputPhones", outputPhones);
    // Comparing needs a recording to compare with, so enableCompareAudio is sent only together
    // with its address.
    if (!stdAudioUrl.empty()) {
        line.emplace_back("std_audio_url", stdAudioUrl);
        line.emplace_back("enableCompareAudio", enableCompareAudio);
    }
    Ask("start", line);
    _isEvaluating = true;    // even if the request failed; Stop resets it
}
void SpeechEval::Stop() {
    // Throws before the phone is ready. After an audio error the flag is already false, and then
    // no request is sent.
    if (IsEvaluating()) Ask("stop");
    _isEvaluating = false;
}
void SpeechEval::Cancel() {
    if (IsEvaluating()) Ask("cancel");
    _isEvaluating = false;
}

// Needs no initialization, unlike the playback calls below.
std::string SpeechEval::GetSoundPath() { return OpenProtocol::InvokeDirectly("soundevaluation/getSoundPath").AsString(); }
void SpeechEval::PlaybackSpeech(std::function<void()>) { CheckInit(), Ask("playBack"); }
void SpeechEval::StopPlaybackSpeech() { CheckInit(), Ask("stopPlayBack"); }

// Works only once the phone is ready, so a second call in a row throws. Listeners are dropped as
// well and must be added again after the next Initialize.
void SpeechEval::Destroy() {
    CheckInit();
    Ask("release");
    _inited = _isReady = _isEvaluating = false;
    // Grouped by type, because a loop needs events with the same parameters. onEnd has parameters
    // of its own and is cleared separately.
    for (Event<>* event : {&onReady, &onBegin, &onStop, &onPlaybackComplete, &onFrontVADTimeout, &onBackVADTimeout,
                           &onRecordTimeout})
        event->Clear();
    for (StringEngineEvent* event : {&onError, &onRealtimeEval, &onVolumeUpdate, &onResult, &onResultFileName}) event->Clear();
    onEnd.Clear();
}

// --- What the phone tells ---

const SpeechEval::Messages& SpeechEval::NativeMessages() {
    // Built once, at the first call, and then shared. The keys are the message names exactly as
    // the phone sends them.
    static const Messages messages = [] {
        const std::string volume = "SOUNDEVALUATION_CALLBACK_ONUPDATEVOLUME",
                          fileName = "SOUNDEVALUATION_CALLBACK_ONRESULTFILENAME";
        Messages all{
            {"SOUNDEVALUATION_CALLBACK_ONREADY", [](Text) { _isReady = true, onReady.Raise(); }},
            {"SOUNDEVALUATION_CALLBACK_ONBEGIN", [](Text) { onBegin.Raise(); }},
            {"SOUNDEVALUATION_ONRECORDSTOP", [](Text) { onStop.Raise(); }},
            {"SOUNDEVALUATION_ONPLAYCOMPELETED", [](Text) { onPlaybackComplete.Raise(); }},
            {"SOUNDEVALUATION_CALLBACK_ONFRONTVADTIMEOUT", [](Text) { onFrontVADTimeout.Raise(); }},
            {"SOUNDEVALUATION_CALLBACK_ONBACKVADTIMEOUT", [](Text) { onBackVADTimeout.Raise(); }},
            {"SOUNDEVALUATION_CALLBACK_ONRECORDLENGTHOUT", [](Text) { onRecordTimeout.Raise(); }},
            {"SOUNDEVALUATION_CALLBACK_ONAUDIOERROR", [](Text text) { _isEvaluating = false, onError.Raise(text); }},
            {"SOUNDEVALUATION_CALLBACK_ONREALTIMEEVAL", [](Text text) { onRealtimeEval.Raise(text); }},
            {"SOUNDEVALUATION_CALLBACK_ONRESULT", [](Text text) { onResult.Raise(text); }},
            {"SOUNDEVALUATION_CALLBACK_ONEND", OnEndMessage},
            {"SOUNDEVALUATION_CALLBACK_REQUESTPERMISSION", OnRecordPermissionCallback},
            {volume, [](Text text) { onVolumeUpdate.Raise(text); }},
            {fileName, [](Text text) { onResultFileName.Raise(text); }}};
        // Each handler is replaced by one that logs and then calls a copy of the old handler.
        // Volume updates keep their plain handler and are not logged, and the result's file name
        // is the one text that is.
        for (auto& [message, hear] : all)    // logs the messages without their texts, which are private
            if (message != volume)
                hear = [message, hear, named = message == fileName](Text text) {
                    ULog::Info(named ? message + ":" + text : message);
                    hear(text);
                };
        return all;
    }();
    return messages;
}

void SpeechEval::OnEndMessage(Text text) {
    // These values stand if the message cannot be read. As msg is read before code, {"code": "?",
    // "msg": "lost"} still ends as 999 with "lost".
    int code = 999;
    std::string msg = "应用层返回错误的json信息";
    try {
        QLJsonObject end = QLJson::Deserialize(text);
        if (!end["msg"].Raw().IsNull()) msg = end["msg"].AsString();
        if (!end["code"].Raw().IsNull()) code = end["code"].AsInt();
    } catch (const std::exception&) {}    // cut short, or the code is no number
    // Stands outside the try, so listeners hear of an end even for a broken message, and an
    // exception of their own is not swallowed.
    onEnd.Raise(code, msg);
}

// --- Kinds ---

static constexpr std::pair<EvalType, const char*> CoreTypes[] = {{EvalType::EnglishWord, "ew"},
                                                                 {EvalType::ChineseWord, "cw"},
                                                                 {EvalType::EnglishSentence, "es"},
                                                                 {EvalType::ChineseSentence, "cs"}};

// Both directions search the same table, so a new kind needs one new row. A kind without a row
// throws.
std::string SpeechEvalUtil::GetCoreType(EvalType t) {
    for (auto [type, core] : CoreTypes)
        if (type == t) return core;
    throw ArgumentException("wtf?");
}
EvalType SpeechEvalUtil::GetEvalType(const std::string& coreType) {
    for (auto [type, core] : CoreTypes)
        if (core == coreType) return type;
    throw ArgumentException("wtf?");
}

// Calls a callback kept in a static field, given the field's name. An empty callback is skipped,
// and the field keeps its value afterwards, unlike in OnRecordPermissionCallback.
void SpeechEvalUtil::NativeCallback(const std::string& callbackMethod, const Any& data) {
    using Callback = std::function<void(bool)>;
    auto callback = ReflectionExtensions::Reflection(InfoOf<SpeechEval>()).GetFieldValue<Callback>(callbackMethod);
    if (callback) callback(data.To<bool>());
}

// Registers the fields by address, so that reflection sees their current values. NativeCallback
// depends on this for names such as _recordPermissionAction.
void SpeechEval::Describe(Type<SpeechEval>& type) {
    type.Static("_inited", &_inited);
    type.Static("_isReady", &_isReady);
    type.Static("_isEvaluating", &_isEvaluating);
    type.Static("_recordPermissionAction", &_recordPermissionAction);
}

}  // namespace quillo
