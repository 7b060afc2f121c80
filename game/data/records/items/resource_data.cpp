/*
 * Describes a resource as a usable item with one more cell, its value in hard currency.
 */
#include "game/data/records/items/resource_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<ResourceData> resourceDataClass("Game.ResourceData");

void ResourceData::Describe(Engine::ClassDescription<ResourceData>& about) {
  about.Base<UsableItemData>().Field<&ResourceData::hcValue_>("HCValue");
}

}  // namespace Game
