/*
 * Decides when a spawner runs and what each of its child objects receives. SpawnEncounter either
 * registers triggers or starts the pass at once; the pass draws entity ids, picks a random
 * matching record for each child and leaves the placing to PreSpawnInit. It returns the spawners
 * found on the placed objects, which InternalSpawnAllEncounters follows down the tree. EncounterId
 * is read in two ways, depending on whether SetEncounterId was called before the pass.
 */
#include "game/levels/spawning/encounter_spawner.h"

#include "engine/base/log.h"
#include "engine/graph/graph_owner.h"
#include "engine/scene/scene.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/core/sequences/more_sequences.h"
#include "game/core/sequences/sequence_extensions.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/items/loot/loot_table_spawner.h"
#include "game/items/loot/loot_tables.h"
#include "game/levels/game_manager.h"
#include "game/levels/played_encounter.h"
#include "game/profile/map/encounter_instance.h"

// The pass over a spawner's slots: what goes into each.
namespace Game {

using FoundSpawners = EncounterSpawner::Spawners;

void EncounterSpawner::OnCreated() {
  // Empty entries must go before SpawnEncounter tests whether the list is empty; otherwise the
  // spawner could wait for a trigger that does not exist.
  std::erase(TriggerList, nullptr);
  encounter_ = PlayedEncounter();
  if (auto* party = isAlly ? Engine::Scenes::FindFirst<PlayerPartySpawnerComponent>() : nullptr) {
    party->OnMCInstantiated.Subscribe<&EncounterSpawner::BecomeAlly>(*this);
  }
  if (auto* graph = Object().Get<Engine::GraphOwner>()) {
    graph->StateEntered.Subscribe<&EncounterSpawner::OnStateEnter>(*this);
  }
}

void EncounterSpawner::OnStarted() {
  if (SpawnAtStart && !spawned_) MoreAsync::FireAndForgetTask(SpawnEncounter());
}

void EncounterSpawner::OnStateEnter(const std::string& stateName) {
  // A state graph can start only spawners that have a category.
  if (stateName == "Spawn" && IsDataDriven()) MoreAsync::FireAndForgetTask(SpawnEncounter());
}

int EncounterSpawner::Level() const {
  return encounter_ ? encounter_->Level : 0;
}

BiomeType EncounterSpawner::Biome() const {
  return encounter_ ? encounter_->Biome() : BiomeType::Any;
}

// The return type is written as Game::Rarity in the body because the method's own name hides the
// enumeration within the class.
Rarity EncounterSpawner::Rarity() const {
  return encounter_ ? encounter_->GetRarity() : Game::Rarity::None;
}

void EncounterSpawner::SetEncounterId(std::string newEncounterId) {
  EncounterId = std::move(newEncounterId);
  // From here on EncounterId is read as a population to draw from, no longer as one entity id for
  // every child.
  isOverrideByEncounterSpawner_ = true;
}

Engine::Task<FoundSpawners> EncounterSpawner::SpawnEncounter() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  if (TriggerCondition == Condition::TriggerDeath) hasTriggerDeath_ = true;
  // Zone and death conditions wait even with an empty list. Timer and interactable ones wait only
  // if something is listed; with an empty list they spawn at once, as None does.
  const bool waits = TriggerCondition == Condition::TriggerZone || TriggerCondition == Condition::TriggerDeath ||
                     (TriggerCondition != Condition::None && !TriggerList.empty());
  if (!waits) co_return co_await InternalSpawnEncounter();
  RegisterTriggers(TriggerList);
  co_return FoundSpawners();
}

// One pass at a time: who comes meanwhile has a part in it.
Engine::Task<FoundSpawners> EncounterSpawner::InternalSpawnEncounter() {
  const auto trace = SLog::ScopeTrace(LogCat::Spawner, *this);
  co_return co_await pass_.RunTask([this] { return InternalSpawnEncounterTables(); });
}

// A trigger brings the whole tree, whatever the nested spawners wait for.
Engine::Task<> EncounterSpawner::InternalSpawnAllEncounters() {
  const auto trace = SLog::ScopeTrace(LogCat::Spawner, *this);
  if (spawned_) co_return;
  // Calls the pass directly and not SpawnEncounter, which would register triggers. Nested spawners
  // run unawaited, so this task may end before the tree is complete.
  for (const auto& nested : co_await InternalSpawnEncounter()) {
    if (nested) MoreAsync::FireAndForgetTask(nested->InternalSpawnAllEncounters());
  }
}

Engine::Task<FoundSpawners> EncounterSpawner::InternalSpawnEncounterTables() {
  FoundSpawners nested;
  try {
    // With an override nothing is placed, yet the spawner still counts as spawned and raises
    // OnSpawn.
    if (!EncounterSpawnableEntityDataOverride) {
      const auto drawn = isOverrideByEncounterSpawner_ ? std::optional(DrawFromPopulation()) : std::nullopt;
      // An empty draw leaves before spawned_ is set and OnSpawn is raised, just as the error paths
      // do.
      if (drawn && drawn->empty()) co_return nested;
      nested = co_await FillSlots(drawn);
    }
  } catch (const Engine::OperationCanceled&) {
    co_return FoundSpawners();
  } catch (const std::exception& error) {
    Engine::Log::Error("{0}", error.what());
    co_return FoundSpawners();
  }
  spawned_ = true;
  OnSpawn.Raise();
  co_return nested;
}

std::vector<std::string> EncounterSpawner::DrawFromPopulation() const {
  std::vector<std::string> entityIDs;
  const LootTableSpawner* population = MetaData().Loot.GetLootTableSpawner(EncounterId, ID);
  if (!population) return entityIDs;
  const int slots = static_cast<int>(Object().Children().size());
  for (const LootTableSpawnerData* row : population->Draw(Biome(), PlayerFacts().HQLevel(), Level(), slots)) {
    // A row without an entity keeps its place as an empty id, and the shuffle then spreads such
    // gaps over the children.
    entityIDs.push_back(row ? row->EncounterSpawnableEntityID() : "");
  }
  MoreSequences::Shuffle(entityIDs);
  return entityIDs;
}

Engine::Task<FoundSpawners> EncounterSpawner::FillSlots(std::optional<std::vector<std::string>> drawn) {
  FoundSpawners nested;
  // The size is read anew in each round because the body waits, and the children may change
  // meanwhile.
  for (size_t index = 0; index < Object().Children().size(); ++index) {
    Engine::GameObject& slot = *Object().Children()[index];
    // Without a draw each child gets EncounterId itself. With three drawn ids and five children,
    // indexes 0 to 2 take an id, while 3 and 4 get an empty one and are marked in their names.
    const std::string entityID = !drawn ? EncounterId : index < drawn->size() ? (*drawn)[index] : "";
    if (drawn && entityID.empty()) slot.Name += " Nothing to spawn";
    EncounterSpawnableEntityData* record = ChooseRecord(entityID);
    if (!record) continue;
    // A child that is a spawner itself gets no object from this pass.
    if (slot.Get<EncounterSpawner>()) {
      IdentifyLatestAs(*record);
      continue;
    }
    const Engine::Ref<GameManager> level = FindActionLevel();
    if (level && level->IsSpawnLimitReached(record->ID())) break;
    // Awaited one by one, so that each success is registered with the level before the limit is
    // tested for the next child.
    const Placed placed = co_await PreSpawnInit(record, slot);
    if (!placed) continue;
    for (EncounterSpawner* spawner : placed->GetAllBelow<EncounterSpawner>()) nested.emplace_back(spawner);
    if (level) level->RegisterSpawnInGameManager(record->ID(), 1);
  }
  co_return nested;
}

EncounterSpawnableEntityData* EncounterSpawner::ChooseRecord(const std::string& entityID) const {
  // Rarity narrows the choice for rarity containers alone; other categories ask with None.
  const bool goesByRarity = EncounterCategory == EncounterSpawnType::rarityContainer;
  return SequenceExtensions::RandomElement(
      MetaData().Encounters.GetEncountersType(entityID, Biome(), goesByRarity ? Rarity() : Game::Rarity::None));
}

}  // namespace Game
