/*
 * Lets computer-led companions and enemies act on their own and checks where they end up and what
 * they have done. The first part covers companions who follow, fight, gather, revive and answer
 * their leader; the second runs behaviour graphs written as JSON that spawn and steer characters.
 * The tests place the characters, then wait with ComesTo for an outcome, as the exact path and
 * timing are left open. Results of a graph are read from its blackboard or from the scene.
 */
#include "enemy_fixture.h"
#include "engine/graph/graph_owner.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/enemies/ai_base_enemy_component.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/weapons/backpack/character_backpack_component.h"

namespace Game {
namespace {

using Allies = EnemyFixture;

TEST_F(Allies, FollowTheirLeaderAndLeapWithHim) {
  PlayerComponent& player = SpawnPlayer();
  AIPlayerComponent& runa = SpawnRuna({10, 0, 0}, &player);
  ASSERT_TRUE(ComesTo([&] { return Gap(runa, player) <= 3; }));
  RunFor(1);
  // Coming close isn't enough: after another second she must still keep her distance instead of
  // walking into her leader.
  EXPECT_GT(Gap(runa, player), 2.5f);

  player.TeleportCharacter(Point({-15, 0, -15}).Transform);
  // No frame runs after the teleport, so she has to be moved along within the same call.
  EXPECT_LT(Gap(runa, player), 1);
}

TEST_F(Allies, FollowTheirLeaderPastAnEnemyWhomTheyCannotSee) {
  PlayerComponent& player = SpawnPlayer();
  AddWall({10, 1, 3}, {12, 2, 1});
  CharacterComponent& enemy = SpawnDummy({10, 0, 6});
  AIPlayerComponent& runa = SpawnRuna({10, 0, 0}, &player);
  // Force and the target are set by hand to give her a reason to go for the enemy. The wall lies
  // between them, and following must win.
  InputOf(runa).Force = true;  // as of one who has waited for him
  InputOf(runa).currentTarget = AsTarget(enemy);
  EXPECT_TRUE(ComesTo([&] { return Gap(runa, player) <= 3; }));
}

// The tree is 1 away from her and the enemy 5, so choosing by distance alone would damage the tree
// first. It must be untouched when the enemy falls, and felled afterwards.
TEST_F(Allies, FightBeforeTheyFell) {
  PlayerComponent& player = SpawnPlayer();
  CharacterComponent& enemy = SpawnDummy({1, 0, 5});
  TargetableComponent& tree = AddTarget(TargetClass::Wood, {2, 0, 0});
  SpawnRuna({1, 0, 0}, &player);
  ASSERT_TRUE(ComesTo([&] { return enemy.IsDead(); }, 30));
  EXPECT_TRUE(tree.Health()->AtMax());
  EXPECT_TRUE(ComesTo([&] { return tree.IsDead(); }, 30));
}

TEST_F(Allies, PickUpWhatLiesAroundOnce) {
  PlayerComponent& player = SpawnPlayer();
  const auto wood = Engine::Catalogue::Find<Engine::Template>("Collectibles/Wood");
  const Engine::Ref<Engine::GameObject> pile = Engine::Instantiate(*wood, {6, 0, 0});
  pile->Get<CollectibleComponent>()->Fill("Wood", 3);
  AIPlayerComponent& runa = SpawnRuna({2, 0, 0}, &player);
  ASSERT_TRUE(ComesTo([&] { return !pile->IsActive(); }));
  // Exactly 3 means that the pile was credited once; a second pick-up before it was switched off
  // would give 6.
  EXPECT_EQ(runa.Backpack->GetQuantity("Resource", "Wood"), 3);
}

TEST_F(Allies, ReviveTheirLeader) {
  PlayerComponent& player = SpawnPlayer();
  AIPlayerComponent& runa = SpawnRuna({8, 0, 0}, &player);
  Hurt(player, 10'000);
  ASSERT_TRUE(player.IsDead());
  EXPECT_TRUE(ComesTo([&] { return !player.IsDead(); }, 20));
  // Being revived isn't the end of it: she must also finish using the consumable, or she would
  // stay caught in that action.
  EXPECT_TRUE(ComesTo([&] { return !runa.IsUsingConsumable(); }));
}

TEST_F(Allies, AWandererVisitsTwoWaypointsAndLeaves) {
  auto& spawner = Point({}).Add<PlayerPartySpawnerComponent>();
  // The first position is where she starts and the last lies far off. She is expected at the two
  // between them and then at the exit.
  spawner.AISpawnPositions = {Point({0, 0, 0}), Point({5, 0, 0}), Point({5, 0, 5}), Point({-15, 0, -15})};
  spawner.exit = Point({0, 0, 9});
  // Held as a Ref because she is removed after leaving. The final check relies on it turning
  // false, where a plain reference would dangle.
  const Engine::Ref<AIPlayerComponent> runa = SpawnRuna({0, 0, 0});
  for (const Engine::Vector3 place : {Engine::Vector3(5, 0, 0), {5, 0, 5}, {0, 0, 9}}) {
    ASSERT_TRUE(ComesTo([&] { return glm::distance(runa->Position(), place) < 1.5f; }));
  }
  EXPECT_TRUE(ComesTo([&] { return !runa; }));
}

TEST_F(Allies, AnswerEmojisNearby) {
  PlayerComponent& player = SpawnPlayer();
  AIPlayerComponent& near = SpawnRuna({7, 0, 0}, &player);
  AIPlayerComponent& far = SpawnRuna({-9, 0, 0}, &player);
  player.ShowEmoji(EmojiType::Handpoint);
  // The emoji is answered within the call, without a frame: the companion at 7 does so, and the
  // one at 9 is too far away.
  EXPECT_EQ(near.currentEmoji, EmojiType::Handpoint);
  EXPECT_EQ(far.currentEmoji, EmojiType::None);
}

class CharacterGraphs : public EnemyFixture {
 protected:
  // Adds a graph owner to the object and starts the parsed graph on it. The object keeps the
  // owner, so the returned reference is valid only as long as the object lives.
  static Engine::GraphOwner& Start(Engine::GameObject& object, std::string_view graph) {
    auto& owner = object.Add<Engine::GraphOwner>();
    owner.Start(Engine::BehaviourGraph(graph));
    return owner;
  }
};

// Both trees carry the same ID, so distance decides. From the spawn at 0 the far one is nearer, 6
// against 8; from the place at x 5 it is 11 against 3. Felling the right one therefore proves that
// the walk came before the choice.
TEST_F(CharacterGraphs, SpawnSomebodyAndLeadHerToAPlaceAndATarget) {
  TargetableComponent& far = AddTarget(TargetClass::Wood, {-6, 0, 0});
  TargetableComponent& near = AddTarget(TargetClass::Wood, {8, 0, 0});
  far.ID = near.ID = "Birch";
  auto& graph = Start(Point({}), R"({"variables": {"Done": false}, "tree": {"sequence": [
    {"action": "SpawnTask", "UID": "1", "TemplateName": "Characters/Runa", "fakePlayer_ID": "1", "shouldForceAI": true,
     "NPCSpawn": {"variable": "Runa"}, "SpawnOver": {"variable": "Spawned"}},
    {"condition": "SpawnToMoveCondition", "SpawnOver": {"variable": "Spawned"}},
    {"action": "MoveAITask", "UID": "2", "AI": {"variable": "Runa"}, "positionOfInterest": {"x": 5, "y": 0, "z": 0}},
    {"action": "AssignTargetTask", "UID": "3", "AI": {"variable": "Runa"}, "target_ID": "Birch"},
    {"set": "Done", "to": true}]}})");
  EXPECT_TRUE(ComesTo([&] { return graph.Blackboard().Get<bool>("Done", false); }, 40));
  EXPECT_TRUE(near.IsDead());
  EXPECT_TRUE(far.Health()->AtMax());
}

TEST_F(CharacterGraphs, SpawnAnAlarmedEnemyOfALevel) {
  PlayerComponent& player = SpawnPlayer({15, 0, 0});
  Start(Point({}), R"({"tree": {"action": "SpawnTask", "UID": "1", "TemplateName": "Enemies/Stillwalker", "Level": 3,
                                "isEnemyTrigger": true}})");
  RunFor(1);
  const auto* enemy = Engine::Scenes::FindFirst<EnemyComponent>();
  ASSERT_TRUE(enemy);
  EXPECT_EQ(enemy->CharacterStats->Level(), 3);
  // The player is 15 away, and the enemy has him as its target after one second because the graph
  // spawned it already alarmed.
  EXPECT_EQ(enemy->CurrentTarget(), AsTarget(player));
}

// The selector reaches its second branch only if the spawn reports failure. A task that kept
// waiting for a character who doesn't come would leave Failed unset.
TEST_F(CharacterGraphs, AFailedSpawnDoesNotHoldTheGraphUp) {
  auto& graph = Start(Point({}), R"({"tree": {"selector": [
    {"action": "SpawnTask", "UID": "1", "TemplateName": "Characters/Runa", "fakePlayer_ID": "Nobody"},
    {"set": "Failed", "to": true}]}})");
  EXPECT_TRUE(ComesTo([&] { return graph.Blackboard().Get<bool>("Failed", false); }, 1));
}

TEST_F(CharacterGraphs, APatrolWaitsAndWalksByTurns) {
  EnemyComponent& enemy = SpawnEnemy("Stillwalker", {0, 0, 0});
  // Switches off the enemy's own updates, so that the graph alone decides when it walks.
  enemy.Object().Get<AIBaseEnemyComponent>()->UpdateEnemy = false;
  GiveRound(enemy, {{0, 0, 0}, {0, 0, 12}});
  Start(enemy.Object(), R"({"tree": {"action": "PatrolIdleTask", "UID": "1"}})");
  RunFor(9.5);
  EXPECT_FALSE(enemy.IsPatroling);
  // The first wait has lasted 9.5 so far and must end within 6 more, so walking begins somewhere
  // between 9.5 and 15.5.
  ASSERT_TRUE(ComesTo([&] { return enemy.IsPatroling; }, 6));
  EXPECT_TRUE(ComesTo([&] { return enemy.IsIdle; }));
  // Shows that the enemy really left its starting point at the origin and didn't just change its
  // flags.
  EXPECT_GT(glm::length(enemy.Position()), 0.3f);
}

}  // namespace
}  // namespace Game
