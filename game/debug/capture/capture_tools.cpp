/*
 * Drives the tools for staging captures: buttons show and hide panels and a figure, triggers pose
 * the animators, and a chosen weapon is put into the hand.
 */
#include "game/debug/capture/capture_tools.h"

#include "engine/animation/animator.h"
#include "engine/base/game_static.h"
#include "engine/scene/scene.h"

namespace Game {

void CaptureTool_ClipSelection::PoseMale(std::string_view trigger) const {
  maleAnimator->SetTrigger(trigger);
}

void CaptureTool_ClipSelection::PoseBoth(std::string_view trigger) const {
  PoseMale(trigger);
  femaleAnimator->SetTrigger(trigger);
}

static void ToggleActive(Engine::GameObject& object) {
  object.SetActive(!object.IsActiveSelf());
}

// The rival is closed only when the panel has just opened, so pressing a button never leaves both
// open, and closing one doesn't touch the other.
static void TogglePanel(Engine::GameObject& panel, Engine::GameObject& rival) {
  ToggleActive(panel);
  if (panel.IsActiveSelf()) rival.SetActive(false);
}

void CaptureTool_UI_Poses::Menu_Btn() {
  ToggleActive(*menuPanel);
}

void CaptureTool_UI_Poses::Weapon_Btn() {
  TogglePanel(*weaponPanel, *gearPanel);
}

void CaptureTool_UI_Poses::Gear_Btn() {
  TogglePanel(*gearPanel, *weaponPanel);
}

void CaptureTool_UI_Poses::Hide_Btn() {
  ToggleActive(*mcGirl);
}

// Shared by all weapon selections, so a weapon chosen in one replaces that of another.
static Engine::GameStatic<Engine::Ref<Engine::GameObject>> actualWeapon;

void CaptureTool_WeaponSelection::OnCreated() {
  if (weapon) UpdateWeapon(*weapon);
}

void CaptureTool_WeaponSelection::UpdateWeapon(const Engine::Template& newWeapon, Engine::GameObject* newMcHandBone) {
  // The old weapon must go first, as the assignment below overwrites the only reference kept here.
  if (*actualWeapon) Engine::Destroy(**actualWeapon);
  *actualWeapon = Engine::Instantiate(newWeapon, newMcHandBone ? newMcHandBone : mcHandBone.Get());
}

}  // namespace Game
