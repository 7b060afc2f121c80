/*
 * Describes a bundle to the reflection as a usable item without fields of its own.
 */
#include "game/data/records/items/bundle_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<BundleData> bundleDataClass("Game.BundleData");

void BundleData::Describe(Engine::ClassDescription<BundleData>& about) {
  about.Base<UsableItemData>();
}

}  // namespace Game
