// The objects of buildings come and go.
#include <algorithm>

#include "engine/base/log.h"
#include "game/characters/structures/non_living_component.h"
#include "game/core/async/more_async.h"
#include "game/core/game_layers.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/tables/building_tables.h"
#include "game/homebase/buildings/building_hint_component.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/homebase/grid/grid_component.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/loading/asset_loader.h"
#include "game/presentation/terrain/terrain_events.h"
#include "game/profile/buildings/building_screens.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player_profile_component.h"

namespace Game {

// The model is that of the level which was applied last: behind the site of an upgrade the new one waits.
Engine::Task<Engine::Ref<BuildingComponent>> BuildingPlacementComponent::SpawnBuilding(Building buildingToCreate,
                                                                                       bool positionFromData,
                                                                                       bool upgrade) {
  HomebaseItemInstance& building = *buildingToCreate;
  const HomebaseItemData* data = building.BoundData();
  // Without data or a prefab nothing is replaced: the caller gets the object that stands now, or
  // null if there is none.
  if (!data) {
    Engine::Log::Error("No building data found for building:[{0}] at Level:[{1}]", building.ID(), building.Level());
    co_return BuildingComponent::Of(&building);
  }
  if (data->SpawnPrefab().empty()) {
    Engine::Log::Error("No prefab specified for {0}!!", data->ID());
    co_return BuildingComponent::Of(&building);
  }
  // Worked out before the load, during which the player may choose another cell.
  const Engine::Vector3 position = SpawnPosition(building, positionFromData);
  const auto from = co_await AssetLoader::GetAsync<Engine::Template>(data->SpawnPrefab());
  // The level changed during the load, so this template is the wrong one, and the spawn starts
  // again with the new data.
  if (data != building.BoundData()) co_return co_await SpawnBuilding(buildingToCreate, positionFromData, upgrade);

  // Only now, so that of two spawns at once just one object stays.
  if (BuildingComponent* old = BuildingComponent::Of(&building)) RemoveObject(*old);
  // The old object is gone by now, so a failed load leaves the building without one until the next
  // spawn.
  if (!from) {
    Engine::Log::Error("Could not find {0}!!", data->SpawnPrefab());
    co_return nullptr;
  }
  Engine::GameObject& object =
      MakeObject(*from, SubCategoryName(*data) + "(" + Engine::ToText(building.GridPosition) + ")");
  object.Transform.SetPosition(position);
  const BuildingRef spawned = object.Get<BuildingComponent>();
  if (!spawned) co_return nullptr;
  TakeIn(*spawned, buildingToCreate);
  // What follows belongs to upgrades only. Buildings that come from hints are spawned with upgrade
  // false, so they bring no hints of their own.
  if (!upgrade) co_return spawned;

  if (!building.Revealed()) spawned->StartBuildingUpgradeVFX();
  co_await AddHintedBuildings(spawned);
  co_return spawned;
}

Engine::Task<Engine::Ref<BuildingComponent>> BuildingPlacementComponent::ReplaceBuilding(Building buildingInstance) {
  return SpawnBuilding(std::move(buildingInstance), /*positionFromData=*/true, /*upgrade=*/true);
}

Engine::Vector3 BuildingPlacementComponent::SpawnPosition(const HomebaseItemInstance& building,
                                                          bool positionFromData) const {
  // No cell is looked up, as a wall stands on an edge and its grid position is already its world x
  // and z.
  if (IsWall(building.Data())) return {building.GridPosition.x, 0, building.GridPosition.y};
  const CellComponent* cell = positionFromData ? grid_->GetCellAt(building.GridPosition) : selectedCell_.Get();
  // Keeps x and z and sets the height to 0. Without a cell the result is the origin.
  return GridToVector3(cell) * Engine::Vector3(1, 0, 1);
}

Engine::GameObject& BuildingPlacementComponent::MakeObject(const Engine::Template& from, std::string name) {
  // Objects hang below Structures if it is set, otherwise below this component's own object.
  Engine::GameObject& object = Engine::Instantiate(from, Structures ? Structures.Get() : &Object());
  GameObjectExtentions::SetLayerRecursively(object, GameLayers::Homebase);
  object.Name = std::move(name);
  return object;
}

void BuildingPlacementComponent::TakeIn(BuildingComponent& object, const Building& building) {
  const BuildingKind kind = KindOf(building->Data());
  if (auto* tower =
          IsAction && object.BuildingVisual ? object.BuildingVisual->GetBelow<NonLivingComponent>() : nullptr) {
    // Done only in action, for buildings whose visual contains such a component.
    tower->HideZone();
  }
  if (IsWall(building->Data())) object.AddPillar();
  if (IsFurnishingOrDecoration(kind)) {
    // Only the models turn and the root stays straight, as in RotateBuilding; for the other kinds
    // the whole object turns.
    object.TurnModels(building->Rotation);
  } else {
    object.Object().Transform.SetRotation(Engine::FromAngles({0, building->Rotation, 0}));
  }
  buildings_.emplace_back(object);
  // The instance goes in before the visual is chosen and before UpdateGrass measures the object.
  object.AssignInstance(building);
  if (kind != BuildingKind::Structure) {
    if (!IsVisiting) BuildingScreens().ShowBuildingCreated(building);
    // A building not yet revealed shows its construction site. The effect is left to
    // OnBuildingRevealed, so loading a base does not play it.
    DisplayBuildingVisual(object, !building->Revealed(), /*revealVFX=*/false);
  }
  // On a visit the hall belongs to someone else and must not replace the one in the player's
  // profile. The level is logged after the new hall is set.
  if (!IsVisiting && IsCategory(CategoryRoles().HQ(), building->SubCategory())) {
    Profile().Homebase.HQ = building;
    Engine::Log::Information("Updating HQ to level {0}", PlayerFacts().HQLevel());
  }
  AddBuildingOutlines(object);
  UpdateGrass(object);
  // Called last, when the object is listed and has its instance, visual and outlines.
  building->BuildingLoaded();
}

Engine::Task<> BuildingPlacementComponent::AddHintedBuildings(BuildingRef upgraded) {
  Engine::Log::Information("BUILDING>> This is an upgrade so we're checking hints");
  // Read before the first await, after which the upgraded object may be gone.
  const Engine::Vector2 cell = upgraded->Instance()->GridPosition;
  const auto found = upgraded->Object().GetAllBelow<BuildingHintComponent>(Engine::GameObject::Which::All);
  // Copied as Refs, because objects can be destroyed while a building is created or spawned; such
  // hints are then skipped.
  for (const auto& hint : std::vector<Engine::Ref<BuildingHintComponent>>(found.begin(), found.end())) {
    if (!hint) continue;
    // Each hinted building is created on the cell of the upgraded one, at once and without the
    // basic validation.
    const auto answer = co_await Profile().Construction.CreateBuildingTask(
        Profile().CancellationToken(),
        MetaData().Buildings.GetBuildingBySubCategory(hint->BuildingSubcategory, hint->BuildingLevel), cell,
        hint->Rotation,
        /*instant=*/true, /*instanceID=*/{}, /*ignoreBasicValidation=*/true);
    Engine::Log::Information("{0}", answer.Status);
    if (answer.Status == ResponseStatus::Success) {
      co_await SpawnBuilding(answer.HomebaseItemInstance, /*positionFromData=*/true, /*upgrade=*/false);
    } else {
      // One that fails is logged, and the loop goes on with the next hint.
      Engine::Log::Warning("Error adding building from hint: {0}", answer.Status);
    }
  }
}

void BuildingPlacementComponent::DisplayBuildingVisual(BuildingComponent& building, bool isConstructing,
                                                       bool revealVFX) {
  isConstructing ? building.SwitchToConstructionVisual() : building.SwitchToBuildingVisual(revealVFX);
}

void BuildingPlacementComponent::UpdateGrass(const BuildingComponent& building) {
  const Engine::Box bounds = GameObjectExtentions::GetObjectBBox(building.Object(), /*useCollider=*/false);
  // An object without a visible extent has no area to refresh.
  if (!GameObjectExtentions::IsEmpty(bounds)) TerrainRefreshEvent::Trigger(bounds);
}

void BuildingPlacementComponent::CleanUpGrass() {
  // The list is emptied before the loop, so a second call finds nothing to do. DeleteGrass works
  // the same way but removes the patches for good.
  for (const auto& grass : std::exchange(grassPatched, {})) {
    if (grass) grass->SetActive(true);
  }
}

void BuildingPlacementComponent::DeleteGrass() {
  for (const auto& grass : std::exchange(grassPatched, {})) {
    if (grass) Engine::Destroy(*grass);
  }
}

void BuildingPlacementComponent::DestroyBuilding(BuildingComponent& building) {
  // Asked first, because the object is destroyed further down.
  const bool wasEdited = mode_ == Mode::Edit && currentBuilding_ == &building;
  building.PlayDestroyVFX();
  PlayerHomebase& homebase = Profile().Homebase;
  std::erase(homebase.Buildings, building.Instance());
  // Without a hall, GridProximityReference falls back to the camera's reference place.
  if (homebase.HQ == building.Instance()) homebase.HQ = nullptr;
  Profile().MarkProfileAsChanged();
  RemoveObject(building);
  // If some other building was being placed, that placement runs on.
  if (!wasEdited) return;
  HideHighlight();
  HideGrid();
  Cleanup();
  BuildingScreens().ShowMetaHUD(true);
}

// Accepts previews, pending pieces and standing buildings alike; the lists let go of the object
// before it is destroyed. The profile is not touched, which is why DestroyBuilding clears it
// separately.
void BuildingPlacementComponent::RemoveObject(BuildingComponent& building) {
  std::erase(buildings_, &building);
  inFreeFormStructures_.Remove(building);
  RemoveBuildingOutlines(building);
  RemoveBuildingHighligthOutlines(building);
  // The instance may already point to a newer object, and that link must stay.
  if (BuildingComponent::Of(building.Instance().get()) == &building) building.Instance()->SetBuidlingObject(nullptr);
  Engine::Destroy(building.Object());
}

void BuildingPlacementComponent::RevealBuilding() {
  if (constructingBuilding_) RevealBuilding(constructingBuilding_->Instance());
}

void BuildingPlacementComponent::RevealBuilding(Building buildingInstance) {
  // Cleared whatever the validation says, so a second call without an argument does nothing.
  constructingBuilding_ = nullptr;
  if (Profile().Construction.ValidateRevealBuilding(buildingInstance) != ResponseStatus::Success) return;
  // The visual does not change here; that is the work of OnBuildingRevealed.
  MoreAsync::FireAndForgetTask(
      Profile().Construction.RevealBuildingTask(Profile().CancellationToken(), buildingInstance));
}

void BuildingPlacementComponent::BuildingEventHandler_OnRevealBuilding(Building building) {
  BuildingComponent* object = BuildingComponent::Of(building.get());
  // The building may have no object, or one that stands below another parent; neither concerns
  // this component.
  if (object && object->Object().IsBelow(Object())) OnBuildingRevealed(*object);
}

void BuildingPlacementComponent::OnBuildingRevealed(BuildingComponent& building) {
  building.SwitchToBuildingVisual(/*revealVFX=*/true);
  AddBuildingOutlines(building);
  building.Animate("toReveal");
}

}  // namespace Game
