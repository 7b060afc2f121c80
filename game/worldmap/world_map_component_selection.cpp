// What a tap on the globe means, and the encounters that can be tapped.
#include <algorithm>

#include "engine/base/find.h"
#include "engine/render/cameras/camera.h"
#include "game/core/async/more_async.h"
#include "game/core/game_layers.h"
#include "game/core/owned_things.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/fog/fog_of_war_object.h"
#include "game/worldmap/view_switch.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

// The nearest of each kind under a tap.
struct WorldMapComponent::TapTargets {
  // Only a region that is still locked is noted here.
  Engine::Ref<MapRegionComponent> region;
  Engine::Ref<EncounterComponent> encounter;
  // Stays empty if the tap missed the land or the caravan can't go there.
  std::optional<Engine::Vector3> ground;
  bool isHomebase = false;
  bool isConfirmation = false;
  bool isOutOfReach = false;  // for the caravan
};

void WorldMapComponent::InputManager_OnColliderClick(const std::vector<Engine::RayHit>& hits) {
  // Both names are taken and cleared before any early return, so that a tap which is ignored can't
  // pass its name on to the next one.
  const Engine::Ref namedEncounter = std::exchange(EncounterNamedUnderTap, nullptr);
  const Engine::Ref namedRegion = std::exchange(RegionNamedUnderTap, nullptr);
  if (!initialized_ || !IsActive() || (worldManager_ && worldManager_->IsHomebase())) return;
  if (travel_->IsTraveling() || !worldCamera_ || worldCamera_->IsBirdView()) return;
  // Cleared before the event, so its listeners already find nothing selected.
  SelectedEncounter = nullptr;
  WorldMapClick.Raise();
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!camera) return;

  const Engine::Vector3 eye = camera->Object().Transform.Position();
  // Hits further off than the globe's centre lie on its far side and are dropped. With the eye 30
  // from the centre and a radius of 10, a hit at 20 counts and one at 40 doesn't.
  const float toFarSide = glm::distance(eye, Object().Transform.Position());
  TapTargets targets;
  for (const Engine::RayHit& hit : hits) {
    if (hit.Collider && glm::distance(eye, hit.Point) <= toFarSide) NoteTarget(hit, targets);
  }
  if (namedEncounter || namedRegion) {  // whatever lies behind the name
    // A name replaces what the ray has found, and a named encounter outranks a named region.
    // Confirmation is cleared because Resolve would otherwise act on it first.
    targets.encounter = namedEncounter;
    targets.region = namedEncounter ? nullptr : namedRegion;
    targets.isConfirmation = false;
  }
  HideAllEncounterVFX();
  Resolve(targets);
}

// True if an active outpost sees further than the straight distance to the point. The comparison
// is strict: with a radius of 5, a point exactly 5 away isn't revealed.
static bool IsRevealedByAnOutpost(Engine::Vector3 point) {
  return std::ranges::any_of(Profile().Places.Encounters, [&](const auto& encounter) {
    if (!encounter->UIPlacement || !encounter->IsActive() || !encounter->IsOfType(EncounterType::outpost)) return false;
    const auto* effector = encounter->UIPlacement->template GetBelow<FoWEffector>();
    return effector && effector->VisibilityRadius > glm::distance(encounter->UIPlacement->Transform.Position(), point);
  });
}

// Keeps the first hit of each kind, so it counts on being given the hits from near to far.
void WorldMapComponent::NoteTarget(const Engine::RayHit& hit, TapTargets& targets) const {
  const Engine::GameObject& object = *hit.Object;
  if (!targets.region && object.Layer() == GameLayers::MapRegions && object.Parent()) {
    auto* region = object.Parent()->Get<MapRegionComponent>();
    // An unlocked region is passed over, which lets the tap reach the ground in it.
    if (region && region->Instance() && !region->IsUnlocked()) targets.region = region;
  }
  if (auto* marker = object.Get<EncounterComponent>(); marker && !targets.encounter) {
    // A marker that can't be shown or isn't revealed doesn't block one behind it.
    if (marker->CanBeDisplayed() && marker->Instance()->IsRevealed) targets.encounter = marker;
  }
  if (!targets.ground && object.Layer() == GameLayers::WorldMap) {
    // Outside caravan mode this is always false, and the ground is taken as it is.
    targets.isOutOfReach = caravanMode_ && !IsRevealedByAnOutpost(hit.Point);
    if (!targets.isOutOfReach) targets.ground = hit.Point;
  }
  if (object.Get<MapHomebaseComponent>()) targets.isHomebase = true;
  const auto* marker = object.Get<TravelMarkerComponent>();
  if (marker && marker->State() == TravelingState::ConfirmDestination) targets.isConfirmation = true;
}

// The player's own base can also appear as an encounter, known by the ID of his connection.
// Without a network manager no encounter counts as his.
static bool IsOwnBase(const EncounterInstance& encounter) {
  return FindNet() && encounter.EncounterID() == Net().Connection.BackendID();
}

// The order of the tests is the order of precedence: confirming a travel, a locked region, the
// base, an encounter, then bare ground.
void WorldMapComponent::Resolve(const TapTargets& targets) {
  if (targets.isConfirmation) return caravanMode_ ? ConfirmCaravanTravel() : ConfirmPlayerTravel();
  if (targets.region) return SelectRegion(*targets.region);
  // Another encounter under the same tap wins over the base, unless it stands for that base
  // itself.
  if (targets.isHomebase && (!targets.encounter || IsOwnBase(*targets.encounter->Instance()))) {
    if (worldManager_) MoreAsync::FireAndForgetTask(worldManager_->SwitchToHomebase(false));
    return;
  }
  if (targets.encounter) return ChooseEncounter(*targets.encounter);
  // The path will no longer lead to an encounter, so the old one is forgotten before a new way is
  // planned.
  ClickedEncounter = nullptr;
  if (targets.ground) return PlanTravelTo(*targets.ground);
  if (targets.isOutOfReach) BaseRefused.Raise();
}

void WorldMapComponent::ChooseEncounter(EncounterComponent& encounter) {
  // A screen may call this without a tap, so the effects of the last selection are hidden here
  // too.
  HideAllEncounterVFX();
  ClickedEncounter = encounter;
  PlanTravelTo(encounter.Object().Transform.Position());
  // Comes after the planning, so that the marker state set for a selected encounter is the later
  // one.
  SelectEncounter(encounter, /*playSFX=*/true);
}

void WorldMapComponent::SelectEncounter(EncounterComponent& encounter, bool playSFX) {
  constexpr Engine::Vector3 roomForThePanel{-2, 0.8f, 0};
  const Encounter instance = encounter.Instance();
  // A marker without an encounter changes nothing, and the former selection stands.
  if (!instance) return;
  SelectedEncounter = encounter;
  travel_->SetMarkerState(TravelingState::EncoutnerSelected);
  encounter.PlaySelectedVFX();
  const Engine::Vector3 beside = instance->EncounterPosition + encounter.Object().Transform.Right();
  // The camera aims one unit to the marker's right, and except for a boss it is shifted further
  // along the world's axes. For an encounter at (4, 1, 0) whose right is (1, 0, 0), a boss gives
  // (5, 1, 0) and the others (3, 1.8, 0).
  GlideTo(instance->IsOfType(EncounterType::boss) ? beside : beside + roomForThePanel);
  EncounterSelected.Raise(instance, encounter.IsInRange(), playSFX);
  Event::EncounterEventDispatcher::RaiseEncounterSelected(instance);
}

void WorldMapComponent::FilterQuestEncounters(EQuestCategory category, bool active) {
  // Switching off clears the filter whichever category is passed.
  questFilter_ = active ? std::optional(category) : std::nullopt;
  EncounterFiltered.Raise(category, active);
}

void WorldMapComponent::SetActiveEncounters(bool active, bool exceptHomebase) {
  generator_.EnableNewEncounter = active;
  for (const Encounter& encounter : EncountersWhere(MarkerOf)) {
    const Engine::Ref marker = MarkerOf(*encounter);
    if (!marker) continue;
    // Its event decides when that comes back.
    if (active && !marker->Visible() && encounter->IsGeneratedAs(EncounterGenerationType::eventEncounter)) continue;
    marker->SetVisible(active);
    // Tested again in case SetVisible has done away with the marker.
    if (marker) marker->Object().SetActive(active);
  }
  // With exceptHomebase the base keeps whatever state it has; it isn't switched on.
  if (!exceptHomebase && homebase_) homebase_->SetActive(active);
}

Encounter WorldMapComponent::GetEncounter(const std::string& id) {
  // An unknown ID gives an empty Encounter, which callers must test for.
  return Engine::FirstOrNone(Profile().Places.Encounters, id, &EncounterInstance::EncounterID);
}

std::vector<Encounter> WorldMapComponent::GetEncounters(EncounterType type) {
  return EncountersWhere([type](const EncounterInstance& encounter) { return encounter.IsOfType(type); });
}

}  // namespace Game
