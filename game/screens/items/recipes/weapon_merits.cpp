/*
 * Turns a weapon into rows for damage, damage per second and best range, each with its gain at the
 * next level. One table pairs titles with functions, and its order is the order of the rows.
 */
#include "game/screens/items/recipes/weapon_merits.h"

#include <cmath>

#include "game/core/localization/localization_manager.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/effects/stats/weapon_strength.h"
#include "game/items/kinds/weapon_instance.h"

namespace Game {

using GameplayEffects::WeaponGameplayStats;

// Gives the member function the plain signature that the table's function pointers need.
static float DamageOf(const WeaponGameplayStats& weapon) {
  return weapon.Damage();
}

std::vector<BuildStatsData> MeritsOf(const UsableItemInstance& weapon, const UsableItemInstance* next) {
  constexpr std::pair<const char*, float (*)(const WeaponGameplayStats&)> merits[] = {
      {"UI_Txt_statsDamage", &DamageOf},
      {"UI_Txt_statsDps", &GameplayEffects::DamagePerSecond},
      {"UI_Txt_statsOptimalRange", &GameplayEffects::BestRange}};
  std::vector<BuildStatsData> rows;
  for (const auto& [title, merit] : merits) {
    const auto valueOf = [merit](const UsableItemInstance& item) {
      const auto* instance = dynamic_cast<const WeaponInstance*>(&item);
      const auto* stats = instance ? instance->WeaponStats() : nullptr;
      // Rounding comes before the subtraction, so value plus gain matches the next level's own
      // row: 10.4 and 11.6 give 10 and a gain of 2. An item that is no weapon, or has no stats,
      // counts as 0.
      return stats ? static_cast<int>(std::nearbyint(merit(*stats))) : 0;
    };
    const int value = valueOf(weapon), gain = next ? valueOf(*next) - value : 0;
    rows.push_back({LocalizationManager::Localize(title), value, gain, gain != 0});
  }
  return rows;
}

}  // namespace Game
