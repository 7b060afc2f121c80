/*
 * Sets enemies against dummies, players and allies, and checks how they notice, chase, shoot,
 * flee, call for help, die and patrol. Two suites try many cases through parameters, one of them
 * with enemies read from the template catalogue, so that new kinds are tested without a change
 * here. Positions are chosen around hearing and weapon ranges, and characters are often warped
 * instead of walked, so that distance alone decides the outcome. A test that expects a body to
 * vanish holds it through a Ref, which turns empty with it.
 */
#include "enemy_fixture.h"
#include "engine/input/input_feed.h"
#include "engine/navigation/navigation_agent.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/controls/character_controls_component.h"
#include "game/characters/enemies/aggro_circle.h"
#include "game/characters/enemies/aggro_component.h"
#include "game/characters/enemies/aggro_manager.h"
#include "game/characters/enemies/ai_enemy_base_defense_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/stock/player_inventories.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "log_lines.h"

namespace Game {
namespace {

using Enemies = EnemyFixture;

// But for Joss, who hears nobody until he is spoken to.
std::vector<std::string> AllEnemies() {
  constexpr std::string_view folder = "Enemies/";
  std::vector<std::string> names;
  for (const std::string& address : Engine::Catalogue::Addresses<Engine::Template>()) {
    // Takes only what lies directly in the folder, whose name has 8 characters. In
    // "Enemies/Stillwalker" the last slash is at 7 and the name is kept; in
    // "Enemies/Raiders/Stillwalker" it is at 15 and the name is skipped.
    if (!address.starts_with(folder) || address.rfind('/') >= folder.size()) continue;
    if (address != "Enemies/Joss") names.push_back(address.substr(folder.size()));
  }
  return names;
}

class EveryEnemy : public EnemyFixture, public testing::WithParamInterface<std::string> {};

TEST_P(EveryEnemy, NoticesAndHurtsWhoComesNear) {
  const LogLines log;
  EnemyComponent& enemy = SpawnEnemy(GetParam(), {0, 0, 0});
  CharacterComponent& prey = SpawnDummy({0, 0, 3.5f}, TargetClass::Ally);
  EXPECT_TRUE(ComesTo([&] { return IsHurt(prey); }, 20)) << testing::PrintToString(log.lines);
  EXPECT_TRUE(enemy.CurrentTarget());
}
// GoogleTest reads the list when it registers its tests, before any fixture exists, so the
// catalogue has to be filled by then. The kind serves as the test's name and may hold only
// letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Enemies, EveryEnemy, testing::ValuesIn(AllEnemies()),
                         [](const auto& enemy) { return enemy.param; });

TEST_F(Enemies, LeavePowderKegsAlone) {
  EnemyComponent& enemy = SpawnEnemy("Stillwalker", {0, 0, 0});
  Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>("Harvestables/PowderKeg"), {3, 0, 0});
  RunFor(1);
  // A keg 3 away is ignored, though prey at 3.5 is noticed in the test above.
  EXPECT_FALSE(enemy.CurrentTarget());
}

// With whatever he holds, and how far he stands from it.
class PowderKegs : public EnemyFixture, public testing::WithParamInterface<std::pair<const char*, float>> {};

TEST_P(PowderKegs, ClearWhoStandsAroundThem) {
  const auto& [weapon, distance] = GetParam();
  // The equipment is settled before the player is spawned, so that the player comes with this
  // weapon in hand.
  Profile().Inventories.EquippedWeapons->Empty();
  Profile().Inventories.EquippedWeapons->TryAdd(MakeItem(weapon));
  SpawnPlayer();
  Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>("Harvestables/PowderKeg"), {0, 0, distance});
  // About 1.8 from the keg, behind it and off to the side, so that the burst and not the weapon's
  // own blow should reach him.
  const Engine::Ref<CharacterComponent> bystander = SpawnDummy({1.5f, 0, distance + 1});
  Engine::InputFeed::SetKey(Engine::KeyCode::Space, true);
  // An empty Ref counts as a kill, since the body may be gone before the next check.
  EXPECT_TRUE(ComesTo([&] { return !bystander || bystander->IsDead(); }, 5));
}
INSTANTIATE_TEST_SUITE_P(Enemies, PowderKegs,
                         testing::Values(std::pair("Billhook_01", 1.6f), std::pair("Longbow_01", 6.f)));

// What he has in his hand, and whom he meets.
class FirstFights : public EnemyFixture, public testing::WithParamInterface<std::pair<std::string, const char*>> {};

TEST_P(FirstFights, AreWonByHoldingTheAttackButton) {
  const auto& [weapon, kind] = GetParam();
  Profile().Inventories.EquippedWeapons->Empty();
  if (!weapon.empty()) Profile().Inventories.EquippedWeapons->TryAdd(MakeItem(weapon));
  PlayerComponent& player = SpawnPlayer();
  const Engine::Ref<EnemyComponent> enemy = SpawnEnemy(kind, {0, 0, 3});
  Engine::InputFeed::SetKey(Engine::KeyCode::Space, true);
  // Ends with the first death on either side; the next line tells who won, as a dead player has no
  // health left. He must keep more than a fifth of it.
  EXPECT_TRUE(ComesTo([&] { return !enemy || enemy->IsDead() || player.IsDead(); }, 40));
  EXPECT_GT(player.Health()->HealthRatio(), 0.2f);
}
INSTANTIATE_TEST_SUITE_P(Enemies, FirstFights,
                         testing::Values(std::pair("Billhook_01", "Thornback"), std::pair("", "FrailStillwalker")));

TEST_F(Enemies, HearRunningFromFartherThanStanding) {
  EnemyComponent& enemy = SpawnEnemy("Stillwalker", {0, 0, 0});
  RunFor(3);
  PlayerComponent& player = SpawnPlayer({-1, 0, 10});
  RunFrames(2);
  // Standing at (-1, 0, 5) he is about 5.1 away. That lies within 6 but has to be outside 6 times
  // his multiplier, which is the range checked below.
  player.NavMeshAgent->Warp({-1, 0, 5});
  RunFor(1);
  EXPECT_EQ(enemy.Aggro->currentAggroRange(), 6 * player.Data()->AggroMultiplier());
  EXPECT_FALSE(enemy.CurrentTarget());

  // The run changes his place little in five frames, so it is the noise that gets him noticed.
  player.Controls->ForceMove({1, 0, 0}, /*forceRun=*/true);
  RunFrames(5);
  EXPECT_EQ(enemy.CurrentTarget(), AsTarget(player));
}

TEST_F(Enemies, ComeForTheNoiseOfAShot) {
  EnemyComponent& enemy = SpawnEnemy("FrailStillwalker", {0, 0, 0});
  AIPlayerComponent& shooter = SpawnRuna({0, 0, 19}, nullptr, /*weaponOf=*/"2");
  // Without input the shooter does nothing by itself, so the only noise is the one made below.
  InputOf(shooter).SetEnabled(false);
  // Spawned far off at 19 and then moved to 7, a distance at which the enemy still takes no
  // notice.
  shooter.NavMeshAgent->Warp({0, 0, 7});
  RunFrames(2);
  ASSERT_FALSE(enemy.Alerted);
  shooter.AggroNearbyEnemies();
  // Starting 7 apart, a gap below 2 means that the enemy has come over and not just turned its
  // head.
  EXPECT_TRUE(ComesTo([&] { return Gap(enemy, shooter) < 2; }));
}

TEST_F(Enemies, AnAlarmReachesNeighboursAndGoesNoFarther) {
  // Three in a row, 7 apart, with the prey 3 from the first. The neighbour is 10 from the prey and
  // has to learn of it through the alarm; the last one is 14 from the caller but only 7 from the
  // neighbour, so it would be reached if the alarm were passed on.
  EnemyComponent& caller = SpawnEnemy("Cinderling", {0, 0, 0});
  EnemyComponent& neighbour = SpawnEnemy("Cinderling", {-7, 0, 0});
  EnemyComponent& beyond = SpawnEnemy("Cinderling", {-14, 0, 0});
  CharacterComponent& prey = SpawnDummy({3, 0, 0}, TargetClass::Ally);
  // Spawning the prey was enough for the caller to target it, while the alarm still needs time to
  // arrive.
  EXPECT_TRUE(caller.Aggro->isTargeting());
  EXPECT_FALSE(neighbour.Aggro->isTargeting());

  RunFor(2);
  EXPECT_EQ(neighbour.CurrentTarget(), AsTarget(prey));
  EXPECT_FALSE(beyond.CurrentTarget());
}

TEST_F(Enemies, OnlyTheNearestShowsItsCircle) {
  Registry().Object().Add<AggroManager>();
  SpawnPlayer({0, 0, 0});
  EnemyComponent& near = Spawn<EnemyComponent>("Enemies/Stillwalker", {4, 0, 0});
  EnemyComponent& far = Spawn<EnemyComponent>("Enemies/Stillwalker", {-4.5f, 0, 0});
  // Neither may go for the player, so the distances of 4 and 4.5 hold until the circles are
  // checked.
  near.canAggro = far.canAggro = false;
  RunFor(5);
  EXPECT_GT(near.Aggro->AggroVisualVFX->currentVisibility(), 0);
  // The scale is a diameter, hence twice the range.
  EXPECT_EQ(near.Aggro->AggroVisualVFX->currentScale(), 2 * near.Aggro->currentAggroRange());
  EXPECT_EQ(far.Aggro->AggroVisualVFX->currentVisibility(), 0);
}

TEST_F(Enemies, ChaseWhoStepsAwayAndCalmDownWhenHeIsDead) {
  EnemyComponent& enemy = SpawnEnemy("Stillwalker", {0, 0, 0});
  CharacterComponent& prey = SpawnDummy({1.5f, 0, 0}, TargetClass::Ally);
  ASSERT_TRUE(ComesTo([&] { return IsHurt(prey); }));
  prey.NavMeshAgent->Warp({9, 0, 0});
  EXPECT_TRUE(ComesTo([&] { return Gap(enemy, prey) < 2; }));

  Hurt(prey, 1000);
  EXPECT_TRUE(ComesTo([&] { return enemy.IsIdle; }));
  EXPECT_FALSE(enemy.HasAggro);
  // Calm also means slow: the speed has to fall back from the chase to walking.
  EXPECT_EQ(enemy.RealSpeed, enemy.CharacterStats->WalkSpeed());
}

TEST_F(Enemies, ATollmanShootsFromAfarAndReloads) {
  EnemyComponent& tollman = SpawnEnemy("Tollman", {0, 0, 0});
  CharacterComponent& prey = SpawnDummy({0, 0, 7}, TargetClass::Ally);
  // The prey has to outlast a whole magazine, or the reload would never come.
  prey.Health()->SetInvulnerable(true);
  ASSERT_TRUE(ComesTo([&] { return tollman.IsReloading(); }, 20));
  EXPECT_TRUE(ComesTo([&] { return tollman.IsAttacking(); }));
  // The prey is 7 away, so the tollman may have come at most 1 closer through shooting, reloading
  // and shooting again.
  EXPECT_GT(Gap(tollman, prey), 6);
}

TEST_F(Enemies, ACinderlingBacksOffBetweenItsShots) {
  EnemyComponent& cinderling = SpawnEnemy("Cinderling", {0, 0, 0});
  CharacterComponent& prey = SpawnDummy({0, 0, 2}, TargetClass::Ally);
  ASSERT_TRUE(ComesTo([&] { return cinderling.IsFleeing; }));
  EXPECT_TRUE(ComesTo([&] { return cinderling.IsAttacking(); }));
  // It started 2 away, so it has gained at least 1.5 before it shoots again.
  EXPECT_GT(Gap(cinderling, prey), 3.5f);
}

TEST_F(Enemies, AKillGivesExperienceAndTheBodyGoes) {
  PlayerComponent& player = SpawnPlayer();
  const Engine::Ref<EnemyComponent> mine = SpawnEnemy("Stillwalker", {15, 0, 0});
  const Engine::Ref<EnemyComponent> anothers = SpawnEnemy("Stillwalker", {-15, 0, 0});
  const int before = Profile().Experience.CurrentXP();

  Hurt(*mine, 1, &player.Object());
  // At 15 away a single point of damage makes the player its target, as the blow names who dealt
  // it.
  EXPECT_EQ(mine->CurrentTarget(), AsTarget(player));
  EXPECT_TRUE(mine->IsReceivingDamage);

  // The other enemy is killed by this one, which must still be alive to be named. Only the second
  // kill is the player's, so the 8 points are for one enemy, not two.
  Hurt(*anothers, 1000, &mine->Object());
  Hurt(*mine, 1000, &player.Object());
  EXPECT_EQ(Profile().Experience.CurrentXP(), before + 8);
  RunFor(2.1);
  // Both bodies are gone by now, whoever killed them, and their Refs are empty.
  EXPECT_FALSE(mine || anothers);
}

TEST_F(Enemies, ALevelStrengthensBodyAndWeapon) {
  EnemyComponent& enemy = SpawnEnemy("Stillwalker", {0, 0, 0});
  enemy.EnemyNameOverride = "Ulf";
  enemy.UpdateLevel(3);
  // The current health has to rise with the level, not just the maximum.
  EXPECT_GT(enemy.Health()->Current(), 60);
  EXPECT_EQ(enemy.HeldWeapon()->Level(), 3);

  std::string plate;
  enemy.UpdatePlayerInfo.Subscribe(enemy, [&](auto&, auto& info) { plate = info.PlayerName + info.Level; });
  // Sends the name and level to the subscriber above, so both have to be set and the subscription
  // made before this call.
  enemy.SetupPlayerInfo();
  EXPECT_EQ(plate, "Ulf3");
}

TEST_F(Enemies, RaidersGoForTheGateAndAHordeForTheDefenders) {
  TargetableComponent& gate = AddTarget(TargetClass::BaseDoor, {0, 0, 12});
  // Each raider goes for the farther of the two: the one at the origin has the player at 3 and the
  // gate at 12, the one of the horde has the gate at about 15 and the player at about 23. Distance
  // alone would give the opposite result.
  PlayerComponent& player = SpawnPlayer({3, 0, 0});
  auto& horde = Spawn<EnemyComponent>("Enemies/Raiders/Stillwalker", {-15, 0, 15});
  horde.Object().Get<AIEnemyBaseDefenseComponent>()->InHorde = true;
  SpawnEnemy("Raiders/Thornback", {0, 0, 0});
  EXPECT_TRUE(ComesTo([&] { return !gate.Health()->AtMax(); }));
  EXPECT_EQ(horde.CurrentTarget(), AsTarget(player));
}

TEST_F(Enemies, APathBulgesAndEndsAtItsLastWaypoint) {
  EnemyComponent& enemy = SpawnEnemy("Stillwalker", {0, 0, 0});
  const auto& path = GiveRound(enemy, {{0, 0, 0}, {0, 0, 10}}).Path();
  // Ten steps make eleven points. The sixth is halfway at z 5, pushed 2 to the side of the
  // straight line, and the last lies on the waypoint itself.
  ASSERT_EQ(path.size(), 11u);
  EXPECT_LT(glm::distance(path[5], {-2, 0, 5}), 1e-4f);
  EXPECT_LT(glm::distance(path.back(), {0, 0, 10}), 1e-4f);

  // Two waypoints in one place leave no length to divide into steps, and the path has to shrink to
  // that one point.
  EXPECT_EQ(GiveRound(enemy, {{1, 0, 1}, {1, 0, 1}}).Path(), (std::vector<Engine::Vector3>{{1, 0, 1}}));
}

TEST_F(Enemies, APatrolWalksItsRoundAgainAndAgain) {
  EnemyComponent& enemy = SpawnEnemy("Stillwalker", {0, 0, 0});
  GiveRound(enemy, {{0, 0, 0}, {0, 0, 8}});
  EXPECT_TRUE(ComesTo([&] { return enemy.Position().z > 6; }, 15));
  // Coming back below 2.5 shows that the far end isn't the end of the walk, and passing 4 once
  // more shows that the round starts over.
  EXPECT_TRUE(ComesTo([&] { return enemy.Position().z < 2.5f; }, 15));
  EXPECT_TRUE(ComesTo([&] { return enemy.Position().z > 4; }, 15));
}

TEST_F(Enemies, ARefusedPointGivesWayToTheNext) {
  EnemyComponent& enemy = SpawnEnemy("Stillwalker", {0, 0, 0});
  CharacterPatrollingComponent& round = GiveRound(enemy, {{5, 0, 0}, {5, 0, 8}});
  round.WalkTo({500, 0, 0}, false);
  // The point at 500 can't be reached, so the walk falls back to the first point of the round.
  EXPECT_EQ(enemy.TargetToReach->Position(), round.Path().front());

  // Listens only from here on, so the log holds just what the second walk writes.
  const LogLines log;
  // Here the round's only point is refused as well. Each failure leads to another point, so
  // without a way out the search would never end; it has to stop with this one line.
  GiveRound(enemy, {{400, 0, 0}}).WalkTo({500, 0, 0}, false);
  EXPECT_EQ(log.lines, std::vector<std::string>{"Error found in pathfinding logic. Breaking out of infinite loop!"});
}

}  // namespace
}  // namespace Game
