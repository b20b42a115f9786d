#include <gmock/gmock.h>

#include "view/Camera.h"
#include "view/Renderers.h"
#include "view/Start.h"
#include "world/World.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class Watcher : public Component {
public:
    std::vector<std::string> told;
};

// The game asks what is in view also where nothing is drawn.
TEST(ViewTest, TellsWhatComesIntoViewWithoutAPicture) {
    StartView();
    auto eye = Object::Create("eye");
    eye->Add<Camera>()->layers = 1 << Default;
    auto thing = Object::Create("thing");
    thing->SetPosition({0, 0, 5});
    auto watcher = eye->Add<Watcher>();
    auto renderer = thing->Add<MeshRenderer>();
    renderer->mesh = std::make_shared<Mesh>();
    renderer->mesh->positions = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}};
    renderer->mesh->Changed();
    renderer->onBecameVisible.Add(watcher.Get(), [watcher] { watcher->told.push_back("seen"); });
    renderer->onBecameInvisible.Add(watcher.Get(), [watcher] { watcher->told.push_back("gone"); });

    for (int i = 0; i < 2; i++) world.Frame(0.1f);
    EXPECT_TRUE(renderer->IsVisible());
    eye->SetEuler({0, 180, 0});
    for (int i = 0; i < 2; i++) world.Frame(0.1f);
    EXPECT_FALSE(renderer->IsVisible());
    eye->SetEuler({0, 0, 0});
    world.Frame(0.1f);
    thing->layer = UI;    // this camera does not see it
    world.Frame(0.1f);
    EXPECT_THAT(watcher->told, ElementsAre("seen", "gone", "seen", "gone"));

    thing->layer = Default;
    world.Frame(0.1f);
    thing->Destroy();
    for (int i = 0; i < 2; i++) world.Frame(0.1f);
    world.Close();
}

}  // namespace
