#pragma once

#include "engine/base/vectors.h"
#include "game/data/records/overridable_data.h"

namespace Game {

// A map that can be laid out in the world. New players get the one called "Progression".
class WorldmapData : public OverridableData {
 public:
  const std::string& PrefabID() const { return prefabID_; }
  Engine::Vector3 Position() const { return position_; }

  static void Describe(Engine::ClassDescription<WorldmapData>& about);

 private:
  std::string prefabID_;
  Engine::Vector3 position_{0, 0, 0};
};

// How the player travels on the world map and what happens on the way.
class WorldMapTravelData : public OverridableData {
 public:
  int CostPerDay() const { return costPerDay_; }                       // in water
  float DayDistanceValue() const { return dayDistanceValue_; }         // how far a day of travel leads
  float SecondsPerDay() const { return secondsPerDay_; }               // that the player waits
  float VisibilityRadius() const { return visibilityRadius_; }         // in which encounters can be started
  bool TravelToBase() const { return travelToBase_; }                  // else the player is back at once
  float TravelToBaseSpeed() const { return travelToBaseSpeed_; }       // as a multiple of the usual one
  bool FollowPlayerOnReturn() const { return followPlayerOnReturn_; }  // by the camera
  float EncounterCheckPerDay() const { return encounterCheckPerDay_; }
  float MinimumDistanceBetweenEncounters() const { return minimumDistanceBetweenEncounters_; }
  float EncounterSpawnDistance() const { return encounterSpawnDistance_; }
  int FixedEncounterCooldownSeconds() const { return fixedEncounterCooldownSeconds_; }
  float FixedEncounterCheckTime() const { return fixedEncounterCheckTime_; }
  int FixedEncounterLevelLead() const { return fixedEncounterLevelLead_; }          // how far they outgrow their region
  const std::vector<float>& HomebasePosition() const { return homebasePosition_; }  // of players without a faction
  const std::string& ResetRandomEncounterInterval() const { return resetRandomEncounterInterval_; }  // such as "12h"

  static void Describe(Engine::ClassDescription<WorldMapTravelData>& about);

 private:
  int costPerDay_ = 0;
  float dayDistanceValue_ = 0;
  float secondsPerDay_ = 0;
  float visibilityRadius_ = 0;
  bool travelToBase_ = false;
  float travelToBaseSpeed_ = 0;
  bool followPlayerOnReturn_ = false;
  float encounterCheckPerDay_ = 0;
  float minimumDistanceBetweenEncounters_ = 0;
  float encounterSpawnDistance_ = 0;
  int fixedEncounterCooldownSeconds_ = 0;
  float fixedEncounterCheckTime_ = 0;
  int fixedEncounterLevelLead_ = 0;
  std::vector<float> homebasePosition_;
  std::string resetRandomEncounterInterval_;
};

}  // namespace Game
