#pragma once

#include "engine/scene/game_object.h"

namespace Game {

enum class TravelingState { Idle, EncoutnerSelected, ConfirmDestination, Invalid, PlayerPos, Traveling };

// Stands at the end of the path. While it asks for confirmation, a tap on it starts the travel.
class TravelMarkerComponent final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> travelSelectionObject, travelToDestinationObject, travelInvalid;

  TravelingState State() const { return state_; }
  void SetState(TravelingState state) {
    using enum TravelingState;
    state_ = state;
    if (travelSelectionObject) travelSelectionObject->SetActive(state == ConfirmDestination);
    if (travelToDestinationObject) travelToDestinationObject->SetActive(state == Idle || state == Traveling);
    if (travelInvalid) travelInvalid->SetActive(state == Invalid);
  }

 private:
  void OnEnabled() override { SetState(TravelingState::PlayerPos); }

  TravelingState state_ = TravelingState::PlayerPos;
};

}  // namespace Game
