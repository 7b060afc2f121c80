/*
 * Runs the pass that populates a level, with modules drawn from the data tables or listed by a
 * live event. Both Init overloads go through pass_ and differ only in the source. The table path
 * reads the encounter's settings, gathers the slots and then places overrides, landmarks,
 * encounters and fillers, each stage awaited before the next because the later ones read the
 * counters, quota and bookings that the earlier ones left. Choosing yields ChosenModule entries,
 * and placing goes through SpawnModule or SpawnModuleAt. A guest leaves either path early and only
 * builds visuals.
 */
#include "game/levels/modules/module_spawner_component.h"

#include "engine/online/rooms/room_client.h"
#include "engine/online/services/reports.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "game/core/log/slog.h"
#include "game/core/sequences/more_sequences.h"
#include "game/data/records/world/encounter_difficulty_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/levels/game_manager.h"
#include "game/levels/modules/visual_module_loader_component.h"
#include "game/levels/played_encounter.h"
#include "game/network/live/live_event.h"
#include "game/network/live/live_event_utils.h"
#include "game/network/net_manager.h"
#include "game/profile/map/encounter_instance.h"

// The stages in which a level gets its modules.
namespace Game {

ModuleSpawnerComponent::ModuleSpawnerComponent() = default;
ModuleSpawnerComponent::~ModuleSpawnerComponent() = default;

// One who has become the master while he was loading finds the modules there already.
static bool IsGuestOfLevel() {
  // IsLevelShared comes first because it also checks that there is an action level, which the last
  // test needs. A master whose level is still unpopulated is no guest and fills the slots; with a
  // populated one he is treated as a guest.
  return IsLevelShared() && (!Engine::RoomClient::Main().IsMaster() || ActionLevel().IsPopulated());
}

Engine::Task<> ModuleSpawnerComponent::Init() {
  return pass_.RunTask([this] { return FillSlots(); });
}

Engine::Task<> ModuleSpawnerComponent::Init(std::shared_ptr<LiveEvent> liveEventData) {
  // The event is captured by value and handed on by value, so it stays alive through all the waits
  // of the pass.
  return pass_.RunTask([this, liveEventData] { return FillFromLiveEvent(liveEventData); });
}

Engine::Task<> ModuleSpawnerComponent::FillSlots() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  // Must precede GetMapDifficultyData, which is asked with the scene name and difficulty set here.
  TakeSettingsOfEncounter();
  moduleSlots_ = GetSlots();
  // Stands before the guest check, so markers vanish on the devices of guests too.
  HideSlotMarkers();
  if (IsGuestOfLevel()) co_return co_await BuildVisualsOfGuest();

  moduleData_ = GetModuleData();
  mapDifficultyData_ = GetMapDifficultyData(nameScene_, difficulty_);
  // Without difficulty data the landmark and encounter stages return at once, while prescribed
  // slots and fillers are still served.
  if (mapDifficultyData_) modulesCountTag_ = mapDifficultyData_->NbModuleEachType();
  // Awaited to its end before anything is drawn: a slot that prescribes a landmark raises
  // currentNbLandmark_, and the landmark stage hands that number to DrawModules as already placed.
  co_await InstantiateOverrides();
  co_await InstantiateLandmarks();
  co_await InstantiateEncounters();
  co_await AddFillers();
  Spawned = true;
}

void ModuleSpawnerComponent::TakeSettingsOfEncounter() {
  encounter_ = PlayedEncounter();
  // Leaving here keeps the defaults of the fields: an empty scene name, difficulty1 and Forest.
  // encounter_ is kept even when needCurrentEncounter is false, and the placing code still uses
  // it.
  if (!encounter_ || !needCurrentEncounter) return;
  // A shell takes precedence; the scene's name serves only when the encounter names no shell.
  nameScene_ = encounter_->ShellToLoad().empty() ? encounter_->SceneToLoad() : encounter_->ShellToLoad();
  difficulty_ = encounter_->GetDifficulty();
  biome_ = encounter_->Biome();
  Engine::EngineAnalytics::CustomEvent("ModuleSpawnerComponent.Init",
                                       {{"nameScene", nameScene_}, {"difficulty", ToText(difficulty_)}});
}

// Only those that are missing: the level's start comes here several times.
Engine::Task<> ModuleSpawnerComponent::BuildVisualsOfGuest() {
  NetManager::SynchWarning("Not master client so module spawner is doing nothing");
  std::vector<Engine::Task<>> visuals;
  for (auto* loader : Engine::Scenes::FindAll<VisualModuleLoaderComponent>()) {
    // CreateVisualModule destroys an existing visual and loads it anew, so calling it for all
    // would rebuild what is already there.
    if (!loader->Visual) visuals.push_back(loader->CreateVisualModule());
  }
  co_await Engine::WhenAll(std::move(visuals));
}

// A slot that has its module already has no marker left to find.
void ModuleSpawnerComponent::HideSlotMarkers() const {
  for (const Slot& slot : moduleSlots_) {
    auto* marker = slot->IsOccupied ? nullptr : slot->Object().GetBelow<Engine::MeshRenderer>();
    if (marker) marker->SetEnabled(false);
  }
}

Engine::Task<> ModuleSpawnerComponent::InstantiateOverrides() {
  std::vector<Engine::Task<>> placements;
  for (const Slot& slot : moduleSlots_) {
    if (slot && slot->Type != EncounterSpawnType::none) placements.push_back(AttemptFillSlot(slot->Type, slot));
  }
  co_await Engine::WhenAll(std::move(placements));
}

Engine::Task<> ModuleSpawnerComponent::InstantiateLandmarks() {
  if (!mapDifficultyData_) co_return;
  std::vector<ChosenModule> landmarks =
      DrawModules(EncounterSpawnType::Landmark, mapDifficultyData_->LandmarkPopulation(), currentNbLandmark_);
  MoreSequences::Shuffle(landmarks);
  // Has to be set before PlaceAll, since SetEncounterSpawnersIDs compares each placed record with
  // this pointer. After the shuffle the first landmark is a random one; landmarks placed as
  // overrides were finished earlier.
  if (!landmarks.empty()) landmarkWithRarityChest_ = landmarks.front().Data;
  co_await PlaceAll(std::move(landmarks));
}

Engine::Task<> ModuleSpawnerComponent::InstantiateEncounters() {
  if (!mapDifficultyData_) co_return;
  co_await PlaceAll(
      DrawModules(EncounterSpawnType::Encounter, mapDifficultyData_->EncounterPopulation(), currentNbEncounter_));
}

Engine::Task<> ModuleSpawnerComponent::AddFillers() {
  std::vector<Engine::Task<>> placements;
  for (const Slot& slot : moduleSlots_) {
    if (slot) placements.push_back(AttemptFillSlot(EncounterSpawnType::Filler, slot));
  }
  co_await Engine::WhenAll(std::move(placements));
}

Engine::Task<> ModuleSpawnerComponent::AttemptFillSlot(EncounterSpawnType type, Slot slot) {
  // The empty last argument means that any difficulty fits. When nothing suits the slot, it simply
  // stays as it is.
  if (const auto chosen = CanSlotBeFilled(type, slot.Get(), {})) co_await SpawnModule(chosen->Data, chosen->Slot);
}

Engine::Task<> ModuleSpawnerComponent::PlaceAll(std::vector<ChosenModule> modules) {
  std::vector<Engine::Task<>> placements;
  // Each call gets its own pointer and slot by value, so the placements do not depend on the
  // vector while they run together.
  for (const ChosenModule& module : modules) placements.push_back(SpawnModule(module.Data, module.Slot));
  co_await Engine::WhenAll(std::move(placements));
}

Engine::Task<> ModuleSpawnerComponent::FillFromLiveEvent(std::shared_ptr<LiveEvent> liveEvent) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  encounter_ = PlayedEncounter();
  if (encounter_) biome_ = encounter_->Biome();
  // GetSlots returns a list of its own, so destroying the slots does not disturb the loop. Modules
  // of a live event bring their own positions and need no slots.
  for (const Slot& slot : GetSlots()) Engine::DestroyNow(slot->Object());
  if (IsGuestOfLevel()) co_return co_await BuildVisualsOfGuest();
  if (liveEvent && liveEvent->EncounterCustomData) co_await SpawnModulesFromLiveEvent(liveEvent);
  Spawned = true;
}

Engine::Task<> ModuleSpawnerComponent::SpawnModulesFromLiveEvent(std::shared_ptr<LiveEvent> liveEvent) {
  for (const CustomLiveEncounterData::ModuleInfo& entry : liveEvent->EncounterCustomData->Modules) {
    // The converted record belongs to no table, so liveModules_ must own it: modulesSpawned keeps
    // the bare pointer. Being held by unique_ptr, the record stays at its address when the vector
    // grows.
    EncounterTypeData* record = liveModules_.emplace_back(entry.ConvertToData()).get();
    // Modules are placed one after another here, unlike in PlaceAll. With no slot, they hang below
    // the spawner's own parent.
    const Placed placed = co_await SpawnModuleAt(record, nullptr, entry.Position);
    if (placed) LiveEventUtils::SetLootOverridesInGame(*placed, entry.LootOverrides, /*includeParent=*/false);
  }
}

}  // namespace Game
