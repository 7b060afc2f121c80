#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/core/owned_things.h"
#include "game/profile/operations/responses.h"
#include "game/ui/hub/hub_widgets.h"

namespace Engine {
class CanvasGroup;
class Template;
}  // namespace Engine

namespace Game {

class MapEncounterUI;
class MapRegionComponent;
class MapRegionInstance;
class MapWaterIndicator;
class UIManager;
class WaterBar;
class WorldMapComponent;

// The world map's side on the screen: plates over encounters and regions, the price of a travel, and the panel that a
// tap opens. It is a part of every hub, and sleeps in those without a map. The base's HUD shows and hides it.
class MapUIManager final : public Engine::Component, public IWorldMapUi {
 public:
  using Region = std::shared_ptr<MapRegionInstance>;

  Engine::Ref<Game::UIManager> UIManager;
  std::shared_ptr<const Engine::Template> MapEncounterUIPrefab, MapRegionUIPrefab;
  Engine::Ref<Engine::GameObject> MapNodeContainer, MapRegionContainer;
  Engine::Ref<MapWaterIndicator> waterIndicator;
  Engine::Ref<WaterBar> waterBar;
  Engine::Ref<Engine::CanvasGroup> WaterBarGroup;

  void InitMapManager() override;
  void ChangeWorldMap(Game::WorldMapComponent& worldMapComponent);
  Game::WorldMapComponent* WorldMapComponent() const { return map_.Get(); }

  void ShowMap() override;
  void HideMap() override;
  bool MapIsDisplayed() const override { return mapIsDisplayed_; }
  void ShowEncounters() override;
  void HandleRedirection() override;

  void ShowWaterIndicator(int waterCost);
  void ShowWaterIndicator();  // as it was, while a travel is on offer
  void HideWaterIndicator() override;

  void OpenRegionPanel(Region region);
  void openEncounterMenu(Encounter encounter, bool destinationReached);

 private:
  class MapListener;

  void OnLateFrame() override;
  void AddWorldMapListener();
  void ShowPlates(bool shown);
  void CreateRegionPlates();
  void AddEncounterUI(Encounter encounter);
  void RemoveEncounterUI(Encounter encounter);
  MapEncounterUI* FindPlate(const Encounter& encounter);

  void OnTravelDestinationSelected(float travelDistance);
  void OnTravelDestinationConfirmed(ResponseStatus status, float timeToTravel);
  void OnTravelDestinationReached(bool reached);
  Engine::Task<> OpenPlaceReached();
  void AskForPlaceOfBase() const;  // to which the caravan is to move it

  void RedirectToEncounter(const std::string& encounterID);
  void RedirectToRegion(const std::string& regionID);
  void OnRedirectionRegionMovementCompleted();

  Engine::Ref<Game::WorldMapComponent> map_;
  std::shared_ptr<MapListener> listener_;  // the subscriptions to one map end with it
  std::vector<Engine::Ref<MapEncounterUI>> encounterNodeUIList_;
  Region mapRedirectionRegionInstance_;  // whose panel opens when the camera has arrived
  bool mapIsDisplayed_ = false;
};

MapUIManager* FindMapUI();  // that of the hub
MapUIManager& MapUI();

}  // namespace Game
