/*
 * Turns named messages from the phone's speech service into the static events that the game
 * listens to. DescribeMessages registers a handler for each message name; where its table gives a
 * flag, the handler changes that flag and then raises the event. The permission answer takes
 * another way: it goes to a callback that serves a single request.
 */
#include "shell/SpeechEval.h"

#include "data/Json.h"
#include "shell/NativePluginEventHandler.h"

namespace quillo {

void SpeechEval::OnRecordPermissionCallback(const std::string& data) {
    // The callback is emptied before it is called, so a repeated answer finds nothing to call, and
    // the callback itself may store a new request. Any text but "1" counts as refusal.
    if (auto answer = std::exchange(_recordPermissionAction, nullptr)) answer(data == "1");
}

// All but the volume are told in the log, without what was said.
void SpeechEval::DescribeMessages(Type<NativePluginEventHandler>& type) {
    struct {
        const char* message;
        Event<>& event;
        bool* sets = nullptr;
    } plain[] = {{"SOUNDEVALUATION_CALLBACK_ONREADY", onReady, &_isReady},
                 {"SOUNDEVALUATION_CALLBACK_ONBEGIN", onBegin},
                 {"SOUNDEVALUATION_CALLBACK_ONBACKVADTIMEOUT", onBackVADTimeout},
                 {"SOUNDEVALUATION_CALLBACK_ONFRONTVADTIMEOUT", onFrontVADTimeout},
                 {"SOUNDEVALUATION_CALLBACK_ONRECORDLENGTHOUT", onRecordTimeout},
                 {"SOUNDEVALUATION_ONPLAYCOMPELETED", onPlaybackComplete},
                 {"SOUNDEVALUATION_ONRECORDSTOP", onStop}};
    // The table is gone once this function returns. The handlers therefore copy the message and
    // the flag pointer, and their event reference leads to the static event, not to the table row.
    for (auto& [message, event, sets] : plain)
        type.Method(message, [message, &event, sets] {
            ULog::Info(message);
            if (sets) *sets = true;
            event.Raise();
        });

    struct {
        const char* message;
        Event<std::string>& event;
        bool* clears = nullptr;
    } worded[] = {{"SOUNDEVALUATION_CALLBACK_ONRESULT", onResult},
                  {"SOUNDEVALUATION_CALLBACK_ONREALTIMEEVAL", onRealtimeEval},
                  {"SOUNDEVALUATION_CALLBACK_ONAUDIOERROR", onError, &_isEvaluating}};
    for (auto& [message, event, clears] : worded)
        type.Method(message, [message, &event, clears](std::string text) {
            ULog::Info(message);
            if (clears) *clears = false;
            event.Raise(text);
        });

    type.Method("SOUNDEVALUATION_CALLBACK_ONUPDATEVOLUME", [](std::string text) { onVolumeUpdate.Raise(text); });
    type.Method("SOUNDEVALUATION_CALLBACK_ONRESULTFILENAME", [](std::string text) {
        ULog::Info("SOUNDEVALUATION_CALLBACK_ONRESULTFILENAME:" + text);
        onResultFileName.Raise(text);
    });
    type.Method("SOUNDEVALUATION_CALLBACK_REQUESTPERMISSION", [](std::string text) {
        ULog::Info("SOUNDEVALUATION_CALLBACK_REQUESTPERMISSION");
        OnRecordPermissionCallback(text);
    });
    type.Method("SOUNDEVALUATION_CALLBACK_ONEND", [](std::string text) {
        ULog::Info("SOUNDEVALUATION_CALLBACK_ONEND");
        Data end;
        // Unreadable JSON leaves `end` empty, so listeners still learn of the end, with code 999
        // and the fallback message. {"code":0} gives 0 with that same message.
        try {
            end = ParseJson(text);
        } catch (const FormatException&) {}
        onEnd.Raise(int(end["code"].Integer(999)), end.Has("msg") ? end["msg"].Text() : "应用层返回错误的json信息");
    });
}

}  // namespace quillo
