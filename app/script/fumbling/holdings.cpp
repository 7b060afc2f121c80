/*
 * Adds up what the player owns at one moment and checks it on the way. Count lets AllStacks gather
 * the stacks of the inbox, of the player's own inventories, of the buildings and of the chests
 * handed in. Stacks add up by item without its level, while the purse fills the currencies. The
 * first rule that is broken throws, so a caller gets a full count or none.
 */
#include "app/script/fumbling/holdings.h"

#include <set>
#include <stdexcept>

#include "engine/base/text.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/currency_items.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/profile_part.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"

namespace App {
namespace {

using Game::Profile;
using Inventories = Holdings::Inventories;

// A null pointer may be among the result: AllInventories erases it.
Inventories InventoriesOf(const Game::HomebaseItemInstance& building) {
  if (auto* station = dynamic_cast<const Game::RodivBuildingInstance*>(&building)) {
    return {station->rodivInventory ? station->rodivInventory : station->PreRecoveryInventory};
  }
  if (auto* crafting = dynamic_cast<const Game::CraftBuildingInstance*>(&building)) return {crafting->Queue()};
  return {building.GetQueue()};
}

Inventories AllInventories() {
  const Game::SavedInventories& own = Profile().Inventories;
  Inventories all{own.EquippedWeapons, own.EquippedGears, own.lostInventory};
  std::ranges::copy(own.Backpack, std::back_inserter(all));
  std::ranges::copy(own.Stash, std::back_inserter(all));
  for (const auto& building : Profile().Homebase.Buildings) {
    std::ranges::copy(InventoriesOf(*building), std::back_inserter(all));
  }
  // AllStacks calls into each inventory, so nulls have to go first. It adds the chests only after
  // this, so a caller must hand in none that is null.
  std::erase(all, nullptr);
  return all;
}

void Require(bool holds, const Game::UsableItemInstance& stack, std::string_view otherwise) {
  if (!holds) {
    throw std::runtime_error(Engine::Format("A stack of {0} {1} {2}.", stack.Quantity(), stack.ID(), otherwise));
  }
}

// Inbox stacks lie in no inventory walked here, so they skip the checks of place and size and meet
// only those in Count.
Game::Items AllStacks(const Holdings::Inventories& chests) {
  Game::Items stacks = Profile().Inbox.InboxInventoryMessages;
  Inventories inventories = AllInventories();
  std::ranges::copy(chests, std::back_inserter(inventories));
  for (const auto& inventory : inventories) {
    for (const auto& stack : inventory->GetAllItems()) {
      // Both sides have to agree: the stack names this inventory and a slot, and that slot holds
      // the very same stack.
      Require(stack->Inventory() == inventory && inventory->GetItemAt(stack->Index()) == stack, *stack,
              "believes to lie elsewhere");
      // With a MaximumStack of 0 the limit is still 1, so a single thing passes and two throw.
      // Queues may hold more.
      Require(inventory->IsQueue() || stack->Quantity() <= std::max(1, stack->MaximumStack()), *stack, "is too large");
      stacks.push_back(stack);
    }
  }
  return stacks;
}

}  // namespace

Holdings Holdings::Count(const Inventories& chests) {
  Holdings holdings;
  std::set<std::string> identifiers;
  for (const auto& stack : AllStacks(chests)) {
    Require(stack->Quantity() > 0, *stack, "is kept");
    // insert gives false for an identifier it has met. An inventory with stacks in it that is
    // counted twice fails here as well.
    Require(identifiers.insert(stack->InstanceID()).second, *stack, "is there twice");
    // Three of "Axe_2" and one of "Axe_5" make four of "Axe". Currency stacks are checked like the
    // rest but left out of the sum.
    if (!Game::IsCurrency(*stack)) holdings.Items[WithoutLevel(stack->ID())] += stack->Quantity();
  }
  for (const auto& [currency, amount] : Profile().Resources.Currencies) {
    if (amount < 0) throw std::runtime_error(Engine::Format("The purse holds {0} {1}.", amount, currency->ID()));
    // Zeros stay out, so a currency that was spent to the last looks like one that was never held.
    if (amount > 0) holdings.Currencies[currency->ID()] = amount;
  }
  return holdings;
}

std::string Holdings::ToText() const {
  std::vector<std::string> entries;
  for (const Units* units : {&Currencies, &Items}) {
    for (const auto& [item, count] : *units) entries.push_back(Engine::Format("{0} {1}", count, item));
  }
  return Engine::Join(entries, ", ");
}

}  // namespace App
