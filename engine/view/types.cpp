#include "data/Resources.h"
#include "view/Camera.h"
#include "view/ContactBlob.h"
#include "view/Glow.h"
#include "view/Light.h"
#include "view/Particles.h"
#include "view/Renderers.h"

namespace rooms {

void view(engine::TypeList& types) {
    using namespace engine;
    types.Add<Texture>();
    types.Add<RenderTarget>();
    types.Add<Mesh>();
    types.Add<Material>();
    types.Add<Camera>();
    types.Add<Light>();
    types.Add<MeshRenderer>();
    types.Add<SkinnedMeshRenderer>();
    types.Add<SpriteRenderer>();
    types.Add<ContactBlob>();
    types.Add<Glow>();
    types.Add<ParticleSystem>();
}

}  // namespace rooms
