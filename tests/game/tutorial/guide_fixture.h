/*
 * Puts a logged-in player into a known state and lets a test place encounters on the world map by
 * hand. The constructor and Own write straight into the profile and need no scene, so what they
 * set is there before the home base is loaded. OpenMap loads the base and then switches to the
 * world view. Find works through the map component of that scene: it places a marker, makes an
 * encounter for it in the profile and binds the two.
 */
#pragma once

#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_places.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/tutorial/guide/steps.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/world_map_component.h"
#include "scripted_game.h"

namespace Game {

// The marker for a player with a small hall, a billhook in hand, and with food and water.
class TheGuide : public ScriptedGame {
 protected:
  TheGuide() {
    server_.AllowCheats();
    LogIn();
    Quests().SkipFTUEOnboarding();
    Profile().Homebase.HQ =
        HomebaseItemInstance::Create(*MetaData().Database.GetObjectAs<HomebaseItemData>("Headquarters_2"), {9, 9});
    Profile().Homebase.HQ->SetRevealed(true);
    // The hall in HQ and the one in this list are the same object. The assignment replaces the
    // whole list, so the hall stands alone until Own adds to it.
    Profile().Homebase.Buildings = {Profile().Homebase.HQ};
    const auto billhook = CreateItems(MetaData().GetItemByID("Billhook_01"), 1).front();
    Profile().Inventories.GetPlayerEquippedInventoryWeapons()->TryAdd(billhook);
    // The billhook went into the equipped inventory, which is not one of the two emptied here.
    for (const char* kind : {"Weapon", "Gear"}) {
      Profile().Inventories.GetBackpackByCategory(MetaData().GetExistingCategory(kind))->Empty();
    }
    for (const char* id : {"Food", "Water"})
      Profile().Resources.Currencies.SetQuantity(MetaData().Resources.GetResource(id), 50);
  }
  // Each call adds a building, even for an id that is there already, and the cell is not compared
  // with those of other buildings.
  static Building Own(const char* id, Engine::Vector2 cell) {
    const auto building = HomebaseItemInstance::Create(*MetaData().Database.GetObjectAs<HomebaseItemData>(id), cell);
    building->SetRevealed(true);
    Profile().Homebase.Buildings.push_back(building);
    return building;
  }
  // Dereferences what it finds, so a scene with this component has to be loaded first.
  static HomebaseWorldManagerComponent& Views() { return *Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>(); }
  void OpenMap() {
    // A failed ASSERT leaves only this function, so the calling test still runs on.
    ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
    Await(Views().SwitchToWorld({0, 0, 0}));
    Play("wait 1");
  }
  // The names of places that chance has put there would push others aside.
  void OpenEmptyMap() {
    OpenMap();
    Play("tap BackButton\nwait 1");  // the new season
    WorldMapComponent& map = *Views().WorldMapComponent();
    // Walks a copy, since removing a place can change the list under the loop.
    for (const auto& place : std::vector(Profile().Places.Encounters)) map.RemoveEncounter(place);
  }
  // Easy woods, unless told otherwise beside the base.
  static Encounter FindGrove(std::optional<Engine::Vector3> position = {}) {
    return Find("AlderGrove", /*level=*/1, position);
  }
  static Encounter Find(const char* id, int level, std::optional<Engine::Vector3> position = {}) {
    WorldMapComponent& map = *Views().WorldMapComponent();
    MapMarkers& markers = map.Markers();
    // Without a position the marker stands on the base itself.
    Engine::GameObject& marker =
        markers.Place(id, markers.RandomEncountersParent(), position.value_or(map.Homebase()->Transform.Position()));
    const auto place = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter(id), &marker, "Alderfold",
                                                        /*forceDataID=*/false, level);
    place->IsRevealed = true;
    // The marker has to exist first, because the encounter is created with its address; only then
    // can the marker be bound back to the encounter.
    markers.Bind(marker, place);
    return place;
  }
};

}  // namespace Game
