#include "promotion/SelfAD.h"

#include <algorithm>

#include "base/Random.h"
#include "bridge/OpenProtocol.h"
#include "bridge/Switches.h"
#include "core/AppSettings.h"
#include "core/ArrayExtension.h"
#include "core/QLJson.h"
#include "promotion/SelfADAppInfo.h"
#include "promotion/SelfADDataService.h"
#include "promotion/SelfADUtil.h"
#include "promotion/SelfADWatchDog.h"
#include "shell/Analytics.h"

namespace quillo {
namespace {

ISelfADWatchDog& WatchDog() { return *SelfADServiceProvider::WatchDog; }
ISelfADAppInfo& AppInfo() { return *SelfADServiceProvider::AppInfo; }
ISelfADDataService& DataService() { return *SelfADServiceProvider::DataService; }

void CountUp(uint8_t& times) { times = uint8_t(std::min(times + 1, 255)); }

SelfADOutputData From(const SelfADServerData* record) {
    SelfADOutputData output;
    if (!record) return output;
    output.icon = record->logo;
    for (const SelfADServerAudio& audio : record->audio) output.audio.push_back({.content = audio.content, .url = audio.url});
    output.moduleName = record->child_code;
    return output;
}

}  // namespace

void SelfAD::Init() {
    if (!ins) ins = std::make_unique<SelfAD>();
}

SelfAD::SelfAD() {
    if (!IsAvailable()) return;
    WatchDog().AppPause.Add<&SelfAD::OnApplicationPause>(this);
    WatchDog().AppQuit.Add<&SelfAD::RecordPlayTime>(this);
    LoadData();
    int lastTime = AppSettings::Current().GetInt(PLAY_TIME_KEY);
    if (lastTime < 1) return;
    _data.averagePlayTimes.push_back(float(lastTime));
    SaveData();
    AppSettings::Current().SetValue(PLAY_TIME_KEY, Any(-1));
}

bool SelfAD::IsAvailable() const {
    bool available = !BasicEntryInternalExt::IsKindofInternational() && BasicEntryInternalExt::GetLanguage() == "zh" &&
                     SharedPreferences::GetWelcomReState() != "0" && VelmoCfgKeys::IsPavilo();
    if (!available) ULog::Info("不符合SelfAD的运算条件");
    return available;
}

// --- What is remembered ---

void SelfAD::LoadData() {
    _data = DataService().LoadData();
    DataService().LoadServerData(AppInfo().TargetAppKey(), [this](const std::vector<SelfADServerData>& records) {
        ULog::Info("SelfADServerData Loaded:", records.size());
        _serverData = records;
    });
}

void SelfAD::SaveData() {
    std::vector<float>& times = _data.averagePlayTimes;
    if (times.size() > SelfADReset::MAX_PLAY_TIME_COUNT) times.erase(times.begin(), times.end() - SelfADReset::MAX_PLAY_TIME_COUNT);
    DataService().SaveData(_data);
}

void SelfAD::RecordPlayTime() {
    if (!IsAvailable()) return;
    int time = int(WatchDog().UpTime());
    AppSettings::Current().SetValue(PLAY_TIME_KEY, Any(time));
    ULog::Info("SelfAD 统计游玩时间：", time);
}

void SelfAD::CheckResetTimeData() {
    if (!IsAvailable()) return;
    auto isOut = [](uint8_t& launches) { return launches > 0 && launches--; };    // true for this launch; one fewer remains
    _data.normalChannelDisabled = false;
    _data.installChannelDisabled = isOut(_data.installChannelDisableTimes);
    _data.updateChannelDisabled = isOut(_data.updateChannelDisableTimes);
    SelfADReset::Calculate(_data);
    SaveData();
}

void SelfAD::Cleanup() {
    _session.reset();
    _acceptPending = false;
}

// --- What is offered ---

std::optional<SelfADOutputData> SelfAD::ShowSelfAD() {
    if (!IsAvailable()) return {};
    Cleanup();
    if (!IsTimeToShow()) return {};
    if (_data.normalChannelDisabled) return ULog::Info("normal channel disabled"), std::nullopt;

    SelfADType type = SelfADType::Regular;
    if (!AppInfo().IsAppInstalled(AppInfo().TargetAppKey())) {
        if (_data.installChannelDisabled) return ULog::Info("install channel disabled"), std::nullopt;
        type = SelfADType::Install;
    } else if (!AppInfo().IsAppUpToDate(AppInfo().TargetAppKey(), _serverData)) {
        if (_data.updateChannelDisabled) ULog::Info("update channel disabled");
        else type = SelfADType::Update;
    }
    _session = GetOutputData(type);
    _session->adType = type;
    ULog::Info("SelfAD ShowAD:\n" + QLJson::Serialize(*_session));
    return _session;
}

bool SelfAD::IsTimeToShow() const {
    if (BasicEntry::IsDebugBuild() && VelmoCfg::App().GetInt("pavilo_debug_selfad") == 1)
        return ULog::Info("SelfAD Debug Mode ON, skip time testing."), true;
    float average = SelfADUtil::CalculateAveragePlayTime(_data), now = WatchDog().UpTime();
    ULog::Info("SelfAD Current PlayTime:", now);
    if (SelfADUtil::CheckPlayTimeCondition(now) && SelfADUtil::CheckPlayTimeCondition(average) && now >= average) return true;
    return ULog::Info("apt doesn't match"), false;
}

SelfADOutputData SelfAD::GetOutputData(SelfADType type) {
    switch (type) {
        case SelfADType::Update: return From(SelfADUtil::GetLatestVersionUpdateData(_serverData));
        case SelfADType::Install: return From(FirstOfType(SelfADServerDataType::INSTALL));
        default: return _serverData.empty() ? SelfADOutputData() : GetRegularData();
    }
}

// The host app's games in turn, then the app as a whole, then its games again.
SelfADOutputData SelfAD::GetRegularData() {
    std::optional<SelfADConfig> config = DataService().LoadConfig(AppInfo().TargetAppKey());
    if (!config || config->availableModules.empty() || AppInfo().IsAppVersionTooOld(AppInfo().TargetAppKey())) {
        std::vector<const SelfADServerData*> all;
        for (const SelfADServerData& record : _serverData)
            if (record.type == SelfADServerDataType::REGULAR) all.push_back(&record);
        return From(ArrayExtension::GetRandom(all));
    }
    ULog::Info("SelfAD GetOutputData Debug:", _data.lastJumpModuleIndex, QLJson::Serialize(*config));
    int index = _data.lastJumpModuleIndex, count = int(config->availableModules.size());
    bool isGame = index >= 0 && index < count;
    _data.lastJumpModuleIndex = isGame ? int16_t(index + 1) : int16_t(0);
    SaveData();
    if (index == count) return From(FirstOfType(SelfADServerDataType::REGULAR));
    return GetProperDataFromModuleName(config->availableModules[isGame ? size_t(index) : 0].name);    // the list has shrunk
}

SelfADOutputData SelfAD::GetProperDataFromModuleName(const std::string& name) const {
    auto known = std::ranges::find_if(_serverData, [&](const SelfADServerData& record) {
        return record.type == SelfADServerDataType::MODULE && record.child_code == name;
    });
    return From(known == _serverData.end() ? nullptr : &*known);
}

const SelfADServerData* SelfAD::FirstOfType(const char* type) const {
    auto known = std::ranges::find(_serverData, type, &SelfADServerData::type);
    return known == _serverData.end() ? nullptr : &*known;
}

// --- What the child makes of it ---

void SelfAD::AcceptAD(const std::vector<std::string>&) {
    if (!IsAvailable()) return;
    ULog::Info("SelfAD 接受推送0");
    if (!_session) return;
    _acceptPending = true;
    std::string target = AppInfo().TargetAppKey();
    if (_session->adType != SelfADType::Regular) {
        Analytics::StartTrackMap("ZMT014", target, "跳转渠道");
        if (!BasicEntry::IsAndroidPlatform()) return ULog::Info("SelfAD 接受推送--跳转程序：", AppInfo().TargetAppNumID());
        OpenProtocol::Invoke("apk/openOtherMarket", Data::Map{{"appKey", target}});
        return;
    }
    if (!AppInfo().IsAppInstalled(target)) return EndAD(true);
    ULog::Info("SelfAD 接受推送--跳转程序：", target);
    Analytics::StartTrackMap("ZMT014", target, "打开");
    SelfADLaunchData launch{.fromAppKey = AppInfo().SelfAppKey(), .subPackageName = _session->moduleName};
    OpenProtocol::Invoke("pavilo/launchAppWithParams", Data::Map{{"appKey", target}, {"params", QLJson::Serialize(launch)}});
}

void SelfAD::RejectAD(const std::vector<std::string>&) {
    if (!IsAvailable()) return;
    ULog::Info("SelfAD 取消推送0");
    if (!_session) return;
    ULog::Info("SelfAD 取消推送1");
    EndAD(false);
}

// Called when the child returns from the store. If the app is still missing or old, that counts as a failure.
void SelfAD::OnApplicationPause(bool paused) {
    if (!IsAvailable()) return;
    if (paused) return RecordPlayTime();
    if (!_session || !_acceptPending) return;
    ULog::Info("SelfAD接受返回判断开始");
    std::string target = AppInfo().TargetAppKey();
    if (_session->adType == SelfADType::Install && !AppInfo().IsAppInstalled(target)) {
        ULog::Info("SelfAD安装失败");
        CountFailure(_data.installFailTimes, _data.installChannelDisableTimes, _data.installChannelDisabled);
    }
    if (_session->adType == SelfADType::Update && !AppInfo().IsAppUpToDate(target, _serverData)) {
        ULog::Info("SelfAD更新失败");
        CountFailure(_data.updateFailTimes, _data.updateChannelDisableTimes, _data.updateChannelDisabled);
    }
    EndAD(true);
}

void SelfAD::CountFailure(uint8_t& failTimes, uint8_t& disableTimes, bool& disabled) {
    CountUp(failTimes);
    if (failTimes < MAX_FAIL_TIMES) return;
    _data.normalChannelDisabled = disabled = true;
    disableTimes = 2;
    ULog::Info("SelfAD停止推送2轮");
}

void SelfAD::EndAD(bool accept) {
    if (accept || _session->adType != SelfADType::Regular) {
        _data.normalChannelDisabled = true;
    } else {
        CountUp(_data.jumpFailTimes);
        if (_data.jumpFailTimes == MAX_FAIL_TIMES) _data.normalChannelDisabled = true;    // only at exactly the second refusal
    }
    ULog::Info("SelfAD结束广告:normalChannel状态:", !_data.normalChannelDisabled);
    SaveData();
    Cleanup();
}

// --- This app's own games, and who has started it ---

std::optional<SelfADConfig> SelfAD::GetSelfConfig() const {
    if (!IsAvailable()) return {};
    return DataService().LoadConfig(AppInfo().SelfAppKey()).value_or(SelfADConfig());
}
void SelfAD::SaveSelfConfig(const SelfADConfig& config) const {
    if (IsAvailable()) DataService().SaveConfig(AppInfo().SelfAppKey(), config);
}

void SelfAD::AddModule(const std::string& name) {
    std::optional<SelfADConfig> config = VelmoCfgKeys::IsPavilo() ? GetSelfConfig() : std::nullopt;
    if (!config) return;
    auto& modules = config->availableModules;
    if (std::ranges::find(modules, name, &SelfADConfigModule::name) == modules.end())
        modules.insert(modules.begin() + (modules.empty() ? 0 : chance.Range(0, int(modules.size()))), {name});
    SaveSelfConfig(*config);
}

void SelfAD::RemoveModule(const std::string& name) {
    std::optional<SelfADConfig> config = VelmoCfgKeys::IsPavilo() ? GetSelfConfig() : std::nullopt;
    if (!config) return;
    auto& modules = config->availableModules;
    if (auto known = std::ranges::find(modules, name, &SelfADConfigModule::name); known != modules.end()) modules.erase(known);
    SaveSelfConfig(*config);
}

std::optional<SelfADLaunchData> SelfAD::GetLaunchData() const {
    if (!IsAvailable()) return {};
    try {
        QLJsonObject launch = OpenProtocol::InvokeDirectly("pavilo/getLaunchAppParams");
        launch = QLJson::Deserialize(launch.AsString());
        if (launch.IsDictionary()) return launch.To<SelfADLaunchData>();
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
    }
    return {};
}

// --- At the start, and by name ---

void SelfADInitializer::Initialize() {
    Ref<Object> made = Object::Create("[PaviloSelfAD]");
    made->KeepAcrossScenes();
    SelfADServiceProvider::WatchDog = made->Add<SelfADWatchDog>();
    SelfADServiceProvider::AppInfo = std::make_shared<SelfADAppInfo>();
    SelfADServiceProvider::DataService = std::make_shared<SelfADDataService>();
    SelfAD::Init();
    SelfAD::Ins()->CheckResetTimeData();
}

}  // namespace quillo
