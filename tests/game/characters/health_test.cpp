
/*
 * Checks how a breakable tree, a dummy and the player lose, regain and rescale health. The fixture
 * wraps one wooden target and records its damage events in hits_ and its deaths in deaths_; the
 * tests hurt, kill or heal it and compare these records with the current value.
 */
#include "fight_fixture.h"
#include "game/data/tables/character_tables.h"
#include "game/effects/code_built_effects.h"
#include "game/profile/map/player_outing.h"
#include "online_fixture.h"

namespace Game {

class Health : public FightFixture {
 protected:
  Health() {
    health_.DeathEvent.Subscribe(health_, [this](HealthComponent&, const DamageReceivedEventArgs&) { ++deaths_; });
  }
  void SetMax(float max) { health_.ApplyOwnEffect(GameplayEffects::InitBreakableStats(max)); }

  TargetableComponent& tree_ = AddTarget(TargetClass::Wood);
  // Members are initialised in this order, so the tree must stay above its health, and that above
  // the listener hooked to it.
  HealthComponent& health_ = *tree_.Health();
  Heard<DamageReceivedEventArgs&> hits_{health_.DamageReceivedEvent};
  int deaths_ = 0;
};

TEST_F(Health, HitsAreRoundedToTheEvenNeighbourAndNeverToNothing) {
  // Halves go to the even neighbour, so 2.5 takes 2 and 3.5 takes 4, while 0.3 is lifted to 1
  // rather than lost.
  for (const auto& [raw, taken] : {std::pair{0.3f, 1.f}, {1, 1}, {2.5f, 2}, {3.5f, 4}, {0, 0}, {-5, 0}}) {
    const float before = health_.Current();
    Hurt(health_, raw);
    EXPECT_EQ(before - health_.Current(), taken) << raw;
  }
  // Zero and -5 raise no event, which leaves four of the six.
  EXPECT_EQ(hits_.size(), 4u);
}

TEST_F(Health, TheInvulnerableFeelHitsButOnlyAForcedKillHurts) {
  health_.GodModeCheat = true;
  health_.SetInvulnerable(true);
  // Ending invulnerability doesn't end god mode, so the kill below still arrives as a hit of 0.
  health_.SetInvulnerable(false);
  health_.Kill(/*forceKill=*/false);
  ASSERT_EQ(hits_.size(), 1u);
  EXPECT_EQ(hits_.Firsts()[0].Amount, 0);
  EXPECT_TRUE(health_.AtMax());

  health_.Kill(/*forceKill=*/true);
  EXPECT_FALSE(health_.Alive());
}

TEST_F(Health, DiesOnceAndTellsEveryListenerThoughOneThrows) {
  health_.DeathEvent.Subscribe(tree_, [](auto&, auto&) { throw std::runtime_error("Broken listener"); });
  health_.DeathEvent.Subscribe(tree_, [this](auto&, auto&) { deaths_ += 10; });
  Hurt(health_, 90);
  Hurt(health_, 10);
  Hurt(health_, 10);
  // One from the fixture's listener and ten from the one behind the throwing listener, both called
  // once although a third hit follows.
  EXPECT_EQ(deaths_, 11);
  ASSERT_EQ(hits_.size(), 3u);
  EXPECT_FALSE(hits_.Firsts()[0].IsLethalHit);
  EXPECT_TRUE(hits_.Firsts()[1].IsLethalHit);
  EXPECT_FALSE(hits_.Firsts()[2].IsLethalHit);
}

TEST_F(Health, WhatLivesWithoutHealthDiesOfTheNextHit) {
  health_.ApplyOwnEffect(GameplayEffects::ForceHealth(0));
  ASSERT_TRUE(health_.Alive());
  Hurt(health_, 1);
  EXPECT_EQ(deaths_, 1);
}

TEST_F(Health, AHitThatAListenerDealsCountsByItself) {
  health_.DamageReceivedEvent.Subscribe(tree_, [this](DamageReceivedEventArgs& hit) {
    // Without the check for 30 the nested hit of 70 would set off another in turn.
    if (hit.Amount == 30) Hurt(health_, 70);
  });
  Hurt(health_, 30);
  ASSERT_EQ(hits_.size(), 2u);
  EXPECT_EQ(hits_.Firsts()[1].Amount, 70);
  EXPECT_EQ(deaths_, 1);
}

TEST_F(Health, KeepsItsShareOfANewMaximum) {
  const auto& dummy = SpawnDummy({5, 0, 0});
  HealthComponent& health = *dummy.Health();
  Hurt(dummy, health.Max() / 2);
  const float share = health.HealthRatio(), max = health.Max();
  health.ApplyOwnEffect(GameplayEffects::InitCharacterHealth(
      *Data().Characters.GetCharacterByCategory(dummy.Data()->SubCategory(), 5, /*includePlayer=*/false)));
  EXPECT_GT(health.Max(), max);
  EXPECT_FLOAT_EQ(health.HealthRatio(), share);

  // The share of a zero maximum would be 0 / 0, which is not a number and would spread into the
  // health.
  SetMax(0);
  SetMax(50);
  EXPECT_FALSE(std::isnan(health_.Current()));
}

TEST_F(Health, HealsWhatIsMissingButNoCorpse) {
  float gained = 0;
  health_.HealReceivedEvent.Subscribe(tree_, [&](HealthComponent&, const auto& heal) { gained = heal.Amount; });
  // Of the 15 missing, 10.5 rounds to 10 and leaves 5, so the heal of 50 percent is cut to 5.
  Hurt(health_, 15);
  health_.Heal({.Amount = 10.5f}, /*forceHeal=*/false);
  EXPECT_EQ(gained, 10);
  health_.HealPercentage(50);
  EXPECT_EQ(gained, 5);

  health_.Kill(/*forceKill=*/false);
  health_.Heal({.Amount = 10}, /*forceHeal=*/false);
  EXPECT_EQ(health_.Current(), 0);
  health_.Heal({.Amount = 10}, /*forceHeal=*/true);
  EXPECT_EQ(health_.Current(), 10);
  EXPECT_FALSE(health_.Alive());
}

TEST_F(Health, TheMainCharactersGoesFromLevelToLevel) {
  Profile().Outing.PlayerHealthPercent = 0.5f;
  const PlayerComponent& player = SpawnPlayer();
  EXPECT_EQ(player.Health()->Current(), 50);
  Hurt(player, 25);
  EXPECT_FLOAT_EQ(Profile().Outing.PlayerHealthPercent, 0.25f);

  // A stored share of 0 means a full start, or the player would come in without health.
  Profile().Outing.PlayerHealthPercent = 0;
  EXPECT_TRUE(SpawnPlayer({3, 0, 0}).Health()->AtMax());
}

}  // namespace Game
