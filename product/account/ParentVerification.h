#pragma once

#include "core/Singletons.h"
#include "facade/FacadeRecords.h"

namespace quillo {

using VerifyType = ParentCenterVerifyType;    // on which occasion the phone asks

// Lets parents pass and holds small children back, by a question that the phone asks. One at a time: whoever comes while it
// is open is turned away at once.
class ParentVerification : public LazyMonoSingleton<ParentVerification> {
public:
    using Action = std::function<void()>;

    void Show(Action onComplete, Action onCancel) { Show(VerifyType::ParentVerify, onComplete, onCancel); }
    void Show(VerifyType type, Action onComplete, Action onCancel);
    void Show(VerifyType type, const std::string& place);
    bool IsVerifyShow() const { return isVerifyShow; }    // the answer is still to come
    void VerifyCallBack(std::string message);             // "1": passed

    Action OnComplete, OnCancel;

protected:
    void OnAwake() override { object->KeepAcrossScenes(); }

private:
    static void ShowNativeVerify(VerifyType type, const std::string& place);
    bool isVerifyShow = false;
};

}  // namespace quillo
