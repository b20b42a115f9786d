/*
 * Gives iOS its fixed answer for feature switches, and mutes all sound when a video list is
 * requested.
 */
#include "shell/QuibIOS.h"

#include "shell/QLAudio.h"

namespace quillo {

std::string QuibIOS::GetQLAdStateForKey(const std::string& key) {
    ULog::Error("_getQLAdStateForKey返回的是空 " + key);
    return "1";
}
void QuibIOS::PlayVideoList(const std::string&) { QLAudio::SetMuteAll(true, false); }

}  // namespace quillo
