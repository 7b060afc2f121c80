#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/scene/component.h"
#include "game/data/enumerations/encounter_enumerations.h"
#include "game/levels/game_manager.h"

// What a scene carries for the tool in which the encounters of live events are laid out.
// Waiting: for event authors.
namespace Game {

class MetaDataManagerComponent;

class EncounterCreationManager final : public Engine::Component {
 public:
  static std::string PathToFiles() { return "/Rovazoda/Data/EncountersData/"; }

  Engine::Ref<Engine::GameObject> shellParent;
  std::shared_ptr<LiveEvent> CurrentEvent;
  Engine::Ref<MetaDataManagerComponent> MetaDataManager;
  std::string NewFileName = "NewEventJSON";
  std::string pathToFiles, tempFileName;
  Engine::Ref<PlayerPartySpawnerComponent> currentPartySpawner;
};

class EncounterCreationGameManager final : public GameManager {};

class EncounterCreationLootOverride : public Engine::Component {
 public:
  std::string LootTableOverride;
  bool OverrideActive = false;
};

// Beside an EncounterSpawner: what the author wants it to place.
class EncounterCreationEncounterSpawner final : public Engine::Component {
 public:
  struct PopulationEntity {
    std::string ID;
    EncounterSpawnType Type = EncounterSpawnType::none;
  };

  std::optional<PopulationEntity> entity = PopulationEntity{"", EncounterSpawnType::none};
  std::string LootTableOverride;
  bool OverrideActive = false;

  void SetData(std::string entityId, EncounterSpawnType type) { entity = PopulationEntity{std::move(entityId), type}; }
  std::string GetEntitiesJSONString() const { return entity ? entity->ID : ""; }
  std::string GetLootOverrideJSONString() const;  // "Guards=CrateLoot"; empty unless the override is active
};

class EncounterCreationAddressableHolder final : public Engine::Component {
 public:
  std::string Address;
};

class EncounterCreationAddressablesManager final : public Engine::Component {};

}  // namespace Game
