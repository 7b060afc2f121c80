/*
 * Holds an action down for as long as a finger is on the button, and reports it to the HUD anew on
 * each frame. A press sets isPressed_ and isDown_; lifting clears only the first, and the late
 * frame then releases the action. A change of the enabled or available state goes through
 * UpdateLayout, which lets go of the action too.
 */
#include "game/hud/input/hud_skill_btn.h"

#include "engine/gpu/sprite.h"
#include "game/core/async/more_async.h"
#include "game/hud/action/hud.h"
#include "game/loading/asset_loader.h"
#include "game/ui/buttons/button_behaviour.h"
#include "game/ui/look/color_scheme.h"

namespace Game {

void HUDSkillBtn::SetIsSkillEnabled(bool enabled) {
  isSkillEnabled_ = enabled;
  UpdateLayout();
}

void HUDSkillBtn::SetIsAvailable(bool available) {
  isAvailable_ = available;
  UpdateLayout();
}

void HUDSkillBtn::SetIcon(std::string address) {
  if (address == icon_) return;
  // Set before the loading starts, because LoadIcon compares with it: if B is asked for while A
  // still loads, A is dropped on arrival.
  icon_ = address;
  if (address.empty()) return skillIcon->OverrideSprite.reset();
  MoreAsync::FireAndForgetTask(LoadIcon(std::move(address)));
}

Engine::Task<> HUDSkillBtn::LoadIcon(std::string address) {
  auto sprite = co_await AssetLoader::GetAsync<Engine::Sprite>(address);
  if (address == icon_) skillIcon->OverrideSprite = std::move(sprite);  // it may have been cleared meanwhile
}

void HUDSkillBtn::OnPointerDown(const Engine::PointerEvent&) {
  if (!isSkillEnabled_ || !isAvailable_) return;
  isPressed_ = isDown_ = true;
  UpdateColors();
  SkillTriggered.Raise(true);
  HUD->UpdateHUDAction(actionType, isDown_);
  ButtonBounce->GotoState(Game::ButtonBounce::States::Pressed);
}

void HUDSkillBtn::OnPointerUp(const Engine::PointerEvent&) {
  isPressed_ = false;
  UpdateColors();
}

void HUDSkillBtn::OnFrame() {
  if (isDown_) HUD->UpdateHUDAction(actionType, true);
}

void HUDSkillBtn::OnLateFrame() {
  if (isDown_ && !isPressed_) ReleaseBtn();
}

void HUDSkillBtn::ReleaseBtn() {
  ResetInput();
  if (ButtonBounce) ButtonBounce->GotoState(Game::ButtonBounce::States::Released);
}

void HUDSkillBtn::ResetInput() {
  isDown_ = isPressed_ = false;
  UpdateColors();
  SkillTriggered.Raise(false);
  if (HUD) HUD->UpdateHUDAction(actionType, false);
}

void HUDSkillBtn::UpdateLayout() {
  // Each call flips it, even one that changes nothing else: the first makes it true, the second
  // false.
  if (HasToggle) isToggled_ = !isToggled_;
  canvas->Alpha = isAvailable_ ? 1 : 0.7f;
  if (!isSkillEnabled_ || !skillIcon->Sprite) {
    skillIcon->Sprite = disabledIcon;
  } else if (HasToggle && !isToggled_) {
    skillIcon->Sprite = ToggleIcon;
  }
  // Both ways report a release, so a finger that stays on must press again; only a button that is
  // down also bounces back.
  isDown_ ? ReleaseBtn() : ResetInput();
}

void HUDSkillBtn::UpdateColors() const {
  if (ColorManager) ColorManager->ApplyColorScheme(isPressed_ ? 1 : 0);
}

}  // namespace Game
