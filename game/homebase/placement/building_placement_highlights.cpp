// Whether a place will do: the colour of the building's outline, and the marks on its cells.
#include "engine/render/renderers/outline.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/homebase/grid/grid_component.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/presentation/outline/post_process_outline_component.h"
#include "game/profile/buildings/footprint.h"

namespace Game {

// While a building is placed, only the outline around the whole of it shows.
static void SwitchOutlinesOfParts(const BuildingComponent& building, bool on) {
  for (auto* outline : building.Object().GetAllBelow<Engine::Outline>(Engine::GameObject::Which::All)) {
    // The outline around the whole is left to the callers, which set it right after.
    if (building.RootOutline != outline) outline->SetEnabled(on);
  }
}

void BuildingPlacementComponent::CreatePlacementVFX() {
  highlights_.Create(Object(), HighlightAnimationValidPrefab, HighlightAnimationInvalidPrefab);
}

void BuildingPlacementComponent::ShowHighlight(bool isValid) {
  HideHighlight();
  // In free form the argument is ignored, and each piece is judged for itself.
  if (IsFreeForm()) return HighlightPendingPieces();
  if (!currentBuilding_) return;
  TintRootOutline(*currentBuilding_, isValid);
  // The tint is already set, so on layer 0 a good place shows by colour alone; a bad one gets
  // marks on its cells as well.
  if (isValid && currentBuilding_->Data()->Layer() == 0) return;
  ShowHiligthOnBuilding(*currentBuilding_, isValid, /*index=*/-1);
}

void BuildingPlacementComponent::HighlightPendingPieces() {
  bool areAllValid = true;
  int slot = 0;
  for (const auto& [piece, cell] : inFreeFormStructures_.Pieces()) {
    // Walls are checked against their edge when tapped and do not count here, so with nothing but
    // walls laid out the confirm is allowed.
    if (IsWall(piece->Data())) continue;
    const bool isValid = IsAcceptablePlace(ValidatePlacement(piece->Instance(), *cell, piece->Instance()->Rotation));
    TintRootOutline(*piece, isValid);
    // A slot goes to each piece, not to each cell, so the marks of one do not replace those of
    // another.
    ShowHiligthOnBuilding(*piece, isValid, slot++);
    areAllValid &= isValid;
  }
  // With no piece left areAllValid is still true, so the count has to be asked too.
  CanValidateFreeForm.Raise(areAllValid && FreeFormBuildingCount() > 0);
}

void BuildingPlacementComponent::TintRootOutline(const BuildingComponent& building, bool isValid) const {
  if (building.RootOutline) building.RootOutline->SetOutlineColor(isValid ? ValidColor : InvalidColor);
}

// A negative index gives every cell a slot of its own, counted from 0; any other index names the
// one slot to use.
void BuildingPlacementComponent::ShowHiligthOnBuilding(const BuildingComponent& building, bool isValid, int index) {
  SwitchOutlinesOfParts(building, false);
  if (building.RootOutline) building.RootOutline->SetEnabled(true);

  const Engine::Vector3 anchor = building.Object().Transform.Position();
  int count = 0;
  // Laid at (0, 0), the footprint yields offsets from the anchor. With cells 2 wide and 2 deep,
  // the offset (1, 2) lands 2 along x and 4 along z. PlaceOf supplies the rotation, as that of an
  // edited building is not in its instance yet.
  for (const Engine::Vector2 away : Footprint(building.Data(), {0, 0}, PlaceOf(building).Rotation).Cells()) {
    // A building with more cells than slots is marked only in part.
    if (index < 0 && count >= highlights_.SlotCount()) return;
    highlights_.Show(index < 0 ? count++ : index,
                     anchor + Engine::Vector3(away.x * grid_->CellWidth, 0, away.y * grid_->CellDepth), isValid);
  }
}

void BuildingPlacementComponent::RemoveBuildingHighligthOutlines(BuildingComponent& building) {
  // Undoes ShowHiligthOnBuilding, except that the parts of a structure keep their outlines off.
  if (KindOf(building.Data()) != BuildingKind::Structure) SwitchOutlinesOfParts(building, true);
  if (building.RootOutline) building.RootOutline->SetEnabled(false);
}

void BuildingPlacementComponent::AddBuildingOutlines(const BuildingComponent& building) {
  RemoveBuildingOutlines(building);  // a reveal adds them again
  const auto outlines = building.Object().GetAllBelow<PostProcessOutlineComponent>(Engine::GameObject::Which::All);
  outlineComponents_.insert(outlineComponents_.end(), outlines.begin(), outlines.end());
}

void BuildingPlacementComponent::RemoveBuildingOutlines(const BuildingComponent& building) {
  // References whose outline is already gone are swept out along the way.
  std::erase_if(outlineComponents_,
                [&](const auto& outline) { return !outline || outline->Object().IsBelow(building.Object()); });
}

void BuildingPlacementComponent::SetOutlineVisibility(bool visibility) {
  for (const auto& outline : outlineComponents_) {
    if (outline) outline->SetEnabled(visibility);
  }
}

}  // namespace Game
