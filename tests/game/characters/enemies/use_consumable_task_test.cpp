/*
 * Runs a one-action behaviour graph that has a computer-led ally throw a fire flask. While no
 * enemy is about the graph keeps running; once one appears the flask is thrown, the graph ends and
 * the ally's forced input is released.
 */
#include "enemy_fixture.h"
#include "engine/graph/graph_owner.h"
#include "game/weapons/backpack/character_backpack_component.h"

namespace Game {

using UseConsumableTask = EnemyFixture;

TEST_F(UseConsumableTask, AnAllyWaitsForATargetAndThrowsOnce) {
  AIPlayerComponent& runa = SpawnRuna({0, 0, 0});
  InputOf(runa).SetForced(true);
  ASSERT_TRUE(runa.Backpack->TryAddItem("FireFlask_01", 2));
  auto& graph = Point({}).Add<Engine::GraphOwner>();
  graph.Blackboard().Set("Runa", Engine::Ref(InputOf(runa)));
  graph.Start(Engine::BehaviourGraph(R"({"tree": {"action": "UseConsumable", "UID": "throw",
    "ConsumableID": "FireFlask_01", "AI": {"variable": "Runa"}, "shouldEndForce": true}})"));
  RunFor(1);
  EXPECT_TRUE(graph.IsRunning());

  const CharacterComponent& enemy = SpawnDummy({6, 0, 0});
  ASSERT_TRUE(ComesTo([&] { return !graph.IsRunning() && !runa.IsUsingConsumable(); }));
  EXPECT_TRUE(IsHurt(enemy));
  EXPECT_FALSE(InputOf(runa).Force);
  // Two flasks went in, so one left means a single throw.
  EXPECT_EQ(runa.Backpack->GetQuantity("Consumable", "FireFlask_01"), 1);
}

}  // namespace Game
