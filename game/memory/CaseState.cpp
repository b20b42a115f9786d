#include "memory/CaseState.h"

#include "data/Preferences.h"
#include "memory/DebugBuild.h"
#include "memory/MapState.h"

namespace police {
namespace {

constexpr CaseType Cases[] = {CaseType::Steal,   CaseType::Rob,     CaseType::Losthings, CaseType::LostWay,
                              CaseType::Traffic, CaseType::LostPet, CaseType::Station,   CaseType::None};

}  // namespace

std::string NameOf(CaseType type) { return InfoOf<CaseType>().NameOf(int(type)); }
std::string NameOf(MedalType type) { return InfoOf<MedalType>().NameOf(int(type)); }

void PlayerPrefsDataManage::SetFloat(const std::string& key, float value) { preferences.SetFloat(key, value); }
void PlayerPrefsDataManage::SetInt(const std::string& key, int value) { preferences.SetInt(key, value); }
void PlayerPrefsDataManage::SetString(const std::string& key, const std::string& value) { preferences.SetString(key, value); }
bool PlayerPrefsDataManage::isHasKey(const std::string& key) { return preferences.HasKey(key); }
float PlayerPrefsDataManage::GetFloat(const std::string& key) { return preferences.GetFloat(key); }
int PlayerPrefsDataManage::GetInt(const std::string& key) { return preferences.GetInt(key); }
std::string PlayerPrefsDataManage::GetString(const std::string& key) { return preferences.GetString(key); }
void PlayerPrefsDataManage::DeleteKey(const std::string& key) { preferences.DeleteKey(key); }

DataManage& DataManage::Instance() {
    static DataManage instance;
    return instance;
}

void DataManage::Describe(Type<DataManage>& type) {
    type.Static("NowCaseType", &Instance().NowCaseType);
    type.Static("errorCaseType", &Instance().errorCaseType);
    type.Static("errorCount", &Instance().errorCount);
    type.Static("isLoseGame", &Instance().isLoseGame);
}

CaseType DataManage::GetDefaultCase() const {
    for (CaseType type : Cases)
        if (type != CaseType::None && !preferences.HasKey(NameOf(type))) return type;
    return CaseType::Steal;
}

void DataManage::SetCaseType(CaseType ca) {
    preferences.SetString(NameOf(ca), "1");
    for (CaseType type : Cases)
        if (type != CaseType::None && !preferences.HasKey(NameOf(type))) return;
    for (CaseType type : Cases) preferences.DeleteKey(NameOf(type));
}

MedalType DataManage::GetMedalType(CaseType caseType) {
    std::string key = NameOf(caseType) + "MedalType";
    return preferences.HasKey(key) ? MedalType(preferences.GetInt(key)) : MedalType::None;
}

void DataManage::SetMedalType(CaseType caseType, MedalType medalType) {
    if (caseType == CaseType::None || medalType == MedalType::None) return DebugBuild::LogError("空的");
    std::string key = NameOf(caseType) + "MedalType";
    if (!preferences.HasKey(key) || preferences.GetInt(key) < int(medalType)) preferences.SetInt(key, int(medalType));
}

}  // namespace police
