#include "parts/NumericCountdown.h"

namespace police {

void NumericCountdown::Describe(Type<NumericCountdown>& type) {
    type.Needs("canvas", &NumericCountdown::canvas);
    type.Field("finishAtTheLastNum", &NumericCountdown::finishAtTheLastNum);
    type.Field("useUnscaledTime", &NumericCountdown::useUnscaledTime);
    type.Field("timeScale", &NumericCountdown::timeScale);
    type.Field("Finish", &NumericCountdown::Finish);
}

void NumericCountdown::OnCreated() {
    for (const auto& child : canvas->object->Children())
        if (child->name.starts_with("num")) nums.push_back(child.get());
}

void NumericCountdown::StartCountdown(bool inRealTime) {
    if (isCountingDown) return;
    isCountingDown = true;
    canvas->object->SetActive(true);
    for (Ref<Object> num : nums) num->SetActive(false);
    countingCoroutine = Start(Count(inRealTime));
}

void NumericCountdown::StopCounting() {
    countingCoroutine.Stop();
    for (Ref<Object> num : nums) num->SetActive(false);
    isCountingDown = false;
}

Routine NumericCountdown::Count(bool inRealTime) {
    const float speed = timeScale > 0 ? timeScale : 1;
    for (size_t left = nums.size(); left-- > 0;) {
        if (left == 0 && finishAtTheLastNum) Finish.Raise();
        nums[left]->SetActive(true);
        if (inRealTime) co_await RealSeconds(0.7f / speed);
        else co_await GameSeconds(0.7f / speed);
        nums[left]->SetActive(false);
        if (inRealTime) co_await RealSeconds(0.3f / speed);
        else co_await GameSeconds(0.3f / speed);
    }
    isCountingDown = false;    // a handler of Finish may start the next countdown
    canvas->object->SetActive(false);
    if (!finishAtTheLastNum || nums.empty()) Finish.Raise();
}

Routine PauseState::ClosePlane() {
    Ref<NumericCountdown> countdown = Find<NumericCountdown>();
    if (!countdown) co_return;
    countdown->StartCountdown();
    co_await Until([countdown] { return !countdown || !countdown->IsCountingDown(); });
}

}  // namespace police
