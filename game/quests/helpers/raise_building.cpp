/*
 * Has the profile create a building, waits for the answer, and then lets the scene's placement
 * component spawn the instance that came back. A refusal is logged and skips the spawn, and a
 * scene without that component skips it silently.
 */
#include "game/quests/helpers/raise_building.h"

#include "engine/scene/scene.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/player_profile_component.h"

namespace Game {

// The record must not be null and must outlive the task, since a refusal reads its ID after the
// wait.
Engine::Task<Building> RaiseBuilding(const HomebaseItemData* record, Engine::Vector2 cell, int rotation,
                                     bool ignoreBasicValidation) {
  const auto response =
      co_await Profile().Construction.CreateBuildingTask(Profile().CancellationToken(), record, cell, rotation,
                                                         /*instant=*/true, {}, ignoreBasicValidation);
  if (response.Status != ResponseStatus::Success) {
    Engine::Log::Warning("The building {0} was refused: {1}", record->ID(), response.Status);
  } else if (auto* placement = Engine::Scenes::FindFirst<BuildingPlacementComponent>()) {
    co_await placement->SpawnBuilding(response.HomebaseItemInstance, /*positionFromData=*/true, /*upgrade=*/false);
  }
  co_return response.HomebaseItemInstance;
}

}  // namespace Game
