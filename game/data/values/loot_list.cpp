/*
 * Adds amounts to a list of loot, one total for each item, where a null item is logged and left
 * out.
 */
#include "game/data/values/loot_list.h"

#include "engine/base/log.h"
#include "engine/base/numbers.h"

namespace Game {

void LootList::AddItem(ILootableItem* item, int quantity) {
  if (!item) {
    Engine::Log::Error("Error add item");
    return;
  }
  int& total = entries_[item];
  // Summed as double, so that a large total can't overflow before it is turned back into an
  // integer.
  total = Engine::ToInteger(static_cast<double>(total) + quantity);
}

void LootList::AddItems(const LootList& other) {
  const Entries added = other.entries_;  // a list may be added to itself
  for (const auto& [item, quantity] : added) AddItem(item, quantity);
}

}  // namespace Game
