/*
 * Looks for what a computer's player could fight, gather, pick up or heal, and announces it
 * through OnChangeTargets. UpdateTargets makes the round: it takes the nearest candidates from
 * TargetableManager, tests them for sight, reach or room in the backpack, stores the results and
 * then raises the event. AICharacterInputComponent listens and decides what to do; its decisions
 * come back as force and isGathering, which change the tests of the next round. The same round
 * keeps the clock for the emojis with which he greets a player nearby.
 */
#include "game/characters/allies/ai_player_component.h"

#include "engine/base/random.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/vectors/vector3_ext.h"
#include "game/data/records/items/item_data.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

void AIPlayerComponent::OnCreated() {
  PlayerComponent::OnCreated();
  aiCharacter_ = Object().Get<AICharacterInputComponent>();
}

void AIPlayerComponent::OnStarted() {
  if (!TargetableManager()) return;
  const ITargetable* nearest = TargetableManager()->GetClosestTargetOfClasses(Position(), Game::TargetClass::Player);
  auto* player = nearest ? nearest->Object().Get<CharacterComponent>() : nullptr;
  // Bound to whoever is nearest at the start; he answers the emojis of that player alone.
  if (player && player != this) player->TriggerEmoji.Subscribe<&AIPlayerComponent::TriggerEmoji_EventHandler>(*this);
}

void AIPlayerComponent::UpdateTargets() {
  if (!TargetableManager() || !WeaponManager) return;
  // During an attack the enemy, collectible and resource stay as they were chosen. The resource
  // also stays while he gathers.
  if (!IsAttacking()) {
    ChooseEnemy();
    SetCollectTarget(FindCollectible());
    if (!isGathering) SetCurrentInteractTarget(FindResource());
  }
  if (!IsDead() && ConsumableManager) SetCurrentConsumableTarget(ConsumableManager->GetConsumableTarget());
  // The dead are removed before the event, so that listeners aren't sent after them.
  if (CurrentTarget() && CurrentTarget()->IsDead()) SetCurrentTarget(nullptr);
  if (CurrentCollectTarget() && CurrentCollectTarget()->IsDead()) SetCollectTarget(nullptr);
  // The enemy must stay first, because UpdateTarget stops at the first enemy and otherwise
  // compares distances.
  OnChangeTargets.Raise(
      *this, {{CurrentTarget(), CurrentInteractTarget(), CurrentCollectTarget(), CurrentConsumableTarget()}});

  actualTime_ += Engine::Time::Delta();
  if (CanDoEmoji()) DoEmoji(aiCharacter_ && aiCharacter_->isAlly);
}

// Whom a rock hides is no target: he would shoot at the rock, and never follow his leader.
void AIPlayerComponent::ChooseEnemy() {
  ITargetable* enemy = nullptr;
  if (!IsDead()) enemy = TargetableManager()->GetClosestTargetOfClasses(Position(), Game::TargetClass::Enemy);
  // Only the nearest enemy is tested. If he is hidden, no other is tried in this round.
  if (!WeaponManager->GetMainWeapon(enemy) || !CanSee(enemy, /*any=*/true, sightRange)) {
    ResetAiming();
    enemy = nullptr;
  }
  SetCurrentTarget(enemy);
  // A forced character keeps the enemy as his target but isn't made to aim at him.
  if (enemy && !force) WeaponManager->AimTo(enemy);
}

ITargetable* AIPlayerComponent::FindCollectible() const {
  ITargetable* target = TargetableManager()->GetClosestTargetOfClasses(Position(), Game::TargetClass::Collectible);
  if (!target || !Backpack || glm::distance(Position(), target->Position()) > collectRange) return nullptr;
  const auto* collectible = target->Object().Get<CollectibleComponent>();
  // Without room in the backpack he would walk to something he can't take.
  return collectible && collectible->ItemData() && Backpack->HasRoomFor(*collectible->ItemData()) ? target : nullptr;
}

ITargetable* AIPlayerComponent::FindResource() const {
  using enum Game::TargetClass;
  ITargetable* target = TargetableManager()->GetClosestTargetOfClasses(Position(), Wood | Stone | Lootable);
  if (!target) return nullptr;
  // While forced, the limits on height and distance below don't apply: a matching tool or being
  // within reach is enough.
  if (force) return WeaponManager->GetInteractTools(target) || IsWithinReach(*target) ? target : nullptr;

  constexpr float highestStep = 0.5f;
  const Engine::Vector3 way = target->Position() - Position();
  // With interactRange at 8, a tree 3 away and 0.4 higher passes, its distance being about 3.03.
  // One 0.6 higher is refused however near it is.
  return std::abs(way.y) <= highestStep && glm::length(way) <= interactRange ? target : nullptr;
}

void AIPlayerComponent::SetCollectTarget(ITargetable* target) {
  // Called on every round, so an unchanged target must return early; otherwise isCollected would
  // be reset before PickUp could see it.
  if (currentCollectTarget_ == target) return;
  // The old collectible is unsubscribed before collectible_ is replaced, so only the current one
  // can call Collect.
  if (collectible_) collectible_->isTriggered.Unsubscribe<&AIPlayerComponent::Collect>(*this);
  currentCollectTarget_ = target;
  collectible_ = target ? target->Object().Get<CollectibleComponent>() : nullptr;
  isCollected = false;
  if (collectible_) collectible_->isTriggered.Subscribe<&AIPlayerComponent::Collect>(*this);
}

bool AIPlayerComponent::IsPlayerNear() const {
  const ITargetable* player = TargetableManager()->GetClosestTargetOfClasses(Position(), Game::TargetClass::Player);
  // The distance is squared, so the limit is too: a value of 9 reaches 3 units.
  return player && Vector3Ext::DistanceSq(Position(), player->Position()) <= rangeHandShakeEmoji;
}

bool AIPlayerComponent::CanDoEmoji() const {
  // TargetableManager has to be tested before IsPlayerNear, which uses it unchecked.
  return canDoEmoji && !force && actualTime_ >= DELAI_BETWEEN_EMOJI && !IsDead() && TargetableManager() &&
         IsPlayerNear();
}

void AIPlayerComponent::DoEmoji(bool random) {
  // The wait for the next emoji starts again here. Answers to a player's emoji don't restart it.
  actualTime_ = 0;
  ShowEmoji(random ? randomEmoji() : EmojiType::Handshake);
}

EmojiType AIPlayerComponent::randomEmoji() {
  return Engine::Random::Shared().Range(0, 2) == 0 ? EmojiType::Handwave : EmojiType::Handshake;
}

void AIPlayerComponent::TriggerEmoji_EventHandler(CharacterComponent&, const EmojiEventArgs& emoji) {
  if (!IsPlayerNear()) return;
  ShowEmoji(emoji.Type);
  // He returns any emoji in kind, but only a handshake with one who isn't an ally yet goes on to
  // the prompt for joining.
  if (emoji.Type != EmojiType::Handshake || aiCharacter_->isAlly) return;
  if (auto* prompt = Object().Get<IBattleJoinPrompt>()) prompt->OpenBattleJoinPopup(*this);
}

}  // namespace Game
