#pragma once

#include "parts/Singleton.h"
#include "ui/Rect.h"
#include "ui/Widgets.h"
#include "view/Renderers.h"
#include "world/Scene.h"

namespace police::chase {

// Shows one of the robbers whom the officer has to catch. The robber is grey until he is caught.
class ParkourProgressItem : public Component {
public:
    Ref<Image> BGImage;
    Ref<Object> WordParent;               // the parent of the robber's model

    void Init(const std::shared_ptr<Template>& wordObj);
    void SetItemNormal();
    static void Describe(Type<ParkourProgressItem>& type);

private:
    std::vector<std::pair<Ref<MeshRenderer>, std::shared_ptr<Mesh>>> wordRenderers;    // the robber's parts, with their colours
};

// For a chase after two or three robbers: shows them in a row, and a bar that grows whenever one is caught.
class ParkourProgressUI : public Component {
public:
    Ref<Object> TwoWordObj, ThreeWordObj;                                // the rows for two and for three robbers
    std::vector<Ref<ParkourProgressItem>> TwoWordItems, ThreeWordItems;
    std::vector<std::shared_ptr<Template>> WordModelList;                // robber models; each name ends with the robber's name
    Ref<Rect> ProgressImage;                                             // the bar
    float MaxProgressValue = 100, MinProgressValue = 0;                  // height of the bar, full and empty
    Ref<Object> CatchWordObj;                                            // carries a caught robber's model to the row

    void Init(const std::vector<std::string>& words);                    // words: the robbers' names, in lower case
    void CatchAWord(const std::string& word) { Start(CatchAWordEffect(word)); }
    static void Describe(Type<ParkourProgressUI>& type);

private:
    Routine CatchAWordEffect(std::string word);
    std::shared_ptr<Template> ModelOf(const std::string& word) const;
    const std::vector<Ref<ParkourProgressItem>>& Items() const { return maxCount == 2 ? TwoWordItems : ThreeWordItems; }
    int progressIndex = 0, maxCount = 0;                                 // progressIndex: caught robbers; maxCount: all robbers
};

}  // namespace police::chase
