/*
 * Joins the world map to the hub's screen: map events arrive through one listener object and
 * become plates, panels, the water indicator and changes of the water bar. AddWorldMapListener
 * makes these subscriptions anew for each map and then has the markers announced. A travel passes
 * through three handlers: selection shows the cost, confirmation takes it from the bar, and
 * arrival refreshes the bar and may open the panel of the place. ShowMap and HideMap set
 * mapIsDisplayed_, which the water bar, the bird view and late panels consult.
 */
#include "game/screens/map/map_ui_manager.h"

#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas.h"
#include "engine/ui/canvas/canvas_group.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/services.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/input/input_manager_component.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/presentation/sound/sound_ui_data.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/screens/map/map_explore_menu.h"
#include "game/screens/map/map_plates.h"
#include "game/screens/map/map_unlock_menu.h"
#include "game/screens/map/map_water_indicator.h"
#include "game/screens/map/water_bar.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/hub/unasked_screens.h"
#include "game/ui/navigation/redirection_manager.h"
#include "game/ui/toasts/notification_manager.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

// Holds nothing, for only its lifetime matters: subscriptions are tied to it, and replacing it
// ends them.
class MapUIManager::MapListener final : public Engine::Referable {};

MapUIManager* FindMapUI() {
  const Game::UIManager* hub = Game::FindHub();
  return hub ? dynamic_cast<MapUIManager*>(hub->MapUIManager.Get()) : nullptr;
}

MapUIManager& MapUI() {
  return Existing(FindMapUI());
}

void MapUIManager::InitMapManager() {
  HideMap();
  map_ = Engine::Scenes::FindFirst<Game::WorldMapComponent>(Engine::GameObject::Which::All);
  AddWorldMapListener();
}

void MapUIManager::ChangeWorldMap(Game::WorldMapComponent& worldMapComponent) {
  map_ = worldMapComponent;
  AddWorldMapListener();
}

// Plates let touches through, so that the globe can be turned and the markers behind them be tapped.
template <class Plate>
static const Plate* FindPlateAt(Engine::Vector2 screenPoint, const Engine::GameObject& container) {
  // Where plates overlap, the first in the container's order wins. One at half opacity or less
  // doesn't count.
  for (const Plate* plate : container.GetAllBelow<Plate>()) {
    if (plate->Group->Alpha > 0.5f && plate->Plate->ContainsScreenPoint(screenPoint)) return plate;
  }
  return nullptr;
}

void MapUIManager::AddWorldMapListener() {
  // The old listener goes before anything is subscribed again, so a change of map doesn't leave
  // events handled twice.
  listener_ = std::make_shared<MapListener>();
  MapListener& ear = *listener_;
  using Map = Game::WorldMapComponent;
  Map::WorldMapChanged().Subscribe(ear, [this](Map& map) { ChangeWorldMap(map); });
  if (auto* views = Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>()) {
    views->SwitchToWorldEnd.Subscribe(ear, [this] { HandleRedirection(); });
  }
  // The subscriptions above are made even without a map, so that one which appears later can still
  // be taken over through WorldMapChanged.
  if (!map_) return;

  if (InputManagerComponent* input = FindWorldInput()) {
    // The tap only leaves names for the map to use. Both are written at each tap, with null where
    // no plate was hit, so an earlier hit doesn't linger.
    input->OnTouchTap.Subscribe(ear, [this](const TouchInfo& touch) {
      const auto* place = FindPlateAt<MapEncounterUI>(touch.CurrentPosition, *MapNodeContainer);
      map_->EncounterNamedUnderTap = place ? place->EncounterComponent() : nullptr;
      const auto* region = FindPlateAt<MapRegionUI>(touch.CurrentPosition, *MapRegionContainer);
      map_->RegionNamedUnderTap = region ? region->RegionComponent() : nullptr;
    });
  }
  Map::EncounterFound().Subscribe(ear, [this](Encounter encounter) { AddEncounterUI(std::move(encounter)); });
  Map::EncounterRemoved().Subscribe(ear, [this](Encounter encounter) { RemoveEncounterUI(std::move(encounter)); });
  map_->EncounterSelected.Subscribe(ear, [this](Encounter encounter, bool, bool playSFX) {
    if (playSFX) PlayUISound(SoundUIData::SELECT_ENCOUNTER_SND);
    openEncounterMenu(std::move(encounter), /*destinationReached=*/false);
  });
  map_->RegionSelected.Subscribe(ear, [this](Region region) { OpenRegionPanel(std::move(region)); });
  // A click on the map calls off a region redirection whose camera movement hasn't ended yet.
  map_->WorldMapClick.Subscribe(ear, [this] { mapRedirectionRegionInstance_ = nullptr; });
  map_->PathReset.Subscribe(ear, [this] {
    HideWaterIndicator();
    waterBar->Setup(0, 1, /*instantFill=*/true);
  });
  map_->BaseRefused.Subscribe(ear, [this] { AskForPlaceOfBase(); });
  map_->TravelDestinationSelected.Subscribe(
      ear, [this](MapRegionComponent*, float distance) { OnTravelDestinationSelected(distance); });
  map_->TravelDestinationConfirmed.Subscribe(
      ear, [this](ResponseStatus status, float seconds) { OnTravelDestinationConfirmed(status, seconds); });
  map_->TravelDestinationReached.Subscribe(ear, [this](bool reached) { OnTravelDestinationReached(reached); });
  if (WorldCameraComponent* camera = map_->WorldCamera()) {
    // Leaving the bird view brings the plates back only while the map is displayed; otherwise they
    // would appear over the base.
    camera->OnBirdViewActive.Subscribe(ear, [this](bool active) { ShowPlates(mapIsDisplayed_ && !active); });
    camera->UpdateMovementComplete.Subscribe(ear, [this] { OnRedirectionRegionMovementCompleted(); });
  }
  // This comes last, when the subscribers are in place, so that what is announced here reaches
  // them. A marker announced again finds its plate through FindPlate and gets no second one.
  map_->Markers().AnnounceAll();
}

void MapUIManager::ShowMap() {
  mapIsDisplayed_ = true;
  // A redirection may have asked for a travel before the map came into sight.
  if (map_ && map_->Travel().HasOffer()) {
    OnTravelDestinationSelected(map_->TravelDistance());
  } else {
    HideWaterIndicator();
  }
  // Region plates are made at the first showing and then kept. If no region qualified, the
  // container is still empty and the next showing tries again.
  if (MapRegionContainer->Children().empty()) CreateRegionPlates();
  ShowPlates(true);
  if (map_ && map_->CaravanMode()) AskForPlaceOfBase();
}

// It lies below the menus, but goes and comes with the HUD that they cover.
void MapUIManager::OnLateFrame() {
  const Menu* hud = UIManager->MenuStack->Bottom();
  // The bottom menu of the stack is taken for the HUD, and a disabled canvas means that it is
  // covered. With no menu or no canvas the bar counts as uncovered.
  const bool isCovered = hud && hud->MenuCanvas && !hud->MenuCanvas->IsEnabled();
  WaterBarGroup->Alpha = mapIsDisplayed_ && !isCovered ? 1 : 0;
}

void MapUIManager::AskForPlaceOfBase() const {
  UIManager->notificationManager->addNotificationMessage(LocalizationManager::Localize("UI_Txt_ChoosePlaceOfBase"));
}

void MapUIManager::HideMap() {
  mapIsDisplayed_ = false;
  HideWaterIndicator();
  ShowPlates(false);
}

void MapUIManager::ShowPlates(bool shown) {
  MapNodeContainer->SetActive(shown);
  MapRegionContainer->SetActive(shown);
}

void MapUIManager::ShowEncounters() {
  if (map_) map_->SetActiveEncounters(true, /*exceptHomebase=*/false);
}

void MapUIManager::CreateRegionPlates() {
  for (const Region& region : Profile().Map.Regions) {
    // MapRegionUI::Setup dereferences the record and the region object without a check, so regions
    // that lack either are passed over here.
    if (!region->RegionObject || !region->RegionObject->UIPlacement || !region->Data()) continue;
    Engine::Instantiate(*MapRegionUIPrefab, MapRegionContainer.Get()).Get<MapRegionUI>()->Setup(region);
  }
}

// Plates destroy themselves when their marker goes.
MapEncounterUI* MapUIManager::FindPlate(const Encounter& encounter) {
  // References to destroyed plates are dropped first, so the loop can dereference each one that is
  // left.
  std::erase(encounterNodeUIList_, nullptr);
  for (const auto& plate : encounterNodeUIList_) {
    if (plate->EncounterInstance() == encounter) return plate.Get();
  }
  return nullptr;
}

void MapUIManager::AddEncounterUI(Encounter encounter) {
  if (!encounter) return;
  MapEncounterUI* plate = FindPlate(encounter);
  if (!plate) {
    plate = Engine::Instantiate(*MapEncounterUIPrefab, MapNodeContainer.Get()).Get<MapEncounterUI>();
    encounterNodeUIList_.emplace_back(plate);
  }
  // This runs for a plate that was found as well, which binds it to the marker the encounter has
  // now.
  plate->Setup(std::move(encounter));
}

void MapUIManager::RemoveEncounterUI(Encounter encounter) {
  MapEncounterUI* plate = FindPlate(encounter);
  if (!plate) return;
  std::erase(encounterNodeUIList_, Engine::Ref(plate));
  Engine::Destroy(plate->Object());
}

void MapUIManager::openEncounterMenu(Encounter encounter, bool destinationReached) {
  // An open explore panel takes the new encounter in place. Another map panel is closed first, so
  // that the new one doesn't pile up on it. OpenRegionPanel goes the same way with its own menu.
  if (auto* open = dynamic_cast<MapExploreMenu*>(MapPanelMenu::OnTop())) return open->Setup(std::move(encounter));
  MapPanelMenu::CloseTop();
  Menus().Push(MenuAddresses::MapExploreMenu, EncounterPanelPushParam{std::move(encounter), destinationReached});
}

void MapUIManager::OpenRegionPanel(Region region) {
  PlayUISound(SoundUIData::SELECT_ENCOUNTER_SND);
  HideWaterIndicator();
  if (auto* open = dynamic_cast<MapUnlockMenu*>(MapPanelMenu::OnTop())) return open->Setup(std::move(region));
  MapPanelMenu::CloseTop();
  Menus().Push(MenuAddresses::MapUnlockMenu, std::move(region));
}

void MapUIManager::OnTravelDestinationSelected(float travelDistance) {
  if (map_->ReturningToBase()) return;
  if (!map_->SelectedEncounter) PlayUISound(SoundUIData::BUTTON_CLICK_SND);  // a marker has a sound of its own
  // The order counts: the bar is set up afresh, then takes the cost for this distance, and only
  // then is RealWaterCost read for the indicator.
  waterBar->Setup(0, 1, /*instantFill=*/true);
  if (map_->Travel().CostsWater()) waterBar->ShowCostFromDistance(travelDistance);
  ShowWaterIndicator(waterBar->RealWaterCost());
}

void MapUIManager::ShowWaterIndicator(int waterCost) {
  if (!map_ || map_->ReturningToBase()) return HideWaterIndicator();
  const Encounter selected = map_->SelectedEncounter ? map_->SelectedEncounter->Instance() : nullptr;
  if (UIManager->TutorialManager) {
    UIManager->TutorialManager->ChangeCategoryRestriction(selected ? selected->EncounterID() : "");
  }
  waterIndicator->Object().SetActive(true);
  waterIndicator->SetPositionOnEncounter(selected != nullptr);
  // Only a cost above the water in the bar is over capacity: with 30 in the bar, a cost of 30
  // still passes and 31 doesn't.
  waterIndicator->Setup(*map_, waterCost, /*isOverCapacity=*/waterCost > waterBar->CurWater());
}

void MapUIManager::ShowWaterIndicator() {
  if (map_ && map_->Travel().HasOffer()) waterIndicator->Object().SetActive(true);
}

void MapUIManager::HideWaterIndicator() {
  waterIndicator->Object().SetActive(false);
}

void MapUIManager::OnTravelDestinationConfirmed(ResponseStatus status, float timeToTravel) {
  HideWaterIndicator();
  // Close pops the top of the stack, so it has to come before the popup is pushed. The panel
  // closes after a refusal too.
  if (auto* open = dynamic_cast<MapExploreMenu*>(MapPanelMenu::OnTop())) open->Close();
  // Each status other than Success ends here, and the bar keeps its water.
  if (status != ResponseStatus::Success) return Menus().Push(MenuAddresses::NotEnoughWaterPopup);
  waterBar->TravelDuration = timeToTravel;
  // With 80 in the bar and a shown cost of 30, the bar goes to 50. The cost is the one put on it
  // when the goal was selected.
  waterBar->SetCurWater(waterBar->CurWater() - waterBar->ShownCost());
}

void MapUIManager::OnTravelDestinationReached(bool reached) {
  waterBar->RefreshBar(/*showAnimation=*/!reached);
  if (reached && map_->ClickedEncounter) MoreAsync::FireAndForgetTask(OpenPlaceReached());
}

Engine::Task<> MapUIManager::OpenPlaceReached() {
  // With a map panel already on top there is no wait, as that panel is refilled or replaced.
  // Otherwise the new one waits for its turn among the unasked screens.
  if (!MapPanelMenu::OnTop()) co_await TurnOf(Unasked::PlaceReached);
  // Checked after the wait, during which the map may have been hidden or the clicked encounter
  // dropped.
  if (mapIsDisplayed_ && map_->ClickedEncounter) {
    openEncounterMenu(map_->ClickedEncounter->Instance(), /*destinationReached=*/true);
  }
}

void MapUIManager::HandleRedirection() {
  PendingRedirections& pending = RedirectionManager::Pending();
  // The exchange empties the string as it is read, so a redirection is carried out once. An
  // encounter goes first, and a region that is pending beside it stays for the next call.
  if (!pending.MapRedirectionString.empty()) {
    RedirectToEncounter(std::exchange(pending.MapRedirectionString, {}));
  } else if (!pending.MapRegionRedirectionString.empty()) {
    RedirectToRegion(std::exchange(pending.MapRegionRedirectionString, {}));
  }
  if (map_ && map_->WorldCamera()) map_->WorldCamera()->DispatchMove();
}

// As a tap on its marker does: the camera glides there, the way is offered and the panel opens.
void MapUIManager::RedirectToEncounter(const std::string& encounterID) {
  if (!map_ || map_->Travel().IsTraveling()) return;
  // Asking for a marker here is what allows the dereference below. If nothing matches, nothing
  // happens; if several do, the first is chosen.
  const auto found = EncountersWhere([&](const EncounterInstance& encounter) {
    return encounter.EncounterID() == encounterID && MarkerOf(encounter) && !encounter.IsCompleted();
  });
  if (!found.empty()) map_->ChooseEncounter(*MarkerOf(*found.front()));
}

void MapUIManager::RedirectToRegion(const std::string& regionID) {
  const MapRegionComponent* region = map_ ? map_->FindRegion(regionID) : nullptr;
  if (!region || !region->Instance() || !map_->WorldCamera()) return;
  // Stored before the camera is sent off, so that the handler finds the region however soon the
  // movement completes.
  mapRedirectionRegionInstance_ = region->Instance();
  map_->WorldCamera()->MoveToPositionToLookAt(region->Object().Transform.Position());
}

void MapUIManager::OnRedirectionRegionMovementCompleted() {
  // Other camera movements raise the same event, so the field is emptied as it is read; the panel
  // opens once, and a movement without a redirection opens none.
  if (Region region = std::exchange(mapRedirectionRegionInstance_, nullptr)) OpenRegionPanel(std::move(region));
}

}  // namespace Game
