/*
 * Lets testers swap the module in the scene by a click. ModuleButtonManager gives each placeable
 * module a button that carries its own LoadModule. A click loads the template, replaces what
 * stands in the slot, rebuilds the navigation, brings the player to the start and finally loads
 * the encounters.
 */
#include "game/debug/galleries/module_tester.h"

#include "engine/navigation/navigation_surface.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/core/async/more_async.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/debug/galleries/level_galleries.h"
#include "game/debug/panels/debug_button.h"
#include "game/levels/game_manager.h"
#include "game/levels/modules/module_slot_component.h"
#include "game/levels/modules/module_spawner_component.h"
#include "game/levels/spawning/encounter_spawning_manager.h"
#include "game/loading/asset_loader.h"
#include "game/ui/menus/object_switches.h"

namespace Game {

void ModuleButtonManager::OnStarted() {
  for (const EncounterTypeData* module : PlaceableModules()) {
    // The callback is left empty at first, because it needs the loader, which can only be added
    // once the button exists. The loader sits on the button's own object, so the reference in the
    // callback lasts as long as the button.
    DebugButton& button = DebugButton::Make(*prefabButton, Object(), module->ID(), {});
    auto& loader = button.Object().Add<LoadModule>();
    loader.SetModule(*module);
    button.Callback = [&loader] { MoreAsync::FireAndForgetTask(loader.PlaceNewModule()); };
  }
}

static void ReplaceModuleIn(ModuleSlotComponent& slot, const Engine::Template& module, const EncounterTypeData& data) {
  // The old module is destroyed at once, so it is out of the way before the new one is placed and
  // the navigation is built.
  if (slot.IsOccupied && !slot.Object().Children().empty()) Engine::DestroyNow(*slot.Object().Children().front());
  Engine::GameObject& placed = Engine::Instantiate(module, &slot.Object());
  placed.Name = data.ID();
  Engine::Ref(Engine::Scenes::FindFirst<ModuleSpawnerComponent>())->SetEncounterSpawnersIDs(placed, data);
  slot.IsOccupied = true;
}

static void BringPlayerToStart(const GameManager& level) {
  const PlayerPartySpawnerComponent* party = level.playerPartySpawner();
  // Without a character, a party spawner or a spawn position the player stays where he is.
  if (!level.mc || !party || party->SpawnPositions.empty()) return;
  level.mc->TeleportCharacter(party->SpawnPositions.front()->Transform);
}

Engine::Task<> LoadModule::PlaceNewModule() {
  // SetModule must have been called before. The slot and the level are looked up only after this
  // wait, since pointers found earlier might no longer hold once the template has arrived.
  const auto module = co_await AssetLoader::GetAsync<Engine::Template>(moduleData_->Template());
  auto* slot = Engine::Scenes::FindFirst<ModuleSlotComponent>();
  const GameManager* level = FindActionLevel();
  if (!module || !slot || !level) co_return;

  ReplaceModuleIn(*slot, *module, *moduleData_);
  // This must follow the replacement, or the surface would still be that of the old module.
  if (auto* surface = level->Object().Get<Engine::NavigationSurface>()) surface->Build();
  BringPlayerToStart(*level);
  if (auto* menu = Object().GetAbove<ActivateMenu>()) menu->ActivateMenuFonction();
  co_await LoadEncounters();
}

Engine::Task<> LoadModule::LoadEncounters() {
  if (EncounterSpawningManager* spawning = ActionLevel().encounterSpawningManager()) {
    co_await spawning->Load();
  }
}

}  // namespace Game
