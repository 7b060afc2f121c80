/*
 * Turns a chosen record into an object in the level and tells the spawners on it what to place.
 * SpawnModule settles slot and position, SpawnModuleAt does the bookkeeping around Instantiate,
 * and SetEncounterSpawnersIDs then hands out the populations. Instantiate makes a local object or,
 * in a shared level, an object of the room whose visual is loaded separately. The populations can
 * only be handed out once the object and its visual exist, because the spawners are searched for
 * below it.
 */
#include <algorithm>

#include "engine/online/rooms/room_client.h"
#include "engine/scene/scene.h"
#include "game/core/sequences/more_sequences.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/levels/modules/module_spawner_component.h"
#include "game/levels/modules/visual_module_loader_component.h"
#include "game/levels/played_encounter.h"
#include "game/levels/spawning/encounter_spawner.h"
#include "game/levels/spawning/spawn_info.h"
#include "game/loading/asset_loader.h"
#include "game/network/live/live_event.h"
#include "game/network/live/net_live_content.h"
#include "game/network/net_manager.h"
#include "game/profile/map/encounter_instance.h"

// How a module comes into its slot, and its spawners by their populations.
namespace Game {

using PlacedModule = ModuleSpawnerComponent::Placed;

Engine::Task<PlacedModule> ModuleSpawnerComponent::SpawnModule(EncounterTypeData* data, Slot slot) {
  if (!data) co_return nullptr;
  // Without a slot, a free one of the module's size is looked for. If there is none either, the
  // module goes to the origin, below the spawner's parent.
  if (!slot) slot = GetEmptySlot(data->Size());
  co_return co_await SpawnModuleAt(data, slot, slot ? slot->Object().Transform.Position() : Engine::Vector3(0));
}

Engine::Task<PlacedModule> ModuleSpawnerComponent::SpawnModuleAt(EncounterTypeData* data, Slot slot,
                                                                 Engine::Vector3 position) {
  if (encounter_) encounter_->AddCharacterClasses(data->CharacterClasses());
  // Noted before the template is awaited, so the entry does not depend on how the loading ends. A
  // record that was already chosen is not entered twice.
  if (!IsChosen(*data)) modulesSpawned.push_back({data, slot});
  const Placed placed = co_await Instantiate(data, slot, position);
  // These counters are what the landmark and encounter stages pass to DrawModules as the number
  // already placed.
  if (data->Type() == EncounterSpawnType::Landmark) ++currentNbLandmark_;
  if (data->Type() == EncounterSpawnType::Encounter) ++currentNbEncounter_;
  if (!placed) co_return nullptr;
  if (slot) {
    // Done for a slot found by SpawnModule as well as for one that was booked. The slot then shows
    // the type of the module it really holds.
    slot->IsOccupied = true;
    slot->Type = data->Type();
  }
  SetEncounterSpawnersIDs(*placed, *data);
  co_return placed;
}

Engine::Task<PlacedModule> ModuleSpawnerComponent::Instantiate(EncounterTypeData* data, Slot slot,
                                                               Engine::Vector3 position) {
  const auto found = co_await AssetLoader::GetAsync<Engine::Template>(data->Template());
  if (!found) co_return nullptr;
  Engine::GameObject* parent = slot ? &slot->Object() : Object().Parent();
  // Outside a shared level the object is made directly and named after its record. Only the branch
  // without a slot needs the position, for example for a module of a live event.
  if (!IsLevelShared()) {
    Engine::GameObject& made =
        slot ? Engine::Instantiate(*found, parent) : Engine::Instantiate(*found, position, Engine::noRotation, parent);
    made.Name = data->ID();
    co_return made;
  }
  const Placed shared =
      Engine::RoomClient::Main().Objects().InstantiateRoomObject(SharedAddress(found->Address()), position);
  if (!shared) co_return nullptr;
  // The room call takes an address and a position but no parent, so the object is hung below the
  // slot afterwards.
  shared->SetParent(parent);
  // Awaited, so that spawners inside the visual are found when SetEncounterSpawnersIDs searches
  // below the object.
  if (auto* visuals = shared->Get<VisualModuleLoaderComponent>()) co_await visuals->CreateVisualModule();
  co_return shared;
}

// What the live event of an encounter says about that module; mostly nothing.
static const CustomLiveEncounterData::ModuleInfo* LiveEntryOf(const EncounterInstance* encounter,
                                                              const EncounterTypeData& module) {
  // Only an encounter whose data came from the server can have an entry. FindNet is tested because
  // Net() is used right after it.
  if (!encounter || !encounter->Data() || !encounter->Data()->FromServer() || !FindNet()) return nullptr;
  for (const auto& liveEvent : Net().LiveContent.WorldMapCustomEncounters()) {
    if (liveEvent->ID == encounter->EncounterID()) return liveEvent->EncounterCustomData->GetModule(module.ID());
  }
  return nullptr;
}

// One of them stays, by chance, if the module has the level's rarity chest.
static void SetEncountersIDsForRarityContainer(std::vector<EncounterSpawner*> spawners, const std::string& population,
                                               bool hasChestRarity) {
  // The list is a copy, so removing and shuffling here leaves the caller's list whole for the
  // other categories.
  std::erase_if(spawners,
                [](const auto* each) { return each->EncounterCategory != EncounterSpawnType::rarityContainer; });
  MoreSequences::Shuffle(spawners);
  for (EncounterSpawner* spawner : spawners) {
    // With three such spawners and the chest, the first after the shuffle gets the population and
    // the other two are switched off. Without the chest, all three are.
    if (hasChestRarity && spawner == spawners.front()) {
      spawner->SetEncounterId(population);
    } else {
      spawner->Object().SetActive(false);
    }
  }
}

static void SetEnountersIDsPerCategory(std::span<EncounterSpawner* const> spawners, const std::string& id,
                                       EncounterSpawnType category) {
  for (EncounterSpawner* spawner : spawners) {
    if (spawner->EncounterCategory == category) spawner->SetEncounterId(id);
  }
}

void ModuleSpawnerComponent::SetEncounterSpawnersIDs(Engine::GameObject& moduleObject,
                                                     const EncounterTypeData& data) const {
  using Entry = CustomLiveEncounterData::ModuleInfo;
  const Entry* live = LiveEntryOf(encounter_.get(), data);
  // Each population is decided on its own: a filled field of the live entry wins, an empty one
  // falls back to the record. If the entry fills only ContainerPopulation, containers follow the
  // event while enemies keep the record's EnemyPopulation.
  const auto populationOf = [live](std::string Entry::* wish, const std::string& own) {
    return live && !(live->*wish).empty() ? live->*wish : own;
  };

  std::vector<EncounterSpawner*> spawners = moduleObject.GetAllBelow<EncounterSpawner>();
  // Spawners of category none are left out and keep the EncounterId they were set up with.
  std::erase_if(spawners, [](const EncounterSpawner* spawner) { return !spawner->IsDataDriven(); });
  for (EncounterSpawner* spawner : spawners) {
    // Wipes the id from the template, so a spawner whose category gets no population below ends
    // with an empty one.
    spawner->EncounterId.clear();
    if (!live || spawner->EncounterCategory != EncounterSpawnType::enemy) continue;
    if (std::string loot = live->GetEncounterLootOverride(spawner->ID); !loot.empty()) {
      spawner->LootTableOverride = loot;
    }
  }
  SetEncountersIDsForRarityContainer(spawners,
                                     populationOf(&Entry::RarityContainerPopulation, data.RarityContainerPopulation()),
                                     data.HasRarityChest() || &data == landmarkWithRarityChest_);
  SetEnountersIDsPerCategory(spawners, populationOf(&Entry::ContainerPopulation, data.ContainerPopulation()),
                             EncounterSpawnType::container);
  SetEnountersIDsPerCategory(spawners, populationOf(&Entry::HarvestablePopulation, data.HarvestablePopulation()),
                             EncounterSpawnType::harvestable);
  SetEnountersIDsPerCategory(spawners, populationOf(&Entry::EncounterPopulation, data.EnemyPopulation()),
                             EncounterSpawnType::enemy);
}

}  // namespace Game
