/*
 * Answers questions about the weapons and gear a player carries, and rouses enemies when he uses a
 * weapon. The lists and the two checks for useless weapons read the backpack, while
 * EnemyIsInWeaponRange relies on the weapon that OnWeaponChange last remembered.
 * AggroNearbyEnemies goes by the weapon in hand instead, and acts on enemies that this device
 * owns.
 */
#include <algorithm>

#include "game/characters/enemies/enemy_component.h"
#include "game/characters/player/player_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/owned_things.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/weapons/backpack/player_backpack_component.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

// Null when there is no backpack or it is of another kind; the callers then answer an empty list
// or false.
static const PlayerBackpackComponent* PlayerBackpackOf(const CharacterComponent& character) {
  return dynamic_cast<const PlayerBackpackComponent*>(character.Backpack.Get());
}

template <class Kind>
static std::vector<std::shared_ptr<Kind>> EquippedIn(const std::shared_ptr<CategoryInventory>& inventory) {
  std::vector<std::shared_ptr<Kind>> equipped;
  for (const auto& item : inventory ? inventory->GetAllEquippedItems() : Items()) {
    if (auto ofKind = std::dynamic_pointer_cast<Kind>(item)) equipped.push_back(std::move(ofKind));
  }
  return equipped;
}

std::vector<std::shared_ptr<GearInstance>> PlayerComponent::GetPlayerEquippedGear() const {
  return EquippedIn<GearInstance>(PlayerBackpackOf(*this) ? Backpack->GetEquippedInventoryGears() : nullptr);
}

std::vector<std::shared_ptr<WeaponInstance>> PlayerComponent::GetPlayerEquippedWeapons() const {
  return EquippedIn<WeaponInstance>(PlayerBackpackOf(*this) ? Backpack->GetEquippedInventoryWeapons() : nullptr);
}

// An inventory without items passes as useless but a missing one doesn't, so
// AutoplayPlayerMustExitLevel stays false without a player's backpack.
bool PlayerComponent::HasAllEquippedWeaponsUseless() const {
  const auto weapons = PlayerBackpackOf(*this) ? Backpack->GetEquippedInventoryWeapons() : nullptr;
  return weapons && std::ranges::all_of(weapons->GetAllItems(), &UsableItemInstance::IsBroken);
}

bool PlayerComponent::HasAllBackpackWeaponsUseless() const {
  const auto weapons = PlayerBackpackOf(*this) ? Backpack->GetWeaponsInventory() : nullptr;
  // One item that can break and hasn't yet is enough for false.
  return weapons && std::ranges::none_of(weapons->GetAllItems(),
                                         [](const auto& item) { return item->IsBreakable() && !item->IsBroken(); });
}

void PlayerComponent::OnWeaponChange(Item item) {
  auto weapon = std::dynamic_pointer_cast<WeaponInstance>(item);
  // Null, other kinds and broken weapons leave the remembered one in place.
  if (weapon && !weapon->IsBroken()) currentEquippedWeapon_ = std::move(weapon);
}

bool PlayerComponent::EnemyIsInWeaponRange() const {
  if (!currentEquippedWeapon_ || !currentEquippedWeapon_->WeaponStats() || !TargetableManager()) return false;
  const ITargetable* enemy = TargetableManager()->GetClosestEnemy(Position(), /*shouldBeActif=*/false);
  if (!enemy) enemy = TargetableManager()->GetClosestEnemyHasAggro(Position());
  // Measured between the two positions, without taking off the enemy's radius: with a range of 2,
  // a distance of 2 counts and 2.4 doesn't.
  return enemy && distance(enemy->Position(), Position()) <= currentEquippedWeapon_->WeaponStats()->Range();
}

void PlayerComponent::AggroNearbyEnemies() {
  const auto* stats = HeldWeapon() ? HeldWeapon()->WeaponStats() : nullptr;
  if (!stats || !TargetableManager()) return;
  const float alertRange = stats->AlertRange();
  for (ITargetable* target : TargetableManager()->GetTargetsOfClasses(TargetClass::Enemy)) {
    if (distance(target->Position(), Position()) > alertRange) continue;
    auto* character = target->Object().Get<CharacterComponent>();
    // Without a CharacterComponent this is null too, and the condition below tests enemy first, so
    // character isn't touched then.
    auto* enemy = dynamic_cast<EnemyComponent*>(character);
    // The owner of an enemy sees this character's copy use the weapon.
    if (!enemy || character->Alerted || !character->IsMine()) continue;
    // Without a target it would calm down again at once.
    if (!character->CurrentTarget()) character->SetCurrentTarget(Object().Get<ITargetable>());
    enemy->StartAggro(/*doBroadcast=*/true);
    character->MoveTowardGameObject(Object());
  }
}

}  // namespace Game
