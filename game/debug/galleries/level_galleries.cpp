/*
 * Turns the encounter tables into exhibits for two galleries, one of modules and one of shells.
 * Both go through the shown biomes in turn, so the pieces stand grouped by biome, and hand the
 * finished list to LayOut. They differ in the records they pick, the room a piece gets and where a
 * column starts.
 */
#include "game/debug/galleries/level_galleries.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/levels/spawning/spawn_info.h"

namespace Game {

std::vector<EncounterTypeData*> PlaceableModules() {
  using enum EncounterSpawnType;
  std::vector<EncounterTypeData*> modules;
  for (EncounterTypeData* module : MetaData().Encounters.GetModulesTypeData()) {
    if (module->Type() == Landmark || module->Type() == Encounter || module->Type() == Filler) {
      modules.push_back(module);
    }
  }
  return modules;
}

std::vector<EncounterTypeData*> ModuleSpawnerSceneManager::GetModuleData(BiomeType biome) {
  std::vector<EncounterTypeData*> modules = PlaceableModules();
  std::erase_if(modules, [biome](const EncounterTypeData* module) { return module->Biome() != biome; });
  return modules;
}

void ModuleSpawnerSceneManager::Init() {
  // Init can't wait for the loading, so the task is left to run by itself.
  MoreAsync::FireAndForgetTask(AddModules());
}

Engine::Task<> ModuleSpawnerSceneManager::AddModules() {
  std::vector<Exhibit> exhibits;
  for (const BiomeType biome : ShownBiomes()) {
    for (const EncounterTypeData* module : GetModuleData(biome)) {
      exhibits.push_back({module->ID(), module->Template(), module->Size(), biome});
    }
  }
  // This is a plain function that returns LayOut's task. The list is moved into LayOut's own
  // parameter, which lasts through its waits, while the local one ends here.
  return LayOut(std::move(exhibits));
}

float ModuleSpawnerSceneManager::RoomFor(int longerSide) const {
  // A side of 20 stays 20 and 25 becomes 30. Other sides get 5 more as well, so 12 becomes 17.
  return static_cast<float>(longerSide % 10 == 0 ? longerSide : longerSide + 5);
}

void ModuleSpawnerSceneManager::Decorate(Engine::GameObject& piece, const Exhibit& exhibit) const {
  // The size is looked for anywhere in the address: "2x2" finds "Area2x2". A piece without a
  // matching outline stays bare.
  const auto area = Engine::FirstOrNone(
      Areas, [&](const auto& outline) { return outline->Address().find(exhibit.Size) != std::string::npos; });
  // The outline is put below the piece, so it moves and goes with it.
  if (area) Engine::Instantiate(*area, &piece);
}

std::vector<EncounterData*> ShellSpawnerSceneManager::GetEncounterData(BiomeType biome) {
  std::vector<EncounterData*> encounters;
  for (EncounterData* encounter : MetaData().Encounters.GetEncounters()) {
    if (encounter->Biome() == biome) encounters.push_back(encounter);
  }
  return encounters;
}

void ShellSpawnerSceneManager::Init() {
  MoreAsync::FireAndForgetTask(AddShells());
}

Engine::Task<> ShellSpawnerSceneManager::AddShells() {
  std::vector<Exhibit> exhibits;
  for (const BiomeType biome : ShownBiomes()) {
    for (const EncounterData* encounter : GetEncounterData(biome)) {
      // Encounters that name no shell have nothing to load and get no exhibit.
      if (encounter->ShellToLoad().empty()) continue;
      exhibits.push_back({encounter->ID(), SharedAddress(encounter->ShellToLoad()), encounter->Size(), biome});
    }
  }
  return LayOut(std::move(exhibits));
}

}  // namespace Game
