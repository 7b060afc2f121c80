#include "game/weapons/backpack/player_backpack_component.h"

#include "game/characters/character/character_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "game/quests/quest_manager.h"

namespace Game {

void PlayerBackpackComponent::Initialized() {
  if (!character_->IsMainCharacter() || !FindProfile()) return CharacterBackpackComponent::Initialized();
  if (profile_) return;
  profile_ = Profile();
  backpack_ = profile_->Inventories.Backpack;
  profile_->Stock.onBackpackDropItem.Subscribe<&PlayerBackpackComponent::OnDropItem>(*this);
  for (const InventoryPointer& inventory : backpack_) inventory->Owner = character_;
  for (const InventoryPointer& inventory : EquipmentInventories()) inventory->Owner = character_;
  IsInitialized = true;
}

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

PlayerBackpackComponent::Items PlayerBackpackComponent::Store(const Item& item) {
  return profile_ ? profile_->Stock.TryAddItem(InventoryType::backpack, item) : CharacterBackpackComponent::Store(item);
}

// What the profile reports as dropped, it has taken out itself.
bool PlayerBackpackComponent::DropItemFromInventory(const Item& item) {
  return profile_ || CharacterBackpackComponent::DropItemFromInventory(item);
}

static bool BelongsToQuest(const IInventoryItem& item) {
  return item.Category() && (item.Category()->ID() == "ResourceQuest" || item.Category()->ID() == "QuestItem");
}

void PlayerBackpackComponent::LostBackpackOnDeath() {
  if (!profile_) return;
  // He begins that level again, and couldn't end it with empty hands.
  if (profile_->Outing.EncounterID() == QuestManager::FTUE_QUEST_ID) return onLostBackpackOnDeath.Raise({});
  std::vector<InventoryPointer> inventories = backpack_;
  std::ranges::move(EquipmentInventories(), std::back_inserter(inventories));
  Items lost;
  for (const InventoryPointer& inventory : inventories) {
    for (const Item& item : inventory->GetAllItems()) {
      if (!item->IsMovable() || BelongsToQuest(*item) || !inventory->HasItem(item.get())) continue;
      if (IsCategory(CategoryRoles().Tool(), item->Category())) {
        profile_->Inventories.OnGainOrLoss.Raise(item->ID(), -item->Quantity());
      } else {
        lost.push_back(item->Clone(-1));
      }
      inventory->TryRemoveItem(*item, -1);
    }
  }
  onLostBackpackOnDeath.Raise(lost);
}

void PlayerBackpackComponent::DestroyEntireBackpack() {
  if (!profile_) return;
  for (const InventoryPointer& inventory : backpack_) {
    for (const Item& item : inventory->GetAllItems()) profile_->Stock.BackpackDestroy(item);
  }
  for (const InventoryPointer& inventory : EquipmentInventories()) {
    for (const Item& item : inventory->GetAllItems()) inventory->DestroyItem(item);
  }
}

}  // namespace Game
