/*
 * Applies the angles and position a template asks for in previews, and offers switches for
 * preparing it. The rig applies custom angles before measuring a model and a custom position
 * after; both need the preview layer, so the same component on an object elsewhere changes
 * nothing. A separate turntable component turns its target in whole degrees.
 */
#include "game/screens/items/preview/ui_3d_object_angle.h"

#include <cmath>

#include "engine/scene/frame_loop.h"
#include "game/core/game_layers.h"
#include "game/homebase/buildings/building_component.h"
#include "game/screens/items/preview/preview_log.h"
#include "game/screens/items/preview/ui_3d_display_objects.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/gear/gear_stats_component.h"

namespace Game {

bool UI_3dObjectAngle::IsPreviewed() const {
  return Object().Layer() == GameLayers::CustomizableCharacter;
}

void UI_3dObjectAngle::ApplyCustomAngles() {
  if (!useCustomAngle || !IsPreviewed()) return;
  Object().Transform.SetRotation(objectAngles);
  LogPreview("CUSTOM ANGLE: rotation is {0}", Engine::ToAngles(objectAngles));
}

void UI_3dObjectAngle::ApplyCustomPosition() {
  if (!useCustomPosition || !IsPreviewed()) return;
  Object().Transform.SetPosition(objectPosition);
  LogPreview("CUSTOM POSITION is {0}", objectPosition);
}

void UI_3dObjectAngle::StorePrefabDataForUI() {
  objectPosition = Object().Transform.Position();
  if (const Engine::GameObject* parent = Object().Parent()) objectPosition = InverseVector(*parent, objectPosition);
  objectAngles = Object().Transform.Rotation();
}

std::string_view FamilyByComponents(const Engine::GameObject& model) {
  // The order decides when a model has several of these components: a building that is also a
  // weapon counts as furnishing.
  if (model.Get<BuildingComponent>()) return "Furnishing";
  if (model.Get<GearStatsComponent>()) return "Gear";
  return model.Get<WeaponComponent>() ? "Weapon" : "";
}

void UI_3dObjectAngle::OnFrame() {
  // Stores before measuring, because measuring can move the model.
  if (std::exchange(getObjectAngles, false)) StorePrefabDataForUI();
  if (!std::exchange(getBoundsAndPositioning, false)) return;
  if (auto* rig = UI_3dDisplayObjects::Find()) rig->GetMeshesBounds_editor(Object(), FamilyByComponents(Object()));
}

void InventoryTurnTableScript::OnStarted() {
  // Zero would make the wait zero, and OnFrame divides by it. Five seconds give about 0.0139 for
  // each degree.
  if (secondsToFullTurn == 0) secondsToFullTurn = 5;
  waitTime_ = secondsToFullTurn / 360;
  SLog::Verbose(LogCat::Inventory, "WaitTime ================== {0}", waitTime_);
}

// A frame may be longer than a degree's wait, and must not slow the turn.
void InventoryTurnTableScript::OnFrame() {
  // Unscaled time keeps the table turning while the game is slowed or paused.
  waited_ += static_cast<float>(Engine::Time::UnscaledDelta());
  const float degrees = std::floor(waited_ / waitTime_);
  // The rest is carried over: at 0.0139 a degree, a frame of 0.05 seconds turns 3 degrees and
  // keeps about 0.0083.
  waited_ -= degrees * waitTime_;
  Engine::Transform& table = turnTableTransform->Transform;
  // Normalized each time, so that rounding errors don't pile up over many small turns.
  table.SetLocalRotation(glm::normalize(Engine::FromAngles({0, degrees, 0}) * table.LocalRotation()));
}

}  // namespace Game
