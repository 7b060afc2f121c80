#include "game/tutorial/guide/outfit.h"

#include <algorithm>

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"

namespace Game::Outfit {

// What would make way for it: of weapons a worn-out one or else the first, unless there is room.
static Item WornInsteadOf(const UsableItemInstance& item) {
  if (const auto* gear = dynamic_cast<const GearInstance*>(&item)) {
    return Profile().Inventories.GetPlayerEquippedInventoryGears()->GetGear(gear->GearSlot());
  }
  const auto weapons = Profile().Inventories.GetPlayerEquippedInventoryWeapons();
  if (!weapons->IsFull(/*checkStackable=*/false)) return nullptr;
  const auto broken = weapons->GetAllBrokenItems();
  return broken.empty() ? weapons->GetItemAt(0) : broken.front();
}

std::pair<int, Rarity> WorthOf(const Item& item) {
  return item && !item->IsBroken() ? std::pair(item->Level(), item->Rarity()) : std::pair(0, Rarity::None);
}

bool IsBetterThanWorn(const Item& item) {
  const bool isWorn = item->ItemType() == EItemType::Weapon || item->ItemType() == EItemType::Gear;
  return isWorn && WorthOf(item) > WorthOf(WornInsteadOf(*item));
}

bool CouldCoverHim(const Item& item) {
  return item->ItemType() == EItemType::Gear && item->IsBroken() && WorthOf(WornInsteadOf(*item)).first == 0;
}

static bool IsSound(const Item& weapon) {
  return weapon->IsBreakable() && !weapon->IsBroken();
}

std::vector<Item> Weapons() {
  std::vector<Item> weapons = Profile().Inventories.GetPlayerEquippedInventoryWeapons()->GetAllItems();
  std::ranges::copy(Profile().Inventories.GetBackpackWeapons()->GetAllItems(), std::back_inserter(weapons));
  std::erase_if(weapons, [](const Item& weapon) { return weapon->Category() != CategoryRoles().Weapon(); });
  return weapons;
}

int SoundWeapons() {
  const auto held = Profile().Inventories.GetPlayerEquippedInventoryWeapons()->GetAllItems();
  return static_cast<int>(std::ranges::count_if(held, &IsSound));
}

Item StrongestInHand() {
  const auto hurtPerSecond = [](const Item& weapon) {
    const auto* record = dynamic_cast<const WeaponData*>(weapon->Data());
    return record && IsSound(weapon) ? record->Damage() * record->AttackSpeed() : 0;
  };
  const auto held = Profile().Inventories.GetPlayerEquippedInventoryWeapons()->GetAllItems();
  const auto strongest = std::ranges::max_element(held, {}, hurtPerSecond);
  return strongest == held.end() || hurtPerSecond(*strongest) == 0 ? nullptr : *strongest;
}

int LevelOfClothes() {
  int levels = 0;
  for (const Item& worn : Profile().Inventories.GetPlayerEquippedInventoryGears()->GetAllItems()) {
    levels += worn->IsBroken() ? 0 : worn->Level();
  }
  return levels;
}

int BareParts() {
  const auto worn = Profile().Inventories.GetPlayerEquippedInventoryGears()->GetAllItems();
  constexpr int parts = EquippedGearInventory::legSlot + 1;
  return parts - static_cast<int>(std::ranges::count(worn, false, &UsableItemInstance::IsBroken));
}

int LevelOfArms() {
  int best = 0;
  for (const Item& weapon : Profile().Inventories.GetPlayerEquippedInventoryWeapons()->GetAllItems()) {
    if (IsSound(weapon)) best = std::max(best, weapon->Level());
  }
  return best;
}

// A weapon two levels below its target often glances off, and who wears rags falls to the second blow.
int LevelHeCanFace() {
  return std::min(LevelOfArms(), LevelOfClothes()) + 1;
}

}  // namespace Game::Outfit
