#include "account/OmniApi.h"

#include "account/ParentVerification.h"
#include "account/PluginGameCenter.h"
#include "account/PluginGameCenterExt.h"
#include "bridge/ParentCenterData.h"
#include "facade/OMNI.h"
#include "shell/Analytics.h"

namespace quillo {

using namespace omni::terms;

void GameCenterOmniApi::Describe(Type<GameCenterOmniApi>& type) {
    using Ext = PluginGameCenterExt;
    type.FullName("Quillo.Product.GameCenterOmniApi");
    type.Method<&PluginGameCenter::IsLogin>("IsLogin");
    type.Method<&Ext::ReadLoginStat>("FefreshLoginStat");
    type.Method("UploadGameData", [](TypeArgument, Any data, Callback<> onSuccess, Callback<text> onFailed) {
        Ext::UploadGameData(data, onSuccess, onFailed);
    });
    type.Method<&Ext::UploadGameDataBinary>("UploadGameDataBinary");
    type.Method("FetchGameData", [](TypeArgument t, Callback<const Any&> onData, Callback<text> onFailed) {
        Ext::FetchGameData(*t.value, onData, onFailed);
    });
    type.Method<&Ext::FetchGameDataBinary>("FetchGameDataBinary");

    type.Method("VerifyShow", [](Callback<> onComplete, Callback<> onCancel) {
        ParentVerification::Ins()->Show(onComplete, onCancel);
    });
    type.Method("VerifyShow", [](ParentCenterVerifyType type, Callback<> onComplete, Callback<> onCancel) {
        ParentVerification::Ins()->Show(type, onComplete, onCancel);
    });
    type.Method("VerifyIsShown", [] { return ParentVerification::Ins()->IsVerifyShow(); });
}

void ParentCenterDataOmniApi::Describe(Type<ParentCenterDataOmniApi>& type) {
    type.FullName("Quillo.Product.ParentCenter.ParentCenterDataOmniApi");
    type.Method<&ParentCenterData::BabyAge>("BabyAge");
    type.Method<&Analytics::GetAgeString6>("BabyAgeForAnalytics");
    type.Method<&ParentCenterData::BabyName>("Name");
}

}  // namespace quillo
