#pragma once

#include "memory/CaseState.h"
#include "world/Scene.h"

namespace police {

// Everything that officer Tavik puts on: hats, uniforms, and what he carries.
enum class ClothsType {
    // BeiLeiMao is a beret, ChuanXingMao a boater, BangQiuMao a baseball cap.
    BeiLeiMao, ChuanXingMao, BangQiuMao,
    // JingXiao is a whistle, ShouKao handcuffs, JingFuTong a police phone, DuiJiangJi a radio, FangGeShouTao gloves.
    JingXiao, ShouKao, JingFuTong, DuiJiangJi, FangGeShouTao,
    // MinJing is the patrol police, XingJing the detectives, JiaoJing the traffic police. Fu is a uniform, Mao a cap.
    MinJingFu, XingJingFu, JiaoJingFu,
    MinJingMao, XingJingMao, JiaoJingMao
};
bool IsHat(ClothsType type);
bool IsCoat(ClothsType type);

struct ClothsData {
    ClothsType clothsType{};
    std::string path;    // path of the item's template
    static void Describe(Type<ClothsData>& type);
};

class ClothsDataConfig : public Table {
public:
    std::vector<ClothsData> data;
    static void Describe(Type<ClothsDataConfig>& type);
};

// Dresses the officer for his cases. `target` is his model. Hats, handcuffs, phone and radio are attached to one of its joints;
// uniforms, gloves and whistle are skinned: they bend with its skeleton. Functions that add objects return them.
struct Dressed {
    static const std::shared_ptr<ClothsDataConfig>& data();                // paths of all items; null if the table is missing
    static std::vector<Ref<Object>> DressCaseCloths(Ref<Object> target, CaseType type);
    static std::vector<ClothsType> GetCaseClothsList(CaseType type);
    static Ref<Object> DressCloth(Ref<Object> target, ClothsType type);    // null if the item's template is missing
    static Ref<Object> Normal(Ref<Object> target, ClothsType type);        // adds a uniform, gloves or the whistle
    static void Hide(Ref<Object> target);                                  // hides body, bow tie and tail: uniforms cover them
    static Ref<Object> AddMedal(Ref<Object> target);                       // adds the medal of the current case; null if none
};

// Added to the officer's model: dresses him for `caseType` when the model is created.
class DressedCloths : public Component {
public:
    CaseType caseType = CaseType::Steal;
    void OnCreated() override { Dressed::DressCaseCloths(object, caseType); }
    static void Describe(Type<DressedCloths>& type);
};
// Like DressedCloths, but always for the bank robbery. Also sets the shader of all materials of the model.
class TavikDress : public Component {
public:
    std::string shader;
    bool isCurve = false;    // true: the materials keep their own shaders
    void OnCreated() override;
    static void Describe(Type<TavikDress>& type);
};
// Like DressedCloths, but always for the case of the hedgehog who lost his way.
class TavikDresss : public Component {
public:
    void OnCreated() override { Dressed::DressCaseCloths(object, CaseType::LostWay); }
};

}  // namespace police
