// Walls and floors: each tap lays out a piece, and all are paid for and built at once.
#include <algorithm>

#include "game/core/async/more_async.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/homebase/grid/grid_component.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/profile/buildings/footprint.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"

namespace Game {

// Lets the player lay out several pieces before paying. Each tap reaches SpawnStructure, and
// LayOutPiece loads the object and adds it to inFreeFormStructures_, whose cost goes to the menu.
// The callback in freeFormEventArgs_ leads to OnFreeFormStructuresConfirm, which cancels
// everything or lets BuildPendingPieces send the pieces one by one through ConfirmPlacement. Taps
// can overlap with loading and with building, so modeNumber_ and isConfirming_ are checked after
// each load.
void BuildingPlacementComponent::StartFreeFormBuilding(HomebaseItemData& buildingToCreate) {
  // In free form already, only the kind of piece changes, and those laid out stay.
  if (!IsFreeForm()) {
    if (currentBuilding_) CancelPlacement();
    EnterMode(Mode::FreeForm, &buildingToCreate);
  }
  ChangeFreeFormBuilding(buildingToCreate);
  ShowGrid();
}

void BuildingPlacementComponent::ChangeFreeFormBuilding(HomebaseItemData& buildingToCreate) {
  if (!IsFreeForm()) return;
  currentBuildingData_ = &buildingToCreate;
  // The menu may call back after this component is gone, hence the checked Ref.
  freeFormEventArgs_ = FreeFormBuildingEventArgs{&buildingToCreate, [placement = Engine::Ref(this)](bool confirmed) {
                                                   if (placement) placement->OnFreeFormStructuresConfirm(confirmed);
                                                 }};
}

// Unlike CancelPlacement this ends the mode without raising PlacementCanceled.
void BuildingPlacementComponent::CleanStructureVariable() {
  if (!IsFreeForm()) return;
  DropPendingPieces();
  EnterMode(Mode::Idle, nullptr);
}

bool BuildingPlacementComponent::WallExists() const {
  return IsWall(currentBuildingData_) && HasWallAt(tappedEdge_.GridPosition());
}

bool BuildingPlacementComponent::HasWallAt(Engine::Vector2 position) const {
  // Both the pieces not yet paid for and the walls of the profile count.
  return inFreeFormStructures_.HasWallAt(position) ||
         std::ranges::any_of(Profile().Homebase.Buildings, [&](const Building& building) {
           // The profile still lists a moved wall at its old place; left out here, it can be put
           // back there.
           const bool isMoved = currentBuilding_ && currentBuilding_->Instance() == building;
           return !isMoved && building->GridPosition == position && IsWall(building->Data());
         });
}

// Between two cells of one building a wall would vanish; along its edge it may run.
static bool IsWithin(const Footprint& building, std::span<const Engine::Vector2> cellsBesideWall) {
  // A building on (2, 2) and (3, 2) refuses a wall between those two, but allows one between (3,
  // 2) and (4, 2).
  return std::ranges::all_of(cellsBesideWall, [&](Engine::Vector2 cell) { return building.Covers(cell); });
}

bool BuildingPlacementComponent::IsBuildingInTheWay() const {
  const auto cells = grid_->CellsBeside(tappedEdge_.GridPosition());
  return std::ranges::any_of(Profile().Homebase.Buildings, [&](const Building& building) {
    return IsFurnishingOrDecoration(KindOf(building->Data())) && IsWithin(Footprint(*building), cells);
  });
}

bool BuildingPlacementComponent::HidesAWall(const Footprint& building) const {
  return std::ranges::any_of(Profile().Homebase.Buildings, [&](const Building& wall) {
    return IsWall(wall->Data()) && IsWithin(building, grid_->CellsBeside(wall->GridPosition));
  });
}

void BuildingPlacementComponent::RefuseWall() {
  HideHighlight();
  // Marks the refused edge; the current piece stays where it was.
  highlights_.Show(0, tappedEdge_.Position, /*isValid=*/false);
  WallRefused.Raise();
}

void BuildingPlacementComponent::SpawnStructure(CellComponent& cell) {
  if (!IsFreeForm()) return;
  if (IsWall(currentBuildingData_) && IsBuildingInTheWay()) return RefuseWall();
  // The kind, cell and edge are handed over now, because the next tap may change the members while
  // the template loads.
  MoreAsync::FireAndForgetTask(LayOutPiece(currentBuildingData_, cell, tappedEdge_));
}

Engine::Task<> BuildingPlacementComponent::LayOutPiece(HomebaseItemData* data, Engine::Ref<CellComponent> cell,
                                                       WallEdge edge) {
  const int number = modeNumber_;
  const auto from = co_await LoadPreviewTemplate(data);
  // A piece added during a confirm would join the list that BuildPendingPieces is working off,
  // without having been in the cost that was checked.
  if (!from || number != modeNumber_ || isConfirming_) co_return;
  if (IsWall(data) && HasWallAt(edge.GridPosition())) co_return;  // of a tap that came while it loaded

  BuildingComponent& piece =
      *BuildingRef(MakeObject(*from, "Structure(" + SubCategoryName(*data) + ")").Get<BuildingComponent>());
  piece.AssignInstance(CreateBuildingInstance(*data));
  piece.Lift();
  piece.ShowOutline(true);
  inFreeFormStructures_.Add(piece, *cell);
  // Later taps may have changed these three during the load, so they are set back to the tap this
  // piece belongs to.
  currentBuilding_ = piece;
  selectedCell_ = cell;
  tappedEdge_ = edge;
  if (IsWall(data)) {
    // The edge was checked before, so the wall goes straight to its place. PlaceWall shows no
    // highlight of its own, hence the next call.
    PlaceWall();
    ShowHighlight(true);
  } else {
    MovePreview(cell.Get());
    UpdateGrass(piece);
  }
  piece.PlayRevealVFX(/*onlyUpgradeVFX=*/false, /*upgradeVFX=*/false);
  AddBuildingOutlines(piece);
  UpdateFreeFormUI();
}

void BuildingPlacementComponent::PlaceWall() {
  if (!currentBuilding_) return;
  HideHighlight();  // of one that was refused
  // The orientation's value is the rotation in degrees, which is why TakeMoveBack can cast it
  // back.
  const int rotation = static_cast<int>(tappedEdge_.Orientation);
  SetPlaceOfCurrent({tappedEdge_.GridPosition(), rotation});
  Engine::Transform& transform = currentBuilding_->Object().Transform;
  transform.SetLocalPosition(tappedEdge_.Position);
  transform.SetRotation(Engine::FromAngles({0, rotation, 0}));
  if (!currentBuilding_->HasPillar()) currentBuilding_->AddPillar();  // else that has come along
}

// With nothing laid out, the menu lists what a piece takes, at zero.
void BuildingPlacementComponent::UpdateFreeFormUI() {
  ResourceList totalCost = inFreeFormStructures_.Cost();
  if (FreeFormBuildingCount() == 0 && currentBuildingData_) {
    for (const auto& [resource, quantity] : currentBuildingData_->Recipe()) totalCost.SetQuantity(resource, 0);
  }
  FreeFormUIUpdate.Raise(totalCost);
}

void BuildingPlacementComponent::OnFreeFormStructuresConfirm(bool confirmed) {
  // The menu's callback can arrive after the mode has ended.
  if (!IsFreeForm()) return;
  // Comes before the check of isConfirming_, so a cancel works while pieces are being built; the
  // changed modeNumber_ then stops BuildPendingPieces.
  if (!confirmed) return CancelPlacement();
  if (isConfirming_) return;
  // The sum of all pieces is checked, so a shortage is reported before the first one is built.
  if (!Profile().Resources.GetMissingResources(inFreeFormStructures_.Cost()).empty()) return StructureFailed();
  MoreAsync::FireAndForgetTask(BuildPendingPieces());
}

void BuildingPlacementComponent::StructureFailed() {
  FreeFormPlacementFailed.Raise(ResponseStatus::NotEnoughResources, inFreeFormStructures_.Cost());
}

// The last first. One that is refused stays, with those before it.
Engine::Task<> BuildingPlacementComponent::BuildPendingPieces() {
  const int number = modeNumber_;
  isConfirming_ = true;
  // Ends because EndPreview takes each built piece out of the list. Of three pieces the order is
  // 2, 1, 0; if 1 is refused, 0 and 1 are left.
  while (FreeFormBuildingCount() > 0) {
    const bool isBuilt = co_await SetNextFreeFormPlacement(FreeFormBuildingCount() - 1, /*instant=*/false);
    // The mode has changed, and isConfirming_ now belongs to whatever came after.
    if (number != modeNumber_) co_return;
    if (!isBuilt) break;
  }
  isConfirming_ = false;
  // Checks the remaining pieces again, since the ones just built now stand in the profile.
  ShowHighlight(true);
  UpdateFreeFormUI();
}

Engine::Task<bool> BuildingPlacementComponent::SetNextFreeFormPlacement(int index, bool instant) {
  const BuildingRef real = co_await ConfirmPlacement(instant, inFreeFormStructures_.Pieces().at(index).Building);
  // Null covers both a refusal and a building without an object; either one stops the loop.
  if (!real) co_return false;
  real->ShowOutline(false);
  real->PlayRevealVFX(/*onlyUpgradeVFX=*/false, /*upgradeVFX=*/false);
  co_return true;
}

void BuildingPlacementComponent::DropPendingPieces() {
  // Walks what TakeAll hands out and not Pieces(), because RemoveObject removes from
  // inFreeFormStructures_ during the loop.
  for (const PendingStructures::Piece& piece : inFreeFormStructures_.TakeAll()) {
    piece.Building->PlayDestroyVFX();
    RemoveObject(*piece.Building);
  }
}

}  // namespace Game
