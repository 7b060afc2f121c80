#pragma once

namespace Game {

// Rules that testers bend from the debug console. Nothing saves them.
struct CheatFlags {
  bool IgnoreCost = false;                               // see AreCostsIgnored
  bool DebugUnlockAllBuildableBuildings = false;         // no level is asked for; the limits hold
  int DebugNewNumberOfMaxEncounters = 0;                 // of a region; below 1 its data decides
  bool ClearRequirementsAndObjectivesOnComplete = true;  // of a quest

  // Overlays
  bool ShowButton = false;
  bool ShowFPS = false;
  bool ShowContainerInfo = false;
  bool ShowLootInfo = false;
  bool ShowBuildingInfo = false;
  bool ShowEncounterInfo = false;
  bool ShowEncounterCompletionInfo = false;
  bool ShowOnlineStatus = false;
  bool ShowSpawnersInfo = false;
  bool ShowNetDisplay = false;
};

CheatFlags& Cheats();

// IgnoreCost counts only while the remote configuration allows cheats.
bool AreCostsIgnored();

}  // namespace Game
