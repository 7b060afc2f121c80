/*
 * Describes resources to the reflection as plain usable items, with no fields or interfaces of
 * their own.
 */
#include "game/items/kinds/resource_instance.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<ResourceInstance> resourceInstanceClass("Game.ResourceInstance");

void ResourceInstance::Describe(Engine::ClassDescription<ResourceInstance>& about) {
  about.Base<UsableItemInstance>();
}

}  // namespace Game
