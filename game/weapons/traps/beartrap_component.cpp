/*
 * Springs a trap on a character that touches it, holds him in place and lets him go again. A
 * contact that passes the checks leads to Trap, which disarms the trap, deals the damage and calls
 * Hold; victim_ remembers who is held until UnTrap undoes it. The timed kind adds a countdown
 * after which it releases and switches its object off. The linked component calls UnTrap on the
 * trap beside it when the health of its character changes.
 */
#include "game/weapons/traps/beartrap_component.h"

#include <functional>
#include <numeric>

#include "engine/scene/frame_loop.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/item_tables.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/weapons/zones/damage_inflictor.h"

namespace Game {

TargetClass BeartrapComponent::TargetedClasses() const {
  // Joins the flags into one mask. An empty list gives None.
  return std::accumulate(targetedClasses.begin(), targetedClasses.end(), TargetClass::None, std::bit_or());
}

// One that lies by itself has no weapon manager to give it an item.
void BeartrapComponent::OnStarted() {
  // An instance that was given before the start is kept.
  if (WeaponInstance()) return;
  Game::WeaponData* record = MetaData().Items.GetWeaponBySubCategory(WeaponID(), Level(), Rarity::None);
  if (record) Initialize(UsableItemInstance::Make<Game::WeaponInstance>(*record, 1));
}

void BeartrapComponent::OnEnabled() {
  if (activateOnEnable) isActive_ = true;
}

void BeartrapComponent::OnContactBegan(const Engine::Contact& contact) {
  const auto* registry = FindTargetables();
  const auto* character = contact.Other.Get<CharacterComponent>();
  if (!isActive_ || !registry || !character || character->isTrapped) return;
  ITargetable* target = registry->GetClosestTargetOfClasses(Object().Transform.Position(), TargetedClasses());
  // The one who touches must also be the closest target of the wanted classes. If another such
  // target is nearer, this contact doesn't spring the trap, and it stays armed.
  if (!target || &target->Object() != &contact.Other) return;

  if (animator) animator->SetEnabled(true);
  if (VFXActivation) Engine::Instantiate(*VFXActivation, &Object());
  Trap(*target);
}

void BeartrapComponent::Trap(ITargetable& target) {
  auto* victim = target.Object().Get<CharacterComponent>();
  if (!victim) return;
  // Disarmed before the damage and the events, so that nothing they set off can spring it a second
  // time.
  isActive_ = false;
  // Without stats the damage is 0, but the victim is still held.
  Damage damage = PhysicalDamage(Object(), WeaponStats() ? WeaponStats()->Damage() : 0);
  damage.Receiver = target.Object();
  target.Health()->ApplyDamage(damage);
  Hold(*victim);
  OnDamage.Raise(*target.Health(), damage);
  OnTrap.Raise(*victim);
}

void BeartrapComponent::Hold(CharacterComponent& victim) {
  victim_ = victim;
  victim.isTrapped = true;
  victim.trap = Object().Transform.Position();
  // The victim is moved onto the trap itself, not held where he touched its edge.
  victim.Object().Transform.SetPosition(victim.trap);
  if (CharacterAnimatorComponent* figure = victim.CharacterAnimator()) {
    figure->ChangeTrappedState(true);
    if (victim.IsMoving) figure->ToIdle();
  }
  if (reactionID >= 0) victim.StartReaction(reactionID);
  if (victim.Data() && !victim.Data()->SFX_Trapped().empty()) PlaySound(victim.Data()->SFX_Trapped(), victim.Object());
}

void BeartrapComponent::UnTrap() {
  // victim_ is emptied first, so a second call, such as the one from OnDestroyed after a timed
  // release, does nothing. The trap isn't armed again here.
  CharacterComponent* victim = std::exchange(victim_, nullptr).Get();
  if (!victim) return;
  if (CharacterAnimatorComponent* figure = victim->CharacterAnimator()) figure->ChangeTrappedState(false);
  victim->isTrapped = false;
  // reactionID must still be the one that Hold started, or another reaction is reset.
  if (reactionID >= 0) victim->ResetReaction(reactionID);
  OnUnTrap.Raise(*victim);
}

void TimedTrapComponent::OnEnabled() {
  currentCountdown_.reset();
  // The base isn't called, so this kind is armed at each enabling, whatever activateOnEnable says.
  isActive_ = true;
}

void TimedTrapComponent::Trap(ITargetable& target) {
  BeartrapComponent::Trap(target);
  currentCountdown_ = TrapDuration;
}

void TimedTrapComponent::OnFrame() {
  if (!currentCountdown_) return;
  *currentCountdown_ -= Engine::Time::Delta();
  // Exactly 0 still holds. With a TrapDuration of 2 and frames of 0.5 the countdown reaches 0 on
  // the fourth frame, and the victim is freed on the fifth.
  if (*currentCountdown_ >= 0) return;
  currentCountdown_.reset();
  UnTrap();
  Object().SetActive(false);
}

void CharacterLinkedTrapComponent::OnCreated() {
  // The character is read once, here: one that is set later isn't listened to.
  HealthComponent* health = character ? character->Health() : nullptr;
  if (health) health->HealthChangedEvent.Subscribe<&CharacterLinkedTrapComponent::OnHealthChanged>(*this);
}

void CharacterLinkedTrapComponent::OnHealthChanged(HealthComponent&, const HealthChangedEventArgs& change) {
  auto* trap = Object().Get<BeartrapComponent>();
  // While breakOnDamage is set, breakOnDeath makes no difference. With breakOnDamage off, only a
  // change that is a death frees the victim.
  if (trap && (breakOnDamage || (breakOnDeath && change.IsDead()))) trap->UnTrap();
}

}  // namespace Game
