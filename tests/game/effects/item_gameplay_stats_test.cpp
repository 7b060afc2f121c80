/*
 * Checks that the stats of weapons and consumables start with the cells of their data row and then
 * follow the effects on the item. Rows are written as JSON and read into WeaponData, from which
 * the stat collections are built.
 */
#include "game/effects/stats/item_gameplay_stats.h"

#include <gtest/gtest.h>

#include "engine/json/serializer.h"
#include "engine/reflect/class.h"
#include "game/data/cells/table_converters.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/active_effects_container.h"

namespace Game::GameplayEffects {
namespace {

std::unique_ptr<WeaponData> Weapon(const Engine::Json& row) {
  auto weapon = std::make_unique<WeaponData>();
  Engine::Serializer().Fill(row, *weapon);
  return weapon;
}

TEST(AmmoWeaponGameplayStats, BeginWithTheCellsOfTheirNames) {
  Engine::Json row;
  for (const auto& [name, stat] : Engine::NamesOf<GameplayStat>().Members()) {
    // Fills the cells that share a name with a stat with the number of that stat. The numbers
    // serve as labels: a stat read from the wrong cell would show the number of another one.
    if (Engine::ClassOf<WeaponData>()->FindMember(name)) row[name] = stat;
  }
  const auto data = Weapon(row);
  const AmmoWeaponGameplayStats gun(*data);
  EXPECT_EQ(gun.Own().size(), 38u);
  for (const auto& [stat, value] : gun.Own()) EXPECT_EQ(value.Base, static_cast<float>(stat)) << Engine::ToText(stat);
}

TEST(WeaponGameplayStats, FollowTheEffectsOnTheWeapon) {
  const auto data = Weapon({{"ID", "Bow"}, {"Range", 12}, {"MaximumDurability", 40}, {"WeaponCategory", "Ranged"}});
  const auto bow = std::make_shared<WeaponGameplayStats>(*data);
  EXPECT_EQ(bow->Range(), 12);
  EXPECT_EQ(bow->RangeSq(), 144);
  EXPECT_EQ(bow->MaximumDurability(), 40);
  // The category is an enum in the row but a plain number as a stat.
  EXPECT_EQ((*bow)[GameplayStat::WeaponCategory], 2);

  ActiveEffectsContainer host("Bow");
  host.AddStats(bow);
  Engine::Referable listener;
  std::vector<std::pair<float, float>> changes;
  // Subscribes after AddStats, so the list holds just what the effect changes.
  bow->OnStatChanged.Subscribe(
      listener, [&](const PostEffectEventArgs& change) { changes.push_back({change.OldValue, change.NewValue}); });
  auto longer = std::make_shared<GameplayEffect>();
  longer->Modifiers = {{.Stat = GameplayStat::Range, .PreCoefficientAdd = 3}};
  host.ApplyEffect(EffectContext::Create(longer, nullptr));
  // The accessor reads the current value, so it gives 12 + 3 without building the stats anew.
  EXPECT_EQ(bow->Range(), 15);
  EXPECT_EQ(changes, (std::vector<std::pair<float, float>>{{12, 15}}));
}

TEST(AmmoWeaponGameplayStats, CarryAnyNumberOfShotsButHoldAFew) {
  const auto data = Weapon({{"MaximumAmmoQuantity", 6}, {"HealAmount", 9}});
  const AmmoWeaponGameplayStats gun(*data);
  EXPECT_EQ(gun[GameplayStat::MaximumAmmoQuantity], 6);
  // The accessor doesn't return the stat of the same name: the stat keeps the 6 from the row,
  // while the accessor sets no limit.
  EXPECT_EQ(gun.MaximumAmmoQuantity(), std::numeric_limits<float>::infinity());
  EXPECT_EQ(ConsumableGameplayStats(*data).Healt(), 9);
}

}  // namespace
}  // namespace Game::GameplayEffects
