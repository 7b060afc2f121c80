// What a tap or a hold does, in each mode.
#include "game/homebase/buildings/building_kind.h"
#include "game/homebase/camera/homebase_camera_component.h"
#include "game/homebase/placement/building_hits.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/input/input_manager_component.h"

namespace Game {

void BuildingPlacementComponent::ListenToTouches(bool listen) {
  using Placement = BuildingPlacementComponent;
  // Earlier subscriptions end first, so that calling this twice with true doesn't answer each tap
  // twice; for false this line is all that is needed.
  touches_.End();
  if (!listen || !inputManager_ || !alreadyInitialise_) return;
  inputManager_->OnColliderClick.Subscribe<&Placement::InputManager_OnColliderClick>(*this, touches_);
  inputManager_->OnColliderHold.Subscribe<&Placement::InputManager_OnColliderHold>(*this, touches_);
  inputManager_->OnColliderHoldComplete.Subscribe<&Placement::InputManager_OnColliderHoldComplete>(*this, touches_);
}

// The argument is the state that the colliders below this object get: false turns them off, true
// turns them on.
void BuildingPlacementComponent::DesactivateCollider(bool active) {
  for (auto* collider : Object().GetAllBelow<Engine::Collider>(Engine::GameObject::Which::All)) {
    collider->SetEnabled(active);
  }
}

void BuildingPlacementComponent::InputManager_OnColliderHold(float curTime, float targetTime, const Hits& hits) {
  if (BuildingComponent* building = BuildingToLift(hits)) BuildingTouchDown.Raise(curTime, targetTime, *building);
}

void BuildingPlacementComponent::InputManager_OnColliderHoldComplete(const Hits& hits) {
  if (BuildingComponent* building = BuildingToLift(hits)) StartEditMode(*building);
}

// Both hold handlers ask here, so the progress and the lift at its end obey the same conditions;
// if one of them fails during the hold, its completion does nothing.
BuildingComponent* BuildingPlacementComponent::BuildingToLift(const Hits& hits) const {
  if (IsVisiting || mode_ != Mode::Idle || !homebaseCamera || !homebaseCamera->Object().IsActive()) return nullptr;
  // The mouse counts as held while it drags the view, with the same building under it all the way.
  if (inputManager_ && inputManager_->IsDragging()) return nullptr;
  return FindMovableBuilding(hits, Object());
}

// A visitor's tap would open, collect and count for his quests what isn't his.
void BuildingPlacementComponent::InputManager_OnColliderClick(const Hits& hits) {
  if (IsVisiting || isConfirming_) return;
  const TapTargets tapped = FindTapTargets(hits, Object());
  const Engine::Ref<CellComponent> cell = tapped.Cell;
  // Stored before the branches, so that it is current for whichever of them runs; a tap that hits
  // no cell leaves the edge of an earlier one.
  if (cell) tappedEdge_ = WallEdge::At(tapped.PointOnCell, cell->Box());
  // A structure piece takes the whole tap. Without one, both lines below can act: during a preview
  // Select does nothing, and the cell behind the furnishing gets the tap.
  if (tapped.StructurePiece) return UpdateStructureLayer(*tapped.StructurePiece, cell.Get(), tapped.Furnishing);
  if (tapped.Furnishing) Select(*tapped.Furnishing);
  if (cell && !WallExists()) TapCell(*cell);
}

void BuildingPlacementComponent::Select(BuildingComponent& building) {
  if (mode_ != Mode::Idle) return;  // the tap is meant for the cell behind it
  // Taken before the first event, so that the second doesn't depend on what listeners have done to
  // the component.
  const Building instance = building.Instance();
  BuildingSelected.Raise(building);
  Event::BuildingEventDispatcher::RaiseBuildingSelected(instance);
}

void BuildingPlacementComponent::TapCell(CellComponent& cell) {
  selectedCell_ = cell;
  if (!cell.TakesTaps()) return;
  if (IsFreeForm()) return SpawnStructure(cell);
  // A building in hand follows the tap; only with none is the cell offered as an empty one.
  if (currentBuilding_) return MovePreview(&cell);
  EmptyCellSelected.Raise(cell);
}

void BuildingPlacementComponent::UpdateStructureLayer(BuildingComponent& building, CellComponent* cell,
                                                      BuildingComponent* hitFurnishing) {
  selectedCell_ = cell;
  switch (mode_) {
    case Mode::Idle:
      Select(hitFurnishing ? *hitFurnishing : building);
      break;
    case Mode::Preview:
      // The piece in hand must be of a higher layer than the tapped one: with layer 2 in hand, a
      // tap on layer 1 moves it (1 < 2), and a tap on layer 2 does nothing.
      if (IsFurnishingOrDecoration(KindOf(currentBuildingData_)) &&
          building.Data()->Layer() < currentBuildingData_->Layer()) {
        MovePreview(cell);
      }
      break;
    case Mode::Edit:
      // A second tap on the place that he has chosen for it says nothing new.
      if (currentBuilding_ != &building || wasMoved_) return MovePreview(cell);
      DestroyBuilding(building);
      // Read after the destruction, so the event tells what is left then; raised earlier it would
      // be false, as the building would still be in hand.
      PlacementCanceled.Raise(!currentBuilding_);
      break;
    case Mode::FreeForm:
      TapPieceInFreeForm(building, cell);
      break;
  }
}

// Needs currentBuildingData_ to be set, for it is read without a test.
void BuildingPlacementComponent::TapPieceInFreeForm(BuildingComponent& piece, CellComponent* cell) {
  const bool isOfSameLayer = piece.Data()->Layer() == currentBuildingData_->Layer();
  // A wall treats a piece of another layer as ground: it is laid on that cell, unless no cell was
  // hit or a wall is there already.
  if (!isOfSameLayer && IsWall(currentBuildingData_)) {
    if (cell && !WallExists()) SpawnStructure(*cell);
    return;
  }
  // A second tap takes a piece back, but only while it is still pending; others of the same layer
  // stay.
  if (isOfSameLayer && inFreeFormStructures_.Contains(piece)) {
    DestroyBuilding(piece);
    UpdateFreeFormUI();
  }
  ShowHighlight(true);
}

}  // namespace Game
