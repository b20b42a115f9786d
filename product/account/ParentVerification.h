#pragma once

#include "core/Singletons.h"
#include "facade/FacadeRecords.h"

namespace quillo {

using VerifyType = ParentCenterVerifyType;    // what a parent must allow, such as opening the parent centre

// The parental gate: the phone asks a question that small children cannot answer. Show calls onComplete after the right answer,
// otherwise onCancel. While another question is open, Show only calls the onCancel that it was given.
class ParentVerification : public LazyMonoSingleton<ParentVerification> {
public:
    using Action = std::function<void()>;

    void Show(Action onComplete, Action onCancel) { Show(VerifyType::ParentVerify, onComplete, onCancel); }
    void Show(VerifyType type, Action onComplete, Action onCancel);
    // Like the functions above, but set OnComplete and OnCancel before the call. `place` is only passed to the phone.
    void Show(VerifyType type, const std::string& place);
    bool IsVerifyShow() const { return isVerifyShow; }    // true while a question is open
    void VerifyCallBack(std::string message);             // called with the phone's answer; "1": passed

    Action OnComplete, OnCancel;

protected:
    void OnAwake() override { object->KeepAcrossScenes(); }

private:
    static void ShowNativeVerify(VerifyType type, const std::string& place);
    bool isVerifyShow = false;
};

}  // namespace quillo
