// Objectives that lead between the base and the world map, and across the map.
#include <algorithm>

#include "engine/reflect/description.h"
#include "engine/scene/scene.h"
#include "game/core/events/home_world_event_dispatcher.h"
#include "game/core/events/region_event_dispatcher.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/tasks/encounter_objective.h"
#include "game/worldmap/world_map_component.h"

namespace Game {
namespace {

// One that follows the two views of the base's scene. In a level there is neither.
class ViewObjective : public HighlightingObjective, public Event::IHomeWorldEventHandler {
 public:
  static void Describe(Engine::ClassDescription<ViewObjective>& about) { about.Base<HighlightingObjective>(); }

 protected:
  // Searched for on each call and not kept, so no pointer outlives a change of scene. It is null
  // where the scene has no such component, and callers have to test for that.
  static HomebaseWorldManagerComponent* Views() { return Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>(); }
  static WorldMapComponent* Map() { return Views() ? Views()->WorldMapComponent() : nullptr; }
  // Until the scene is set up, it doesn't know which it will show.
  static bool IsBaseShown() { return Views() && Views()->IsInitialized() && Views()->IsHomebase(); }
  // Not simply the opposite of IsBaseShown: without the component, or before it is initialized,
  // both are false.
  static bool IsMapShown() { return Views() && Views()->IsInitialized() && !Views()->IsHomebase(); }

  void Listen() override { ListenTo<Event::HomeWorldEventDispatcher>(*this); }
  // Both view changes lead to FollowTracking by default. A derived class that overrides one of the
  // two handlers gives that up for this view and keeps it for the other.
  void HomeWorldEventHandler_OnEnterHomebase() override { FollowTracking(); }
  void HomeWorldEventHandler_OnEnterWorldMap() override { FollowTracking(); }
};

// Waits for the base's view, and counts at the start if that is showing already.
class QuestObjectiveBackToBase final : public ViewObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveBackToBase>& about) {
    about.Base<ViewObjective>()
        .Field<&QuestObjectiveBackToBase::OnlyUnarmed>("OnlyUnarmed")
        .Field<&QuestObjectiveBackToBase::UseHighlightWorldMapHomebase>("UseHighlightWorldMapHomebase")
        .Field<&QuestObjectiveBackToBase::HighlightOffset>("HighlightOffset");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override { record.ObjectiveType = EObjectiveType::BackToBase; }
  void CountWhatIsThere() override {
    // Goes through the handler instead of counting directly, so that OnlyUnarmed applies to a
    // player who is already there too.
    if (IsBaseShown()) HomeWorldEventHandler_OnEnterHomebase();
  }
  void HomeWorldEventHandler_OnEnterHomebase() override {
    // The equipment is looked at on each entry. With OnlyUnarmed set, a player who comes home with
    // a sound weapon gets no count, but can still get it on a later entry without one.
    if (!OnlyUnarmed.Get() || !Profile().Equipment.OwnsSoundWeapon()) Count();
  }
  void ShowHighlight() override {
    // In a level there is no map, and a map may have no homebase object; in both cases nothing is
    // marked.
    if (!UseHighlightWorldMapHomebase.Get() || !Map() || !Map()->Homebase()) return;
    PointAtObject(*Map()->Homebase(), HighlightOffset.Get());
  }

  Engine::GraphParameter<bool> OnlyUnarmed = false, UseHighlightWorldMapHomebase = false;
  Engine::GraphParameter<Engine::Vector3> HighlightOffset = Engine::Vector3{0, 0, 0};
};

// The counterpart for the map view. It has no further condition, so being there or arriving is
// enough.
class QuestObjectiveGotToWorldmap final : public ViewObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveGotToWorldmap>& about) {
    about.Base<ViewObjective>()
        .Field<&QuestObjectiveGotToWorldmap::UITargetID>("UITargetID")
        .Field<&QuestObjectiveGotToWorldmap::UseHighlightUI>("UseHighlightUI");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override { record.ObjectiveType = EObjectiveType::GoToWorldmap; }
  void CountWhatIsThere() override {
    if (IsMapShown()) Count();
  }
  // The event itself says that the map is entered, so IsMapShown isn't asked again; that would
  // also demand a scene already initialized.
  void HomeWorldEventHandler_OnEnterWorldMap() override { Count(); }
  void ShowHighlight() override {
    // The target has no default, so an author who sets UseHighlightUI has to fill in UITargetID as
    // well.
    if (UseHighlightUI.Get()) PointAt(UITargetID.Get());
  }

  Engine::GraphParameter<std::string> UITargetID;
  Engine::GraphParameter<bool> UseHighlightUI = false;
};

// Marks a point of interest until the player plans a journey, wherever to. The spawn chance that it sets stays.
// Waiting: for graph authors.
class QuestObjectiveFollowPOI final : public ViewObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveFollowPOI>& about) {
    about.Base<ViewObjective>()
        .Field<&QuestObjectiveFollowPOI::RegionID>("RegionID")
        .Field<&QuestObjectiveFollowPOI::POI>("POI")
        .Field<&QuestObjectiveFollowPOI::OverrideRandomEncounterSpawnChancePercent>(
            "OverrideRandomEncounterSpawnChancePercent");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::HighlightUI;
    // The region comes first, then the point. Both serve the record and the marker only; neither
    // is compared when a journey is counted.
    record.ObjectiveKeyWordID = {RegionID.Get(), POI.Get()};
  }
  void Listen() override {
    // Overriding Listen replaces the base's, so it is called here. Without it the view changes
    // would no longer reach this objective.
    ViewObjective::Listen();
    // Called without a condition, so the default of -1 is passed on as well.
    ChangeRandomEncounterSpawnChancePercent(OverrideRandomEncounterSpawnChancePercent.Get());
    // Follows the map that exists now, while the next line takes care of those that come later. An
    // objective that starts in a level has no map yet and depends on the second.
    if (Map()) FollowMap(*Map());
    ListenTo(WorldMapComponent::WorldMapChanged(), [this](WorldMapComponent& map) { FollowMap(map); });
  }
  void FollowMap(WorldMapComponent& map) {
    // The map is captured by reference, so this callback must not be hung on anything that
    // outlives the map.
    ListenTo(map.TravelDestinationSelected, [this, &map](MapRegionComponent*, float distance) {
      // A distance of 0 is no journey, and the way home doesn't count either. A distance of 12 to
      // some region does, whichever region it is.
      if (distance > 0 && !map.ReturningToBase()) Count();
    });
  }
  // Without a map, or with a region that the map doesn't know, nothing is marked.
  void ShowHighlight() override {
    const MapRegionComponent* region = Map() ? Map()->FindRegion(RegionID.Get()) : nullptr;
    if (!region) return;
    for (const PointOfInterest& point : region->POIList()) {
      // POI may hold either the key or the name of the point's object. The first point in the list
      // that fits either way is marked, and the search ends there.
      if (point.Key == POI.Get() || point.Point->Name == POI.Get()) return PointAtObject(*point.Point);
    }
  }

  Engine::GraphParameter<std::string> RegionID, POI;
  Engine::GraphParameter<float> OverrideRandomEncounterSpawnChancePercent = -1.0f;
};

// Works from the profile and region events rather than from the base's scene, so it isn't a
// ViewObjective and can count without either view.
class QuestObjectiveUnlockRegion final : public HighlightingObjective, public Event::IRegionEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveUnlockRegion>& about) {
    about.Base<HighlightingObjective>()
        .Field<&QuestObjectiveUnlockRegion::RegionID>("RegionID")
        .Field<&QuestObjectiveUnlockRegion::HighlightUnlockButton>("HighlightUnlockButton");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::UnlockRegion;
    record.ObjectiveKeyWordID = {RegionID.Get()};
    // A region r3 gives MapUnlockMenu_r3, so the redirection differs by region, while the button
    // in ShowHighlight has one fixed ID.
    record.Redirection = "MapUnlockMenu_" + RegionID.Get();
  }
  void CountWhatIsThere() override {
    // Covers a region unlocked before this began, for which no event would follow. An unknown
    // region isn't counted.
    const auto region = Profile().Map.GetMapRegion(RegionID.Get());
    if (region && region->State() == RegionState::unlocked) Count();
  }
  void Listen() override { ListenTo<Event::RegionEventDispatcher>(*this); }
  void RegionEventHandler_OnRegionUnlocked(std::shared_ptr<MapRegionInstance> region) override {
    // The event comes for other regions too, so the ID is compared.
    if (region && region->ID() == RegionID.Get()) Count();
  }
  void ShowHighlight() override {
    if (HighlightUnlockButton.Get()) PointAt("MapUnlockMenu_StartButton");
  }
  Engine::Task<> StandInForPlayer() override {
    const auto region = Profile().Map.GetMapRegion(RegionID.Get());
    // The same check decides whether the unlock may go ahead: on any answer but Success this ends
    // with the region as it was and the objective still open.
    if (Profile().Map.ValidateUnlockMapRegion(region) != ResponseStatus::Success) co_return;
    // Doesn't count by itself; that is left to OnRegionUnlocked.
    co_await Profile().Map.UnlockMapRegionTask(Profile().CancellationToken(), region);
  }

  Engine::GraphParameter<std::string> RegionID;
  Engine::GraphParameter<bool> HighlightUnlockButton = false;
};

// ViewObjective is described too, since three of the classes below name it as their base.
const Engine::Described<ViewObjective> viewObjectiveClass("Game.ViewObjective");
const Engine::Described<QuestObjectiveBackToBase> backToBaseClass("Game.QuestObjectiveBackToBase");
const Engine::Described<QuestObjectiveGotToWorldmap> gotToWorldmapClass("Game.QuestObjectiveGotToWorldmap");
const Engine::Described<QuestObjectiveFollowPOI> followPOIClass("Game.QuestObjectiveFollowPOI");
const Engine::Described<QuestObjectiveUnlockRegion> unlockRegionClass("Game.QuestObjectiveUnlockRegion");

}  // namespace
}  // namespace Game
