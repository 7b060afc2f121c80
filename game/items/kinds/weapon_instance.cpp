/*
 * Implements the family of weapons: the stats they carry and what a use costs. Each class builds
 * its own type of stats from the same WeaponData record and reads it back through a matching
 * getter. Plain weapons, tools and ammunition share one Use, which spends durability or units,
 * while a weapon with a magazine also spends rounds. The magazine's size comes from the current
 * stats, so construction, initialization and upgrade each end with a Reload.
 */
#include "game/items/kinds/weapon_instance.h"

#include "engine/reflect/description.h"
#include "game/core/log/pretty_print.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/items/limited_units.h"

namespace Game {

static const Engine::Described<WeaponInstance> weapon("Game.WeaponInstance");
static const Engine::Described<WeaponSlotInstance> slot("Game.WeaponSlotInstance");
static const Engine::Described<ToolInstance> tool("Game.ToolInstance");
static const Engine::Described<AmmoInstance> ammo("Game.AmmoInstance");
static const Engine::Described<AmmoWeaponInstance> ammoWeapon("Game.AmmoWeaponInstance");

void WeaponInstance::Describe(Engine::ClassDescription<WeaponInstance>& about) {
  about.Base<UsableItemInstance>().Interface<IWeaponItem>();
  about.Field<&WeaponInstance::weaponType_>("WeaponType").Saved();
}
void WeaponSlotInstance::Describe(Engine::ClassDescription<WeaponSlotInstance>& about) {
  about.SavesOnlyMarked();
  about.Field<&WeaponSlotInstance::Weapon>("Weapon").Saved().Field<&WeaponSlotInstance::Index>("Index").Saved();
}
void ToolInstance::Describe(Engine::ClassDescription<ToolInstance>& about) {
  about.Base<WeaponInstance>();
}
void AmmoInstance::Describe(Engine::ClassDescription<AmmoInstance>& about) {
  about.Base<WeaponInstance>().Interface<IAmmoItem>();
}
void AmmoWeaponInstance::Describe(Engine::ClassDescription<AmmoWeaponInstance>& about) {
  about.Base<AmmoInstance>().Interface<IAmmoWeaponItem>();
}

std::string ToText(const WeaponInstance& weapon) {
  return "[ID=" + weapon.ID() + ", Data=" + PrettyPrint(weapon.Data()) + "]";
}

UsableItemInstance::ItemStats WeaponInstance::MakeStats(const UsableItemData& data) const {
  return MakeStatsOf<GameplayEffects::WeaponGameplayStats, WeaponData>(data);
}
// The type made here must be the one that ToolStats asks for; the inherited version would make
// WeaponGameplayStats.
UsableItemInstance::ItemStats ToolInstance::MakeStats(const UsableItemData& data) const {
  return MakeStatsOf<GameplayEffects::ToolGameplayStats, WeaponData>(data);
}
UsableItemInstance::ItemStats AmmoInstance::MakeStats(const UsableItemData& data) const {
  return MakeStatsOf<GameplayEffects::AmmoGameplayStats, WeaponData>(data);
}
UsableItemInstance::ItemStats AmmoWeaponInstance::MakeStats(const UsableItemData& data) const {
  return MakeStatsOf<GameplayEffects::AmmoWeaponGameplayStats, WeaponData>(data);
}

GameplayEffects::WeaponGameplayStats* WeaponInstance::WeaponStats() const {
  return StatsAs<GameplayEffects::WeaponGameplayStats>();
}
GameplayEffects::ToolGameplayStats* ToolInstance::ToolStats() const {
  return StatsAs<GameplayEffects::ToolGameplayStats>();
}
GameplayEffects::AmmoGameplayStats* AmmoInstance::AmmoStats() const {
  return StatsAs<GameplayEffects::AmmoGameplayStats>();
}
GameplayEffects::AmmoWeaponGameplayStats* AmmoWeaponInstance::AmmoWeaponStats() const {
  return StatsAs<GameplayEffects::AmmoWeaponGameplayStats>();
}

std::vector<std::string> WeaponInstance::GetDefaultPerksIds() const {
  const auto* data = dynamic_cast<const WeaponData*>(BoundData());
  return data ? IDsOf(data->DamageEffects()) : std::vector<std::string>();
}

// Unlimited use is tested first, so that neither durability nor units change. An unbreakable
// weapon loses a unit at each use, without a check that it is stackable.
bool WeaponInstance::Use() {
  if (UnlimitedUse) return true;
  if (IsBreakable()) return ApplyDurabilityHit();
  LoseUnit();
  return true;
}

void AmmoInstance::Construct(UsableItemData& data, int quantity, const std::optional<TimerInstance>& timer,
                             const std::string& itemInstanceID) {
  WeaponInstance::Construct(data, quantity, timer, itemInstanceID);
  if (const auto* weaponData = dynamic_cast<const WeaponData*>(&data)) ammoQuantity_ = weaponData->AmmoQuantity();
}

void AmmoWeaponInstance::Construct(UsableItemData& data, int quantity, const std::optional<TimerInstance>& timer,
                                   const std::string& itemInstanceID) {
  AmmoInstance::Construct(data, quantity, timer, itemInstanceID);
  // Replaces the count that AmmoInstance::Construct took from the record with the maximum from the
  // stats.
  Reload();
}

// After the effects on the weapon, which may enlarge the magazine.
void AmmoWeaponInstance::InitializeData(MetaDataManagerComponent& metaData) {
  AmmoInstance::InitializeData(metaData);
  Reload();
}

void AmmoWeaponInstance::Upgrade(MetaDataManagerComponent& metaData, int level,
                                 const std::optional<TimerInstance>& timer) {
  AmmoInstance::Upgrade(metaData, level, timer);
  // The new level may change the size of the magazine. Rounds left from before don't matter, as
  // the count becomes the new maximum.
  Reload();
}

// An unbreakable weapon is used up with its magazine, one that can't be repaired with its durability.
bool AmmoWeaponInstance::Use() {
  // Both refusals come before anything is spent, so a false answer leaves rounds, durability and
  // units alone.
  if (ammoQuantity_ < 1) return false;
  const bool isBreakable = IsBreakable();
  if (isBreakable) {
    if (!HasDurabilityLeft()) return false;
    if (!UnlimitedUse) LoseDurability();
  }
  // A round is spent even with unlimited use, which spares only the durability and the unit.
  --ammoQuantity_;
  // An unbreakable weapon that goes from 1 round to 0 costs a unit. A breakable one at 0 rounds
  // with durability left is kept and needs a reload.
  const bool isUsedUp = isBreakable ? Durability() < 1 && !IsRepairable() : ammoQuantity_ < 1;
  if (isUsedUp && !UnlimitedUse) LoseUnit();
  return true;
}

// Without stats, or without this one among them, the size is 0, and Reload then empties the
// magazine.
int AmmoWeaponInstance::MaximumAmmoQuantity() const {
  const auto stats = GetGameplayStats();
  const auto* size = stats ? stats->Find(GameplayEffects::GameplayStat::MaximumAmmoQuantity) : nullptr;
  return size ? Engine::ToInteger(size->Current) : 0;
}

float AmmoWeaponInstance::RemainingAmmoInPurcent() const {
  const int maximum = MaximumAmmoQuantity();
  // 6 rounds of 24 give 0.25. A maximum below 1 gives 0, which avoids a division by zero.
  return maximum < 1 ? 0 : static_cast<float>(ammoQuantity_) / static_cast<float>(maximum);
}

bool AmmoWeaponInstance::AddAmmo(int amount) {
  // With 20 rounds of 24, adding 5 is refused and 20 stay, while adding 4 or -4 gives 24.
  return LimitedUnits::Add(ammoQuantity_, amount, MaximumAmmoQuantity());
}
int AmmoWeaponInstance::TryAddAmmo(int amount) {
  // With 20 rounds of 24, adding 10 fills up to 24 and answers 6. Rounds already above the maximum
  // are cut off and counted in the answer.
  return LimitedUnits::Fill(ammoQuantity_, amount, MaximumAmmoQuantity());
}
bool AmmoWeaponInstance::RemoveAmmo(int amount) {
  return LimitedUnits::Remove(ammoQuantity_, amount);
}

}  // namespace Game
