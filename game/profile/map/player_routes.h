#pragma once

#include <functional>
#include <string>

#include "game/core/owned_things.h"
#include "game/loading/scene_changer.h"
#include "game/profile/map/encounter_start.h"
#include "game/profile/map/map_enumerations.h"
#include "game/profile/profile_part.h"

namespace Engine {
class Component;
}

namespace Game {

class PlayerInventories;
class PlayerMap;
class PlayerOuting;
class PlayerPlaces;
struct PublicPlayerData;

// The way into the scene of an encounter, and the ways back.
class PlayerRoutes : public ProfilePart {
 public:
  PlayerRoutes(ProfileChanges& changes, const Engine::Component& owner, const PlayerInventories& inventories,
               PlayerMap& map, PlayerPlaces& places, PlayerOuting& outing);

  // Pays, enters the room and loads the scene. False when the player didn't get there, or is on the way to another.
  Engine::Task<bool> StartEncounter(Encounter encounter, EncounterStart start = {});
  bool IsStartingEncounter() const { return isStartingEncounter_; }
  static void TellOfFailedJoin(bool isOver);  // or can't be reached

  // Waiting: for content. The template of the object that stands for a visited base. That lies with the profile and not
  // on the map, so a marker that shows something would show it in every scene; a bare object does.
  std::string EncounterPrefab;
  void VisitPlayerBase(const std::string& playerId);
  Encounter CreateBaseEncounter(const PublicPlayerData& data);

  void BackToHome(bool success, bool loadLevel);
  // In the base scene, the ways to the map only switch the view.
  Engine::Task<> BackToWorldMap(std::function<void()> onLoaded = {}, bool force = false);
  Engine::Task<> BackToWorldMapBecauseOfError();  // the encounter isn't completed
  void ShowBackToWorldScreen(TypeOfScreen typeOfScreen);
  void OpenWorldMap();

 private:
  Engine::Task<bool> EnterEncounter(Encounter encounter, EncounterStart start);
  Engine::Task<> HostEncounter(Encounter encounter);
  Engine::Task<bool> JoinEncounter(Encounter encounter);
  Engine::Task<LoadingSceneResult> JoinRoomDuringLoad(Encounter encounter);
  void NoteFight(const EncounterInstance& encounter);
  void TrackStartOf(const EncounterInstance& encounter, bool joining) const;
  void WhenNextSceneIsLoaded(std::function<void()> callback);
  void PlayerManager_VisitPlayerBase(std::shared_ptr<PublicPlayerData> data);
  Engine::Task<> GoHome(bool success, bool loadLevel);
  Engine::Task<> LeaveByBorder(TypeOfScreen typeOfScreen);
  Engine::Task<> LoadMapView(bool force);

  const Engine::Component& owner_;  // below whose object the markers of visited bases hang
  const PlayerInventories& inventories_;
  PlayerMap& map_;
  PlayerPlaces& places_;
  PlayerOuting& outing_;
  bool isStartingEncounter_ = false;
  std::string targetPlayerBase_;  // whose public data is waited for
};

}  // namespace Game
