#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/core/async/shared_task.h"
#include "game/core/owned_things.h"
#include "game/data/enumerations/biome_type.h"
#include "game/data/enumerations/encounter_enumerations.h"
#include "game/data/enumerations/rarity.h"

namespace Engine {
class Template;
}

namespace Game {

class CharacterComponent;
class EncounterSpawnableEntityData;
class EnemyComponent;
class TriggerBaseComponent;

// Puts an enemy, a container or something to harvest into each of its children, once: with the level, or when its
// trigger fires. In a room the master does it for all.
class EncounterSpawner : public Engine::Component {
 public:
  using Spawners = std::vector<Engine::Ref<EncounterSpawner>>;
  using Placed = Engine::Ref<Engine::GameObject>;

  enum class Condition { None, TriggerZone, TriggerDeath, TriggerTimer, TriggerInteractable };

  struct PatrollingPath {
    std::vector<Engine::Ref<Engine::GameObject>> WayPoints;  // or one object that has them below it
    bool DrawPath = false;
    std::shared_ptr<const Engine::Template> PointOnPathTemplate{};
  };

  // What it places
  std::string ID;           // its name in the rows of a population: "Trees", "Guards"
  std::string EncounterId;  // of a spawnable entity; of a population, once a module has handed it one
  EncounterSpawnType EncounterCategory = EncounterSpawnType::none;               // which population it gets
  EncounterSpawnableEntityData* EncounterSpawnableEntityDataOverride = nullptr;  // with one, it places nothing
  std::string LootTableOverride;
  std::string nameSpawner;  // for all that it places

  // When
  bool SpawnAtStart = false;
  Condition TriggerCondition = Condition::None;  // a zone is a trigger collider on its object
  std::vector<Engine::Ref<Engine::Component>>
      TriggerList;                                     // on objects with a trigger, or with a spawner that brings one
  Engine::Ref<Engine::GameObject> triggerDeathParent;  // where its death trigger is looked for
  float RandomSpawnDelay = -1;                         // each placement waits a share of so many seconds

  // Of its enemies
  float StartingHealthScaler = 0;     // counts when it is above 0
  float SpawnID = 0;                  // chooses the animation with which they appear
  std::vector<PatrollingPath> Paths;  // are handed out in turn

  // For one that looks like a player
  std::string fakePlayerID = "1";
  bool isAlly = false;
  bool shouldForceAI = false;

  Engine::Event<> OnSpawn;                                                 // its pass has ended
  Engine::Event<Engine::GameObject&, EncounterSpawner&> OnSpawnEncounter;  // for each object

  bool Spawned() const { return spawned_; }
  bool hasTriggerDeath() const { return hasTriggerDeath_; }
  bool IsDataDriven() const { return EncounterCategory != EncounterSpawnType::none; }
  Engine::GameObject* spawnedObj() const { return spawnedObj_.Get(); }  // the latest
  int Level() const;                                                    // of the encounter
  BiomeType Biome() const;                                              // of the encounter
  Game::Rarity Rarity() const;                                          // of the encounter

  void SetEncounterId(std::string newEncounterId);  // of a population

  // Spawns, or begins to wait for its trigger. Answers the spawners on what it has placed.
  Engine::Task<Spawners> SpawnEncounter();
  Engine::Task<Placed> PreSpawnInit(EncounterSpawnableEntityData* record, Engine::Ref<Engine::GameObject> slot);
  void AddTriggerDeath();
  void OnTriggered();
  void OnStateEnter(const std::string& stateName);

 private:
  void OnCreated() override;
  void OnStarted() override;
  void OnContactBegan(const Engine::Contact& contact) override;

  Engine::Task<Spawners> InternalSpawnEncounter();
  Engine::Task<Spawners> InternalSpawnEncounterTables();
  Engine::Task<Spawners> FillSlots(std::optional<std::vector<std::string>> drawn);
  Engine::Task<> InternalSpawnAllEncounters();
  std::vector<std::string> DrawFromPopulation() const;
  EncounterSpawnableEntityData* ChooseRecord(const std::string& entityID) const;

  // encounter_spawner_placing.cpp
  Engine::Task<> InstantiateWithDelay(float delay, EncounterSpawnableEntityData* record, Placed slot);
  Engine::Task<Placed> Instantiate(EncounterSpawnableEntityData* record, Placed slot);
  Engine::Task<Placed> MakeObject(EncounterSpawnableEntityData* record, Placed slot);
  void Identify(Engine::GameObject& placed, EncounterSpawnableEntityData& record) const;
  void IdentifyLatestAs(EncounterSpawnableEntityData& record) const;
  Engine::Task<> PrepareEnemy(Engine::Ref<EnemyComponent> enemy);
  Engine::Task<> PrepareFakePlayer(Placed placed);
  void InitializeSpawn(CharacterComponent& enemy);
  void SetDifficulty(EnemyComponent& enemy) const;
  void SetPatrollingPath(EnemyComponent& enemy);
  void BecomeAlly(CharacterComponent* player);

  // encounter_spawner_triggers.cpp
  void RegisterTriggers(std::vector<Engine::Ref<Engine::Component>> triggers);
  void OnRegisterTriggers();
  void OnAddTriggerDeath();
  void ListenTo(TriggerBaseComponent& trigger);
  void UnregisterTriggers();

  Encounter encounter_;
  SharedTask<Spawners> pass_{/*runOnlyOnce=*/false};
  Placed spawnedObj_;
  std::vector<Engine::Ref<TriggerBaseComponent>> heardTriggers_;
  std::vector<Engine::Ref<Engine::Component>> triggerDelays_;  // whose spawners have yet to bring them
  size_t currentPath_ = 0;
  bool isOverrideByEncounterSpawner_ = false;
  bool spawned_ = false;
  bool isTrigger_ = false;
  bool hasTriggerDeath_ = false;
};

}  // namespace Game
