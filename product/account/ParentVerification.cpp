#include "account/ParentVerification.h"

#include "bridge/QuibAndroid.h"
#include "shell/NativePluginEventHandler.h"

namespace quillo {

void ParentVerification::Show(VerifyType type, Action onComplete, Action onCancel) {
    if (isVerifyShow) {
        if (onCancel) onCancel();
        return;
    }
    OnComplete = std::move(onComplete);
    OnCancel = std::move(onCancel);
    Show(type, "");
}

void ParentVerification::Show(VerifyType type, const std::string& place) {
    if (phone.inEditor || isVerifyShow) return;
    isVerifyShow = true;
    QLNativeEvent::Ins()->VerifyCallback.Add<&ParentVerification::VerifyCallBack>(this);
    try {
        ShowNativeVerify(type, place);
    } catch (const std::exception& exception) {    // no question was shown: refuse
        ULog::Exception(exception);
        VerifyCallBack("0");
    }
}

void ParentVerification::ShowNativeVerify(VerifyType type, const std::string& place) {
    if (BasicEntry::IsAndroidPlatform()) QuibAndroid::ShowVerify(int(type), place);
}

// Closes the gate before calling back, since the callback may open the next one.
void ParentVerification::VerifyCallBack(std::string message) {
    QLNativeEvent::Ins()->VerifyCallback.Remove<&ParentVerification::VerifyCallBack>(this);
    QLNativeEvent::Ins()->DropAnswers();
    isVerifyShow = false;
    Action passed = std::exchange(OnComplete, nullptr), refused = std::exchange(OnCancel, nullptr);
    if (const Action& answer = message == "1" ? passed : refused) answer();
}

}  // namespace quillo
