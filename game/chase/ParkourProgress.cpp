#include "chase/ParkourProgress.h"

#include "base/Text.h"
#include "parts/Utility.h"
#include "world/Tween.h"

namespace police::chase {

void ParkourProgressItem::Describe(Type<ParkourProgressItem>& type) {
    type.FullName("Vurodu.VivEr.ParkourProgressItem");
    type.Needs("BGImage", &ParkourProgressItem::BGImage);
    type.Needs("WordParent", &ParkourProgressItem::WordParent);
}

void ParkourProgressItem::Init(const std::shared_ptr<Template>& wordObj) {
    Ref<Object> figure = Utility::InstantiateGO(wordObj, WordParent);
    figure->SetLocalPosition(figure->LocalPosition() + Vec3(0, 0, 0.5f));
    figure->SetLayerOfAll(UI);
    SetGrey(true);
}

void ParkourProgressItem::SetGrey(bool grey) {
    const Colour shade = grey ? Colour{0.55f, 0.55f, 0.6f} : Colour{};
    BGImage->colour = shade;
    for (Ref<MeshRenderer> part : WordParent->GetAllBelow<MeshRenderer>(true)) part->OwnMaterial().colour = shade;
}

void ParkourProgressUI::Describe(Type<ParkourProgressUI>& type) {
    type.FullName("Vurodu.VivEr.ParkourProgressUI");
    type.Needs("TwoWordObj", &ParkourProgressUI::TwoWordObj);
    type.Needs("ThreeWordObj", &ParkourProgressUI::ThreeWordObj);
    type.Needs("TwoWordItems", &ParkourProgressUI::TwoWordItems);
    type.Needs("ThreeWordItems", &ParkourProgressUI::ThreeWordItems);
    type.Field("WordModelList", &ParkourProgressUI::WordModelList);
    type.Needs("ProgressImage", &ParkourProgressUI::ProgressImage);
    type.Field("MaxProgressValue", &ParkourProgressUI::MaxProgressValue);
    type.Field("MinProgressValue", &ParkourProgressUI::MinProgressValue);
    type.Needs("CatchWordObj", &ParkourProgressUI::CatchWordObj);
}

std::shared_ptr<Template> ParkourProgressUI::ModelOf(const std::string& word) const {
    for (const auto& model : WordModelList)
        if (Lower(model->name).ends_with(word)) return model;
    throw ArgumentException("no name in WordModelList ends with " + word);
}

void ParkourProgressUI::Init(const std::vector<std::string>& words) {
    maxCount = int(words.size());
    progressIndex = 0;
    ProgressImage->size.y = MinProgressValue;
    TwoWordObj->SetActive(maxCount == 2);
    ThreeWordObj->SetActive(maxCount != 2);
    for (size_t i = 0; i < std::min(Items().size(), words.size()); i++) Items()[i]->Init(ModelOf(words[i]));
}

Routine ParkourProgressUI::CatchAWordEffect(std::string word) {
    Ref<ParkourProgressItem> item = Items().at(size_t(progressIndex++));
    Ref<Object> figure = Utility::InstantiateGO(ModelOf(word), CatchWordObj);
    figure->SetLocalEuler({0, 180, 0});
    figure->SetLayerOfAll(UI);
    CatchWordObj->SetPosition(Vec3(0));
    CatchWordObj->SetLocalScale(Vec3(0));
    CatchWordObj->SetActive(true);
    ScaleTo(CatchWordObj, Vec3(200), 1);
    co_await GameSeconds(1);

    MoveTo(CatchWordObj, item->object->Position(), 1);
    ScaleTo(CatchWordObj, Vec3(100), 1);
    co_await GameSeconds(1);

    figure->Destroy();
    CatchWordObj->SetActive(false);
    Rect* bar = ProgressImage.Get();
    float height = Lerp(MinProgressValue, MaxProgressValue, float(progressIndex) / float(maxCount));
    TweenTo(bar, [bar] { return bar->size.y; }, [bar](float value) { bar->size.y = value; }, height, 0.5f)
        .OnComplete(this, [item] { item->SetItemNormal(); });
}

}  // namespace police::chase
