/*
 * Works out through the game's own effect code how characters resist each kind of weapon, and how
 * a perk changes a weapon's critical chance. For the first, a bare body gets its stats from the
 * character's initializing effect, and the damage calculation then picks the resistance that fits
 * the tags of the weapon's effect. For the second, many copies of one weapon are created and split
 * by whether they carry the perk.
 */
#include "game/data/records/characters/character_data.h"
#include "game/data/rows.h"
#include "game/data/tables/character_tables.h"
#include "game/data/tables/effect_tables.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/code_built_effects.h"
#include "game/effects/damage_calculations.h"
#include "game/effects/gameplay_effect.h"
#include "game/effects/gameplay_effect_data.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/stock/item_stacks.h"
#include "shipped_tables.h"

namespace Game {
namespace {

using namespace GameplayEffects;

class Weaknesses : public ShippedTables {
 protected:
  // Below 0 the weapon may strike critically.
  float ResistanceTo(const std::string& damageEffect, const CharacterData& victim) const {
    const auto stats = std::make_shared<GameplayStatCollection>();
    // Creates the stats from Health onwards at 0, before the effect that fills them in is applied
    // to the body.
    for (auto stat = static_cast<size_t>(GameplayStat::Health); stat < gameplayStatCount; ++stat) {
      stats->CreateStat(static_cast<GameplayStat>(stat), 0);
    }
    ActiveEffectsContainer body("Victim");
    body.AddStats(stats);
    body.ApplyEffect(EffectContext::Create(InitializeCharacterStatsEffect(victim), nullptr));
    return DamageResistanceCalculation::FindMostRelevantResistanceValue(
        *stats, GameplayEffect::FromData(*Data().Effects.GetGameplayEffectData(damageEffect))->EffectTags);
  }
};

// The greatest resistance counts, so one cell that was left at 0 hides a weakness.
TEST_F(Weaknesses, EachKindOfWeaponFindsSomebodysWeakSpotAndNobodyIsWeakToAll) {
  const std::string kinds[] = {"Melee", "Pistol", "SMG", "AssaultRifle", "Shotgun", "SniperRifle", "Heavy", "Bow"};
  std::map<std::string, int> victims;
  for (const auto& enemy : AllRows(Data().Characters.characterData)) {
    int weakTo = 0;
    for (const std::string& kind : kinds) {
      // Each kind is turned into the ID of its effect, such as MeleeDamageEffect. A resistance of
      // exactly 0 is no weakness.
      if (ResistanceTo(kind + "DamageEffect", *enemy) >= 0) continue;
      ++victims[kind];
      ++weakTo;
    }
    // Allows one to three weaknesses among the eight kinds.
    EXPECT_TRUE(weakTo > 0 && weakTo < 4) << *enemy << "is weak to " << weakTo << " kinds of weapons";
  }
  // A kind that nobody is weak to has no entry yet; the lookup creates one with 0, and the check
  // fails as it should.
  for (const std::string& kind : kinds) EXPECT_GT(victims[kind], 0) << kind;
}

TEST_F(Weaknesses, AreFoundMoreOftenByAKeenEye) {
  UsableItemData* billhook = Data().GetItemByID("BillhookRare_01");
  std::map<bool, float> chance;
  for (int made = 0; made < 60; ++made) {  // each has perks of its own
    const auto weapon = CreateItem(billhook);
    const bool isKeen = std::ranges::count(weapon->EquipEffectsToMySelf(), "KeenEyeEffect", &GameplayEffect::ID) > 0;
    // Keeps the value of the last weapon made in each group. This relies on the perk being the
    // only thing that changes the critical chance between copies.
    chance[isKeen] = (*weapon->GetGameplayStats())[GameplayStat::CriticalChance];
  }
  EXPECT_FLOAT_EQ(chance[true], chance[false] + 0.05f);
}

}  // namespace
}  // namespace Game
