// The HUD's buttons and stick, and what they do to the character.
#include "engine/animation/tweens.h"
#include "engine/base/text.h"
#include "engine/ui/ui_tweens.h"
#include "game/characters/player/player_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/hud/action/hud.h"
#include "game/hud/input/autoplay_button.h"
#include "game/hud/input/hud_input_manager.h"
#include "game/hud/input/hud_skill_btn.h"
#include "game/hud/input/joystick.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"

namespace Game {

// Tests run from top to bottom, so a target of several classes takes the first match: one that is
// both Wood and Lootable shows the axe, not the hand. A target of none of these classes gets an
// empty path.
static std::string InteractIconOf(const ITargetable& target) {
  using enum TargetClass;
  if (target.IsAnyOf(RopeSpot)) return "2d/Consumables/climbingrope";
  if (target.IsAnyOf(ShovelSpot)) return "2d/Consumables/shovel";
  if (target.IsAnyOf(Stone | Iron)) return "2d/Weapons/pickaxe_icon";
  if (target.IsAnyOf(Wood)) return "2d/Weapons/axe_icon";
  if (target.IsAnyOf(Chest | Trade | Interactable | CampFire | Lootable)) return "2d/Weapons/hand_icon";
  return {};
}

// Wires the HUD's own widgets, which needs no character. BindControls adds what depends on one, so
// several of these handlers check for a character or an input manager before they act.
void HUD::ConnectControls() {
  joystickArea->DragStarted.Subscribe<&HUD::OnDrag>(*this);
  runBtn->SkillTriggered.Subscribe<&HUD::OnRunTriggered>(*this);
  ConsumableBtn->SkillTriggered.Subscribe<&HUD::OnConsumableTriggered>(*this);
  btn_autoplay->isToggled.Subscribe<&HUD::ChangeAutoplayStatus>(*this);
}

void HUD::BindControls() {
  CharacterComponent& character = *bound_;
  // A character may lack an input manager. Drags and button actions are then dropped by the checks
  // in OnDrag and UpdateHUDAction.
  inputManager_ = character.Object().Get<HUDInputManager>();
  if (inputManager_) inputManager_->joystickEvent.Subscribe<&HUD::JostickUpdated>(*this);
  character.CurrentInteractTargetChangedEvent.Subscribe<&HUD::UpdateInteractBtn>(*this);
  character.CurrentConsumableTargetChangedEvent.Subscribe<&HUD::UpdateInteractBtn>(*this);
  // Draws the button once for the present targets, since the two events only tell of changes. The
  // second argument is not read.
  UpdateInteractBtn(character, nullptr);
  Engine::Tweens::Scale(*sprintContainer, 1.f,
                        {.Seconds = sprintContainerScaleDuration, .Ease = Engine::Ease::OutQuart});
  if (character.autoplayCmp) {
    // The way back from ConnectControls: there the button changes the character's autoplay, here
    // the character's status sets the button, so the two agree whoever made the change.
    character.autoplayCmp->updateAutoplay.Subscribe<&AutoplayButton::SetIsToggle>(*btn_autoplay);
  }
  if (auto* player = dynamic_cast<PlayerComponent*>(&character)) {
    // Shares its handler with the run button, so the HUD fades in the same way whichever of them
    // reports the sprint.
    player->SprintUpdate.Subscribe<&HUD::OnRunTriggered>(*this);
  }
}

void HUD::UpdateHUDAction(HUDActionType actionType, bool value) {
  if (!inputManager_) return;
  // The hub hears of presses only, while the input manager gets releases as well.
  if (value) UIManager->UpdateBtnPressed(actionType);
  inputManager_->SetAction(actionType, value);
}

void HUD::ReleaseShootingButton() {
  ShootBtn->ReleaseBtn();
}

void HUD::OnDrag(Engine::Vector2 direction) {
  if (!inputManager_) return;
  // Scheme 1 is for a stick that is pushed, scheme 0 for one at rest. The colour scheme is
  // optional.
  if (JoystickHandleColorScheme) JoystickHandleColorScheme->ApplyColorScheme(direction != Engine::Vector2(0) ? 1 : 0);
  inputManager_->UpdateJoystick(direction);
}

void HUD::JostickUpdated(Engine::Vector2 direction) {
  if (UIManager) UIManager->UpdateBtnPressed(HUDActionType::JoystickMoved);
  // A stick at rest or a forced movement is not the player steering, so neither may clear the
  // target or end autoplay. The hub has been told of the event by then.
  if (direction == Engine::Vector2(0) || bound_->forceMovement) return;
  bound_->ClearHasTarget(/*stopSprint=*/true);
  if (bound_->IsAutoplay()) ChangeAutoplayStatus(Autoplay::Disabled);
}

// Does not touch the button itself, which follows through the updateAutoplay subscription made in
// BindControls. Without a character or its autoplay component the call has no effect.
void HUD::ChangeAutoplayStatus(Autoplay status) {
  if (bound_ && bound_->autoplayCmp) bound_->autoplayCmp->UpdateAutoplayStatus(status);
}

void HUD::OnResetInput() {
  if (inputManager_) inputManager_->ResetInputs();
}

// Whichever of the two has changed, the button stands for the one that a press would act on.
void HUD::UpdateInteractBtn(CharacterComponent& character, ITargetable*) {
  const ITargetable* target =
      character.CurrentConsumableTarget() ? character.CurrentConsumableTarget() : character.CurrentInteractTarget();
  interactBtn->SetIsSkillEnabled(target != nullptr);
  interactBtn->SetIcon(target ? InteractIconOf(*target) : "");
}

static bool IsBandage(const UsableItemInstance& item) {
  return IsCategory(CategoryRoles().HealthPack(), item.SubCategory());
}

// In all its stacks. What a friend was lent lies in no backpack.
static int CountCarried(const CharacterComponent& character, const UsableItemInstance& item) {
  const auto carried = character.Backpack ? character.Backpack->GetConsumablesInventory() : nullptr;
  // The larger number is taken, not the sum, because the item in hand may be one of the backpack's
  // stacks. With 3 in hand and 8 of the kind in the backpack the answer is 8; with 2 lent and none
  // in the backpack it is 2.
  return std::max(item.Quantity(), carried ? carried->GetQuantityOfType(item) : 0);
}

void HUD::UseBandage() {
  if (!bound_ || !bound_->ConsumableManager) return;
  // A bandage used by hand ends autoplay first, as the stick and the consumable button do.
  if (bound_->IsAutoplay()) ChangeAutoplayStatus(Autoplay::Disabled);
  bound_->ConsumableManager->UseBandage();
}

// Needs a bound character. Sets both item buttons from what is in hand and what the backpack
// holds.
void HUD::UpdateConsumableBtn() {
  const auto item = bound_->ConsumableManager ? bound_->ConsumableManager->ConsumableItem() : nullptr;
  ShowPart(ConsumableBtnContainer, item != nullptr);
  // The bandage button appears only if a health pack is carried and the item in hand is not a
  // bandage, since the consumable button already offers that one. It is set before the return
  // below, so it also works with empty hands.
  ShowPart(BandageBtn, !(item && IsBandage(*item)) && bound_->Backpack && bound_->Backpack->FindHealthPack());
  if (!item) return;
  ConsumableBtn->SetIcon(item->Image());
  ConsumableCount->SetText(Engine::ToText(CountCarried(*bound_, *item)));
  const bool canBeUsed = bound_->ConsumableManager->CanUseConsumable();
  // Availability is written only when it differs from what the button already has.
  if (canBeUsed != ConsumableBtn->IsAvailable()) ConsumableBtn->SetIsAvailable(canBeUsed);
}

void HUD::OnConsumableTriggered(bool isPressed) {
  // The button reports its release too, and acting on that would use the item twice for one tap.
  if (!isPressed || !bound_) return;
  if (bound_->IsAutoplay()) ChangeAutoplayStatus(Autoplay::Disabled);
  bound_->UseConsumable();
}

// Nobody fights while he sprints: those buttons fade.
void HUD::OnRunTriggered(bool active) {
  if (!hideOnSprintContainer || !sprintFill) return;  // the run button is let go when the HUD is destroyed
  sprintFill->Color.a = active ? 1 : 0.75f;
  // Ends a fade still running, or a quick press and release would leave two of them pulling at the
  // same container.
  Engine::Tweens::Kill(*hideOnSprintContainer);
  // The buttons take half a second to fade out but come back at once, so that the player can fight
  // as soon as the sprint ends.
  Engine::UiTweens::Fade(*hideOnSprintContainer, active ? 0 : 1,
                         {.Seconds = active ? 0.5f : 0, .Ease = Engine::Ease::OutQuart});
}

void HUD::UpdateSprintGauge() {
  const float rested = bound_->Data() ? bound_->Data()->SprintStamina() : 0;
  // The gauge is a share of the full stamina: 30 left of 120 fills a quarter. Without character
  // data the full value counts as 0, and the test avoids dividing by it and shows an empty gauge.
  sprintFill->SetFillAmount(rested > 0 ? bound_->Stamina() / rested : 0);
}

}  // namespace Game
