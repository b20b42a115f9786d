#include "promotion/OmniApi.h"

#include "promotion/SelfAD.h"

namespace quillo {

void SelfADOmniApi::Describe(Type<SelfADOmniApi>& type) {
    type.FullName("Quillo.Product.Pavilo.SelfADOmniApi");
    type.Method("IsAvaliable", [] { return SelfAD::Ins()->IsAvailable(); });
    type.Method("GetLaunchData", [] { return SelfAD::Ins()->GetLaunchData().value_or(SelfADLaunchUniData()); });
    type.Method("ShowSelfAD", [] { return SelfAD::Ins()->ShowSelfAD().value_or(SelfADOutputUniData()); });
    type.Method("AcceptAD", [] { SelfAD::Ins()->AcceptAD(); });
    type.Method("RejectAD", [] { SelfAD::Ins()->RejectAD(); });
    type.Method("AddModule", [](const std::string& name) { SelfAD::Ins()->AddModule(name); });
    type.Method("RemoveModule", [](const std::string& name) { SelfAD::Ins()->RemoveModule(name); });
    type.Method("RecordPlayTime", [] { SelfAD::Ins()->RecordPlayTime(); });
}

}  // namespace quillo
