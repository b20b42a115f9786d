#include "world/Start.h"

#include "world/Scene.h"

namespace engine {

void StartWorld() { resources.Reads<Template>(".template.json", ReadTemplate); }

}  // namespace engine
