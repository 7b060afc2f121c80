/*
 * Rates weapons and clothes by level and rarity, by damage per second and by condition, and
 * derives from them the level that the player can face. Nothing is kept here: the inventories are
 * read anew at each call, so a result holds only until they change. Whether an item is better is
 * judged against the one that it would replace, while the weapon for a fight is chosen by its
 * damage against an enemy's level.
 */
#include "game/tutorial/guide/outfit.h"

#include <algorithm>

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/damage_calculations.h"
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
  // No item stands for a free place. WorthOf rates that as zero, so a sound weapon of level 1
  // already counts as better.
  if (!weapons->IsFull(/*checkStackable=*/false)) return nullptr;
  const auto broken = weapons->GetAllBrokenItems();
  return broken.empty() ? weapons->GetItemAt(0) : broken.front();
}

std::pair<int, Rarity> WorthOf(const Item& item) {
  return item && !item->IsBroken() ? std::pair(item->Level(), item->Rarity()) : std::pair(0, Rarity::None);
}

std::pair<int, Rarity> WorthOnceMended(const Item& item) {
  return {item->Level(), item->Rarity()};
}

// With all its reloading.
float HurtPerSecond(const WeaponData& weapon, int enemyLevel) {
  using Resistance = GameplayEffects::LevelResistCalculation;
  if (weapon.AttackSpeed() <= 0) return 0;
  const float reach = static_cast<float>(weapon.Level()) + Resistance::GetRarityModifier(weapon.Rarity());
  const float hits = 1 - Resistance::GetResistChance(reach - static_cast<float>(enemyLevel));
  // What has no ammunition never reloads, and must not be divided by.
  const float reloading =
      weapon.AmmoQuantity() > 0 ? weapon.ReloadTime() / static_cast<float>(weapon.AmmoQuantity()) : 0;
  // Each attack bears its share of the reloading. With 2 attacks a second, 10 rounds and 3 seconds
  // to reload, one takes 0.5 + 0.3 seconds; 40 damage of which half gets through then makes 25 a
  // second.
  return weapon.Damage() * hits / (1 / weapon.AttackSpeed() + reloading);
}

float HurtPerSecond(const Item& item, int enemyLevel) {
  const auto* weapon = dynamic_cast<const WeaponData*>(item->Data());
  return weapon ? HurtPerSecond(*weapon, enemyLevel) : 0;
}

bool IsBetterThanWorn(const Item& item) {
  const bool isWorn = item->ItemType() == EItemType::Weapon || item->ItemType() == EItemType::Gear;
  // An equal item isn't better, so two alike don't take turns.
  return isWorn && WorthOf(item) > WorthOf(WornInsteadOf(*item));
}

// Broken gear that he wears is compared with itself, which counts as zero while broken, so it
// passes from level 1 on.
bool WouldBeBetterOnceMended(const Item& item) {
  return item->IsBroken() && WorthOnceMended(item) > WorthOf(WornInsteadOf(*item));
}

// What can't break doesn't count as sound either, so it never arms him.
static bool IsSound(const Item& weapon) {
  return weapon->IsBreakable() && !weapon->IsBroken();
}

Items WeaponsAtHand() {
  return Profile().Inventories.GetPlayerEquippedInventoryWeapons()->GetAllItems();
}

Items Weapons() {
  Items weapons = WeaponsAtHand();
  std::ranges::copy(Profile().Inventories.GetBackpackWeapons()->GetAllItems(), std::back_inserter(weapons));
  std::erase_if(weapons, [](const Item& weapon) { return weapon->Category() != CategoryRoles().Weapon(); });
  return weapons;
}

int SoundWeapons() {
  return static_cast<int>(std::ranges::count_if(WeaponsAtHand(), &IsSound));
}

Item SoundOneOf(const Items& weapons, const CategoryData& kind) {
  const auto one = std::ranges::find_if(
      weapons, [&kind](const Item& weapon) { return weapon->SubCategory() == &kind && IsSound(weapon); });
  return one == weapons.end() ? nullptr : *one;
}

bool LastsAFight(const Item& weapon) {
  return weapon->RemainingDurabilityInPurcent() >= 0.33f;
}

Item StrongestOf(const Items& weapons, int enemyLevel) {
  constexpr float whileItLasts = 0.5f;
  const auto hurt = [enemyLevel](const Item& weapon) {
    // A weapon near its end counts half: 30 a second becomes 15, and loses to a lasting one with
    // 20.
    return IsSound(weapon) ? HurtPerSecond(weapon, enemyLevel) * (LastsAFight(weapon) ? 1 : whileItLasts) : 0;
  };
  const auto strongest = std::ranges::max_element(weapons, {}, hurt);
  // A weapon that would do no harm at all is no choice, just as a broken one.
  return strongest == weapons.end() || hurt(*strongest) == 0 ? nullptr : *strongest;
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
  // Slots count from zero up to the legs. A broken piece leaves its part bare.
  constexpr int parts = EquippedGearInventory::legSlot + 1;
  return parts - static_cast<int>(std::ranges::count(worn, false, &UsableItemInstance::IsBroken));
}

int LevelOfArms() {
  int best = 0;
  for (const Item& weapon : WeaponsAtHand()) {
    if (IsSound(weapon)) best = std::max(best, weapon->Level());
  }
  return best;
}

// A weapon two levels below its target often glances off, and who wears rags falls to the second blow.
int LevelHeCanFace() {
  // The weaker side decides: a weapon of level 6 with clothes of 1, 1 and 2 gives 4 + 1 = 5.
  // Without a sound weapon it is 1.
  return std::min(LevelOfArms(), LevelOfClothes()) + 1;
}

}  // namespace Game::Outfit
