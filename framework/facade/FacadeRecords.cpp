/*
 * Gives each record of FacadeRecords.h its field table by pairing a text name with a pointer to
 * the member. Every name here equals the member's own spelling, including the ones with
 * underscores. The text isn't tied to the member by the compiler, so a renamed member needs its
 * string considered separately: changing the string changes the JSON.
 */
#include "facade/FacadeRecords.h"

namespace quillo {

using namespace engine;

void SelfADLaunchUniData::Describe(Type<SelfADLaunchUniData>& type) {
    type.Field("fromAppKey", &SelfADLaunchUniData::fromAppKey);
    type.Field("subPackageName", &SelfADLaunchUniData::subPackageName);
}
void SelfADOutputUniDataAudio::Describe(Type<SelfADOutputUniDataAudio>& type) {
    type.Field("content", &SelfADOutputUniDataAudio::content);
    type.Field("url", &SelfADOutputUniDataAudio::url);
}
void SelfADOutputUniData::Describe(Type<SelfADOutputUniData>& type) {
    type.Field("adType", &SelfADOutputUniData::adType);
    type.Field("icon", &SelfADOutputUniData::icon);
    // The elements are SelfADOutputUniDataAudio records, whose names come from their own Describe
    // above.
    type.Field("audio", &SelfADOutputUniData::audio);
    type.Field("moduleName", &SelfADOutputUniData::moduleName);
}
void SelfADUniData::Describe(Type<SelfADUniData>& type) {
    type.Field("normalChannelDisabled", &SelfADUniData::normalChannelDisabled);
    type.Field("installChannelDisabled", &SelfADUniData::installChannelDisabled);
    type.Field("updateChannelDisabled", &SelfADUniData::updateChannelDisabled);
    // The five Times counters that are uint8_t wrap from 255 to 0 if raised further.
    type.Field("installChannelDisableTimes", &SelfADUniData::installChannelDisableTimes);
    type.Field("updateChannelDisableTimes", &SelfADUniData::updateChannelDisableTimes);
    type.Field("averagePlayTimes", &SelfADUniData::averagePlayTimes);
    type.Field("installFailTimes", &SelfADUniData::installFailTimes);
    type.Field("updateFailTimes", &SelfADUniData::updateFailTimes);
    type.Field("jumpFailTimes", &SelfADUniData::jumpFailTimes);
    type.Field("lastJumpModuleIndex", &SelfADUniData::lastJumpModuleIndex);
    // Starts at -1, unlike lastJumpModuleIndex, which starts at 0.
    type.Field("holidayIndex", &SelfADUniData::holidayIndex);
}
void SelfADServerAudioUniData::Describe(Type<SelfADServerAudioUniData>& type) {
    type.Field("url", &SelfADServerAudioUniData::url);
    type.Field("content", &SelfADServerAudioUniData::content);
    type.Field("name", &SelfADServerAudioUniData::name);
}
void SelfADServerUniData::Describe(Type<SelfADServerUniData>& type) {
    type.Field("logo", &SelfADServerUniData::logo);
    type.Field("starttime", &SelfADServerUniData::starttime);
    // The qualified name picks the record's text member; the bare `type` is the descriptor being
    // filled.
    type.Field("type", &SelfADServerUniData::type);
    type.Field("endtime", &SelfADServerUniData::endtime);
    type.Field("version", &SelfADServerUniData::version);
    type.Field("update_time", &SelfADServerUniData::update_time);
    type.Field("child_code", &SelfADServerUniData::child_code);
    type.Field("app_name", &SelfADServerUniData::app_name);
    type.Field("audio", &SelfADServerUniData::audio);
}

}  // namespace quillo
