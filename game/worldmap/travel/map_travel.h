#pragma once

#include "engine/navigation/globe/path_follower.h"
#include "game/profile/operations/responses.h"
#include "game/worldmap/travel/travel_marker_component.h"

namespace Game {

class EncounterComponent;
class WorldMapComponent;

// The avatar's journeys: a path is offered, paid for and walked. The way home is free, and always ends in the base.
// The world map adds this beside itself once it has its avatar.
class MapTravel final : public Engine::Component {
 public:
  bool HasOffer() const { return phase_ == Phase::Offered; }
  bool CanBePaid() const;                                       // what is on offer, if anything
  bool IsTraveling() const { return phase_ > Phase::Offered; }  // no other journey can be planned then
  bool ReturningToBase() const { return phase_ == Phase::SeekingHome || phase_ == Phase::WalkingHome; }
  float TravelDistance() const;  // of the path that was found last
  bool CostsWater() const;       // the base moves for nothing, and what is near enough is entered without a walk
  Engine::GameObject& TravelStartPointObject() const { return *startPoint_; }
  Engine::GameObject& TravelEndPointObject() const { return *endPoint_; }  // the travel marker
  void SetMarkerState(TravelingState state);

  // The offer comes in the next frame.
  void PlanTravelTo(Engine::Vector3 destination);
  void TravelToEncounter(const EncounterComponent& encounter, float offset);  // which ends so far before it
  void ResetPath();                                                           // withdraws it

  void ConfirmPlayerTravel();
  void HandlePlayerTravel();          // one frame of the walk
  void EndPlayerTravel(bool cancel);  // cancelling gives back the whole price, and offers the rest of the way

  void BeginTravelToBase();
  void ResetPositionToHomeBase();  // at once, whatever was going on

 private:
  enum class Phase { Idle, Offered, Paying, Walking, SeekingHome, WalkingHome };

  void OnCreated() override;
  void OnPathCalculated(const Engine::SurfacePath& path);
  void SetupPlayerTravel(Engine::Vector3 destination);
  void DrawPath(const std::vector<Engine::Vector3>& points, bool isAffordable);
  Engine::Task<> PayAndSetOut();
  void StartPlayerTravel(Phase walk, float speed);
  Engine::Task<> CancelPlayerTravelTask(float distance);  // gives its price back

  void SearchPathTo(Engine::Vector3 destination);
  void PutAvatarAt(Engine::Vector3 position);
  void PutMarkerAt(Engine::Vector3 position);
  Engine::PathFollower& Follower() const;
  Engine::Vector3 AvatarPosition() const { return Follower().FeetPosition(); }
  Engine::Vector3 Destination() const { return endPoint_->Transform.Position(); }
  Engine::Vector3 Home() const;

  Engine::Ref<WorldMapComponent> map_;
  Engine::Ref<Engine::GameObject> startPoint_, endPoint_;
  Phase phase_ = Phase::Idle;
  bool isPathWanted_ = true;  // a search can't be called back
  float travelTimeInSeconds_ = 0;
  float secondsLeft_ = 0;
};

}  // namespace Game
