/*
 * Offers the play times of sub-packages to other modules by name, translating the setting from
 * text to its enum value.
 */
#include "subpackages/OmniApi.h"

#include "subpackages/SubPackageHandler.h"

namespace quillo {

void SubPackageHandlerOmniApi::Describe(Type<SubPackageHandlerOmniApi>& type) {
    type.FullName("Quillo.Product.SubPackageHandlerOmniApi");
    type.Method("SetPlayTime", [](const std::string& name, const std::string& settings) {
        using S = SubPackageTimeSettings;
        // Both an empty text and the word "null" count as no setting. An unknown word throws
        // before any play time is changed.
        if (settings.empty() || settings == "null") SubPackageHandler::SetPlayTime(name, S::NotDeletable);
        else if (settings == "now") SubPackageHandler::SetPlayTime(name, S::Now);
        else if (settings == "never") SubPackageHandler::SetPlayTime(name, S::NeverPlayed);
        else throw ArgumentException("settings");
    });
    type.Method<&SubPackageHandler::EndPlay>("EndPlay");
}

}  // namespace quillo
