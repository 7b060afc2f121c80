/*
 * Gives the engine's reflection a name for the row class and for its one field, on top of what
 * OverridableData describes.
 */
#include "game/data/records/world/loot_chest_default_slot.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<LootChestDefaultSlot> lootChestDefaultSlotClass("Game.LootChestDefaultSlot");

void LootChestDefaultSlot::Describe(Engine::ClassDescription<LootChestDefaultSlot>& about) {
  about.Base<OverridableData>().Field<&LootChestDefaultSlot::capacity_>("Capacity");
}

}  // namespace Game
