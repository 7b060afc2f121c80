// A building is in the air: a new one as a preview, or one that stood and is moved.
#include <algorithm>
#include <array>

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "game/core/async/more_async.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/homebase/camera/homebase_camera_component.h"
#include "game/homebase/grid/grid_component.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/homebase/scene/base_base_component.h"
#include "game/loading/asset_loader.h"
#include "game/profile/buildings/footprint.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player_profile_component.h"

namespace Game {

// Runs the time between choosing a building and confirming it. EnterMode resets the shared state
// for a preview, an edit or a free form. StartPreview loads an object and sets it on the best free
// cell, while StartEditMode lifts a standing building. From then on MovePreview and RotateBuilding
// change its place, check it with ValidatePlacement and tell listeners the result. A preview keeps
// its place in its own instance, an edit in movedTo_, and PlaceOf and SetPlaceOfCurrent hide that
// difference.
void BuildingPlacementComponent::EnterMode(Mode mode, HomebaseItemData* data) {
  mode_ = mode;
  // Rises even when the same mode is entered again, so a coroutine that began under the former
  // number can tell that it is outdated.
  ++modeNumber_;
  isConfirming_ = false;
  currentBuildingData_ = data;
  currentBuilding_ = nullptr;
}

void BuildingPlacementComponent::ShowGrid() {
  selectionMode_ = true;
  grid_->ShowGrid();
}

void BuildingPlacementComponent::HideGrid() {
  selectionMode_ = false;
  grid_->HideGrid();
}

// Whether it is built at once is said when it is confirmed.
void BuildingPlacementComponent::StartPreview(HomebaseItemData& buildingToCreate, bool /*isInstant*/) {
  // Cancelled before EnterMode, which would drop the reference to the old preview and leave its
  // object standing.
  if (currentBuilding_ || FreeFormBuildingCount() > 0) CancelPlacement();
  EnterMode(Mode::Preview, &buildingToCreate);
  MoreAsync::FireAndForgetTask(ShowPreview(&buildingToCreate));
}

Engine::Task<std::shared_ptr<Engine::Template>> BuildingPlacementComponent::LoadPreviewTemplate(
    const HomebaseItemData* data) {
  if (data->SpawnPrefab().empty()) {
    Engine::Log::Warning("No prefab specified for {0}!!", data->ID());
    co_return nullptr;
  }
  const auto from = co_await AssetLoader::GetAsync<Engine::Template>(data->SpawnPrefab());
  if (!from) Engine::Log::Warning("Could not find {0}!!", data->SpawnPrefab());
  co_return from;
}

Engine::Task<> BuildingPlacementComponent::ShowPreview(HomebaseItemData* data) {
  const int number = modeNumber_;
  const auto from = co_await LoadPreviewTemplate(data);
  // Another placement began or this one was cancelled during the load, so nothing is made.
  if (number != modeNumber_) co_return;
  if (from) {
    currentBuilding_ = MakeObject(*from, "BuildingPreview(" + SubCategoryName(*data) + ")").Get<BuildingComponent>();
  }
  // Reached without a template, or when the template's object has no BuildingComponent.
  if (!currentBuilding_) co_return CancelPlacement();

  const BuildingRef preview = currentBuilding_;
  preview->AssignInstance(CreateBuildingInstance(*data));
  preview->PlayEditModeVFX();
  preview->Lift();
  if (preview->BuildingConstruction) preview->BuildingConstruction->SetActive(false);
  UpdateLimits();
  selectedCell_ = GetFirstFreeCell(preview->Instance());
  if (!selectedCell_) {
    // Cancelled before the event, so its listeners find the placement already over.
    CancelPlacement();
    co_return NoCellAvailable.Raise();
  }

  ShowGrid();
  PreviewStarted.Raise(preview->Object(), *data, std::nullopt);
  // A listener may have cancelled or begun something else, and the preview would be gone.
  if (number != modeNumber_) co_return;
  if (KindOf(data) == BuildingKind::Defense && homebaseCamera) homebaseCamera->MoveToBuilding(preview->Object());
  // Sets the position, colours the highlight and reports the first status, as for any later move.
  MovePreview(selectedCell_.Get());
  UpdateGrass(*preview);
}

// The hall hides what stands close behind it, and its door needs a way out.
static bool LiesBehindHallOrBeforeDoor(const HomebaseItemData* data, Engine::Vector2 cell) {
  const auto& hall = Profile().Homebase.HQ;
  // Rotation 0 matches the one GetFirstFreeCell tries. A hall at (10, 10) is tested as if it stood
  // at (10, 7) and at (10, 13).
  const Footprint wanted(data, cell, /*rotation=*/0);
  return hall && std::ranges::any_of(std::array{-3, 3}, [&](int rows) {
           return wanted.Overlaps(
               Footprint(hall->Data(), hall->GridPosition + Engine::Vector2(0, rows), hall->Rotation));
         });
}

CellComponent* BuildingPlacementComponent::GetFirstFreeCell(const Building& buildingInstance) const {
  CellComponent* best = nullptr;
  const auto rank = [&](const CellComponent& cell) {
    const bool comesLast = isHomeBase && LiesBehindHallOrBeforeDoor(buildingInstance->Data(), cell.GridPosition);
    // Pairs compare their first part first, so a cell near the hall loses to any other that is
    // free: (false, 12) ranks before (true, 2).
    return std::pair(comesLast, GridProximityReference(cell.GridPosition));
  };
  for (const Engine::Ref<CellComponent>& cell : grid_->Cells()) {
    // The cheap rank goes before the validation, so cells that could not win are not checked. On a
    // tie the earlier cell stays. If no cell passes, the result is null.
    if (best && rank(*cell) >= rank(*best)) continue;
    if (ValidatePlacement(buildingInstance, *cell, /*rotation=*/0) == ResponseStatus::Success) best = cell.Get();
  }
  return best;
}

int BuildingPlacementComponent::GridProximityReference(Engine::Vector2 gridPosition) const {
  const Engine::Vector2 reference = isHomeBase && Profile().Homebase.HQ ? Profile().Homebase.HQ->GridPosition
                                                                        : BaseComponent->referencePlaceCameraGrid;
  const Engine::Vector2 away = glm::abs(gridPosition - reference);
  // Steps along the grid, not the straight line: from (10, 10) to (7, 12) it is 3 + 2 = 5.
  return Engine::ToInteger(away.x) + Engine::ToInteger(away.y);
}

ResponseStatus BuildingPlacementComponent::ValidatePlacement(const Building& buildingInstance,
                                                             const CellComponent& cell, int rotation) const {
  // The profile's rules come first and their status is passed on; the two checks below add what
  // depends on walls and on the limits in the scene.
  const ResponseStatus status = Profile().Construction.ValidatePlacement(buildingInstance, cell.GridPosition, rotation);
  if (status != ResponseStatus::Success) return status;
  const HomebaseItemData* data = buildingInstance->Data();
  // The counterpart of IsBuildingInTheWay: there a wall may not go inside a building, here a
  // building may not go over a wall.
  if (IsFurnishingOrDecoration(KindOf(data)) && HidesAWall(Footprint(data, cell.GridPosition, rotation))) {
    return ResponseStatus::CellInUse;
  }
  const Engine::Box anchor = cell.Box();
  const bool touchesLimit =
      std::ranges::any_of(boundLimits_, [&](const auto& limit) { return limit && limit->BoundsMeet(anchor); });
  return touchesLimit ? ResponseStatus::CellInUse : ResponseStatus::Success;
}

Engine::Vector3 BuildingPlacementComponent::GridToVector3(const CellComponent* cell) {
  return cell ? cell->AnchorCenter : Engine::Vector3(0);
}

void BuildingPlacementComponent::StartEditMode(BuildingComponent& building) {
  // An edit in progress is taken back to its old place, and a preview is removed.
  if (mode_ != Mode::Idle) CancelPlacement();
  EnterMode(Mode::Edit, building.Data());
  // Set after EnterMode, which clears it.
  currentBuilding_ = building;
  StartFreeFormEdit(building);
}

void BuildingPlacementComponent::StartFreeFormEdit(BuildingComponent& building) {
  // Starts at the present place, so a cancel without a move turns nothing and a confirm writes the
  // same place again.
  movedTo_ = {building.Instance()->GridPosition, building.Instance()->Rotation};
  wasMoved_ = false;
  building.PlayEditModeVFX();
  building.Lift();
  const bool isStructure = KindOf(building.Data()) == BuildingKind::Structure;
  isStructure ? building.ShowOutline(true) : ShowHighlight(true);
  ShowGrid();
  // Structures get no rotate button, since a wall takes its rotation from the tapped edge.
  PreviewStarted.Raise(building.Object(), *building.Data(),
                       BuildingUIArgs{.Confirm = true, .Cancel = true, .Rotate = !isStructure});
}

BuildingPlacementComponent::Place BuildingPlacementComponent::PlaceOf(const BuildingComponent& building) const {
  // While a building is edited its instance still holds the old place, so the instance must not be
  // asked.
  if (mode_ == Mode::Edit && currentBuilding_ == &building) return movedTo_;
  return {building.Instance()->GridPosition, building.Instance()->Rotation};
}

void BuildingPlacementComponent::SetPlaceOfCurrent(Place place) {
  if (mode_ == Mode::Edit) {
    // Compared before movedTo_ is overwritten. Once set, it stays set even if the building comes
    // back to where it was.
    wasMoved_ |= place.GridPosition != movedTo_.GridPosition;
    movedTo_ = place;
  } else {
    // ConfirmPlacement reads the place of a new building from here.
    currentBuilding_->Instance()->GridPosition = place.GridPosition;
    currentBuilding_->Instance()->Rotation = place.Rotation;
  }
}

void BuildingPlacementComponent::MovePreview(CellComponent* cell) {
  if (!currentBuilding_ || !cell) return;
  if (IsWall(currentBuilding_->Data())) {
    // A wall follows tappedEdge_ and not the cell. An edge that has a wall already is passed over
    // without an event.
    if (!WallExists()) IsBuildingInTheWay() ? RefuseWall() : PlaceWall();
    return;
  }
  currentBuilding_->Object().Transform.SetPosition({cell->AnchorCenter.x, 0, cell->AnchorCenter.z});
  const int rotation = PlaceOf(*currentBuilding_).Rotation;
  const ResponseStatus status = ValidatePlacement(currentBuilding_->Instance(), *cell, rotation);
  // Taken over even when the status is bad: the building follows the finger and is only coloured
  // as invalid. It has to come before ShowHighlight, which reads the place to find the cells to
  // mark.
  SetPlaceOfCurrent({cell->GridPosition, rotation});
  ShowHighlight(IsAcceptablePlace(status));
  OnBuildingMoved.Raise(status);
}

void BuildingPlacementComponent::RotateBuilding(BuildingComponent* obj) {
  if (!obj) return Engine::Log::Warning("RotateBuilding called but null object passed! Aborting");
  // While a confirm is awaited the place has already been handed on, so turning now would show
  // something else than what gets built.
  if (currentBuilding_ != obj || isConfirming_) return;
  obj->Animate("toRotate");
  obj->TurnModels(90);
  Place place = PlaceOf(*obj);
  // Runs 0, 90, 180, 270 and back to 0: 180 + 90 = 270 is kept, 270 + 90 = 360 is over 271.
  place.Rotation = place.Rotation + 90 > 271 ? 0 : place.Rotation + 90;
  SetPlaceOfCurrent(place);
  // A turned footprint can cover other cells, so the same cell is checked again. The new rotation
  // must be set by then, as MovePreview reads it through PlaceOf.
  MovePreview(grid_->GetCellAt(place.GridPosition));
}

}  // namespace Game
