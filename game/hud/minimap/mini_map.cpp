/*
 * Dots for targets are made, styled, moved and removed here, over a window cut from the camera's
 * picture. Setup waits for two things that may come in either order, the camera and the registry
 * of targets, and only then listens to target and quest events. Registrations, updates and quest
 * steps all go through AddTargetToTracker, which makes a dot or restyles a known one from its
 * table row. OnLateFrame then shifts the window, places the dots and drops those whose target is
 * gone.
 */
#include "game/hud/minimap/mini_map.h"

#include <algorithm>
#include <cmath>

#include "engine/base/colors.h"
#include "engine/base/find.h"
#include "engine/gpu/render_texture.h"
#include "game/characters/health/health_component.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/settings_data.h"
#include "game/data/tables/presentation_tables.h"
#include "game/quests/quest_manager.h"
#include "game/ui/look/image_util.h"
#include "game/weapons/props/barrel_component.h"

namespace Game {

void MiniMap::OnCreated() {
  partyPlayerSpawner_ = Engine::Scenes::FindFirst<PlayerPartySpawnerComponent>();
  if (!partyPlayerSpawner_) return;
  partyPlayerSpawner_->OnMCInstantiated.Subscribe<&MiniMap::TakeCamera>(*this);
  // The camera may be there already, in which case waiting for the event would miss it; without
  // one this call just returns.
  TakeCamera();
}

void MiniMap::TakeCamera(CharacterComponent*) {
  if (!partyPlayerSpawner_->MinimapCamera) return;
  camera_ = partyPlayerSpawner_->MinimapCamera->Get<MinimapCamera>();
  InitMapTrackers();
}

void MiniMap::SetTargetableManager(TargetableManagerComponent* registry) {
  targetableManager_ = registry;
  InitMapTrackers();
}

void MiniMap::InitMapTrackers() {
  // Both TakeCamera and SetTargetableManager end here, and whichever comes second does the work.
  // The flag keeps a later call from subscribing twice.
  if (initMapIsDone_ || !camera_ || !targetableManager_) return;
  initMapIsDone_ = true;
  camera_->Retake();  // the level has been built since the camera came
  // Targets registered before this moment send no further event of registration, so they get their
  // dots by hand.
  for (ITargetable* target : targetableManager_->GetRegisteredTargets()) AddTargetToTracker(*target);
  targetableManager_->TargetRegistered.Subscribe<&MiniMap::AddTargetToTracker>(*this);
  targetableManager_->UpdateTargets.Subscribe<&MiniMap::AddTargetToTracker>(*this);
  targetableManager_->TargetUnregistered.Subscribe<&MiniMap::RemoveTargetToTracker>(*this);
  Event::QuestEventDispatcher::Register(*this);
}

Engine::Image* MiniMap::DotOf(const ITargetable& target) const {
  const Dot* found = Engine::FirstOrNone(mapDots_, [&](const Dot& dot) { return dot.target.Get() == &target; });
  return found ? found->image.Get() : nullptr;
}

static bool IsObjective(const ITargetable& target) {
  return target.IsAnyOf(TargetClass::QuestObjective) || (FindQuests() && Quests().IsSought(target.Object()));
}

void MiniMap::AddTargetToTracker(ITargetable& target) {
  if (target.Object().Get<BarrelComponent>()) return;  // shot at like an enemy, yet nobody to look out for
  // What a quest seeks is looked up as an objective whatever its own class, so an enemy's row can
  // change as quests advance.
  const MinimapData* row = MetaData().Presentation.GetMinimapData(IsObjective(target) ? TargetClass::QuestObjective
                                                                                      : target.TargetClasses());
  if (!row || !row->Active() || !minimapDotPrefab) return;

  Engine::Image* known = DotOf(target);
  Engine::Image& dot = known ? *known : AddDot(target);
  Stack(dot, *row);
  dot.Object().Get<StayInsideCamera>()->MinimapCamera = row->ShouldStayInside() ? camera_ : nullptr;
  if (!row->Icon().empty()) return ImageUtil::Show(dot, row->Icon(), /*doNativeSize=*/true);
  dot.Color = Engine::ParseColor("#" + row->Color()).value_or(dot.Color);
}

void MiniMap::RefreshEnemies() {
  // These targets have dots already, so AddTargetToTracker finds them and does not grow the vector
  // that this loop walks.
  for (const Dot& dot : mapDots_) {
    if (dot.target && dot.target->IsAnyOf(TargetClass::Enemy)) AddTargetToTracker(*dot.target);
  }
}

// Where dots meet, the one whose row stands first in the table lies on top.
void MiniMap::Stack(Engine::Image& image, const MinimapData& row) {
  const auto& rows = AllRows(MetaData().Presentation.minimapData);
  Dot& dot = *Engine::FirstOrNone(mapDots_, [&](const Dot& each) { return each.image == &image; });
  // The depth is the row's index in the table, so the row must be the table's own element and not
  // a copy. The place among the children is the number of deeper dots: with depths 0, 2 and 5, the
  // dot of depth 2 has one below it and becomes child 1, under the dot of depth 0.
  dot.depth = std::ranges::find(rows, &row) - rows.begin();
  const auto below = std::ranges::count_if(mapDots_, [&](const Dot& other) { return other.depth > dot.depth; });
  image.Object().SetPlaceAmongChildren(static_cast<size_t>(below));
}

Engine::Image& MiniMap::AddDot(ITargetable& target) {
  Engine::GameObject& dot = Engine::Instantiate(*minimapDotPrefab, &Land->Object());
  mapDots_.push_back({target, dot.Get<Engine::Image>(), dot.Get<StayInsideCamera>()});
  if (HealthComponent* health = target.Health()) health->DeathEvent.Subscribe<&MiniMap::RemoveDot>(*this);
  return *mapDots_.back().image;
}

// Whoever can be helped up stays, so that he is found.
void MiniMap::RemoveDot(HealthComponent& health, const DamageReceivedEventArgs&) {
  auto* target = health.Object().Get<ITargetable>();
  if (target && !target->IsAnyOf(TargetClass::Player | TargetClass::Ally)) RemoveTargetToTracker(*target);
}

void MiniMap::RemoveTargetToTracker(ITargetable& target) {
  Engine::Image* dot = DotOf(target);
  if (!dot || !FindMetaData()) return;  // when the game ends, the tables go first
  const MinimapData* row = MetaData().Presentation.GetMinimapData(target.TargetClasses());
  // Such a dot keeps its entry and takes the icon of the target's own class. It goes later, in
  // OnLateFrame, once the target itself no longer exists.
  if (row && row->ShouldStayAfterInteraction()) return ImageUtil::Show(dot, row->Icon(), /*doNativeSize=*/true);

  if (HealthComponent* health = target.Health()) health->DeathEvent.Unsubscribe<&MiniMap::RemoveDot>(*this);
  // The entry is found by its image, so it is erased before the image is destroyed. The pointer
  // stays good in between, as it points to the image and not into the vector.
  std::erase_if(mapDots_, [&](const Dot& known) { return known.image == dot; });
  Engine::DestroyNow(dot->Object());
}

void MiniMap::OnLateFrame() {
  if (!camera_) return;
  Land->Texture = camera_->Picture();
  Land->Coordinates = {camera_->PlaceInPicture(camera_->Centre() - camera_->Reach),
                       camera_->PlaceInPicture(camera_->Centre() + camera_->Reach)};
  // The images of lost targets are destroyed while their entries still hold them; only then do the
  // entries go.
  for (const Dot& dot : mapDots_) dot.target ? Place(dot) : Engine::Destroy(dot.image->Object());
  std::erase_if(mapDots_, [](const Dot& dot) { return !dot.target; });
}

void MiniMap::Place(const Dot& dot) const {
  const Engine::GameObject& target = dot.target->Object();
  const Engine::Vector3 position = target.Transform.Position();
  const Engine::Vector2 share =
      dot.holder->Held(Engine::Vector2(position.x, position.z) - camera_->Centre()) / camera_->Reach;
  // A share of 1 is the rim. Dots without a hold vanish beyond it, while held ones stay just
  // within.
  dot.image->SetEnabled(target.IsActive() && length(share) <= 1);
  if (!dot.image->IsEnabled()) return;

  Engine::Transform& placement = dot.image->Object().Transform;
  placement.SetLocalPosition({share * (Land->Rectangle().Width() / 2), 0});
  if (!dot.target->IsAnyOf(TargetClass::Player | TargetClass::Ally)) return;
  const Engine::Vector3 heading = target.Transform.Forward();
  // The angle runs clockwise from north, but a positive turn about z runs the other way, hence the
  // minus. Facing east, (1, 0) gives 90 degrees and a turn of -90, which points an upright arrow
  // to the right.
  placement.SetLocalRotation(Engine::FromAngles({0, 0, -glm::degrees(std::atan2(heading.x, heading.z))}));
}

}  // namespace Game
