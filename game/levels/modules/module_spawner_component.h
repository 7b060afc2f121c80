#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/core/async/shared_task.h"
#include "game/core/owned_things.h"
#include "game/data/enumerations/biome_type.h"
#include "game/data/enumerations/encounter_enumerations.h"
#include "game/data/values/typed_collections.h"
#include "game/levels/modules/module_slot_component.h"

namespace Game {

class EncounterSpawner;
class EncounterTypeData;
struct LiveEvent;
class MapDifficultyData;
class NbGeneralDifficulty;

// How many modules of one difficulty are drawn.
struct EncounterDifficultyProps {
  EncounterDifficulty Difficulty = EncounterDifficulty::none;
  int MinEncounters = 0;
  int MaxEncounters = 0;
};

struct ChosenModule {
  EncounterTypeData* Data = nullptr;
  Engine::Ref<ModuleSlotComponent> Slot;  // may be none
};

// Fills the slots of a shell, which are its siblings: first those that prescribe a type, then landmarks, then
// encounters, then fillers in the rest. No module comes twice. In a room the master does it for all.
class ModuleSpawnerComponent : public Engine::Component {
 public:
  using Slot = Engine::Ref<ModuleSlotComponent>;
  using Placed = Engine::Ref<Engine::GameObject>;

  ModuleSpawnerComponent();
  ~ModuleSpawnerComponent() override;

  bool needCurrentEncounter = true;  // else it builds a forest of the first difficulty
  bool Spawned = false;
  std::vector<ChosenModule> modulesSpawned;

  // Who asks while the modules are on their way waits for those.
  Engine::Task<> Init();
  Engine::Task<> Init(std::shared_ptr<LiveEvent> liveEventData);

  // Choosing: module_spawner_choice.cpp
  // Books the slot. Without one, any that is free is taken; without a difficulty, all fit.
  std::optional<ChosenModule> CanSlotBeFilled(EncounterSpawnType type, ModuleSlotComponent* slot,
                                              std::optional<EncounterDifficulty> encounterDifficulty);
  std::vector<Slot> GetSlots() const;
  ModuleSlotComponent* GetEmptySlot(const std::string& size) const;  // by chance; of any size for an empty one
  bool HasAvailableSlotSize(const std::string& size) const;
  std::vector<EncounterTypeData*> GetModuleData() const;
  static MapDifficultyData* GetMapDifficultyData(const std::string& name, EncounterDifficulty difficulty);
  static NbGeneralDifficulty* GetNbDifficultyData();
  static std::vector<EncounterDifficultyProps> LoadProps(const MinMaxIntList& data);  // those with a minimum first
  static size_t GetRandomWeightedIndex(std::span<const int> weights);

  // Placing: module_spawner_placing.cpp
  Engine::Task<Placed> SpawnModule(EncounterTypeData* data, Slot slot);
  void SetEncounterSpawnersIDs(Engine::GameObject& moduleObject, const EncounterTypeData& data) const;

 private:
  Engine::Task<> FillSlots();
  Engine::Task<> FillFromLiveEvent(std::shared_ptr<LiveEvent> liveEvent);
  void TakeSettingsOfEncounter();
  Engine::Task<> BuildVisualsOfGuest();
  void HideSlotMarkers() const;
  Engine::Task<> InstantiateOverrides();
  Engine::Task<> InstantiateLandmarks();
  Engine::Task<> InstantiateEncounters();
  Engine::Task<> AddFillers();
  Engine::Task<> AttemptFillSlot(EncounterSpawnType type, Slot slot);
  Engine::Task<> PlaceAll(std::vector<ChosenModule> modules);
  Engine::Task<> SpawnModulesFromLiveEvent(std::shared_ptr<LiveEvent> liveEvent);

  std::vector<ChosenModule> DrawModules(EncounterSpawnType type, const MinMaxIntList& population, int placedAlready);
  void NarrowByTagQuota(std::vector<EncounterTypeData*>& candidates);
  bool IsChosen(const EncounterTypeData& data) const;
  void ReportLandmarks(int count) const;

  Engine::Task<Placed> SpawnModuleAt(EncounterTypeData* data, Slot slot, Engine::Vector3 position);
  Engine::Task<Placed> Instantiate(EncounterTypeData* data, Slot slot, Engine::Vector3 position);

  Encounter encounter_;
  std::string nameScene_;
  EncounterDifficulty difficulty_ = EncounterDifficulty::difficulty1;
  BiomeType biome_ = BiomeType::Forest;
  MapDifficultyData* mapDifficultyData_ = nullptr;
  std::vector<Slot> moduleSlots_;
  std::vector<EncounterTypeData*> moduleData_;
  std::vector<std::unique_ptr<EncounterTypeData>> liveModules_;  // rows of no table
  NamedQuantityList modulesCountTag_;                            // what is left of each tag's quota
  const EncounterTypeData* landmarkWithRarityChest_ = nullptr;
  int currentNbLandmark_ = 0, currentNbEncounter_ = 0;
  SharedTask<> pass_{/*runOnlyOnce=*/false};
};

}  // namespace Game
