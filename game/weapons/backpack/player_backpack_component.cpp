/*
 * Makes the main character's backpack a front for the inventories in his profile, while other
 * players keep the base class's behaviour. Initialized decides between the two by setting
 * profile_, and most methods ask that reference where to go. A death moves stacks out of the
 * profile and remembers them in lost_; the revival event then hands them back through
 * TakeBackWhatWasLost, which empties lost_.
 */
#include "game/weapons/backpack/player_backpack_component.h"

#include <ranges>

#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "game/quests/quest_manager.h"

namespace Game {

void PlayerBackpackComponent::Initialized() {
  if (!character_->IsMainCharacter() || !FindProfile()) return CharacterBackpackComponent::Initialized();
  // A second call must stop here, or the drop and revival handlers would be subscribed twice.
  if (profile_) return;
  profile_ = Profile();
  backpack_ = profile_->Inventories.Backpack;
  profile_->Stock.onBackpackDropItem.Subscribe<&PlayerBackpackComponent::OnDropItem>(*this);
  // The profile's inventories weren't made for this character, so he has to be entered as their
  // owner. Equipment isn't part of backpack_ and needs a loop of its own.
  for (const InventoryPointer& inventory : backpack_) inventory->Owner = character_;
  for (const InventoryPointer& inventory : EquipmentInventories()) inventory->Owner = character_;
  character_->Health()->RevivedEvent.Subscribe<&PlayerBackpackComponent::TakeBackWhatWasLost>(*this);
  // Set by hand, since this path doesn't go through the base class's Initialized.
  IsInitialized = true;
}

// Needs profile_, which it doesn't check. Null entries are erased, so callers may dereference what
// they get.
std::vector<PlayerBackpackComponent::InventoryPointer> PlayerBackpackComponent::EquipmentInventories() const {
  std::vector<InventoryPointer> inventories{profile_->Inventories.EquippedWeapons, profile_->Inventories.EquippedGears};
  std::erase(inventories, nullptr);
  return inventories;
}

PlayerBackpackComponent::InventoryPointer PlayerBackpackComponent::GetEquippedInventoryWeapons() const {
  return profile_ ? profile_->Inventories.EquippedWeapons : GetWeaponsInventory();
}

PlayerBackpackComponent::InventoryPointer PlayerBackpackComponent::GetEquippedInventoryGears() const {
  return profile_ ? profile_->Inventories.EquippedGears : GetGearsInventory();
}

bool PlayerBackpackComponent::HasItem(std::string_view itemID) const {
  return profile_ ? profile_->Inventories.HasItemInBackpack(itemID) : CharacterBackpackComponent::HasItem(itemID);
}

bool PlayerBackpackComponent::HasItem(const IInventoryItem* item) const {
  return profile_ ? profile_->Inventories.HasItemInBackpack(item) : CharacterBackpackComponent::HasItem(item);
}

Items PlayerBackpackComponent::Store(const Item& item) {
  return profile_ ? profile_->Stock.TryAddItem(InventoryType::backpack, item) : CharacterBackpackComponent::Store(item);
}

// What the profile reports as dropped, it has taken out itself.
bool PlayerBackpackComponent::DropItemFromInventory(const Item& item) {
  return profile_ || CharacterBackpackComponent::DropItemFromInventory(item);
}

void PlayerBackpackComponent::LostBackpackOnDeath() {
  if (!profile_) return;
  // He begins that level again, and couldn't end it with empty hands.
  if (profile_->Outing.EncounterID() == QuestManager::FTUE_QUEST_ID) return onLostBackpackOnDeath.Raise({});
  // Replaces what an earlier death left. It is stored before the event, so a listener can already
  // ask ToolsLostOnDeath for the tools, which the event leaves out.
  lost_ = profile_->Inventories.TakeByFall();
  onLostBackpackOnDeath.Raise(PlayerInventories::AmongThese(lost_, /*tools=*/false));
}

// What he wears and holds comes first: found in the backpack, other things would jump into its place.
void PlayerBackpackComponent::TakeBackWhatWasLost() {
  if (lost_.empty()) return;
  // Emptied before anything is given back, so a further revival finds nothing to return a second
  // time.
  const PlayerInventories::TakenStacks all = std::exchange(lost_, {});
  for (const auto& lost : all | std::views::reverse) {
    // Whatever has left the lost inventory since then is skipped; giving it back too would double
    // it.
    if (!TakeFromLost(lost)) continue;
    // The old slot is tried first. If it is occupied or refuses the stack, the inventory may place
    // it elsewhere, and what TryAdd hands back goes to the lost inventory instead of vanishing.
    const bool isSlotFree = !lost.From->GetItemAt(lost.Slot);
    if (isSlotFree && !lost.From->InsertItemAt(lost.Copy, lost.Slot)) continue;
    profile_->Inventories.lostInventory->TryAddRange(lost.From->TryAdd(lost.Copy));
  }
  // Equipping waits until every stack has been dealt with. A copy that ended up anywhere but in
  // its old inventory isn't equipped, nor is one that already is.
  for (const auto& lost : all) {
    const bool isBack = lost.Copy->Inventory() == lost.From;
    if (isBack && lost.WasEquipped && !lost.Copy->IsEquipped()) profile_->Equipment.BackpackEquip(lost.Copy);
  }
  profile_->MarkProfileAsChanged(/*maxInterval=*/-1);
}

// False when it is there no more. Tools were never there.
bool PlayerBackpackComponent::TakeFromLost(const PlayerInventories::TakenStack& stack) const {
  const UsableItemInstance& item = *stack.Copy;
  // No inventory changes hands for a tool here, so the gain is announced directly, and the comma
  // expression then answers true.
  if (stack.IsTool) return profile_->Inventories.OnGainOrLoss.Raise(item.ID(), item.Quantity()), true;
  Inventory& lostInventory = *profile_->Inventories.lostInventory;
  if (item.IsStackable()) return lostInventory.TryRemoveItem(item, -1);
  // An unstackable item is matched by ID and durability. With two of one ID at durability 40 and
  // 75, a lost one at 40 takes out the first; if both stand at 40, the first found goes, as they
  // count as alike.
  const Items all = lostInventory.GetAllItems();
  const auto same = std::ranges::find_if(
      all, [&](const Item& each) { return each->ID() == item.ID() && each->Durability() == item.Durability(); });
  return same != all.end() && lostInventory.TryRemoveItem(**same, -1);
}

void PlayerBackpackComponent::DestroyEntireBackpack() {
  if (!profile_) return;
  // Items in the backpack go through the stock, those in the equipment inventories are destroyed
  // by the inventory itself.
  for (const InventoryPointer& inventory : backpack_) {
    for (const Item& item : inventory->GetAllItems()) profile_->Stock.BackpackDestroy(item);
  }
  for (const InventoryPointer& inventory : EquipmentInventories()) {
    for (const Item& item : inventory->GetAllItems()) inventory->DestroyItem(item);
  }
}

}  // namespace Game
