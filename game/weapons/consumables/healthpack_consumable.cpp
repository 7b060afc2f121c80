/*
 * Heals a patient at once or gets a fallen one up over time, and has a unit spent only if that
 * helped. A heal is applied in Consume, and the use ends with the manager's timer. A revival is
 * driven by OnUpdate, which starts the patient's rising animation; when that is over, ReviveOver
 * brings him back on his own device. Elsewhere OnPatientRisen records the success, and OnUpdate
 * ends the use once he is no longer dead.
 */
#include "game/weapons/consumables/healthpack_consumable.h"

#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/code_built_effects.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"

namespace Game {

// No target means the user; a target that isn't a character gives no patient at all, rather than
// the user.
static CharacterComponent* PatientOf(CharacterComponent* user, const ITargetable* target) {
  return target ? target->Object().Get<CharacterComponent>() : user;
}

bool HealthpackConsumable::CanBeUsed(CharacterConsumableManagerComponent& manager) const {
  const CharacterComponent* patient = PatientOf(manager.CharacterComponent(), manager.CurrentTarget());
  const bool isNeeded = patient && patient->Health() && (patient->IsDead() || !patient->Health()->AtMax());
  manager.onConsumableUpdate.Raise(ConsumableInstance, isNeeded);
  return isNeeded;
}

void HealthpackConsumable::Consume() {
  patient_ = PatientOf(character_.Get(), target_.Get());
  isReviving_ = patient_ && patient_->IsDead() && patient_->CharacterAnimator();
  if (isReviving_) {
    if (patient_->ConsumableManager) patient_->ConsumableManager->Helper = manager_;
    return patient_->CharacterAnimator()->OnReviveOver.Subscribe<&HealthpackConsumable::ReviveOver>(*this);
  }
  manager_->onCharacterAnimationCompleted.Subscribe<&HealthpackConsumable::OnCharacterAnimationCompleted>(*this);
  hasHelped_ = patient_ && !patient_->IsDead();
  if (hasHelped_) Heal();
}

void HealthpackConsumable::Heal() {
  using namespace GameplayEffects;
  if (!patient_->IsMine()) return;  // his own device heals him, and tells the others
  patient_->ActiveEffects()->ApplyEffect(EffectContext::Create(GenericHealEffect(), &character_->Object(), this));
  if (patient_->ConsumableManager) patient_->ConsumableManager->ReportHeal();
  if (patient_ == character_ && character_->IsMainCharacter() && FindProfile()) {
    Profile().Outing.PlayerHealthPercent = patient_->Health()->HealthRatio();
  }
}

void HealthpackConsumable::OnUpdate(float deltaTime) {
  constexpr float patience = 10;  // more than a line takes to recover from most cuts
  if (!isReviving_) return;
  // He may be up through another helper; hasHelped_ is then still false and the pack is kept.
  if (!patient_ || !patient_->IsDead()) return Finish();
  // With a timerRevive of 2, the rising begins on the first frame that finds more than 2 seconds
  // counted, and the attempt is given up past 12.
  if (reviveTime_ > manager_->timerRevive + patience) return GiveUp();
  if (!isPatientRising_ && reviveTime_ > manager_->timerRevive) {
    isPatientRising_ = true;
    patient_->CharacterAnimator()->ToRevive();
  }
  reviveTime_ += deltaTime;
}

void HealthpackConsumable::ReviveOver() {
  if (!IsConsuming() || !patient_->IsMine()) return;
  if (patient_->IsDead()) {
    hasHelped_ = true;
    manager_->ReportRisenPatient();  // before the others hear that he lives
    patient_->Health()->Revive(ConsumableInstance->ConsumableStats()->Healt());
  }
  Finish();
}

void HealthpackConsumable::OnPatientRisen(const Engine::CallSender& sender) {
  const Engine::RoomPlayer* owner = isReviving_ && patient_ && patient_->View() ? patient_->View()->Owner() : nullptr;
  // Only the report of the patient's owner counts. It has to come before OnUpdate sees him alive,
  // or the use would finish with the pack unspent.
  if (owner && owner->ActorNumber == sender.ActorNumber) hasHelped_ = true;
}

void HealthpackConsumable::GiveUp() {
  // He may be halfway up by now, so his animation is sent back to death.
  patient_->CharacterAnimator()->ToDeath();
  Finish();
}

void HealthpackConsumable::OnDestroy() {
  if (hasHelped_ && patient_) PlayPrimaryVFX(&patient_->Object());
}

}  // namespace Game
