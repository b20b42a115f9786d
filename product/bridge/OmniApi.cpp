/*
 * Publishes the KeyChainPrefs functions under the names by which other modules call them to set,
 * get and delete texts.
 */
#include "bridge/OmniApi.h"

#include "bridge/ParentCenterData.h"

namespace quillo {

void GlobalOmniApi::Describe(engine::Type<GlobalOmniApi>& type) {
    type.FullName("Quillo.Product.GlobalOmniApi");
    type.Method<&KeyChainPrefs::SetKeyChain>("KeyChainSet");
    type.Method<&KeyChainPrefs::GetKeyChain>("KeyChainGet");
    type.Method<&KeyChainPrefs::DeleteKeyChain>("KeyChainDel");
}

}  // namespace quillo
