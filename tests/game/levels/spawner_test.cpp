/*
 * Tests how encounter spawners fill their slots: at the start of the level, or when a zone, a
 * death, a timer or an interaction triggers them. The fixture gathers them below one level object
 * whose EncounterSpawningManager does the loading. AddSpawner makes a spawner with its slots, Load
 * runs the manager, and PlacedBy lists what then hangs below the slots. Settings such as paths,
 * loot tables and triggers have to be in place before Load.
 */
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/patrol/character_patrolling_component.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/items/loot/loot_tables.h"
#include "game/levels/game_manager.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/loot/chest_component.h"
#include "game/levels/loot/loot_component.h"
#include "game/levels/spawning/encounter_spawner.h"
#include "game/levels/spawning/encounter_spawning_manager.h"
#include "game/levels/triggers/level_triggers.h"
#include "game/network/live/live_event.h"
#include "level_fixture.h"

namespace Game {
namespace {

class Spawning : public LevelFixture {
 protected:
  using Condition = EncounterSpawner::Condition;

  // slotsSoFar_ runs on across spawners, so no two slots share a place: a spawner with 2 slots
  // takes x = -15 and -12, and the next begins at -9.
  EncounterSpawner& AddSpawner(std::string entityID, int slots, Condition condition = Condition::None) {
    Engine::GameObject& object = level_.AddChild("Spawner");
    for (int slot = 0; slot < slots; ++slot) {
      object.AddChild("Slot").Transform.SetPosition({-15 + 3 * static_cast<float>(slotsSoFar_++), 0, 15});
    }
    auto& spawner = object.Add<EncounterSpawner>();
    spawner.EncounterId = std::move(entityID);
    spawner.TriggerCondition = condition;
    return spawner;
  }

  static std::vector<Engine::GameObject*> PlacedBy(const EncounterSpawner& spawner) {
    std::vector<Engine::GameObject*> placed;
    for (const auto& slot : spawner.Object().Children()) {
      for (const auto& object : slot->Children()) placed.push_back(object.get());
    }
    return placed;
  }

  // Twice, as a level's start does.
  void Load() {
    // The second run must find the slots done, so tests that count objects after Load also check
    // that nothing is doubled.
    for (int run = 0; run < 2; ++run) Await(manager_.Load());
  }

  Engine::GameObject& level_ = Engine::Scenes::Active().Add("Level");
  EncounterSpawningManager& manager_ = level_.Add<EncounterSpawningManager>();
  int slotsSoFar_ = 0;
};

TEST_F(Spawning, EachSlotIsFilledOnceWhoeverAsksMeanwhile) {
  EncounterSpawner& spawner = AddSpawner("Stillwalker", 2);
  spawner.SpawnAtStart = true;
  // Left unawaited, so that the trigger and two further loads arrive while the first may still be
  // at work. All of them together may fill the 2 slots only once.
  const Engine::Task<> first = manager_.Load();
  spawner.OnTriggered();
  Load();
  RunFrames(10);
  EXPECT_EQ(PlacedBy(spawner).size(), 2u);
  EXPECT_EQ(Counters().TotalEnemies, 2);
}

TEST_F(Spawning, ADrawShorterThanTheSlotsLeavesTheRestEmpty) {
  BeginRun(/*level=*/2);
  // With just one kind left to draw, and that one limited, a draw for three slots yields a single
  // entry.
  for (LootTableSpawnerData* row : Data().Loot.AllLootTablesSpawnersData[EncounterSpawnType::container]) {
    if (row->EncounterSpawnableEntityID() != "Locker") row->SetEnabled(false);  // there is one at most
  }
  EncounterSpawner& boxes = AddSpawner("", 3);
  boxes.ID = "Boxes";
  boxes.SetEncounterId("Containers");
  Load();
  EXPECT_TRUE(boxes.Spawned());
  ASSERT_EQ(PlacedBy(boxes).size(), 1u);
  // An unfilled slot is marked in its name, and the spawner still counts as spawned, so it is not
  // tried again.
  EXPECT_EQ(boxes.Object().Children()[2]->Name, "Slot Nothing to spawn");
}

TEST_F(Spawning, WhatIsPlacedLearnsWhatItIs) {
  BeginRun(/*level=*/3);
  EncounterSpawner &treasure = AddSpawner("Strongbox", 1), &trees = AddSpawner("Tree", 1);
  treasure.EncounterCategory = EncounterSpawnType::rarityContainer;
  // The tree is expected to yield Stone, which shows that the override has replaced its usual
  // table.
  trees.LootTableOverride = "RockLoot";
  EncounterSpawner& guards = AddSpawner("Stillwalker", 3);
  guards.nameSpawner = "Guard";
  for (const float z : {-5.f, -10.f}) {
    Engine::GameObject& round = level_.AddChild("Round");
    for (const float x : {0.f, 4.f}) round.AddChild("Point").Transform.SetPosition({x, 0, z});
    // The path is given as the parent object alone; the guard is expected to walk its two children
    // as points.
    guards.Paths.push_back({.WayPoints = {round}});
  }
  Load();

  EXPECT_EQ(treasure.spawnedObj()->Get<ChestComponent>()->SpawnedAs.Data->Rarity(), encounter_->GetRarity());
  EXPECT_GT(trees.spawnedObj()->Get<LootComponent>()->LootItems()->Quantity(Data().GetItemByID("Stone")), 0);
  std::vector<float> rounds;
  for (Engine::GameObject* guard : PlacedBy(guards)) {
    const auto& enemy = *guard->Get<EnemyComponent>();
    EXPECT_EQ(guard->Name, "Guard");
    EXPECT_EQ(enemy.GetCharacterLevel(), 3);
    ASSERT_EQ(enemy.PatrollingComponent->wayPoints.size(), 2u);
    rounds.push_back(enemy.PatrollingComponent->wayPoints[0]->Transform.Position().z);
  }
  // Paths are dealt out in turn and start over when they run out: with two paths, the third guard
  // gets the first again.
  EXPECT_EQ(rounds, (std::vector<float>{-5, -10, -5}));
}

TEST_F(Spawning, TheHealthScaleOutlastsTheLevelOfTheEncounter) {
  BeginRun(/*level=*/3);
  EncounterSpawner &plain = AddSpawner("Stillwalker", 1), &tough = AddSpawner("Stillwalker", 1);
  // Both enemies are raised to level 3, so the plain one serves as the measure. Were the scale
  // applied before the level set the maximum, both would end up equal.
  tough.StartingHealthScaler = 2;
  Load();
  EXPECT_EQ(tough.spawnedObj()->Get<HealthComponent>()->Max(), 2 * plain.spawnedObj()->Get<HealthComponent>()->Max());
}

TEST_F(Spawning, AZoneWakesForAPlayerAndSendsItsEnemiesAtHim) {
  EncounterSpawner& ambush = AddSpawner("Stillwalker", 1, Condition::TriggerZone);
  auto& zone = ambush.Object().Add<Engine::SphereCollider>();
  zone.SetTrigger(true);
  zone.SetRadius(3);
  // Stands within the radius of 3 before loading, and must not wake the zone.
  SpawnDummy({2, 0, 0});
  Load();
  EXPECT_FALSE(ambush.Spawned());

  Engine::Ref<ITargetable> firstTarget;
  // The target is noted inside the event, because the enemy has to know the player from the moment
  // it is placed and not only some frames later.
  ambush.OnSpawnEncounter.Subscribe(
      ambush, [&](Engine::GameObject& enemy, auto&) { firstTarget = enemy.Get<EnemyComponent>()->CurrentTarget(); });
  // Starts 9 away, outside the zone, so that the teleport makes a real entry.
  PlayerComponent& player = SpawnPlayer({-9, 0, 0});
  player.TeleportCharacter(Engine::Vector3(0));
  ASSERT_TRUE(ComesTo([&] { return ambush.Spawned(); }));
  EXPECT_EQ(firstTarget.Get(), AsTarget(player));
  // The zone is switched off after use, so walking in again cannot bring a second wave.
  EXPECT_FALSE(zone.IsEnabled());
}

TEST_F(Spawning, ADeathATimeAndAnInteractionEachBringOneWave) {
  EncounterSpawner& guards = AddSpawner("FrailStillwalker", 2);
  EncounterSpawner& avengers = AddSpawner("Crate", 1, Condition::TriggerDeath);
  EncounterSpawner& late = AddSpawner("Crate", 1, Condition::TriggerTimer);
  EncounterSpawner& alarmed = AddSpawner("Crate", 1, Condition::TriggerInteractable);
  // The death trigger is reached through its parent object, while the timer and the lever are put
  // into TriggerList.
  avengers.triggerDeathParent = level_.AddChild("Deaths");
  avengers.triggerDeathParent->Add<TriggerDeathComponent>().encounterSpawners = {guards};
  auto& timer = level_.AddChild("Timer").Add<TriggerTimerComponent>();
  timer.Timer = 2;
  late.TriggerList = {timer};
  auto& lever = level_.AddChild("Lever").Add<InteractableComponent>();
  auto& alarm = lever.Object().Add<TriggerInteractableCompoment>();
  alarm.interactableComponents = {lever};
  alarmed.TriggerList = {alarm};
  Load();
  EXPECT_FALSE(avengers.Spawned() || late.Spawned() || alarmed.Spawned());

  // Both guards die, which has to bring one wave of avengers and not one for each death.
  for (Engine::GameObject* guard : PlacedBy(guards)) guard->Get<HealthComponent>()->Kill(true);
  lever.Interact(SpawnPlayer({1, 0, 0}), true);
  // Just longer than the timer's 2 seconds.
  RunFor(2.1);
  for (const EncounterSpawner* wave : {&avengers, &late, &alarmed}) EXPECT_EQ(PlacedBy(*wave).size(), 1u);
}

TEST_F(Spawning, ALiveEventLimitsAKind) {
  auto& controller = level_.Add<GameManager>();
  controller.LiveEvent = std::make_shared<LiveEvent>();
  // The limit of 3 holds for the kind across the whole level: the first spawner takes 2, the
  // second gets only 1 of its 2, and the crate is untouched.
  controller.LiveEvent->EncounterCustomData.emplace().SpawnLimits = "Stillwalker_3";
  EncounterSpawner &first = AddSpawner("Stillwalker", 2), &second = AddSpawner("Stillwalker", 2);
  EncounterSpawner& others = AddSpawner("Crate", 1);
  Load();
  EXPECT_EQ(PlacedBy(first).size(), 2u);
  EXPECT_EQ(PlacedBy(second).size(), 1u);
  EXPECT_EQ(PlacedBy(others).size(), 1u);
  // Running into the limit still finishes a spawner.
  EXPECT_TRUE(second.Spawned());
}

}  // namespace
}  // namespace Game
