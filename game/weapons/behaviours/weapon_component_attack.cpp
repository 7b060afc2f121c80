// The course of an attack, from its trigger to its end.

#include "engine/navigation/navigation_agent.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/targeting/targetable.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/weapons/behaviours/directions.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

// When the use is refused, onCompleted is dropped uncalled.
bool WeaponComponent::WeaponTriggered(Callback onCompleted) {
  if (!IsReady() || IsReloading() || InCooldown() || MustReload()) return false;
  // Has to be read before DoTriggerWeapon, which overwrites readyInMs_. For a looping weapon, the
  // -1 left by an expired burst gives false, the first shot; the 0 left by a shot just finished
  // gives true, a following one.
  isWeaponFireInLoop_ = Loop && readyInMs_ >= 0;
  DoTriggerWeapon(std::move(onCompleted));
  StartCooldown();
  return true;
}

void WeaponComponent::StartCooldown() {
  cooldownTimer_ = Stats().Cooldown();
}

void WeaponComponent::DoTriggerWeapon(Callback onCompleted) {
  // For a Gather weapon GetCurrentTarget returns the target without storing it, so this assignment
  // is what keeps it for the hit.
  currentTarget_ = GetCurrentTarget();
  OnWeaponTriggered.Raise({currentTarget_, this});
  const bool isWork =
      currentTarget_ && !currentTarget_->IsAnyOf(TargetClass::Enemy) && Entity()->TargetClass != TargetClass::Enemy;
  if (isWork) MoveToGatheringSpot(*currentTarget_);
  ActivateAttackAnimation(std::move(onCompleted));
}

// Puts the holder on the line between him and the target, gatheringDistance away from it. With the
// target at x = 10, the holder at x = 4 and a distance of 2, the spot is x = 8. If the raycast
// yields a point, he goes there instead.
void WeaponComponent::MoveToGatheringSpot(const ITargetable& target) {
  Engine::NavigationAgent* agent = character_ ? character_->NavMeshAgent.Get() : nullptr;
  const Engine::Vector3 from = Entity()->Position();
  if (!agent || glm::distance(from, target.Position()) == gatheringDistance) return;
  const Engine::Vector3 spot = target.Position() + gatheringDistance * DirectionOf(from - target.Position());
  agent->Warp(Engine::Navigation::Raycast(from, spot).value_or(spot));
}

void WeaponComponent::ActivateAttackAnimation(Callback onCompleted) {
  const float attackSpeed = Stats().AttackSpeed();
  // A speed of 2 gives 500 ms per attack. A delay of 0.2 s then strikes at 200 ms, while one of
  // 0.8 s is cut to 500 so that the hit still falls within the attack. A speed of 0 or less leaves
  // nothing to count, and a damageInMs_ of -1 means that no hit is pending.
  readyInMs_ = attackSpeed > 0 ? 1000 / attackSpeed : attackSpeed;
  damageInMs_ = readyInMs_ > 0 ? std::min(Stats().DelayAttack() * 1000, readyInMs_) : -1;
  if (onCompleted) ++completionsDue_;
  // While OnAttackEnd has a listener, a further callback only raises completionsDue_ and isn't
  // subscribed itself.
  if (onCompleted && !OnAttackEnd.HasSubscribers()) {
    OnAttackEnd.Subscribe(*this, [this, onCompleted](WeaponComponent&) { Complete(onCompleted); });
    if (readyInMs_ <= 0) return OnAttackEnd.Raise(*this);
  }
  if (character_ && characterAnimator_ && readyInMs_ > 0 && WeaponInstance()->IsEquipped()) TakeAim();

  const WeaponComponent* selected = weaponManager_ ? weaponManager_->GetCurrentWeaponComponent() : nullptr;
  // The first shot of a loop sets isLooping_, starts the animation and completes at once. Later
  // shots return here until Stop or ResetLooping clears the flag.
  if (selected != this || !Loop || !std::exchange(isLooping_, true)) return;
  if (characterAnimator_) characterAnimator_->FireAnimationAttack();
  if (onCompleted) Complete(onCompleted);
}

// A burst tells of more ends than it has shots, and each must cost one round only.
void WeaponComponent::Complete(const Callback& onCompleted) {
  if (completionsDue_ == 0) return;
  // Lowered before the call, because the callback may trigger the weapon again and raise it.
  --completionsDue_;
  onCompleted();
}

void WeaponComponent::TakeAim() {
  if (IsOfCategory(WeaponCategory::Gather)) {
    Engine::Transform& holder = character_->Object().Transform;
    if (currentTarget_) holder.LookAt(holder.Position() + OnGround(currentTarget_->Position() - holder.Position()));
  } else if (!shouldAim) {
    return;
  } else if (Loop) {
    characterAnimator_->SetAiming(1, /*wantAttack=*/true, /*isShooting=*/true, isWeaponFireInLoop_);
  } else {
    characterAnimator_->SetAiming(1, /*wantAttack=*/true);
  }
  if (!Record().FireSFX().empty()) PlaySound(Record().FireSFX(), Object());
}

void WeaponComponent::OnLateFrame() {
  if (auto* effects = ActiveEffects()) effects->Update();
  firstUpdateDone_ = true;
  if (postponedActivate_) Activate(*postponedActivate_);
  CountCooldown();
  isAttacking_ = readyInMs_ > 0;
  if (firingLoopExpired_ && !isAttacking_) readyInMs_ = -1;  // the next use begins another burst

  const float milliseconds = Engine::Time::Delta() * 1000;
  // A reload waits for a pending hit and for the delayed end of an attack. Once it counts, the
  // attack's own timer stands still.
  if (IsReloading() && !loopingFrameDelay_ && damageInMs_ < 0) {
    CountReload(milliseconds);
  } else if (loopingFrameDelay_ || (isAttacking_ && !(weaponManager_ && weaponManager_->IsChangingAiming()))) {
    CountAttack(milliseconds);
  }
  if (!knockBacks_.IsEmpty()) knockBacks_.Perform(Stats().KnockBackTotalSteps());
}

void WeaponComponent::CountCooldown() {
  if (InCooldown()) cooldownTimer_ -= Engine::Time::Delta();
}

void WeaponComponent::CountReload(float milliseconds) {
  reloadInMs_ -= milliseconds;
  if (IsReloading()) return;
  // Runs a copy, so that a callback which starts another reload can replace the member during its
  // own call.
  if (const Callback completed = onReloadCompleted_) completed();
  isAttacking_ = false;
}

void WeaponComponent::CountAttack(float milliseconds) {
  firingLoopExpired_ = false;
  readyInMs_ -= milliseconds;
  if (damageInMs_ >= 0) {
    damageInMs_ -= milliseconds;
    // With a delay of 200 ms and frames of 16 ms the hit falls in the 13th frame. The test of
    // readyInMs_ catches a hit cut to the attack's length when both timers land on exactly 0; it
    // would otherwise stay pending.
    if (damageInMs_ < 0 || readyInMs_ <= 0) {
      damageInMs_ = -1;
      if (!Entity() || !Entity()->IsDead()) HitTriggered();  // whoever falls while he winds up doesn't strike
    }
  }
  if (readyInMs_ <= 0) FinishAttack();
}

// A shot outside a running burst passes through here twice: first it sets loopingFrameDelay_, then
// the next counted frame raises OnAttackEnd. With isWeaponFireInLoop_ set and no delay pending,
// nothing is raised, and firingLoopExpired_ lets OnLateFrame close the burst.
void WeaponComponent::FinishAttack() {
  readyInMs_ = 0;
  if (loopingFrameDelay_) {
    loopingFrameDelay_ = false;
    isAttacking_ = false;
    OnAttackEnd.Raise(*this);
  } else if (isWeaponFireInLoop_) {
    firingLoopExpired_ = Loop;
    isWeaponFireInLoop_ = false;
  } else {
    loopingFrameDelay_ = true;
  }
}

// Raises the end early if an attack is running, so that whoever waits for it is answered. The
// attack's timers are left as they are.
void WeaponComponent::Stop() {
  if (!isLooping_) return;
  if (IsAttacking()) OnAttackEnd.Raise(*this);
  isLooping_ = false;
}

// Unlike Stop it raises no OnAttackEnd, so an end still waiting for its frame is dropped.
void WeaponComponent::ResetLooping() {
  loopingFrameDelay_ = false;
  firingLoopExpired_ = false;
  isLooping_ = false;
}

}  // namespace Game
