/*
 * Gives tests a player with a headquarters, and short ways to stock his profile, move the clock,
 * load the base and point at things in it. The constructor fills the profile only; the scene comes
 * with ComeHome. PanelOf and Point for a building look into that scene, so they come after it.
 */
#pragma once

#include "engine/render/cameras/camera.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/homebase/buildings/building_component.h"
#include "game/homebase/placement/base_building_placement.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/hud/base/base_in_view.h"
#include "game/hud/base/meta_hud.h"
#include "game/hud/buildings/building_ui.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/ui/hub/ui_manager.h"
#include "scripted_game.h"

namespace Game {

// The real scene of the base, for a player who has his headquarters and no quest that leads him.
class AtHome : public ScriptedGame {
 protected:
  AtHome() {
    LogIn();
    Quests().SkipFTUEOnboarding();
    Own("Headquarters_1", {9, 9});
  }

  // Finished and revealed; before the player has come home.
  static Building Own(const std::string& id, Engine::Vector2 cell) {
    const Building building =
        HomebaseItemInstance::Create(*MetaData().Database.GetObjectAs<HomebaseItemData>(id), cell);
    Profile().Homebase.Buildings.push_back(building);
    // The first building owned while there is no headquarters becomes it, whatever its id. A test
    // that wants another one clears HQ and owns the new one before the rest.
    if (!Profile().Homebase.HQ) Profile().Homebase.HQ = building;
    Profile().Construction.ApplyRevealBuilding(building);
    return building;
  }
  void ComeHome() {
    Await(SceneChanger().LoadHomeBase(/*force=*/true));
    // BuildButton belongs to the base's view, so this fits only a load that ends at the base and
    // not on the map.
    Play("wait for BuildButton\nwait 1");
  }

  static void Give(const std::string& id, int quantity) {
    Profile().Stock.TryAddItemIntoBackpackAndStash(MetaData().Resources.GetResource(id), quantity);
  }
  static int Owned(const std::string& id) { return Profile().Resources.GetQuantityByItemID(id); }
  static void PassMinutes(int minutes) {
    // The clock takes a moment and not a span, hence the sum.
    ServerClock::SkipServerTime(ServerClock::GetServerTime() + std::chrono::minutes(minutes));
  }
  static Building First(std::string_view trade) { return Profile().Homebase.GetFirstFacilityOfSubCategory(trade); }
  static BuildingUI& PanelOf(const Building& building) {
    // A cast to a reference throws for a panel of another kind instead of giving null.
    return dynamic_cast<BuildingUI&>(*BaseHud().BuildingUIOf(*building));
  }

  // As scripts name them.
  static std::string Point(Engine::Vector3 inWorld) {
    const Engine::Vector3 seen = Engine::Camera::Main()->WorldToScreen(inWorld);
    // Scripts count y from the top of 720, and fractions are cut off: a point seen at 400.7 and
    // 500.2 becomes "400,219".
    return Engine::Format("{0},{1}", static_cast<int>(seen.x), static_cast<int>(720 - seen.y));
  }
  static std::string Point(const Building& building) {
    // The product keeps x and z and leaves a tenth of the height: (8, 3, 16) becomes (8, 0.3, 16),
    // so the tap goes to the foot of the building and not to where its panel floats.
    return Point(BuildingComponent::Of(building.get())->TopUIPlacement()->Transform.Position() *
                 Engine::Vector3(1, 0.1f, 1));
  }
};

}  // namespace Game
