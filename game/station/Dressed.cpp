#include "station/Dressed.h"

#include "core/BasicEntry.h"
#include "parts/Utility.h"
#include "figures/Skeleton.h"

namespace police {

void ClothsData::Describe(Type<ClothsData>& type) {
    type.Field("clothsType", &ClothsData::clothsType);
    type.Field("path", &ClothsData::path);
}
void ClothsDataConfig::Describe(Type<ClothsDataConfig>& type) {
    type.Base<Table>();
    type.Field("data", &ClothsDataConfig::data);
}
void DressedCloths::Describe(Type<DressedCloths>& type) { type.Field("caseType", &DressedCloths::caseType); }
void TavikDress::Describe(Type<TavikDress>& type) {
    type.Field("shader", &TavikDress::shader);
    type.Field("isCurve", &TavikDress::isCurve);
}

bool IsHat(ClothsType type) {
    return type <= ClothsType::BangQiuMao || type >= ClothsType::MinJingMao;
}
bool IsCoat(ClothsType type) { return type >= ClothsType::MinJingFu && type <= ClothsType::JiaoJingFu; }

namespace {

std::string PathOf(ClothsType type) {
    if (Dressed::data())
        for (const ClothsData& item : Dressed::data()->data)
            if (item.clothsType == type) return item.path;
    DebugBuild::LogError("错误的配置");
    return "";
}

// Other countries' police wear other hats.
ClothsType HatOf(ClothsType uniform) {
    using enum ClothsType;
    std::string language = BasicEntryInternalExt::GetLanguage();
    bool patrol = uniform == MinJingFu;
    if (!patrol && uniform != JiaoJingFu) {
        DebugBuild::LogError("错误的服装");
        return MinJingMao;
    }
    if (language == "es") return BangQiuMao;
    if (language == "fr") return ChuanXingMao;
    if (language == "ar") return BeiLeiMao;
    if (patrol && (language == "ko" || language == "pt")) return BangQiuMao;
    if (patrol && language == "in") return BeiLeiMao;
    return patrol ? MinJingMao : JiaoJingMao;
}

Ref<Object> Below(Object& target, std::string_view name) {
    Ref<Object> found;
    target.ForAll([&](Object& at) { if (!found && at.name == name) found = &at; });
    return found;
}

// Attaches a copy of a template to one of the model's joints.
Ref<Object> Fix(Object& target, const char* joint, const std::string& path) {
    auto item = resources.Load<Template>(path);
    Ref<Object> place = Below(target, joint);
    if (item && place) return item->Make(place.Get());
    DebugBuild::LogError("cannot put " + path + " on " + target.name + ": " + (item ? joint : "the template") + " is missing");
    return nullptr;
}

}  // namespace

const std::shared_ptr<ClothsDataConfig>& Dressed::data() {
    static const std::shared_ptr<ClothsDataConfig> table = resources.Load<ClothsDataConfig>("ClothsData");
    return table;
}

std::vector<ClothsType> Dressed::GetCaseClothsList(CaseType type) {
    using enum ClothsType;
    switch (type) {
        case CaseType::Rob: return {XingJingFu, ShouKao, XingJingMao, DuiJiangJi};
        case CaseType::Losthings: return {MinJingFu, FangGeShouTao, HatOf(MinJingFu), DuiJiangJi};
        case CaseType::LostWay:
        case CaseType::LostPet: return {MinJingFu, HatOf(MinJingFu), JingFuTong, DuiJiangJi};
        case CaseType::Traffic: return {JiaoJingFu, HatOf(JiaoJingFu), JingFuTong, JingXiao};
        case CaseType::Steal:
        case CaseType::Station: break;
        default: DebugBuild::LogError("错误的案件");
    }
    return {MinJingFu, ShouKao, HatOf(MinJingFu), DuiJiangJi};
}

void Dressed::Hide(Ref<Object> target) {
    for (const char* covered : {"tavik_body", "tavik_hudiejie", "tavik_weiba"})
        if (Ref<Object> part = target->Child(covered)) part->SetActive(false);
}

Ref<Object> Dressed::Normal(Ref<Object> target, ClothsType type) {
    auto item = resources.Load<Template>(PathOf(type));
    if (!item) return nullptr;
    Ref<Object> worn = Utility::AddSkinnedMeshFromModle(target, item->root.get());
    if (IsCoat(type)) Hide(target);    // gloves and a whistle cover nothing
    return worn;
}

Ref<Object> Dressed::DressCloth(Ref<Object> target, ClothsType type) {
    bool carried = type == ClothsType::ShouKao || type == ClothsType::JingFuTong || type == ClothsType::DuiJiangJi;
    Ref<Object> made = IsHat(type) ? Fix(*target, Skeleton::Head, PathOf(type))
                       : carried   ? Fix(*target, Skeleton::Hand, PathOf(type))
                                   : Normal(target, type);
    if (!made) return made;
    made->SetLayerOfAll(target->layer);
    return made;
}

std::vector<Ref<Object>> Dressed::DressCaseCloths(Ref<Object> target, CaseType type) {
    std::vector<Ref<Object>> made;
    for (ClothsType item : GetCaseClothsList(type))
        if (Ref<Object> worn = DressCloth(target, item)) made.push_back(worn);
    return made;
}

Ref<Object> Dressed::AddMedal(Ref<Object> target) {
    CaseType now = DataManage::Instance().NowCaseType;
    MedalType best = now == CaseType::None ? MedalType::None : DataManage::GetMedalType(now);
    if (best == MedalType::None) {
        DebugBuild::LogError("没奖牌");
        return nullptr;
    }
    Ref<Object> medal = Fix(*target, Skeleton::Chest, "服装/奖牌/Medal");
    auto look = resources.Load<Texture>("服装/奖牌/" + NameOf(best));
    if (medal && look)
        for (Ref<MeshRenderer> part : medal->GetAllBelow<MeshRenderer>(true)) part->OwnMaterial().texture = look;
    return medal;
}

void TavikDress::OnCreated() {
    Dressed::DressCaseCloths(object, CaseType::Rob);
    if (isCurve) return;
    for (Ref<MeshRenderer> part : object->GetAllBelow<MeshRenderer>(true))
        for (int i = 0; i < std::max(1, int(part->materials.size())); i++) part->OwnMaterial(i).shader = shader;
}

}  // namespace police
