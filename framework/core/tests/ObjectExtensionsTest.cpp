#include "core/ObjectExtensions.h"

#include <gmock/gmock.h>

#include <set>

#include "view/Renderers.h"
#include "world/World.h"

using namespace quillo;
using testing::ElementsAre;

namespace {

class Badge : public Component {
public:
    int number = 0;
    Ref<Object> worn;
    static void Describe(Type<Badge>& type) {
        type.Field("number", &Badge::number);
        type.Field("worn", &Badge::worn);
    }
};
class Star : public Badge {
public:
    static void Describe(Type<Star>& type) { type.Base<Badge>(); }
};

Ref<Object> Make(const char* name, Object* parent = nullptr, bool shown = true) {
    Ref<Object> made = Object::Create(name, parent);
    made->SetActive(shown);
    return made;
}

TEST(ObjectExtensions, OneCoordinateChangesAndTheOthersStay) {
    Ref<Object> parent = Make("parent"), object = Make("object", parent.Get());
    parent->SetPosition({10, 20, 30});
    struct Case { void (*set)(Object&, float); Vec3 place, turn, size; };
    Vec3 place{1, 2, 3}, turn{10, 20, 30}, size{4, 5, 6};
    std::vector<Case> cases = {
        {SetX, {-3, 2, 3}, turn, size},
        {SetY, {1, -13, 3}, turn, size},
        {SetZ, {1, 2, -23}, turn, size},
        {[](Object& o, float v) { SetXY(o, {v, v, 100}); }, {-3, -13, 3}, turn, size},
        {[](Object& o, float v) { SetXZ(o, {v, 100, v}); }, {-3, 2, -23}, turn, size},
        {SetLocalX, {7, 2, 3}, turn, size},
        {SetLocalY, {1, 7, 3}, turn, size},
        {SetLocalZ, {1, 2, 7}, turn, size},
        {SetLocalAngleX, place, {7, 20, 30}, size},
        {SetLocalAngleY, place, {10, 7, 30}, size},
        {SetLocalAngleZ, place, {10, 20, 7}, size},
        {SetLocalScaleX, place, turn, {7, 5, 6}},
        {SetLocalScaleY, place, turn, {4, 7, 6}},
        {SetLocalScaleZ, place, turn, {4, 5, 7}},
    };
    for (const Case& c : cases) {
        object->SetLocalPlace(place, FromEuler(turn), size);
        c.set(*object, 7);
        EXPECT_LT(glm::distance(object->LocalPosition(), c.place), 1e-4f);
        EXPECT_LT(glm::distance(object->LocalEuler(), c.turn), 1e-3f);
        EXPECT_EQ(object->LocalScale(), c.size);
    }
}

TEST(ObjectExtensions, SearchesSkipTheObjectAndInactiveOnes) {
    Ref<Object> shelf = Make("shelf"), box = Make("box", shelf.Get(), false), hat = Make("hat", box.Get());
    Ref<Object> cup = Make("cup", shelf.Get());
    Ref<Badge> own = shelf->Add<Badge>(), hidden = hat->Add<Badge>();
    EXPECT_FALSE(GetComponentOnlyInChildren<Badge>(*shelf));
    EXPECT_TRUE(GetComponentOnlyInChildren<Badge>(*shelf, true) == hidden);
    EXPECT_EQ(GetComponentsOnlyInChildren<Badge>(*shelf, true).size(), 1u);
    EXPECT_TRUE(GetComponentInChildrenWithName<Badge>(*shelf, "shelf") == own);
    EXPECT_FALSE(GetComponentInChildrenWithName(*shelf, "hat"));
    EXPECT_TRUE(GetComponentInChildrenWithName(*shelf, "cup") == cup);

    Ref<Badge> onBox = box->Add<Badge>(), onCup = cup->Add<Badge>();
    EXPECT_THAT(GetComponentsInFirstHierarchyChildren<Badge>(*shelf), ElementsAre(onBox, onCup));
    EXPECT_THAT(GetComponentsInFirstHierarchyChildren<Badge>(*shelf, false), ElementsAre(onCup));
    EXPECT_EQ(GetActiveChildCount(*shelf), 1);
    EXPECT_EQ(GetPath(*hat), "shelf/box/hat");
    EXPECT_EQ(IndexInParent(*cup), 1);
    EXPECT_EQ(IndexInParent(*shelf), -1);
    SetChildrenLayer(*shelf, UI);
    EXPECT_EQ(hat->layer, UI);
    EXPECT_EQ(shelf->layer, Default);
}

TEST(ObjectExtensions, ShuffleReachesEveryOrder) {
    Ref<Object> cards = Make("cards"), same = Make("same");
    for (const char* name : {"a", "b", "c"}) Make(name, cards.Get()), Make(name, same.Get());
    EXPECT_TRUE(EqualsInHierarchy(*cards, *same));
    std::set<std::string> orders;
    for (int i = 0; i < 100; i++) {
        Shuffle(*cards);
        std::string order;
        for (const auto& card : cards->Children()) order += card->name;
        orders.insert(order);
        EXPECT_EQ(EqualsInHierarchy(*cards, *same), order == "abc");
    }
    EXPECT_EQ(orders.size(), 6u);
}

TEST(ObjectExtensions, CopiesAndDestroysObjectsAndComponents) {
    types.Module("game");
    types.Add<Star>();
    Ref<Object> car = Make("car"), lamp = Make("lamp");
    lamp->SetLocalScale(Vec3(2));
    EXPECT_EQ(DoInstantiate(*car, lamp.Get())->name, "car");
    EXPECT_EQ(DoInstantiate(*car, lamp.Get(), true)->LocalScale(), Vec3(0.5f));    // as large as it was

    Ref<Star> star = car->Add<Star>(), other = lamp->Add<Star>();
    star->number = 5, star->worn = lamp, star->SetEnabled(false);
    EXPECT_TRUE(GetCopyOf(other, star) == other);
    EXPECT_EQ(other->number, 5);
    car->Add<Star>()->number = 6;
    EXPECT_EQ(DoInstantiate(*car->GetAll<Star>()[1])->number, 6);
    EXPECT_TRUE(other->worn == lamp);
    EXPECT_FALSE(other->Enabled());
    EXPECT_FALSE(GetCopyOf(lamp->Add<Badge>(), star));

    Ref<MeshRenderer> drawn = lamp->Add<MeshRenderer>();
    DestorySceneObject(*drawn);    // the engine's own
    DestorySceneObject(*star);
    world.Frame(0.02f);
    EXPECT_FALSE(drawn);
    EXPECT_TRUE(lamp);
    EXPECT_FALSE(car);
}

TEST(ObjectExtensions, ClothesFollowTheBodysBones) {
    auto model = [](const char* name) {
        Ref<Object> made = Make(name);
        Make("head", Make("hips", made.Get()).Get());
        return made;
    };
    Ref<Object> body = model("body"), coat = model("coat");
    auto mesh = std::make_shared<Mesh>();
    mesh->positions = {{0, 0, 0}, {1, 0, 0}, {0, 1, 0}};
    mesh->influences.assign(3, {{1}, {255}});    // the head, which comes after a bone that the body lacks
    mesh->bones = {"tail", "head"};
    mesh->toBones.assign(2, Mat4(1));
    mesh->parts = {{0, 1, 2}};
    coat->Add<SkinnedMeshRenderer>()->mesh = mesh;
    coat->SetActive(false);

    ChangeCloth(nullptr, {coat});
    ChangeCloth(body, {nullptr});
    EXPECT_FALSE(body->Get<SkinnedMeshRenderer>());
    ChangeCloth(body, {nullptr, coat});
    Ref<SkinnedMeshRenderer> worn = body->Get<SkinnedMeshRenderer>();
    EXPECT_EQ(worn->mesh->name, "coat");
    body->Child("hips/head")->SetPosition({0, 5, 0});
    EXPECT_LT(glm::distance(worn->Bake()->positions[1], Vec3(1, 5, 0)), 1e-4f);
}

}  // namespace
