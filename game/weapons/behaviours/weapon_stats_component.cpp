/*
 * Looks up the record of a weapon by its ID and level and copies its main numbers into stats.
 * Initialize stores the ID, loads the record and, on the owner's side, repeats the call for the
 * others in the room. ReloadStats chooses the record, and ReinitializeStats then fills the stats
 * from it. If there is no meta data, ID or record, the stats keep the numbers that they had.
 */
#include "game/weapons/behaviours/weapon_stats_component.h"

#include "engine/online/rooms/network_view.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/item_tables.h"
#include "game/items/usable_item_instance.h"

namespace Game {

// The constructor creates these stats and ReinitializeStats fills them, both from this table, so a
// stat to be shown from the record needs a row here.
static constexpr std::pair<GameplayEffects::GameplayStat, float (WeaponData::*)() const> statsOfRecord[] = {
    {GameplayEffects::GameplayStat::Damage, &WeaponData::Damage},
    {GameplayEffects::GameplayStat::MinDamage, &WeaponData::MinDamage},
    {GameplayEffects::GameplayStat::Range, &WeaponData::Range},
    {GameplayEffects::GameplayStat::OptimalRange, &WeaponData::OptimalRange},
    {GameplayEffects::GameplayStat::HitChance, &WeaponData::HitChance},
    {GameplayEffects::GameplayStat::OptimalHitChance, &WeaponData::OptimalHitChance},
    {GameplayEffects::GameplayStat::CriticalChance, &WeaponData::CriticalChance},
};

WeaponStatsComponent::WeaponStatsComponent() {
  for (const auto& [stat, read] : statsOfRecord) CreateStat(stat, 0);
}

void WeaponStatsComponent::OnCreated() {
  view_ = Object().Get<Engine::NetworkView>();
  if (view_) view_->Receive<&WeaponStatsComponent::Initialize>("Initialize", *this, Engine::CallFrom::Owner);
}

void WeaponStatsComponent::Initialize(std::string ID, int level) {
  WeaponID = ID;
  level_ = ForceLevel >= 1 ? ForceLevel : level;
  ReloadStats(level, nullptr);
  // The copies run this same method when the call arrives; stopping here keeps them from sending
  // it on.
  if (!view_ || !view_->IsMine()) return;
  view_->Call<&WeaponStatsComponent::Initialize>(Engine::CallTarget::OthersBuffered, ID, level);
}

void WeaponStatsComponent::ReloadStats(int level, const UsableItemInstance* instance) {
  const MetaDataManagerComponent* metaData = FindMetaData();
  if (!metaData || WeaponID.empty()) return;
  if (level >= 1) level_ = level;
  // An instance brings its own record, and the cast gives null if that isn't a weapon's. Without
  // one the tables are asked by ID and level.
  data_ = instance ? dynamic_cast<WeaponData*>(instance->Data())
                   : metaData->Items.GetWeaponBySubCategory(WeaponID, level_, Rarity::None);
  if (!data_) return;
  OnStatsChanged.Raise();
  ReinitializeStats();
}

void WeaponStatsComponent::ReinitializeStats() {
  if (!data_) return;
  for (const auto& [stat, read] : statsOfRecord) InitializeStat(stat, (data_->*read)());
}

}  // namespace Game
