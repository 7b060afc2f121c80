#pragma once

#include <optional>

#include "engine/base/event.h"
#include "game/core/owned_things.h"
#include "game/items/timer_instance.h"
#include "game/profile/map/map_enumerations.h"
#include "game/profile/map/opened_chest.h"
#include "game/profile/profile_part.h"

namespace Engine {
class GameObject;
}

namespace Game {

class EncounterData;
class PlayerHomebase;

struct SavedPlaces {
  ProfilePart::List<EncounterInstance> Encounters;
  std::optional<TimerInstance> EncounterResetTime;  // until random encounters are made anew
  Game::EventChests EventChests;
};

// The encounters on the player's map.
class PlayerPlaces : public ProfilePart, public SavedPlaces {
 public:
  PlayerPlaces(ProfileChanges& changes, const PlayerHomebase& homebase);

  Engine::Event<EncounterOperation, Encounter> EncounterUpdated;  // nothing raises it

  // Of a unique row there is only one, which gets the marker. A level below 1 is that of the headquarters.
  Encounter CreateEncounter(EncounterData& data, Engine::GameObject* placement = nullptr,
                            const std::string& regionID = {}, bool forceDataID = false, int level = -1,
                            Quest questInstance = nullptr);
  bool CreateOrEnableQuestEncounter(Quest questInstance);
  void EncounterQuestCompleted(const std::string& encounterID);
  void RemoveEncounter(Encounter encounter);  // with its marker
  void RemoveEncounter(const std::string& encounterID);
  void CleanupDeadEncounters();  // whose row is gone
  bool ResetRandomEncounters();  // removes them when their time is over; true when the next period has begun
  std::optional<TimerInstance> CreateCooldownTimer(int durationSec, Engine::DateTime startTime = {}) const;

 private:
  const PlayerHomebase& homebase_;
};

}  // namespace Game
