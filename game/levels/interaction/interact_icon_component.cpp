/*
 * Picks the icon that fits a target's classes, and shows a marker when the player lacks the tool
 * or consumable for it. Init ties both to a player and a target. A change of the target's classes
 * refreshes the icon, while the marker is worked out in Init and again before a speech bubble.
 */
#include "game/levels/interaction/interact_icon_component.h"

#include "engine/render/renderers/sprite_renderer.h"
#include "game/characters/player/player_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/effects/events/gameplay_event.h"
#include "game/effects/tags/gameplay_tags.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

void InteractIconComponent::Init(PlayerComponent& player, TargetableComponent& target) {
  player_ = player;
  target_ = target;
  target.UpdateTargetClass.Subscribe<&InteractIconComponent::UpdateIcon>(*this);
  // Comes first, since the access check reads the targetClass_ that it sets.
  UpdateIcon();
  CalculationForNoAccess();
}

void InteractIconComponent::UpdateIcon() {
  targetClass_ = target_->TargetClasses();
  const Game::Icon* chosen = nullptr;
  // The last match wins, except that a rope spot ends the search. With icons for Wood, RopeSpot
  // and Stone in this order, a target of all three gets the rope's, one of Wood and Stone the
  // stone's.
  for (const Game::Icon& icon : icons) {
    if (!target_->IsAnyOf(icon.targetClass)) continue;
    chosen = &icon;
    if (icon.targetClass == TargetClass::RopeSpot) break;
  }
  if (!chosen) return;
  speechTag_ = chosen->SpeechTag;
  Icon->SetSprite(chosen->Image);
  if (auto* marker = NoAccess->Get<Engine::SpriteRenderer>()) marker->SetSprite(chosen->ImageNoAccess);
}

void InteractIconComponent::CalculationForNoAccess() {
  if (const std::optional<bool> lacksAccess = LacksAccess()) NoAccess->SetActive(*lacksAccess);
}

// Empty means unknown: no player, or a shovel or rope spot with no consumable at hand. The marker
// then stays as it was.
std::optional<bool> InteractIconComponent::LacksAccess() const {
  if (!player_) return std::nullopt;
  if ((targetClass_ & (TargetClass::ShovelSpot | TargetClass::RopeSpot)) != TargetClass::None) {
    const ConsumableComponent* ready =
        player_->ConsumableManager ? player_->ConsumableManager->CurrentConsumable() : nullptr;
    if (!ready) return std::nullopt;
    return (ready->targetClass & targetClass_) == TargetClass::None;
  }
  const auto& weapons = player_->WeaponManager;
  const bool isRock = targetClass_ == TargetClass::Stone || targetClass_ == TargetClass::Iron;
  if (isRock) return !weapons || !weapons->HasPickaxe();
  if (targetClass_ == TargetClass::Wood) return !weapons || !weapons->HasAxe();
  return targetClass_ == TargetClass::NoInteractable;
}

void InteractIconComponent::DisplaySpeechBubble() {
  using namespace GameplayEffects;
  // Worked out anew, because the player's gear may have changed since the last time.
  CalculationForNoAccess();
  if (!ShowsNoAccess() || !player_ || speechTag_.empty()) return;
  GameplayEvent::Raise(player_->Object(), &player_->Object(), GameplayTags::RequestTag(speechTag_));
}

}  // namespace Game
