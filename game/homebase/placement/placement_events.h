#pragma once

#include <functional>

#include "engine/base/event.h"
#include "engine/scene/game_object.h"
#include "game/core/owned_things.h"
#include "game/profile/operations/responses.h"

namespace Game {

class BuildingComponent;
class HomebaseItemData;

// Which buttons the screen shows beside a building that is moved.
struct BuildingUIArgs {
  bool Confirm = false;
  bool Cancel = false;
  bool Rotate = false;
};

// What the menu of walls and floors is opened with.
struct FreeFormBuildingEventArgs {
  HomebaseItemData* Data = nullptr;   // what a tap lays out
  std::function<void(bool)> Confirm;  // true builds all that is laid out; false drops it and ends the mode
};

// What a placement tells, and the facade tells again for both of them.
struct PlacementEvents {
  Engine::Event<BuildingComponent&> BuildingSelected;
  Engine::Event<Encounter> ReturnedToBase;                      // with the last one, which may be none
  Engine::Event<> NoCellAvailable;                              // after the cancel
  Engine::Event<> WallRefused;                                  // a building is in the way; all else stays as it is
  Engine::Event<ResponseStatus> OnBuildingMoved;                // whether it may stand there
  Engine::Event<Engine::GameObject&, bool> PlacementConfirmed;  // true for a move, also one that was taken back
  Engine::Event<bool> PlacementCanceled;                        // true when nothing is being placed any more
  Engine::Event<ResponseStatus> PlacementFailed;                // the preview stays
};

// Whether a status of the placement's check lets the player confirm.
inline bool IsAcceptablePlace(ResponseStatus status) {
  return status != ResponseStatus::InvalidPlacement && status != ResponseStatus::CellInUse;
}

}  // namespace Game
