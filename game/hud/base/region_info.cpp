/*
 * Shows a region's name with a short drop-in animation, and lets a button select that region on
 * the world map, using the instance that Setup stored last.
 */
#include "game/hud/base/region_info.h"

#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/ui_tweens.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/hud/base/base_in_view.h"
#include "game/profile/map/map_region_instance.h"
#include "game/ui/buttons/action_button.h"
#include "game/worldmap/regions/map_region_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

void RegionInfo::OnCreated() {
  // Taken once, before a tween can shift the label. Read in Setup, it could catch the label
  // halfway through a move.
  initLabelPos_ = label->Rectangle().AnchoredPosition();
  InfoButton->ButtonComponent()->Clicked.Subscribe<&RegionInfo::infoButton_OnClick>(*this);
}

void RegionInfo::Setup(std::shared_ptr<MapRegionInstance> instance) {
  mapRegionInstance_ = std::move(instance);
  // The instance is stored before this test, so a null one also turns off the button.
  if (!mapRegionInstance_ || !mapRegionInstance_->Data()) return;
  label->SetText(mapRegionInstance_->Data()->Name());

  Engine::RectTransform& place = label->Rectangle();
  auto& group = *label->Object().Get<Engine::CanvasGroup>();
  // Tweens of an earlier call would go on pulling at the same position and alpha.
  Engine::Tweens::Kill(place);
  Engine::Tweens::Kill(group);
  // A resting place of (10, 40) makes the label start from (10, 15).
  place.SetAnchoredPosition(initLabelPos_ - Engine::Vector2(0, 25));
  group.Alpha = 0;
  Engine::UiTweens::Move(place, initLabelPos_, {.Seconds = 0.25f, .Ease = Engine::Ease::OutBounce});
  Engine::UiTweens::Fade(group, 1, {.Seconds = 0.25f});
}

void RegionInfo::infoButton_OnClick() {
  WorldMapComponent* map = FindWorldManager() ? FindWorldManager()->WorldMapComponent() : nullptr;
  if (!map || !mapRegionInstance_) return;
  if (MapRegionComponent* region = map->FindRegion(mapRegionInstance_->ID())) map->SelectRegion(*region);
}

}  // namespace Game
