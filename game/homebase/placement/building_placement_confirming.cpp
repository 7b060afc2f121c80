// How a preview or a move ends: confirmed or cancelled.
#include <algorithm>

#include "engine/base/log.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/homebase/grid/grid_component.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/network/tracking/paid_work.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player_profile_component.h"

namespace Game {

// Ends what the other placement code began. ConfirmPlacement writes a move back through
// UpdateCurrentInstance, or checks a new building, has it created and spawned, and lets EndPreview
// swap the preview for the real object. CancelPlacement takes a move back or drops the preview and
// the pending pieces. Creating and spawning are awaited, so modeNumber_ is compared afterwards to
// learn whether the placement that asked for them is still the current one.
static void TrackBuildComplete(const BuildingComponent& building) {
  const HomebaseItemData& data = *building.Data();
  TrackPaidWork("buildComplete", SubCategoryName(data), data.Recipe(), building.Object().Name, data.Category());
}

Engine::Task<Engine::Ref<BuildingComponent>> BuildingPlacementComponent::ConfirmPlacement(bool instant,
                                                                                          BuildingRef structure) {
  if (mode_ == Mode::Edit) {
    UpdateCurrentInstance();
    co_return nullptr;
  }
  const bool isStructure = static_cast<bool>(structure);
  const BuildingRef preview = isStructure ? structure : currentBuilding_;
  // A second confirm of the same preview is ignored. Pieces of a free form are let through, since
  // BuildPendingPieces has already set isConfirming_ for the whole run.
  if (!preview || (isConfirming_ && !isStructure)) co_return nullptr;

  // Taken before the awaits. EnterMode raises modeNumber_, so a difference later means that this
  // preview has ended.
  const int number = modeNumber_;
  const Building wanted = preview->Instance();
  Engine::Log::Information(">>BUILDING: Confirming placement at {0}", wanted->GridPosition);
  ResponseStatus status =
      Profile().Construction.ValidateCreateBuilding(wanted->Data(), wanted->GridPosition, wanted->Rotation, instant);
  BuildingRef real;
  if (status == ResponseStatus::Success) {
    isConfirming_ = true;
    const auto answer = co_await Profile().Construction.CreateBuildingTask(
        Profile().CancellationToken(), wanted->Data(), wanted->GridPosition, wanted->Rotation, instant,
        wanted->InstanceID());
    status = answer.Status;
    // It is paid for, so it comes even when the preview was cancelled meanwhile.
    if (answer.HomebaseItemInstance) {
      real = co_await SpawnBuilding(answer.HomebaseItemInstance, /*positionFromData=*/true, /*upgrade=*/false);
    }
    if (real) TrackBuildComplete(*real);
    // The placement has ended, so its events and the shared state are left alone. EnterMode has
    // already reset isConfirming_.
    if (number != modeNumber_) co_return real;
    // For a piece the flag stays up until BuildPendingPieces is through with the rest.
    if (!isStructure) isConfirming_ = false;
  }

  // A refusal leaves the preview standing, so the player can try another place or cancel.
  if (status != ResponseStatus::Success) {
    isStructure ? FreeFormPlacementFailed.Raise(status, inFreeFormStructures_.Cost()) : PlacementFailed.Raise(status);
  } else if (real) {
    EndPreview(*preview, *real);
  } else {
    // Created, but without an object to show. In free form this drops the remaining pieces too.
    CancelPlacement();
  }
  co_return real;
}

void BuildingPlacementComponent::EndPreview(BuildingComponent& preview, BuildingComponent& real) {
  // Only this piece goes; the mode runs on for the others.
  if (IsFreeForm()) {
    RemoveObject(preview);
  } else {
    // Kept for the RevealBuilding that takes no argument.
    constructingBuilding_ = real;
    HideGrid();
    HideHighlight();
    CleanupPreview();
  }
  // False stands for a new building; UpdateCurrentInstance raises true for a moved one.
  PlacementConfirmed.Raise(real.Object(), false);
}

// The place reaches the backend with the next save.
void BuildingPlacementComponent::UpdateCurrentInstance() {
  if (!currentBuilding_) return;
  BuildingComponent& moved = *currentBuilding_;
  const Building building = moved.Instance();
  std::vector<Building>& buildings = Profile().Homebase.Buildings;
  // Matched by ID, not by pointer, so an entry that is another instance with the same ID is found
  // and replaced by the one shown here.
  const auto saved = std::ranges::find(buildings, building->InstanceID(), &HomebaseItemInstance::InstanceID);
  if (saved == buildings.end()) return;
  *saved = building;
  // Until here the move lived in movedTo_ alone, which is what lets TakeMoveBack read the old
  // place from the instance.
  building->GridPosition = movedTo_.GridPosition;
  building->Rotation = movedTo_.Rotation;
  Engine::Log::Information("{0}", saved - buildings.begin());
  Profile().MarkProfileAsChanged();

  moved.Land();
  moved.StopEditModeVFX();
  building->EvaluateAnimationState(/*justCollected=*/false);
  RemoveBuildingHighligthOutlines(moved);
  HideHighlight();
  HideGrid();
  UpdateGrass(moved);
  Cleanup();
  PlacementConfirmed.Raise(moved.Object(), true);
}

void BuildingPlacementComponent::CancelPlacement() {
  if (mode_ == Mode::Edit && currentBuilding_) {
    TakeMoveBack();
    // Saving the old place ends the edit by the same path as a confirmed move.
    UpdateCurrentInstance();
    // Still in Edit, the building was not found in the profile, and its object is removed below
    // like that of a preview.
    if (mode_ != Mode::Edit) return;
  }
  HideHighlight();
  HideGrid();
  DropPendingPieces();
  CleanupPreview();
  PlacementCanceled.Raise(!currentBuilding_);
}

void BuildingPlacementComponent::TakeMoveBack() {
  const HomebaseItemInstance& building = *currentBuilding_->Instance();
  const Engine::Vector2 start = building.GridPosition;
  // A wall's grid position holds its world x and z, so the edge can be rebuilt from it without a
  // cell.
  if (IsWall(building.Data())) {
    tappedEdge_ = {{start.x, 0, start.y}, static_cast<WallOrientation>(building.Rotation)};
    return PlaceWall();
  }
  // The models turn by the difference: saved at 0 and moved to 90, they turn by -90.
  currentBuilding_->TurnModels(building.Rotation - movedTo_.Rotation);
  // Must be set before MovePreview, which reads the rotation from here.
  movedTo_ = {start, building.Rotation};
  MovePreview(grid_->GetCellAt(start));
}

void BuildingPlacementComponent::CleanupPreview() {
  // Before EnterMode, which clears the reference to the building.
  if (currentBuilding_) RemoveObject(*currentBuilding_);
  EnterMode(Mode::Idle, nullptr);
}

// A moved building keeps its object.
void BuildingPlacementComponent::Cleanup() {
  if (currentBuilding_) currentBuilding_->ShowOutline(false);
  // Cleared first, or CleanupPreview would destroy the building that was just moved.
  if (mode_ == Mode::Edit) currentBuilding_ = nullptr;
  CleanupPreview();
}

}  // namespace Game
