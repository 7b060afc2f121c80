/*
 * Adds to the fight fixture what tests with enemies share: spawning them ready to act, equipping a
 * computer-led ally, laying out a patrol and measuring distance and harm. The helpers are static
 * and keep nothing themselves; what they make lives in the active scene. Those that spawn a
 * character run the game for a while, so time passes during the call.
 */
#pragma once

#include "fight_fixture.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/patrol/character_patrolling_component.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/data/tables/world_map_tables.h"

namespace Game {

class EnemyFixture : public FightFixture {
 protected:
  // It has risen, and hears by the noise that is made.
  template <class Enemy = EnemyComponent>
  static Enemy& SpawnEnemy(const std::string& kind, Engine::Vector3 position) {
    // The kind may hold a folder of its own: "Raiders/Thornback" becomes
    // "Enemies/Raiders/Thornback".
    auto& enemy = Spawn<Enemy>("Enemies/" + kind, position);
    EXPECT_TRUE(ComesTo([&] { return !enemy.IsSpawning; }));
    return enemy;
  }
  // With the weapon of a fake player: the first has a bow, the second a revolver.
  static AIPlayerComponent& SpawnRuna(Engine::Vector3 position, CharacterComponent* leader = nullptr,
                                      const char* weaponOf = "1") {
    auto& runa = *Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>("Characters/Runa"), position)
                      .Get<AIPlayerComponent>();
    // The record has to be set first, as the next line takes the weapon from it. Preparation comes
    // last, once weapon and leader are settled.
    runa.FakePlayerData = Data().WorldMap.GetFakePlayer(weaponOf);
    runa.SetWeapon(runa.FakePlayerData->Weapon(), 1);
    runa.canDoEmoji = false;
    if (leader) InputOf(runa).BecomeAlly(&leader->Object());
    Await(runa.PrepareEntity(false));
    RunFrames(2);
    return runa;
  }
  static AICharacterInputComponent& InputOf(const AIPlayerComponent& member) {
    return *member.Object().Get<AICharacterInputComponent>();
  }

  static Engine::GameObject& Point(Engine::Vector3 position) {
    Engine::GameObject& point = Engine::Scenes::Active().Add("Point");
    point.Transform.SetPosition(position);
    return point;
  }
  static CharacterPatrollingComponent& GiveRound(EnemyComponent& enemy, std::vector<Engine::Vector3> wayPoints) {
    CharacterPatrollingComponent& round = *enemy.PatrollingComponent;
    // The enemy's old round is emptied first, so the helper can be called again for the same
    // enemy. Init comes after the points are in, since the path is made from them.
    round.wayPoints.clear();
    round.numberOfSteps = 0;
    for (const Engine::Vector3 wayPoint : wayPoints) round.wayPoints.emplace_back(Point(wayPoint));
    round.Init();
    return round;
  }
  static float Gap(const EntityBaseComponent& a, const EntityBaseComponent& b) {
    return glm::distance(a.Position(), b.Position());
  }
  static bool IsHurt(const EntityBaseComponent& entity) { return !entity.Health()->AtMax(); }
};

}  // namespace Game
