#include "game/debug/galleries/level_galleries.h"

#include <algorithm>

#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/levels/spawning/spawn_info.h"

namespace Game {

std::vector<EncounterTypeData*> PlaceableModules() {
  using enum EncounterSpawnType;
  std::vector<EncounterTypeData*> modules;
  for (EncounterTypeData* module : MetaData().GetModulesTypeData()) {
    if (module->Type() == Landmark || module->Type() == Encounter || module->Type() == Filler)
      modules.push_back(module);
  }
  return modules;
}

std::vector<Gallery::Exhibit> ModuleSpawnerSceneManager::ExhibitsOf(BiomeType biome) const {
  std::vector<Exhibit> exhibits;
  for (const EncounterTypeData* module : PlaceableModules()) {
    if (module->Biome() == biome) exhibits.push_back({module->ID(), module->Template(), module->Size()});
  }
  return exhibits;
}

float ModuleSpawnerSceneManager::RoomFor(int longerSide) const {
  return static_cast<float>(longerSide % 10 == 0 ? longerSide : longerSide + 5);
}

void ModuleSpawnerSceneManager::Decorate(Engine::GameObject& piece, const Exhibit& exhibit) const {
  const auto area = std::ranges::find_if(
      Areas, [&](const auto& outline) { return outline->Address().find(exhibit.Size) != std::string::npos; });
  if (area != Areas.end()) Engine::Instantiate(**area, &piece);
}

std::vector<Gallery::Exhibit> ShellSpawnerSceneManager::ExhibitsOf(BiomeType biome) const {
  std::vector<Exhibit> exhibits;
  for (const EncounterData* encounter : MetaData().GetEncounters()) {
    if (encounter->Biome() != biome || encounter->ShellToLoad().empty()) continue;
    exhibits.push_back({encounter->ID(), SharedAddress(encounter->ShellToLoad()), encounter->Size()});
  }
  return exhibits;
}

}  // namespace Game
