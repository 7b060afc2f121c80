/*
 * Describes the class by its base alone, so it adds no field of its own to the description.
 */
#include "game/items/blueprint_instance.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<BlueprintInstance> blueprintInstanceClass("Game.BlueprintInstance");

void BlueprintInstance::Describe(Engine::ClassDescription<BlueprintInstance>& about) {
  about.Base<CraftableItemInstanceBase>();
}

}  // namespace Game
