// What testers can do to the world map from the console.
#include "engine/base/text.h"
#include "engine/reflect/commands.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/loading/loading_scene.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/fog/fog_of_war_object.h"
#include "game/worldmap/travel/map_player_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {
namespace {

// Null while no world map is loaded; the commands below then do nothing.
WorldMapComponent* LoadedMap() {
  return Engine::Scenes::FindFirst<WorldMapComponent>(Engine::GameObject::Which::All);
}

std::vector<std::string> WorldmapAutoComplete() {
  std::vector<std::string> ids;
  // The ids come from the map table at each call, so the suggestions follow the data.
  for (const auto& map : MetaData().WorldMap.GetWorldmaps()) ids.push_back(map->ID());
  return ids;
}

// "ftue" stands for the first play, which has factions of its own. The base picks the usual map where none has the
// name.
void Debug_SetWorldmap(const std::string& worldmap) {
  // One null covers both cases, no map loaded and no scene loader found, and the profile is left
  // untouched in either.
  LoadingScene* scenes = LoadedMap() ? FindSceneLoader() : nullptr;
  if (!scenes) return;
  // Only the first faction is used, hence the break. An empty list leaves the faction and the base
  // position as they were. The name is compared in lower case, so "FTUE" works too.
  for (const FactionData* faction : Engine::ToLower(worldmap) == "ftue" ? MetaData().WorldMap.GetFTUEFactions()
                                                                        : MetaData().WorldMap.GetFactions()) {
    Profile().Identity.FactionID = faction->ID();
    Profile().Map.BasePosition = faction->HomebasePosition();
    break;
  }
  Profile().Map.CurrentWorldmap = MetaData().WorldMap.GetWorldmap(worldmap);
  // The reload comes after all changes to the profile, so that the scene starts with the new
  // faction, base position and map.
  MoreAsync::FireAndForgetTask(scenes->ReloadHomeBase());
}

void Debug_CaravanMode() {
  // SetCaravanMode also withdraws an offered path and switches the avatar and the encounter
  // markers, so the flag must not be flipped without it.
  if (WorldMapComponent* map = LoadedMap()) map->SetCaravanMode(!map->CaravanMode());
}

void Debug_ChangeVisibilityRadius(float radius) {
  // Only the avatar's radius changes here. Each object notices it the next time its own CheckRange
  // runs.
  if (WorldMapComponent* map = LoadedMap()) map->MapPlayer().Debug_ChangeVisibilityRadius(radius);
}

// Moves half a unit of weight from one biome to the other, so the gap between them shifts by 1,
// the step the command descriptions speak of. From 0.5 and 0.5 it asks for 1 and 0.
void ShiftControl(BiomeType gaining, BiomeType losing) {
  FogOfWarObject* fog = LoadedMap() ? LoadedMap()->Fog() : nullptr;
  if (!fog) return;
  fog->SetBiomeWeight(gaining, FogOfWarObject::GetBiomeWeight(gaining) + 0.5f);
  fog->SetBiomeWeight(losing, FogOfWarObject::GetBiomeWeight(losing) - 0.5f);
}

void Debug_AddTundraControl() {
  ShiftControl(BiomeType::Tundra, BiomeType::Forest);
}

void Debug_AddForestControl() {
  // The mirror image of the Tundra command, with gaining and losing swapped.
  ShiftControl(BiomeType::Forest, BiomeType::Tundra);
}

void Debug_ToggleFogOfWar() {
  const FogOfWarObject* fog = LoadedMap() ? LoadedMap()->Fog() : nullptr;
  // The new state is the opposite of the fog object's own flag. A map without such an object is
  // left alone.
  if (fog && fog->FogOfWar) fog->FogOfWar->SetActive(!fog->FogOfWar->IsActiveSelf());
}

std::span<const Engine::Command> WorldMapCommands() {
  // Static, because the returned span only points at the table, which has to outlive the call. It
  // is built when first asked for.
  static const Engine::Command commands[] = {
      Engine::CommandFor<&Debug_SetWorldmap>("SetWorldmap", "Load another world map",
                                             {{"worldmap", &WorldmapAutoComplete}}),
      Engine::CommandFor<&Debug_AddTundraControl>("AddTundraControl", "Add Tundra Faction Control + 1 (Worldmap)"),
      Engine::CommandFor<&Debug_AddForestControl>("AddForestControl", "Add Forest Faction Control + 1 (Worldmap)"),
      Engine::CommandFor<&Debug_ToggleFogOfWar>("ToggleFogOfWar", "Hide/Show Fog in Worldmap"),
      Engine::CommandFor<&Debug_CaravanMode>("CaravanMode", "Toggle whether the next travel moves the base"),
      Engine::CommandFor<&Debug_ChangeVisibilityRadius>(
          "VisibilityWorldmap", "Change the range of player sseing encounter on the world map", {{"radius"}})};
  return commands;
}

// Its construction at program start announces the commands. It is given the function rather than
// the table.
const Engine::CommandList worldMapCommandList(&WorldMapCommands);

}  // namespace
}  // namespace Game
