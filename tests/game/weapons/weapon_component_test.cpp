/*
 * Checks when a weapon's hit falls, whom it reaches and how much it takes, by putting an attacker
 * and a victim at measured distances and stepping the clock by hand. A test usually sets the
 * stats, starts an attack, passes an exact stretch of time and reads the damage through Lost. Much
 * depends on the moment between the start of an attack and its hit, when a victim may step away,
 * an attacker may die or a weapon may be unequipped. The gun tests also follow ammunition and
 * reloading.
 */
#include "game/characters/animation/character_animator_component.h"
#include "game/data/records/characters/character_data.h"
#include "online_fixture.h"
#include "shooting_range.h"

namespace Game {

using Weapons = ShootingRange;

TEST_F(Weapons, AHitFallsOnceAfterItsDelayAndAtTheLatestWhenTheAttackIsOver) {
  auto& victim = PutPost(TargetClass::Player, {0, 0, 1});
  auto& attacker = PutPost(TargetClass::Enemy, {0, 0, 0}, {"StillHands"});
  WeaponComponent& hands = *attacker.HeldWeapon();
  const struct {
    float delay;
    int hitFrame;
  } cases[] = {{0.2f, 13}, {0.5f, 32}, {1, 32}};
  // All three cases end the attack at frame 33. A delay of 0.2 puts the hit at frame 13, but a
  // delay of 1 would outlast the attack, so the hit is brought forward to frame 32, the last one
  // in which the weapon still counts as attacking.
  for (const auto& [delay, hitFrame] : cases) {
    SetStats(hands, {{Stat::AttackSpeed, 2}, {Stat::DelayAttack, delay}});
    Heard hits(hands.OnHitTriggered);
    ASSERT_TRUE(Attack(attacker, victim));
    for (int number = 1; number <= 33; ++number) {
      Pass(frame);
      EXPECT_EQ(hits.size(), number < hitFrame ? 0u : 1u) << delay << ", frame " << number;
      EXPECT_EQ(hands.IsAttacking(), number < 33) << number;
      // While the attack runs, another use must be refused. Frame 33 is left out because the
      // weapon is free again by then.
      if (number < 33) EXPECT_FALSE(attacker.WeaponManager->UseWeapon());
    }
  }
  // One hit of 7 for each of the three delays, 21 together, so neither a doubled nor a dropped hit
  // goes unnoticed.
  EXPECT_EQ(Lost(victim), 3 * 7);
}

TEST_F(Weapons, ASwingReachesAllInItsConeAndAClawOnlyItsTarget) {
  auto& attacker = PutPost(TargetClass::Enemy, {0, 0, 0}, {"StillHands"});
  auto& target = PutPost(TargetClass::Player, {0, 0, 1});
  auto& beside = PutPost(TargetClass::Player, {0.3f, 0, 1});
  Attack(attacker, target);
  Pass(1.5);
  EXPECT_EQ(Lost(target), 7);
  EXPECT_EQ(Lost(beside), 0);

  auto& reaper = PutPost(TargetClass::Ally, {5, 0, 0});
  Await(reaper.WeaponManager->AddWeapon(std::static_pointer_cast<WeaponInstance>(MakeItem("Billhook_01")),
                                        WeaponSlot::Primary));
  // The reaper stands at x 5 and faces the first post. The post 0.9 aside and 1 ahead is about 42
  // degrees off and is hit; the one 1.1 aside, about 48 degrees off, is not. Straight ahead, 1.9
  // is too far, and the last post stands behind him.
  const std::pair<Engine::Vector3, bool> places[] = {
      {{5, 0, 1}, true}, {{5.9f, 0, 1}, true}, {{6.1f, 0, 1}, false}, {{5, 0, 1.9f}, false}, {{5, 0, -1}, false}};
  std::vector<EntityBaseComponent*> posts;
  for (const auto& [place, isHit] : places) posts.push_back(&PutPost(TargetClass::Enemy, place));
  Attack(reaper, *posts[0]);
  Pass(0.5);
  for (size_t number = 0; number < posts.size(); ++number) EXPECT_EQ(Lost(*posts[number]) > 0, places[number].second);
}

TEST_F(Weapons, WhoStepsOutOfReachBeforeTheHitIsSpared) {
  auto& victim = PutPost(TargetClass::Player, {0, 0, 1});
  auto& attacker = PutPost(TargetClass::Enemy, {0, 0, 0}, {"StillHands"});
  Attack(attacker, victim);
  Pass(0.2);
  // The victim moves from 1 to 2 units away after the attack has begun but before its hit, so
  // reach has to be judged again when the hit falls.
  victim.Object().Transform.SetPosition({0, 0, 2});
  Pass(1);
  EXPECT_EQ(Lost(victim), 0);
}

TEST_F(Weapons, WhoeverFallsBeforeHisHitDoesNotStrike) {
  auto& victim = PutPost(TargetClass::Player, {0, 0, 1});
  auto& attacker = PutPost(TargetClass::Enemy, {0, 0, 0}, {"StillHands"});
  Attack(attacker, victim);
  Pass(0.2);
  // Death comes between the start and the hit, and the pending hit must be dropped with it.
  attacker.Health()->Kill(/*forceKill=*/true);
  Pass(1);
  EXPECT_EQ(Lost(victim), 0);
}

TEST_F(Weapons, ABulletTakesItsTimeAndTheLastOneStartsTheReload) {
  auto& victim = PutPost(TargetClass::Player, {0, 0, 9});
  auto& gunman = PutPost(TargetClass::Enemy, {0, 0, 0}, {"TollPistol"});
  WeaponComponent& pistol = *gunman.HeldWeapon();
  SetStats(pistol, {{Stat::OptimalRange, 0}, {Stat::ReloadTime, 1}});
  EXPECT_FALSE(gunman.WeaponManager->ReloadWeapon()) << "it is full";
  // A full pistol holds 6, as the end of the test shows, so one round is left and the next shot
  // empties it.
  pistol.AmmoWeapon()->RemoveAmmo(5);

  Attack(gunman, victim);
  // The shot is followed along one clock: nothing has landed at 0.45, the bullet has by 0.55, the
  // reload is running at 1.35, and a second later the pistol is full again.
  Pass(0.45);
  EXPECT_EQ(Lost(victim), 0);
  EXPECT_FALSE(gunman.WeaponManager->ReloadWeapon()) << "in the middle of a shot";
  Pass(0.1);
  EXPECT_EQ(Lost(victim), 8);
  Pass(0.8);
  EXPECT_TRUE(pistol.IsReloading());
  EXPECT_FALSE(Attack(gunman, victim));
  Pass(1);
  EXPECT_EQ(pistol.AmmoWeapon()->AmmoQuantity(), 6);
}

TEST_F(Weapons, AStallSwallowsNoShotAfterABurst) {
  auto& victim = PutPost(TargetClass::Player, {0, 0, 3});
  auto& gunman = PutPost(TargetClass::Enemy, {0, 0, 0}, {"TollPistol"});
  WeaponComponent& pistol = *gunman.HeldWeapon();
  pistol.Loop = true;
  SetStats(pistol, {{Stat::AttackSpeed, 8}, {Stat::DelayAttack, 0.05f}, {Stat::ReloadTime, 1}});
  pistol.AmmoWeapon()->RemoveAmmo(1);
  Heard hits(pistol.OnHitTriggered);
  // Two attacks run at the normal pace with 0.3 to finish in. The third gets a single step of
  // 0.25, five times the hit delay of 0.05, and its hit must still be counted.
  for (const double frameTime : {frame, frame, 0.25}) {
    ASSERT_TRUE(Attack(gunman, victim));
    Engine::FrameLoop::Step(frameTime);
    if (frameTime == frame) Pass(0.3);
  }
  EXPECT_EQ(hits.size(), 3u);
  // The reload has to be accepted right after the long step, so the third attack may leave nothing
  // behind that still marks the pistol as busy.
  ASSERT_TRUE(gunman.WeaponManager->ReloadWeapon());
  Pass(1.1);
  EXPECT_FALSE(pistol.IsReloading());
}

TEST_F(Weapons, AReloadEndsAfterAnAttackWasCutOffBeforeItsHit) {
  auto& victim = PutPost(TargetClass::Player, {0, 0, 3});
  auto& gunman = PutPost(TargetClass::Enemy, {0, 0, 0}, {"TollPistol"});
  WeaponComponent& pistol = *gunman.HeldWeapon();
  pistol.AmmoWeapon()->RemoveAmmo(1);
  Attack(gunman, victim);
  // No frame has passed since the attack began, so its hit is still pending. It must neither land
  // later nor keep the reload from finishing.
  pistol.Unequip();
  ASSERT_TRUE(gunman.WeaponManager->ReloadWeapon());
  Pass(2.6);
  EXPECT_FALSE(pistol.IsReloading());
  EXPECT_EQ(Lost(victim), 0);
}

TEST_F(Weapons, DamageThatPushesFallsOffBehindTheOptimalRange) {
  WeaponComponent& pistol = *PutPost(TargetClass::Enemy, {0, 0, 0}, {"TollPistol"}).HeldWeapon();
  SetStats(pistol, {{Stat::OptimalRange, 2}, {Stat::Range, 6}, {Stat::Damage, 100}, {Stat::MinDamage, 20}});
  // Damage is whole up to the optimal range of 2, then falls evenly to the minimum at 6. At 4,
  // halfway, that is 100 - (100 - 20) * 2 / 4 = 60. At 7, beyond the range, it is 0 and not the
  // minimum.
  for (const auto& [distance, damage] : {std::pair{1, 100}, {4, 60}, {7, 0}}) {
    EXPECT_EQ(pistol.DamageAmountWithDistance(*AsTarget(PutPost(TargetClass::Player, {distance, 0, 0}))), damage);
  }
}

TEST_F(Weapons, AHitPushesACharacterAwayUnlessHeIsTrapped) {
  auto& victim = PutCharacter(TargetClass::Player, {0, 0, 1});
  auto& boar = PutPost(TargetClass::Enemy, {0, 0, 0}, {"Tusks"});
  SetStats(*boar.HeldWeapon(), {{Stat::KnockBackDistance, 1}, {Stat::KnockBackTotalSteps, 4}});
  // The trap is set where the victim already stands, so any movement seen afterwards would come
  // from the push. The damage still has to arrive.
  victim.isTrapped = true;
  victim.trap = victim.Position();
  Attack(boar, victim);
  Pass(1.4);
  EXPECT_GT(Lost(victim), 0);
  EXPECT_NEAR(victim.Position().z, 1, 0.01);

  victim.isTrapped = false;
  Attack(boar, victim);
  Pass(1);
  const float distance = 1 - victim.Data()->KnockbackResistance();
  // Resistance shortens the push more than in proportion. Without any, distance is 1 and the
  // victim ends near 1.98; with a resistance of 0.5 it is 0.25 * (1 - exp(-2)), which ends near
  // 1.22.
  EXPECT_NEAR(victim.Position().z, 1 + distance * distance * (1 - std::exp(-4 * distance)), 0.03);
}

TEST_F(Weapons, WhoHasFlinchedHoldsHisOwnWeaponAgain) {
  auto& victim = PutCharacter(TargetClass::Player, {0, 0, 1}, {"TollHook"});
  const Engine::Animator& animator = *victim.CharacterAnimator()->Animator;
  Attack(PutPost(TargetClass::Enemy, {0, 0, 0}, {"StillHands"}), victim);
  Pass(0.7);
  // The flinch is switched on by hand. The animator must drop to type 0 for it and return to 1,
  // the type for the victim's own weapon, once it is over.
  victim.IsReceivingDamage = true;
  Pass(frame);
  EXPECT_EQ(animator.GetFloat("WeaponEquippedType"), 0);
  Pass(0.5);
  EXPECT_EQ(animator.GetFloat("WeaponEquippedType"), 1);
}

TEST_F(Weapons, ACooldownRefusesUsesUntilTheStatsChange) {
  auto& victim = PutPost(TargetClass::Player, {0, 0, 1});
  auto& attacker = PutPost(TargetClass::Enemy, {0, 0, 0}, {"StillHands"});
  // The cooldown of 9 is far longer than the 0.5 that passes, so the refusal below comes from the
  // cooldown. StatsChanged lifts it without any more time passing.
  SetStats(*attacker.HeldWeapon(), {{Stat::AttackSpeed, 4}, {Stat::Cooldown, 9}});
  Attack(attacker, victim);
  Pass(0.5);
  EXPECT_FALSE(Attack(attacker, victim));
  attacker.HeldWeapon()->StatsChanged();
  EXPECT_TRUE(Attack(attacker, victim));
}

}  // namespace Game
