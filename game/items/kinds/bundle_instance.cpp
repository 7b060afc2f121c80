/*
 * Registers BundleInstance for reflection with its base alone; BundledItems is left out of the
 * description.
 */
#include "game/items/kinds/bundle_instance.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<BundleInstance> bundleInstanceClass("Game.BundleInstance");

void BundleInstance::Describe(Engine::ClassDescription<BundleInstance>& about) {
  about.Base<UsableItemInstance>();
}

}  // namespace Game
