/*
 * Puts the skinned meshes of the model `souce` on this object in its first frame.
 */
#include "figures/NimsaCloth.h"

namespace police {

void NimsaCloth::Describe(Type<NimsaCloth>& type) { type.Needs("souce", &NimsaCloth::souce); }
void NimsaCloth::OnFirstFrame() { Utility::AddSkinnedMeshFromModle(object, souce); }

}  // namespace police
