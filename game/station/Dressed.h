#pragma once

#include "memory/CaseState.h"
#include "world/Scene.h"

namespace police {

// Everything that officer Tavik puts on: hats, uniforms, and what he carries.
enum class ClothsType {
    BeiLeiMao, ChuanXingMao, BangQiuMao,    // beret, boater, baseball cap
    JingXiao, ShouKao, JingFuTong, DuiJiangJi, FangGeShouTao,    // whistle, handcuffs, police phone, radio, gloves
    MinJingFu, XingJingFu, JiaoJingFu,      // uniforms: patrol, detective, traffic
    MinJingMao, XingJingMao, JiaoJingMao    // uniform caps, in the same order
};
bool IsHat(ClothsType type);
bool IsCoat(ClothsType type);

struct ClothsData {
    ClothsType clothsType{};
    std::string path;    // of the item's template
    static void Describe(Type<ClothsData>& type);
};

class ClothsDataConfig : public Table {
public:
    std::vector<ClothsData> data;
    static void Describe(Type<ClothsDataConfig>& type);
};

// Dresses the officer for his cases. Hats and carried things are attached to a joint; uniforms are skinned onto his model.
struct Dressed {
    static const std::shared_ptr<ClothsDataConfig>& data();                // paths of the items; null if the table is missing
    static std::vector<Ref<Object>> DressCaseCloths(Ref<Object> target, CaseType type);
    static std::vector<ClothsType> GetCaseClothsList(CaseType type);
    static Ref<Object> DressCloth(Ref<Object> target, ClothsType type);    // null if not found
    static Ref<Object> Normal(Ref<Object> target, ClothsType type);        // skins it onto the model
    static void Hide(Ref<Object> target);                                  // hides what a uniform covers
    static Ref<Object> AddMedal(Ref<Object> target);                       // the best of the current case
};

// Dress their models for a case at the start.
class DressedCloths : public Component {
public:
    CaseType caseType = CaseType::Steal;
    void OnCreated() override { Dressed::DressCaseCloths(object, caseType); }
    static void Describe(Type<DressedCloths>& type);
};
class TavikDress : public Component {
public:
    std::string shader;
    bool isCurve = false;    // keeps the shaders of its materials
    void OnCreated() override;
    static void Describe(Type<TavikDress>& type);
};
class TavikDresss : public Component {
public:
    void OnCreated() override { Dressed::DressCaseCloths(object, CaseType::LostWay); }
};

}  // namespace police
