#pragma once

namespace Engine {

class Scene;

// Tells a last hook whether its object goes alone, or with all others of its scene.
bool IsBeingUnloaded(const Scene& scene);

}  // namespace Engine
