#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <tuple>

#include "engine/base/find.h"
#include "engine/base/game_static.h"
#include "engine/device/screen.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/scroll_view.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/homebase/buildings/building_component.h"
#include "game/homebase/camera/homebase_camera_component.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/homebase/scene/homebase_component.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/hud/base/base_in_view.h"
#include "game/hud/buildings/building_ui.h"
#include "game/items/currency_items.h"
#include "game/items/inventories/inventory_base.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/screens/items/grids/chest_ui_inventory.h"
#include "game/screens/items/menus/backpack_menu.h"
#include "game/screens/map/map_plates.h"
#include "game/tutorial/guide/outfit.h"
#include "game/tutorial/guide/recent_places.h"
#include "game/tutorial/guide/ways.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/popups/generic_popup.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/encounters/encounter_generator.h"
#include "game/worldmap/regions/map_region_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game::Ways {
namespace {

constexpr float markerHeight = 1;
constexpr const char* travelButton = "ConfirmTravelButton";

// Also while he is at home.
WorldMapComponent* LoadedMap() {
  const auto* views = Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>();
  return views ? views->WorldMapComponent() : nullptr;
}

WorldMapComponent* ShownMap() {
  return Profile().Map.IsInWorldMap ? LoadedMap() : nullptr;
}

bool IsOnHisWay(const WorldMapComponent& map) {
  return map.ReturningToBase() || map.Travel().IsTraveling();
}

Waypoint OnMap(Engine::GameObject* object) {
  return Waypoint::Over(object, markerHeight);
}

// The name of a place that hangs over a point of the map: a tap there would choose that place. Names beyond the horizon
// are faded out.
MapEncounterUI* NameOver(const Engine::GameObject& point) {
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!camera) return nullptr;
  const Engine::Vector3 up = point.Transform.Rotation() * Engine::up;
  const Engine::Vector2 onScreen(camera->WorldToScreen(point.Transform.Position() + up * markerHeight));
  return Engine::FirstOrNone(Engine::Scenes::FindAll<MapEncounterUI>(), [onScreen](const MapEncounterUI* name) {
    return name->IsActive() && name->Group->Alpha > 0.5f && name->Plate->ContainsScreenPoint(onScreen);
  });
}

// Beside the HUD's buttons and panels, where the view doesn't have to turn to it.
bool IsInClearView(const Engine::Camera& camera, Engine::Vector3 position) {
  const Engine::Rect clearOfTheHud{{0.27f, 0.25f}, {0.68f, 0.78f}};
  return clearOfTheHud.Contains(Engine::Vector2(camera.WorldToScreen(position)) / Engine::Screen::Size());
}

// Free points that he has been shown in vain, until he comes to the map anew: which names are in the way changes with
// the view, and the marker would turn it to and fro.
Engine::GameStatic<std::vector<Engine::Ref<Engine::GameObject>>> coveredPoints;

bool IsCovered(Engine::GameObject& point) {
  if (!Profile().Map.IsInWorldMap) {
    coveredPoints->clear();
    return false;
  }
  if (std::ranges::count(*coveredPoints, &point, &Engine::Ref<Engine::GameObject>::Get) > 0) return true;
  const Engine::Camera* camera = Engine::Camera::Main();
  const bool isCovered = camera && IsInClearView(*camera, point.Transform.Position()) && NameOver(point);
  if (isCovered) coveredPoints->emplace_back(point);
  return isCovered;
}

// Where the name of another place is in the way, its own is as good. Names beyond the edge of the screen say nothing.
Waypoint OnPlace(const Encounter& place) {
  Engine::GameObject* marker = place->UIPlacement.Get();
  const Engine::Camera* camera = Engine::Camera::Main();
  const bool isInView = marker && camera && IsInClearView(*camera, marker->Transform.Position());
  const MapEncounterUI* over = isInView ? NameOver(*marker) : nullptr;
  if (!over || over->EncounterInstance() == place) return OnMap(marker);
  const MapEncounterUI* own =
      Engine::FirstOrNone(Engine::Scenes::FindAll<MapEncounterUI>(), [&place](const MapEncounterUI* name) {
        return name->EncounterInstance() == place && name->IsActive() && name->Group->Alpha > 0.5f;
      });
  return own ? Waypoint::Over(&own->Plate->Object(), 0) : OnMap(marker);
}

bool Fulfils(const LevelWish& wish, const std::string& regionID, const ResourceList& loots) {
  return (wish.RegionID.empty() || wish.RegionID == regionID) && (!wish.Resource || loots.Contains(wish.Resource));
}

bool HasWaterFor(float distance) {
  return Profile().Resources.HasEnoughResources(MetaData().WorldMap.GetTravelCost(distance));
}

float DistanceTo(const EncounterInstance& place) {
  return glm::distance(place.EncounterPosition, Profile().Map.WorldMapPosition);
}

// A quest leads to the fixed ones first, but without water he can't go and look for others. Its own place waits for him
// until it is over. Bosses and neighbours are fixed too, and have nothing to gather.
bool IsOpenAnyway(const EncounterInstance& encounter) {
  const bool hasMaterials = encounter.IsOfType(EncounterType::normal) || encounter.IsOfType(EncounterType::outpost);
  const bool hasBeenThere = encounter.CompletedOn > Engine::DateTime();
  if (encounter.IsGeneratedAs(EncounterGenerationType::questEncounter)) return hasMaterials && hasBeenThere;
  return hasMaterials && encounter.IsGeneratedAs(EncounterGenerationType::fixedEncounter) &&
         (hasBeenThere || WaterMissingForAJourney() > 0);
}

// In a level there is no map to show it.
bool CanBePlayedFor(const Encounter& place, const LevelWish& wish) {
  const EncounterInstance& encounter = *place;
  const bool isOnMap = encounter.UIPlacement || IsInLevel();
  if (!isOnMap || !encounter.Data() || !encounter.IsRevealed || !IsOpen(place)) return false;
  if (!encounter.IsGeneratedAs(EncounterGenerationType::randomEncounter) && !IsOpenAnyway(encounter)) return false;
  if (encounter.Level < wish.LeastLevel || encounter.Level > wish.MostLevel) return false;
  if (encounter.EncounterID() == wish.OtherThan) return false;
  return Fulfils(wish, encounter.RegionID, encounter.Data()->PotentialLoots());
}

// A tap would choose what stands there.
bool IsTaken(const PointOfInterest& point) {
  return std::ranges::any_of(Profile().Places.Encounters, [&](const auto& encounter) {
    return encounter->UIPlacement && glm::distance(encounter->EncounterPosition, point.Position()) < 1;
  });
}

// What is near enough is entered without a journey.
Waypoint ToSetOff(const WorldMapComponent& map) {
  if (!map.Travel().HasOffer() || !map.Travel().CostsWater()) return {};
  return map.Travel().CanBePaid() ? Waypoint::AtControl(travelButton) : Home().Or(OutOfMenu());
}

}  // namespace

int WaterMissingForAJourney() {
  CategoryData* water = CategoryRoles().WaterCurrency();
  return PlayerFacts().GetStorageCapacity(water) / 8 - Profile().Resources.GetCurrencyAmountBySubCategory(water);
}

bool HasRoomFor(const IInventoryItem& item) {
  CategoryData* kind = item.SubCategory();
  if (IsSoftCurrency(item)) {
    return Profile().Resources.GetCurrencyAmountBySubCategory(kind) < PlayerFacts().GetStorageCapacity(kind);
  }
  return !Profile().Inventories.IsBackpackFull(item);
}

// Nobody is led away from a chest that he has just opened, unless he can't carry more.
static Waypoint ToTakeLoot(const Menu& menu) {
  const auto* backpack = dynamic_cast<const BackpackMenu*>(&menu);
  const auto* chest = backpack ? backpack->LootInventory.Get() : nullptr;
  if (!chest || !chest->Inventory) return {};
  const auto fits = [](const auto& item) { return HasRoomFor(*item); };
  return std::ranges::any_of(chest->Inventory->GetAllItems(), fits)
             ? Waypoint::AtControl(menu.MenuName + "_CollectAllButton")
             : Waypoint();
}

Waypoint OutOfMenu() {
  const Menu* top = Menus().Top();
  if (!top) return {};
  if (const auto* popup = dynamic_cast<const GenericPopup*>(top); popup && popup->NeedsNoMarker()) return {};
  if (const Waypoint toLoot = ToTakeLoot(*top)) return toLoot;
  return Waypoint::AtControl("SeasonEndMenu_ClaimButton")  // what he has earned is taken first
      .Or(Waypoint::AtControl("SeasonStartMenu_StartSeasonButton"))
      .Or(Waypoint::AtControl(top->MenuName + "_CloseButton"))
      .Or(Waypoint::AtControl(top->MenuName + "_BackButton"));
}

Engine::GameObject* Himself() {
  if (WorldMapComponent* map = ShownMap()) return &map->PlayerObject();
  CharacterComponent* player = FindMainCharacter();
  return player ? &player->Object() : nullptr;
}

static bool IsPlacingABuilding() {
  return std::ranges::any_of(Engine::Scenes::FindAll<BuildingPlacementComponent>(),
                             [](const BuildingPlacementComponent* base) { return base->SelectionMode(); });
}

// The building over which a control hangs.
static Engine::GameObject* BuildingBelow(const Waypoint& next) {
  const BuildingUI* panel = next.Object->GetAbove<BuildingUI>();
  BuildingComponent* building = panel ? BuildingComponent::Of(panel->BuildingInstance().get()) : nullptr;
  return building ? &building->Object() : nullptr;
}

// Of the base or the map, what he has to see for it. None for a control that stays where it is, and for a name on the
// map.
static Engine::GameObject* SceneryOf(const Waypoint& next) {
  if (Engine::GameObject* building = BuildingBelow(next)) return building;
  WorldMapComponent* map = ShownMap();
  if (map && next.Control == travelButton) return &map->Travel().TravelEndPointObject();
  const bool isInWorld = next.Control.empty() && !next.Object->Get<Engine::RectTransform>();
  return isInWorld ? next.Object.Get() : nullptr;
}

// The camera keeps to who walks about his base.
Waypoint ToViewFromAbove(const Waypoint& next) {
  const HomebaseComponent* base = FindHomebase();
  const Engine::Camera* camera = Engine::Camera::Main();
  const bool walks = base && !base->TycoonCameraActive && camera;
  const Engine::GameObject* scenery = walks && next ? SceneryOf(next) : nullptr;
  if (!scenery || IsInClearView(*camera, scenery->Transform.Position())) return {};
  return Waypoint::AtControl("MetaHud_ExploreButton");
}

bool BringIntoView(const Waypoint& next) {
  if (auto* list = next.Object->GetAbove<Engine::ScrollView>()) {
    return list->BringIntoView(Engine::RectTransform::Of(*next.Object));
  }
  if (IsInLevel()) return true;
  if (IsPlacingABuilding()) return true;  // it would leave the screen, with the buttons that end its placing
  const auto* views = Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>();
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!views || !camera) return false;
  Engine::GameObject* scenery = SceneryOf(next);
  if (!scenery) return true;
  const Engine::Vector3 place = scenery->Transform.Position();
  if (IsInClearView(*camera, place)) return true;
  ShownMap() ? views->WorldCameraComponent()->MoveToPositionToLookAt(place)
             : views->homebaseCamera->MoveToBuilding(*scenery);
  return false;
}

bool IsOnTheRoad() {
  const WorldMapComponent* map = ShownMap();
  return map && IsOnHisWay(*map);
}

bool IsAtRestOnMap() {
  const WorldMapComponent* map = ShownMap();
  return map && !IsOnHisWay(*map);
}

// Whoever was called to a fight has quests of his own elsewhere.
static Waypoint OutOfFinishedLevel() {
  return IsFightingBesideFriends() ? Waypoint() : OutOfLevel();
}

Waypoint Home() {
  if (IsInLevel()) return OutOfFinishedLevel();
  return IsAtRestOnMap() ? Waypoint::AtControl("MetaHud_HomeButton") : Waypoint();
}

Waypoint ToMap() {
  if (IsInLevel()) return OutOfFinishedLevel();
  return ShownMap() ? Waypoint() : Waypoint::AtControl("MetaHud_MapButton");
}

Waypoint Into(const Encounter& encounter) {
  if (!encounter || (IsInLevel() && Profile().Outing.EncounterID() == encounter->EncounterID())) return {};
  const WorldMapComponent* map = ShownMap();
  if (!map) return ToMap();
  if (IsOnHisWay(*map)) return {};
  const auto isIt = [&](const Engine::Ref<EncounterComponent>& marker) {
    return marker && marker->Instance() == encounter;
  };
  const Waypoint marker = OnPlace(encounter);
  if (!isIt(map->SelectedEncounter) && !isIt(map->ClickedEncounter)) return marker;
  const bool isTooFar = Profile().Outing.EntryTo(encounter) == ResponseStatus::OutOfRange;
  const Waypoint entry = Waypoint::AtControl("ExploreButton").Or(Waypoint::AtControl("VisitButton"));  // an outpost's
  return (isTooFar ? ToSetOff(*map) : entry).Or(marker);
}

bool IsOpen(const Encounter& place) {
  const ResponseStatus entry = Profile().Outing.EntryTo(place);
  return entry == ResponseStatus::Success || entry == ResponseStatus::NotEnoughResources ||
         entry == ResponseStatus::OutOfRange;
}

bool IsNearby(const EncounterInstance& place) {
  return DistanceTo(place) <= MetaData().WorldMap.WorldMapTravelData->VisibilityRadius();
}

bool IsWithinReach(const EncounterInstance& place) {
  return IsNearby(place) || HasWaterFor(DistanceTo(place));
}

bool IsChosen(const EncounterInstance& place) {
  const WorldMapComponent* map = ShownMap();
  return map && map->SelectedEncounter && map->SelectedEncounter->Instance().get() == &place;
}

// Whoever holds an outpost is many.
static int DifficultyOf(const EncounterInstance& place) {
  return place.Level + (place.IsOfType(EncounterType::outpost) ? 1 : 0);
}

// The one that the player has chosen himself, if that will do. Else the nearest that isn't above his hall's level less
// one, or what he can face. Where he has just been seems farther, also by a day for who still stands there, and so does
// an easier one, where there is less to be found.
Encounter PlaceWith(const LevelWish& wish) {
  const float day = MetaData().WorldMap.WorldMapTravelData->DayDistanceValue();
  const int suitable = std::clamp(PlayerFacts().HQLevel() - 1, 1, std::max(1, Outfit::LevelHeCanFace()));
  const auto reluctance = [suitable, day](const EncounterInstance& place) {
    const int excess = DifficultyOf(place) - suitable;
    return std::tuple(
        !Profile().Resources.HasEnoughResources(place.GetExplorationCost()), !IsWithinReach(place), std::max(0, excess),
        std::ldexp(day + DistanceTo(place), 2 * (RecentPlaces::VisitsTo(place.EncounterID()) + std::abs(excess))));
  };
  Encounter best;
  for (const auto& place : Profile().Places.Encounters) {
    if (!CanBePlayedFor(place, wish)) continue;
    if (IsChosen(*place) && Profile().Resources.HasEnoughResources(place->GetExplorationCost())) return place;
    if (!best || reluctance(*place) < reluctance(*best)) best = place;
  }
  return best;
}

// Encounters turn up along the road, so it is the nearest free point that is a day's walk away. Where names cover them
// all, a tap there offers the way to one of those places, which is as good a road.
static Engine::GameObject* FreePointFor(const LevelWish& wish, const WorldMapComponent& map) {
  const float day = MetaData().WorldMap.WorldMapTravelData->DayDistanceValue();
  Engine::GameObject* goal = nullptr;
  std::pair least{true, std::numeric_limits<float>::max()};
  for (const PointOfInterest& point : map.AvailablePOI()) {
    const MapRegionComponent& region = *point.Region;
    if (!region.IsUnlocked() || EncounterGenerator::IsFull(region) || IsTaken(point)) continue;
    if (!Fulfils(wish, region.RegionID(), region.Data()->PotentialLoots())) continue;
    const float distance = glm::distance(point.Position(), Profile().Map.WorldMapPosition);
    if (distance < day || std::pair(false, distance) >= least) continue;
    const std::pair reluctance(IsCovered(*point.Point), distance);
    if (reluctance >= least) continue;
    goal = point.Point.Get();
    least = reluctance;
  }
  return goal;
}

bool HasRoomForNewPlace(const LevelWish& wish) {
  const WorldMapComponent* map = LoadedMap();
  return !map || FreePointFor(wish, *map);
}

Waypoint ToLookFor(const LevelWish& wish) {
  const WorldMapComponent* map = ShownMap();
  if (!map) return ToMap();
  return IsOnHisWay(*map) ? Waypoint() : ToSetOff(*map).Or(OnMap(FreePointFor(wish, *map)));
}

// By the point below its label, or that itself where the name of a place is in the way.
Waypoint ToUnlock(const MapRegionInstance& region) {
  if (!ShownMap()) return ToMap();
  Engine::GameObject* point = region.RegionObject ? region.RegionObject->UIPlacement.Get() : nullptr;
  const Engine::Camera* camera = Engine::Camera::Main();
  const bool isInView = point && camera && IsInClearView(*camera, point->Transform.Position());
  const MapRegionUI* label = isInView && NameOver(*point)
                                 ? Engine::FirstOrNone(Engine::Scenes::FindAll<MapRegionUI>(),
                                                       region.RegionObject.Get(), &MapRegionUI::RegionComponent)
                                 : nullptr;
  return Waypoint::AtControl("MapUnlockMenu_StartButton")
      .Or(label ? Waypoint::Over(&label->Plate->Object(), 0) : OnMap(point));
}

}  // namespace Game::Ways
