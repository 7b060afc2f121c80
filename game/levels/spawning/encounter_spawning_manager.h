#pragma once

#include <span>

#include "engine/scene/component.h"
#include "game/levels/modules/module_spawner_component.h"

namespace Game {

// Populates a level: the modules first, then all spawners one after the other, breadth first.
class EncounterSpawningManager : public Engine::Component {
 public:
  Engine::Task<> Load();  // who asks while it runs waits for that run
  std::span<const ChosenModule> encountersSpawned() const;

 private:
  Engine::Task<> SpawnEncounters();
  Engine::Task<> SpawnModules();

  Engine::Ref<ModuleSpawnerComponent> mapSpawner_;
  SharedTask<> pass_{/*runOnlyOnce=*/false};
};

}  // namespace Game
