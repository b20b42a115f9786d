#include <gtest/gtest.h>

#include "traffic/CarParts.h"
#include "traffic/DragCarTraffic.h"

using namespace police;

namespace {

TEST(CarTrigger, LeavingAnotherCarDoesNotEndAPause) {
    Ref<Object> car = Object::Create("car");
    car->tag = "Car";
    car->Add<DragCarTraffic>();
    clocks.scale = 0;
    car->Add<CarTriggerTraffic>()->OnBiggerColliderTriggerExit(car->Add<BoxCollider>());
    EXPECT_EQ(clocks.scale, 0);
    clocks.scale = 1;
    car->Destroy();
}

}  // namespace
