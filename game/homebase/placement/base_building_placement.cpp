/*
 * Stands between the screens and the two placements, one for the homebase and one for the
 * defences. Calls go down to the placement that fits the building's kind, and the events of both
 * come up through the same set of events here. The homebase is looked up once at the start, the
 * defence placement after a scene has loaded, so either reference may be empty and is checked
 * before use. Previews also switch the colliders of the two bases, and confirming or cancelling
 * switches both on again.
 */
#include "game/homebase/placement/base_building_placement.h"

#include "game/core/async/more_async.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/homebase/camera/homebase_camera_component.h"
#include "game/loading/scene_changer.h"
#include "game/profile/buildings/building_screens.h"

namespace Game {

// It sleeps when the game begins on the map.
static BuildingPlacementComponent* FindPlacementTagged(std::string_view tag) {
  for (auto* placement : Engine::Scenes::FindAll<BuildingPlacementComponent>(Engine::GameObject::Which::All)) {
    if (placement->Object().Tag == tag) return placement;
  }
  return nullptr;
}

template <class... Arguments>
static void PassOn(Engine::Event<Arguments...>& from, Engine::Event<Arguments...>& to, Engine::Referable& owner) {
  // The target is captured by reference, so it must live as long as the subscription. Here each
  // target is a member of the owner itself.
  from.Subscribe(owner, [&to](Arguments... arguments) { to.Raise(arguments...); });
}

void BaseBuildingPlacement::OnStarted() {
  InitHomeBase();
  SceneChanger().OnSceneLoadedEvent.Subscribe<&BaseBuildingPlacement::InitBaseDefense>(*this);
}

void BaseBuildingPlacement::InitHomeBase() {
  Event::BuildingEventDispatcher::Register(*this);
  HomeBaseComponent = FindPlacementTagged("Homebase");
  if (!HomeBaseComponent) return;
  // The placement listens to its own event, so raising it moves the camera. This is wired for the
  // homebase alone.
  HomeBaseComponent->PlaceCameraEvent.Subscribe<&BuildingPlacementComponent::PlaceCamera>(*HomeBaseComponent);
  PassOn(HomeBaseComponent->ReturnedToBase, ReturnedToBase, *this);
  PassOnEventsOf(*HomeBaseComponent);
}

void BaseBuildingPlacement::InitBaseDefense() {
  BaseDefenseComponent = FindPlacementTagged("BaseDefense");
  if (BaseDefenseComponent) PassOnEventsOf(*BaseDefenseComponent);
}

void BaseBuildingPlacement::PassOnEventsOf(BuildingPlacementComponent& placement) {
  // Without a camera PlaceCamera does nothing, so the placement needs this before its first camera
  // event.
  placement.homebaseCamera = homebaseCamera;
  placement.PreviewStarted.Subscribe(
      *this, [this](Engine::GameObject& preview, const HomebaseItemData& data, std::optional<BuildingUIArgs> buttons) {
        // A placement can begin a preview without StartPreview of this class, as when a building
        // is moved. The colliders are therefore set here too; the data serves only for that and
        // isn't passed on.
        SwitchCollidersFor(data);
        PreviewStarted.Raise(preview, buttons);
      });
  // Not every end comes through here: walls are cancelled by their menu, and a preview may find no room.
  placement.PlacementCanceled.Subscribe(*this, [this](bool isOver) {
    SwitchColliders(/*homebase=*/true, /*baseDefense=*/true);
    PlacementCanceled.Raise(isOver);
  });
  PassOn(placement.BuildingSelected, BuildingSelected, *this);
  PassOn(placement.NoCellAvailable, NoCellAvailable, *this);
  PassOn(placement.WallRefused, WallRefused, *this);
  PassOn(placement.PlacementConfirmed, PlacementConfirmed, *this);
  PassOn(placement.PlacementFailed, PlacementFailed, *this);
  PassOn(placement.OnBuildingMoved, OnBuildingMoved, *this);
  PassOn(placement.BuildingTouchDown, OnBuildingTouchDown, *this);
}

// Null if the kind fits neither base or its placement wasn't found; the callers then skip the
// operation.
BuildingPlacementComponent* BaseBuildingPlacement::PlacementFor(const HomebaseItemData* data) const {
  if (BelongsToHomebase(KindOf(data))) return HomeBaseComponent.Get();
  return KindOf(data) == BuildingKind::Defense ? BaseDefenseComponent.Get() : nullptr;
}

// Keeps walls and floors out of rotating and revealing. Confirming, cancelling and replacing use
// PlacementFor, which has no such exception.
BuildingPlacementComponent* BaseBuildingPlacement::PlacementUnlessStructure(const HomebaseItemData* data) const {
  return KindOf(data) == BuildingKind::Structure ? nullptr : PlacementFor(data);
}

void BaseBuildingPlacement::SwitchCollidersFor(const HomebaseItemData& previewed) {
  const bool isDefense = KindOf(&previewed) == BuildingKind::Defense;
  // Just one base stays on: a previewed defence gives true for the defences and false for the
  // homebase, and any other kind the reverse.
  SwitchColliders(!isDefense, isDefense);
}

void BaseBuildingPlacement::SwitchColliders(bool homebase, bool baseDefense) {
  // Despite the method's name, true switches the colliders on.
  if (HomeBaseComponent) HomeBaseComponent->DesactivateCollider(homebase);
  if (BaseDefenseComponent) BaseDefenseComponent->DesactivateCollider(baseDefense);
}

void BaseBuildingPlacement::StartPreview(HomebaseItemData& buildingData) {
  BuildingPlacementComponent* placement = PlacementFor(&buildingData);
  if (!placement) return;
  SwitchCollidersFor(buildingData);
  // A structure leaves here for the free-form mode, so the ordinary preview below never sees one.
  if (KindOf(&buildingData) == BuildingKind::Structure) return placement->StartFreeFormBuilding(buildingData);
  placement->StartPreview(buildingData, /*isInstant=*/false);
}

void BaseBuildingPlacement::ConfirmPlacement(const HomebaseItemData& buildingData) {
  // Done before the placement is looked up, so taps come back even if there is none to confirm.
  SwitchColliders(/*homebase=*/true, /*baseDefense=*/true);
  // The order isn't awaited and the object it answers is dropped; callers have to follow the
  // events instead.
  if (auto* placement = PlacementFor(&buildingData)) MoreAsync::FireAndForgetTask(placement->ConfirmPlacement());
}

void BaseBuildingPlacement::CancelPlacement(const BuildingComponent& building) {
  SwitchColliders(/*homebase=*/true, /*baseDefense=*/true);
  if (auto* placement = PlacementFor(building.Data())) placement->CancelPlacement();
}

void BaseBuildingPlacement::RotateBuilding(BuildingComponent& building) {
  if (auto* placement = PlacementUnlessStructure(building.Data())) placement->RotateBuilding(&building);
}

void BaseBuildingPlacement::RevealBuilding(const BuildingComponent& building) {
  if (auto* placement = PlacementUnlessStructure(building.Data())) placement->RevealBuilding(building.Instance());
}

Engine::Task<> BaseBuildingPlacement::ReplaceBuilding(Building buildingInstance) {
  BuildingPlacementComponent* placement = PlacementFor(buildingInstance->Data());
  // In a visited base nothing is replaced, and the task simply ends.
  if (placement && !placement->IsVisiting) co_await placement->ReplaceBuilding(buildingInstance);
}

void BaseBuildingPlacement::BuildingEventHandler_OnUpgradeBuilding(Building building) {
  MoreAsync::FireAndForgetTask(ShowUpgrade(std::move(building)));
}

// The building is taken by value, so that the coroutine holds its own handle while it waits. The
// screen opens only after the replacement has ended, and also when there was nothing to replace.
Engine::Task<> BaseBuildingPlacement::ShowUpgrade(Building building) {
  co_await ReplaceBuilding(building);
  BuildingScreens().ShowBuildingUpgradeStarted(building);
}

std::optional<FreeFormBuildingEventArgs> BaseBuildingPlacement::GetFreeFormData() const {
  return HomeBaseComponent ? HomeBaseComponent->GetFreeFormData() : std::nullopt;
}

void BaseBuildingPlacement::ChangeBuildingPreview(HomebaseItemData& buildingData) {
  if (HomeBaseComponent) HomeBaseComponent->ChangeFreeFormBuilding(buildingData);
}

void BaseBuildingPlacement::OnFreeFormConfirm(bool) {
  if (HomeBaseComponent) HomeBaseComponent->CancelPlacement();
}

}  // namespace Game
