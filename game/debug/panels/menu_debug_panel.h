#pragma once

#include <memory>

#include "engine/async/task.h"
#include "engine/scene/component.h"
#include "game/data/enumerations/encounter_enumerations.h"

namespace Engine {
class Template;
}

namespace Game {

class EncounterSpawnableEntityData;
class EncounterSpawner;

// Lists all that can be spawned of one category, and shows one of them at a time on its spawner.
class MenuDebugPanel final : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> ButtonPrefab;  // of a DebugButton
  Engine::Ref<Engine::GameObject> ScrollPanelRoot;
  EncounterSpawnCategory category = EncounterSpawnCategory::none;
  Engine::Ref<EncounterSpawner> spawner;

  Engine::Task<> OnButtonClicked(EncounterSpawnableEntityData* record);

 private:
  void OnStarted() override { InitSpawner(); }
  void InitSpawner();

  Engine::Ref<Engine::GameObject> currPrefab_;
};

}  // namespace Game
