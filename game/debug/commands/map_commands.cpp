// The commands for regions, encounters and scenes.
#include "engine/base/find.h"
#include "engine/reflect/commands.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/core/json/json_token_extentions.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/map_region_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/debug/commands/suggestions.h"
#include "game/loading/loading_scene.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/rooms/net_rooms.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {
namespace {

// An ID that the player's map doesn't know is passed over in silence. The unlocking runs as a task
// under the profile's cancellation token, and the command doesn't wait for it.
void Debug_UnlockRegions(std::string regionID) {
  if (const auto region = Profile().Map.GetMapRegion(regionID)) {
    MoreAsync::FireAndForgetTask(Profile().Map.UnlockMapRegionTask(Profile().CancellationToken(), region));
  }
}

Suggestions RegionAutoComplete() {
  return SuggestIDs(MetaData().WorldMap.GetRegions());
}

void Debug_UnlockAllRegions() {
  // Walks the same list that is suggested for "UnlockRegion", so disabled regions are left locked.
  // Each region gets a task of its own, and none is waited for before the next one starts.
  for (const std::string& region : RegionAutoComplete()) Debug_UnlockRegions(region);
}

// Searches the encounters the player has, not the records of the game. The result is empty when
// there is no match, and callers have to test it; among several with the same ID the first one
// wins.
Encounter PlayersEncounter(const std::string& encounterID) {
  return Engine::FirstOrNone(Profile().Places.Encounters, encounterID, &EncounterInstance::EncounterID);
}

// Offers what PlayersEncounter can find, so a suggested ID leads to an encounter as long as the
// player still has it.
Suggestions EncountersAutoComplete() {
  return SuggestEach(Profile().Places.Encounters, [](const EncounterInstance& any) { return any.EncounterID(); });
}

void Debug_StartEncounter(std::string encounterID) {
  if (const auto encounter = PlayersEncounter(encounterID)) {
    MoreAsync::FireAndForgetTask(Profile().Routes.StartEncounter(encounter));
  }
}

// The price is paid before the start's first wait.
void Debug_StartNewEncounter(std::string encounterID, int level) {
  EncounterData* record = MetaData().Encounters.GetEncounter(encounterID);
  if (!record) return;
  // Makes a new encounter from the record, while Debug_StartEncounter needs one that the player
  // already has.
  const auto encounter = Profile().Places.CreateEncounter(*record, nullptr, "", /*forceDataID=*/false, level);
  // The flag is shared by the whole game, so it is raised just for this call. It drops again as
  // soon as the call returns, even if the start is still going on, and anything bought after that
  // costs its price.
  Cheats().IgnoreCost = true;
  MoreAsync::FireAndForgetTask(Profile().Routes.StartEncounter(encounter));
  Cheats().IgnoreCost = false;
}

void Debug_ChangeResetTimeForRandomEncounters(std::string time) {
  // Writes the typed text into the loaded travel data itself, under the field's JSON name, so
  // whatever reads that interval later gets the new one.
  JsonTokenExtentions::Populate({{"ResetRandomEncounterInterval", time}}, *MetaData().WorldMap.WorldMapTravelData);
  // Replaces the running reset timer by one that starts at the present server time. This comes
  // after the new interval is in the data.
  Profile().Places.EncounterResetTime = TimerInstance(TimerType::ResetEncounter, ServerClock::GetServerTime(), 0);
}

// Where no raid is numbered so, the index counts those of the table, from 1.
std::string BaseDefenseID(int index) {
  // Formed before the loop below counts the index down. Index 2 gives "DailyBaseDefense_02".
  const std::string numbered = Engine::Format("DailyBaseDefense_0{0}", index);
  if (PlayersEncounter(numbered)) return numbered;
  for (const EncounterData* row : MetaData().Encounters.GetEncounters()) {
    // Only base defense rows count the index down, as the type is tested first. With index 2 the
    // first such row brings it to 1 and the second to 0, so the second row's ID is returned. An
    // index of 0 is already past 0 at the first such row and matches none.
    if (row->EncounterType() == EncounterType::baseDefense && --index == 0) return row->ID();
  }
  // Reached when the table has too few raids. The player has no encounter of this ID, as was
  // tested above, so commands that look it up do nothing.
  return numbered;
}

// Raids come with their quests: "ForceQuestToStart" brings one.
void Debug_AddBaseDefenseEncounter(int /*index*/) {}

void Debug_RemoveBaseDefenseEncounter(int index) {
  // Searches with Which::All and takes the first map found. With no map in the scenes nothing is
  // removed.
  auto* map = Engine::Scenes::FindFirst<WorldMapComponent>(Engine::GameObject::Which::All);
  if (map) map->RemoveEncounter(BaseDefenseID(index));
}

void Debug_EndBaseDefenseEncounterCooldown(int index, int secondsBeforeEnd) {
  const auto encounter = PlayersEncounter(BaseDefenseID(index));
  // This is a copy of the encounter's timer, so the change below takes effect only once SetTimer
  // puts it back. It is empty both when the encounter isn't found and when it has no timer.
  std::optional<TimerInstance> timer = encounter ? encounter->Timer() : std::nullopt;
  if (!timer) return;
  // Moves the start, not the length: 30 puts it half a minute after the present server time, and a
  // negative number puts it in the past.
  timer->StartTime = ServerClock::GetServerTime() + std::chrono::seconds(secondsBeforeEnd);
  encounter->SetTimer(timer);
}

void Debug_CompleteBaseDefenseEncounter(int index) {
  // Writes the state alone. Nothing else that may belong to finishing a raid is called from here.
  if (const auto encounter = PlayersEncounter(BaseDefenseID(index))) encounter->State = EncounterState::completed;
}

void Debug_GetBaseDefenseEncounterState(int index) {
  // Goes through the same numbering as the other raid commands, so one index means the same raid
  // in all of them. Without such an encounter nothing is logged.
  const auto encounter = PlayersEncounter(BaseDefenseID(index));
  if (encounter) Engine::Log::Information("GetBaseDefenseEncounterState: {0}", encounter->State);
}

void Debug_ListBaseDefenseEncounters() {
  for (const auto& encounter : Profile().Places.Encounters) {
    if (!encounter->IsOfType(EncounterType::baseDefense)) continue;
    // Not every raid has a timer. One without it is still listed, with an empty last field instead
    // of the remaining seconds.
    const std::optional<TimerInstance>& timer = encounter->Timer();
    Engine::Log::Information("ListBaseDefenseEncounters: {0} {1} {2}", encounter->EncounterID(), encounter->State,
                             timer ? std::to_string(timer->RemainingSec(ServerClock::GetServerTime())) : "");
  }
}

// Takes one of three ways: a predefined scene through the loader, an action scene without a room,
// or an action scene in a room of its own.
void Debug_LoadScene(std::string sceneName, bool networked) {
  const Engine::Ref changer = SceneLoader();
  // Tested before the networked flag, so for a predefined scene that flag makes no difference.
  if (std::ranges::count(LoadingScene::Scenes(), sceneName) > 0) {
    return MoreAsync::FireAndForgetTask(changer->LoadingPredifineScene(sceneName));
  }
  if (!networked) return MoreAsync::FireAndForgetTask(changer->LoadActionTask({}, sceneName));

  const NetManager& net = Net();
  // The backend ID at the end keeps apart the rooms that different players open for the same
  // scene. For "GymGameplay" the name is "GymGameplay_" followed by that ID.
  net.Rooms.SetTargetGameRoomName(sceneName + "_" + net.Connection.BackendID());
  // Room and scene are both set before JoinOrCreateGameRoom, which is given no arguments and so
  // can't be told them by this call.
  net.Rooms.TargetSceneName = sceneName;
  NetManager::SynchLog("TargetRoom: " + net.Rooms.TargetGameRoomName() + " Scene: " + sceneName);
  net.Encounters.JoinOrCreateGameRoom();
}

// Written out by hand rather than read from the data, so a renamed or added scene has to be
// changed here as well.
Suggestions ScenesAutoComplete() {
  return {"Homebase",        "EnterCharacterName", "TestModules",     "GymBossForest", "GymGameplay",
          "Forest_Easy_Day", "LOS_Easy_Day",       "Tundra_Easy_Day", "ModuleGallery", "ShellGallery"};
}

std::span<const Engine::Command> MapCommands() {
  using Engine::CommandFor;
  // "StartEncounter" suggests the encounters the player has, "StartNewEncounter" the enabled
  // records of the game. Both lists are read when hints are asked for, so they follow the profile
  // and the data as these change.
  static const Engine::Command commands[] = {
      CommandFor<&Debug_UnlockAllRegions>("UnlockAllRegions", "Unlock all the region on the worldmap"),
      CommandFor<&Debug_UnlockRegions>("UnlockRegion", "Unlock specific region on the worldmap",
                                       {{"regionID", &RegionAutoComplete}}),
      CommandFor<&Debug_StartEncounter>("StartEncounter", "Start an existing encounter",
                                        {{"encounterID", &EncountersAutoComplete}}),
      CommandFor<&Debug_StartNewEncounter>(
          "StartNewEncounter", "Create and Start new encounter (level -1 neans level at playerlevel)",
          {{"encounterID", [] { return SuggestIDs(MetaData().Encounters.GetEncounters()); }}, {"level"}}),
      CommandFor<&Debug_ChangeResetTimeForRandomEncounters>(
          "ResetTimeRandomEncounters", "Change the time for reseting the random encounters", {{"time"}}),
      CommandFor<&Debug_AddBaseDefenseEncounter>("AddBaseDefenseEncounter", "", {{"index"}}),
      CommandFor<&Debug_RemoveBaseDefenseEncounter>("RemoveBaseDefenseEncounter", "", {{"index"}}),
      CommandFor<&Debug_EndBaseDefenseEncounterCooldown>("EndBaseDefenseEncounterCooldown", "",
                                                         {{"index"}, {"secondsBeforeEnd"}}),
      CommandFor<&Debug_CompleteBaseDefenseEncounter>("CompleteBaseDefenseEncounter", "", {{"index"}}),
      CommandFor<&Debug_GetBaseDefenseEncounterState>("GetBaseDefenseEncounterState", "", {{"index"}}),
      CommandFor<&Debug_ListBaseDefenseEncounters>("ListBaseDefenseEncounters"),
      CommandFor<&Debug_LoadScene>("LoadScene", "Load scene",
                                   {{"sceneName", &ScenesAutoComplete}, {"networked", &BoolAutoComplete}}),
  };
  return commands;
}

const Engine::CommandList mapCommandList(&MapCommands);

}  // namespace
}  // namespace Game
