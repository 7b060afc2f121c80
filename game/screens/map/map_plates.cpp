/*
 * Fills the plates that hang over encounters and regions, and fades them with the globe. Setup
 * binds a plate to its object and subscribes to its changes; the handlers then redo only the part
 * that changed, while OnFrame sets the opacity. An encounter plate takes its alpha from its marker
 * and destroys itself once the marker's UIPlacement is gone. A region plate works its alpha out
 * from its own place on the globe.
 */
#include "game/screens/map/map_plates.h"

#include "engine/animation/animator.h"
#include "engine/base/colors.h"
#include "engine/base/text.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/text/text_label.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/cells/color_cell.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/screens/map/encounter_sections.h"
#include "game/ui/look/ui_binder_component.h"
#include "game/ui/time/countdowns.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/globe_math.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

// That of the faction that lives there, where there is one.
static Engine::Color NameColorOf(const EncounterInstance& encounter) {
  // The biome's name in lower case is the key to the faction. Without a record, a faction or a
  // color the name is white.
  const FactionData* faction =
      encounter.Data() ? MetaData().WorldMap.GetFaction(Engine::ToLower(ToText(encounter.Biome()))) : nullptr;
  return faction && !faction->Color().empty() ? ToColor(faction->Color()) : Engine::Rgb(0xFFFFFF);
}

void MapEncounterUI::Setup(Encounter encounter) {
  // A plate may be set up again while it is in use, as AddEncounterUI does, so the old
  // subscriptions end first; otherwise an event would reach it twice.
  listeners_.End();
  encounter_ = std::move(encounter);
  marker_ = MarkerOf(*encounter_);
  if (marker_) marker_->onVisibleChanged.Subscribe<&MapEncounterUI::OnVisibleChanged>(*this, listeners_);
  encounter_->FakePlayerCountUpdated.Subscribe<&MapEncounterUI::EncounterInstance_FakePlayerCountUpdated>(*this,
                                                                                                          listeners_);
  UiBinderComponent->targetObject = encounter_->UIPlacement;

  encounterName->SetText(encounter_->Name());
  encounterName->Color = NameColorOf(*encounter_);
  encounterLvl->SetText(Engine::ToText(ShownLevelOf(*encounter_)));
  ShowTimeLeft();
  ShowPopulation();
  Object().SetActive(encounter_->UIPlacement && encounter_->UIPlacement->IsActiveSelf());
}

void MapEncounterUI::OnFrame() {
  if (!encounter_ || !encounter_->UIPlacement) return Engine::Destroy(Object());
  Group->Alpha = marker_ && encounter_->UIPlacement->IsActiveSelf() ? marker_->CurrentAlpha() : 0;
  // At full opacity a hidden countdown is tried again, so a timer that began after Setup still
  // comes into view.
  if (Group->Alpha == 1 && !RemainingTime->Object().IsActiveSelf()) ShowTimeLeft();
}

void MapEncounterUI::ShowTimeLeft() {
  const std::optional<TimerInstance>& timer = encounter_->Timer();
  // A timer with 0 seconds left counts as none, and the label is hidden.
  const bool isRunning = timer && timer->RemainingSec(ServerClock::GetServerTime()) > 0;
  RemainingTime->Object().SetActive(isRunning);
  if (isRunning) RemainingTime->Setup(*timer, "", /*showLongFormat=*/false);
}

void MapEncounterUI::ShowPopulation() const {
  populationContainer->SetActive(encounter_->NumberOfFakePlayers() > 0);
  populationNumberTxt->SetText(Engine::ToText(encounter_->NumberOfFakePlayers()));
}

void MapEncounterUI::OnVisibleChanged(bool visible) {
  Object().SetActive(visible);
}

void MapEncounterUI::EncounterInstance_FakePlayerCountUpdated(Game::EncounterInstance&) {
  ShowPopulation();
  if (populationNumberTxt->IsActive()) MyAnimator->Play("PopulationBounce");
}

void MapRegionUI::Setup(std::shared_ptr<MapRegionInstance> region) {
  region_ = std::move(region);
  const MapRegionData& record = *region_->Data();
  const std::string lowest = LocalizationManager::LocalizeWithVar("UI_Lvl_x", record.MinEncounterLevel());
  // With levels 5 and 10, the localized text made for 5 is followed by " - 10", so the upper
  // number stands bare.
  UnlockLevel->SetText(Engine::Format("{0} - {1}", lowest, record.MaxEncounterLevel()));
  RegionNameTxt->SetText(region_->Name());
  UiBinderComponent->targetObject = region_->RegionObject->UIPlacement;
  region_->StateChanged.Subscribe<&MapRegionUI::MapRegionInstance_StateChanged>(*this);
  // Called once by hand, because the subscription tells only of later changes.
  MapRegionInstance_StateChanged(*region_);
}

MapRegionComponent* MapRegionUI::RegionComponent() const {
  return region_ ? region_->RegionObject.Get() : nullptr;
}

void MapRegionUI::MapRegionInstance_StateChanged(MapRegionInstance& region) {
  // A locked region is one that can be bought, so it gets the arrow; the lock marks one whose
  // condition isn't met yet.
  LockIcon->SetActive(region.State() == RegionState::unavailable);
  ArrowIcon->SetActive(region.State() == RegionState::locked);
  Object().SetActive(region.State() != RegionState::unlocked);
}

void MapRegionUI::OnFrame() {
  constexpr float fadeRange = 0.86f;
  const WorldMapComponent* map = region_ && region_->RegionObject ? region_->RegionObject->World() : nullptr;
  if (!map) return;
  const Engine::Vector3 place = region_->RegionObject->UIPlacement->Transform.Position();
  Group->Alpha = AlphaOnGlobe(place, map->Object().Transform.Position(), fadeRange);
}

}  // namespace Game
