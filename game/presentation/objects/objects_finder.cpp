/*
 * Asks the physics engine for the colliders in a sphere, then strikes out those whose object fails
 * the tag or name filter.
 */
#include "game/presentation/objects/objects_finder.h"

#include "engine/base/text.h"
#include "engine/physics/colliders.h"
#include "engine/physics/physics.h"

namespace Game::ObjectsFinderUtils {

std::vector<Engine::Collider*> FindObjects(Engine::Vector3 position, float areaRadius, Engine::LayerMask layerMask,
                                           std::string_view tag, std::string_view name) {
  std::vector<Engine::Collider*> found = Engine::Physics::OverlapSphere(position, areaRadius, layerMask);
  std::erase_if(found, [&](const Engine::Collider* collider) {
    const Engine::GameObject& object = collider->Object();
    // Either mismatch removes a collider, so with both filters set, both must fit. The tag must
    // match in case, too.
    return (!tag.empty() && object.Tag != tag) ||
           (!name.empty() && Engine::ToLower(object.Name) != Engine::ToLower(name));
  });
  return found;
}

Engine::GameObject* FindObjectInsideTransform(const Engine::GameObject& parent, std::string_view name) {
  return name.empty() ? nullptr : parent.FindChild(name);
}

}  // namespace Game::ObjectsFinderUtils
