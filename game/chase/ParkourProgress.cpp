/*
 * Shows how many robbers are caught. ParkourProgressUI::Init chooses a row, empties the bar and
 * gives each used item a grey model, while the item keeps the coloured meshes. CatchAWord then
 * starts a routine that enlarges a model, flies it to the next item, raises the bar and finally
 * gives that item its colours back. Init has to come first, because the row and the bar's steps
 * depend on maxCount.
 */
#include "chase/ParkourProgress.h"

#include "base/Text.h"
#include "parts/Utility.h"
#include "world/Tween.h"

namespace police::chase {
namespace {

// Returns a copy of the mesh in shades of grey. Green looks brighter than red, and red brighter than blue.
std::shared_ptr<Mesh> InGrey(const Mesh& mesh) {
    // Works on a copy, because SetItemNormal needs the coloured mesh again and other renderers may
    // share it.
    auto grey = std::make_shared<Mesh>(mesh);
    for (uint32_t& colour : grey->colours) {
        // The weights add up to 256, so white stays 255. Full red gives 77 * 255 / 256 = 76.
        const uint32_t light = (77 * (colour & 255) + 150 * (colour >> 8 & 255) + 29 * (colour >> 16 & 255)) / 256;
        // Keeps the top byte and writes light into the other three. As light is at most 255, no
        // byte spills into the next: 76 (0x4C) becomes 0x4C4C4C.
        colour = (colour & 0xFF000000) | light * 0x010101;
    }
    return grey;
}

}  // namespace

void ParkourProgressItem::Describe(Type<ParkourProgressItem>& type) {
    type.FullName("Vurodu.VivEr.ParkourProgressItem");
    type.Needs("BGImage", &ParkourProgressItem::BGImage);
    type.Needs("WordParent", &ParkourProgressItem::WordParent);
}

void ParkourProgressItem::Init(const std::shared_ptr<Template>& wordObj) {
    Ref<Object> figure = Utility::InstantiateGO(wordObj, WordParent);
    figure->SetLocalPosition(figure->LocalPosition() + Vec3(0, 0, 0.5f));
    figure->SetLayerOfAll(UI);
    // A new material, so that the change of shader affects this image alone.
    BGImage->material = std::make_shared<Material>();
    BGImage->material->shader = "Grayscale/UI/Default";
    for (Ref<MeshRenderer> part : figure->GetAllBelow<MeshRenderer>(true)) {
        if (!part->mesh) continue;
        // The coloured mesh must be stored before the next line replaces it.
        wordRenderers.emplace_back(part, part->mesh);
        part->mesh = InGrey(*part->mesh);
    }
}

void ParkourProgressItem::SetItemNormal() {
    BGImage->material = std::make_shared<Material>();
    BGImage->material->shader = "UI/Default";
    for (auto& [part, mesh] : wordRenderers) part->mesh = mesh;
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
    // Only the model's name is put in lower case, so word must already be. If several names end
    // with it, the first in the list is taken.
    for (const auto& model : WordModelList)
        if (Lower(model->name).ends_with(word)) return model;
    throw ArgumentException("no name in WordModelList ends with " + word);
}

void ParkourProgressUI::Init(const std::vector<std::string>& words) {
    // Must be set before Items() is used, which picks the row by it. Any number other than 2 takes
    // the row for three.
    maxCount = int(words.size());
    progressIndex = 0;
    ProgressImage->size.y = MinProgressValue;
    TwoWordObj->SetActive(maxCount == 2);
    ThreeWordObj->SetActive(maxCount != 2);
    for (size_t i = 0; i < std::min(Items().size(), words.size()); i++) Items()[i]->Init(ModelOf(words[i]));
}

// Takes its own copy of word, because the routine goes on after CatchAWord has returned.
Routine ParkourProgressUI::CatchAWordEffect(std::string word) {
    // Items are used from left to right of the list, whatever the word, so robbers must be caught
    // in the order given to Init for the right one to regain its colours. at() throws if there are
    // more catches than items.
    Ref<ParkourProgressItem> item = Items().at(size_t(progressIndex++));
    Ref<Object> figure = Utility::InstantiateGO(ModelOf(word), CatchWordObj);
    figure->SetLocalEuler({0, 180, 0});
    figure->SetLayerOfAll(UI);
    CatchWordObj->SetPosition(Vec3(0));
    CatchWordObj->SetLocalScale(Vec3(0));
    CatchWordObj->SetActive(true);
    ScaleTo(CatchWordObj, Vec3(200), 1);
    // Waits as long as the growth takes, so that the flight starts from the full size.
    co_await GameSeconds(1);

    MoveTo(CatchWordObj, item->object->Position(), 1);
    ScaleTo(CatchWordObj, Vec3(100), 1);
    co_await GameSeconds(1);

    figure->Destroy();
    CatchWordObj->SetActive(false);
    Rect* bar = ProgressImage.Get();
    // With a bar from 0 to 100 and three robbers, the first catch gives 33.3. Without the casts, 1
    // / 3 would be 0.
    float height = Lerp(MinProgressValue, MaxProgressValue, float(progressIndex) / float(maxCount));
    // The routine ends here while the tween runs on, so the functions hold copies of bar and item.
    // The colours return only when the bar has stopped.
    TweenTo(bar, [bar] { return bar->size.y; }, [bar](float value) { bar->size.y = value; }, height, 0.5f)
        .OnComplete(this, [item] { item->SetItemNormal(); });
}

}  // namespace police::chase
