#include "parts/LightbeamSettings.h"

namespace police {

void LightbeamSettings::Describe(Type<LightbeamSettings>& type) {
    type.Base<Table>();
    type.Field("RadiusTop", &LightbeamSettings::RadiusTop);
    type.Field("RadiusBottom", &LightbeamSettings::RadiusBottom);
    type.Field("Length", &LightbeamSettings::Length);
    type.Field("Subdivisions", &LightbeamSettings::Subdivisions);
    type.Field("SubdivisionsHeight", &LightbeamSettings::SubdivisionsHeight);
}

}  // namespace police
