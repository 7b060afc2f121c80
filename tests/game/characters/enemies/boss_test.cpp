/*
 * Puts one forest boss through its whole cycle: noticing prey, choosing attacks, losing a hand,
 * dying and rising again a level stronger. The fixture spawns the boss as one of its members, so a
 * test body starts with a boss that has risen and may choose attacks by itself. Tests that want
 * one particular attack stop the driver's routines first and then call the attack directly. Most
 * of the waiting goes through ComesTo, which ends as soon as its condition holds, while RunFor is
 * kept for places where a fixed time has to pass.
 */
#include <set>

#include "enemy_fixture.h"
#include "game/characters/bosses/boss_hand.h"
#include "game/characters/bosses/forest_prime_boss_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/special/spawner_weapon_component.h"
#include "sound_calls.h"

namespace Game {
namespace {

class OldKnot : public EnemyFixture {
 protected:
  // The result is dereferenced unchecked, so arm has to be one of the two index constants below.
  HealthComponent& Hand(int arm) const { return *boss_.GetArmHealth(arm); }
  bool IsShown(int arm) const { return Hand(arm).Object().Get<BossHand>()->IsShown(); }
  int Targets() const { return Registry().GetTargetsOfClasses(TargetClass::Enemy).Count(); }
  BossAIComponent& Driver() const { return *boss_.Object().Get<BossAIComponent>(); }

  static constexpr int left = ForestPrimeBossComponent::leftHandIndex, right = ForestPrimeBossComponent::rightHandIndex;
  // Built right after the base fixture, and SpawnEnemy waits for the boss to rise, so game time
  // has already passed when a test body begins.
  ForestPrimeBossComponent& boss_ = SpawnEnemy<ForestPrimeBossComponent>("OldKnot", {0, 0, 0});
};

TEST_F(OldKnot, KeepsAttackingAfterATimeWithoutTargets) {
  RunFor(12);
  int attacks = 0;
  // Which attack comes next is left to chance, so the end of an attack counts whichever weapon
  // made it.
  for (const auto& weapon : boss_.AllWeapons) weapon->OnAttackEnd.Subscribe(boss_, [&](auto&) { ++attacks; });
  SpawnDummy({0, 0, 3}, TargetClass::Ally).Health()->SetInvulnerable(true);
  EXPECT_TRUE(ComesTo([&] { return attacks >= 3; }, 60)) << attacks;
}

TEST_F(OldKnot, CriesOutOnceInEachOfItsLives) {
  global_->Add<SoundManager>();
  const SoundCalls calls;
  // Recounts the whole record at each call, so the cry of the second life brings the result to 2,
  // not back to 1.
  const auto cries = [&] { return std::ranges::count(calls.lines, "Play_oldknot_aggro on OldKnot"); };
  RunFor(5);
  EXPECT_TRUE(cries() == 0 && !boss_.HasAggro) << "nobody is there";
  CharacterComponent& prey = SpawnDummy({0, 0, 3}, TargetClass::Ally);
  prey.Health()->SetInvulnerable(true);
  ASSERT_TRUE(ComesTo([&] { return boss_.IsAttacking(); }, 20));
  for (int blow = 0; blow < 5; ++blow) {
    Hurt(*boss_.Health(), 10, &prey.Object());
    RunFor(1);
  }
  EXPECT_TRUE(ComesTo([&] { return boss_.HasAggro; })) << "once its blow is over";
  EXPECT_TRUE(cries() == 1 && boss_.Alerted);
  boss_.Health()->Kill(true);
  RunFor(boss_.ReviveTime + 0.5f);
  EXPECT_FALSE(boss_.HasAggro);
  // The prey has stood there all along, so the second cry needs no new blow.
  EXPECT_TRUE(ComesTo([&] { return cries() == 2; }, 20));
}

TEST_F(OldKnot, StrikesOnWhileAllItsMinionsLive) {
  Driver().StopRoutines();
  SpawnDummy({0, 0, 3}, TargetClass::Ally).Health()->SetInvulnerable(true);
  auto& call = dynamic_cast<SpawnerWeaponComponent&>(*boss_.AllWeapons[3]);
  // The condition does the driving: at each check it stops the routines, asks for the attack
  // again, and only the last operand decides. One request would not do, since reaching the spawn
  // limit can take several attacks.
  ASSERT_TRUE(ComesTo([&] { return Driver().StopRoutines(), boss_.Attack04(), call.SpawnLimitReached(); }, 60));
  // While the first weapon is idle, the check asks for its attack and yields false, so a later
  // check has to find it striking. A boss that waited for its minions to die would run out the 10
  // seconds.
  EXPECT_TRUE(ComesTo([&] { return boss_.AllWeapons[0]->IsAttacking() || (boss_.Attack01(), false); }, 10));
}

TEST_F(OldKnot, DrawsItsAttacksByWeight) {
  std::map<int, int> drawn;
  for (int draw = 0; draw < 2000; ++draw) ++drawn[Driver().GetRandomAttack()->Id];
  // A key appears with its first draw, so the size is the number of different attacks drawn.
  EXPECT_EQ(drawn.size(), 4u);
  // A ratio from 2 to 4 passes: 900 draws against 300 give exactly 3. With 2000 draws, chance
  // alone hardly leaves that range.
  EXPECT_NEAR(static_cast<double>(drawn[1]) / drawn[2], 3, 1);
}

TEST_F(OldKnot, SlamsOnItsLineAndFavoursTheRestedHand) {
  Driver().StopRoutines();
  CharacterComponent& prey = SpawnDummy({5, 0, 3.5f}, TargetClass::Ally);
  boss_.SlamAttack({5, 0, 9}, /*rand=*/6);  // beyond the line's end, and beyond the list's
  // Only z was cut back, from 9 to 3, while x stayed at 5. The prey at z 3.5 is half a unit from
  // that point, near enough to be hurt.
  EXPECT_LT(glm::distance(boss_.AllWeapons[0]->Object().Transform.Position(), Engine::Vector3(5, 0, 3)), 1e-3f);
  // One left and two rights: an even pick from this list takes the right hand two times in three.
  EXPECT_EQ(boss_.randomList(), (std::vector{left, right, right}));
  EXPECT_TRUE(ComesTo([&] { return IsHurt(prey); }, 3));
}

TEST_F(OldKnot, GraspsForItsTargetAndStrewsTheSameSeedsForASeed) {
  Driver().StopRoutines();
  CharacterComponent& prey = SpawnDummy({-9, 0, 9}, TargetClass::Ally);
  boss_.Attack02();
  EXPECT_TRUE(ComesTo([&] { return IsHurt(prey); }, 4));

  // Waits for the former attack to end, throws with the given seed and returns where the last
  // projectile weapon lies, relative to its parent. The position is returned by value, so a later
  // throw can't change it.
  const auto strew = [&](int seed) {
    EXPECT_TRUE(ComesTo([&] { return !boss_.IsAttacking(); }));
    Driver().StopRoutines();
    boss_.RandomProjectiles(seed);
    RunFor(1.5);
    return boss_.AllWeapons[2]->Object().GetAllBelow<WeaponComponent>().back()->Object().Transform.LocalPosition();
  };
  const Engine::Vector3 first = strew(7);
  EXPECT_NE(strew(8), first);
  // Seed 7 comes again after an 8, so any random state carried over between throws would show as a
  // different place.
  EXPECT_LT(glm::distance(strew(7), first), 1e-3f);
}

TEST_F(OldKnot, AHandSharesItsWoundsAndFallsAfterTheAttack) {
  CharacterComponent& prey = SpawnDummy({0, 0, 9}, TargetClass::Ally);
  prey.Health()->SetInvulnerable(true);
  boss_.Attack01();
  RunFrames(2);
  Hurt(Hand(left), 100, &prey.Object());
  // The 100 points dealt to the hand are taken from the boss's own health as well.
  EXPECT_EQ(boss_.Health()->Current(), 800);
  RunFor(1);
  EXPECT_TRUE(IsShown(left));

  EXPECT_TRUE(ComesTo([&] { return !IsShown(left); }));
  // A whole boss counts as three targets, itself and two hands; the broken hand is no longer one.
  EXPECT_EQ(Targets(), 2);
  EXPECT_TRUE(ComesTo([&] { return !boss_.IsAttacking(); }));
  EXPECT_TRUE(ComesTo([&] { return boss_.IsAttacking(); }));
}

TEST_F(OldKnot, ComesBackWholeAndALevelStronger) {
  boss_.UpdateLevel(2);
  Hurt(Hand(right), 100);
  ASSERT_TRUE(ComesTo([&] { return !IsShown(right); }));
  boss_.Health()->Kill(true);
  // Stops half a second short of the revival; the 0.7 seconds below then end 0.2 seconds after it.
  RunFor(boss_.ReviveTime - 0.5f);
  EXPECT_TRUE(boss_.IsDead());

  RunFor(0.7);
  EXPECT_EQ(boss_.CharacterStats->Level(), 3);
  EXPECT_TRUE(!boss_.IsDead() && boss_.Health()->AtMax() && Hand(right).AtMax() && IsShown(right));
  EXPECT_EQ(Targets(), 3);
  SpawnDummy({0, 0, 3}, TargetClass::Ally);
  EXPECT_TRUE(ComesTo([&] { return boss_.IsAttacking(); }));
}

TEST_F(OldKnot, StaysAtTheLastLevelThatItsTableHas) {
  boss_.UpdateLevel(6);
  const float health = boss_.Health()->Max();
  boss_.Health()->Kill(true);
  RunFor(boss_.ReviveTime + 0.2f);
  EXPECT_EQ(boss_.CharacterStats->Level(), 6);
  // With the level unchanged, the health after revival has to equal the earlier maximum exactly.
  EXPECT_EQ(boss_.Health()->Current(), health);
}

}  // namespace
}  // namespace Game
