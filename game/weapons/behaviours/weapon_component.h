#pragma once

#include <functional>
#include <optional>

#include "engine/scene/game_object.h"
#include "game/data/enumerations/target_class.h"
#include "game/data/enumerations/weapon_enumerations.h"
#include "game/effects/active_effects_component.h"
#include "game/weapons/behaviours/gameplay_weapon_stats_component.h"
#include "game/weapons/behaviours/knock_backs.h"
#include "game/weapons/behaviours/weapon_slot.h"

namespace Engine {
class Animator;
}

namespace Game {

class AmmoWeaponInstance;
class CharacterAnimatorComponent;
class CharacterComponent;
class EntityBaseComponent;
class EntityWeaponManagerComponent;
class ITargetable;
struct TargetEventArgs;

namespace GameplayEffects {
class EffectContext;
}

// Turns one use of a weapon, a tool or an ability into a timed attack. Counters decide when the hit falls, never an
// animation; the item's effects make the damage. It runs alike on every peer: the target's health decides what counts.
class WeaponComponent : public GameplayWeaponStatsComponent, public GameplayEffects::IActiveEffectsComponent {
 public:
  using Callback = std::function<void()>;

  bool shouldAim = true;
  bool needToConsidereRange = true;  // else it hits its target wherever that is
  bool DisableWhenNotEquipped = true;
  bool Loop = false;                        // uses that follow each other are one burst
  bool AttachToCharacterBoneParent = true;  // it is held in the hand; else it stays at its holder's feet
  Game::WeaponSlot WeaponSlot = Game::WeaponSlot::Primary;
  float gatheringDistance = 1.5f;
  Engine::Ref<Engine::GameObject> Bone;  // gives the direction of a recoil without a target
  Engine::Ref<Engine::Animator> weaponAnimator;

  Engine::Event<const TargetEventArgs&> OnWeaponTriggered;
  Engine::Event<const TargetEventArgs&> OnHitTriggered;  // before any damage
  Engine::Event<const TargetEventArgs&> OnTargetStruck;  // for each whom it neither missed nor was resisted by
  // The manager's completion, which uses up ammunition and durability, joins only when nobody else listens.
  Engine::Event<WeaponComponent&> OnAttackEnd;
  Engine::Event<bool> OnActivateEvent;

  // Its holder
  void Initialize(WeaponItem weaponInstance) override;
  virtual void Init(CharacterAnimatorComponent* characterAnimatorComponent, WeaponItem weaponInstance);  // in a preview
  virtual void Init(EntityWeaponManagerComponent& weaponManagerComponent, WeaponItem weaponInstance);    // in a level
  virtual void StatsChanged() { cooldownTimer_ = -1; }
  void Activate(bool activated);
  void AttachTo(Engine::GameObject& parent);  // without an offset
  void Unequip();                             // cuts an attack off; its hit doesn't fall
  EntityWeaponManagerComponent* WeaponManager() const;
  EntityBaseComponent* Entity() const;
  GameplayEffects::ActiveEffectsContainer* ActiveEffects() override;

  // What it is doing
  virtual bool IsReady() const { return readyInMs_ <= 0; }
  bool IsReadyOrLoop() const { return IsReady() || Loop; }
  bool IsAttacking() const { return isAttacking_; }
  bool IsReloading() const { return reloadInMs_ > 0; }
  float CurrentReloadTime() const { return reloadInMs_ / 1000; }  // seconds left
  bool InCooldown() const { return cooldownTimer_ > 0; }
  bool MustReload() const;
  bool IsUsable() const;  // it has an item, which is not broken
  virtual bool CanAttack() const;
  virtual bool CanMove() const;  // its holder, during an attack
  virtual bool CanRotate() const { return true; }

  // Whom it reaches. None is nobody.
  TargetClass TargetedClasses() const;
  ITargetable* GetCurrentTarget();  // of its holder; for a tool, what he would interact with
  bool IsValidTarget(const ITargetable* target) const;
  bool IsCloseEnough(const ITargetable* target) const;
  virtual bool IsEffective(const ITargetable* target) const;  // within its range and its cone
  bool CanAttackTarget(const ITargetable* target) const;
  bool CanAttackCurrentTarget() { return CanAttackTarget(GetCurrentTarget()); }
  float DamageAmountWithDistance(const ITargetable& target) const;  // what scales a knock-back

  // Attacking. A refused use changes nothing.
  virtual bool WeaponTriggered(Callback onCompleted);
  virtual void Stop();  // ends a burst
  void ResetLooping();

  bool Reload(bool whenReady, Callback onReloadCompleted);
  void CancelReload() { reloadInMs_ = 0; }
  AmmoWeaponInstance* AmmoWeapon() const;  // its item, if that has a magazine

 protected:
  void OnLateFrame() override;
  void DoTriggerWeapon(Callback onCompleted);
  void ActivateAttackAnimation(Callback onCompleted);
  virtual void HitTriggered();
  void RaiseHitTriggered();

  void SetIsAttacking(bool isAttacking) { isAttacking_ = isAttacking; }
  void WhenHolderDies(Callback handler);  // in place of the one before
  void StartCooldown();
  void CountCooldown();
  CharacterComponent* Character() const;                  // its holder, if that is one
  CharacterAnimatorComponent* CharacterAnimator() const;  // of its holder, or of the preview
  ITargetable* AttackedTarget() const;

 private:
  void OnEffectApplied(const std::shared_ptr<GameplayEffects::EffectContext>&) { StatsChanged(); }
  bool IsOfCategory(WeaponCategory category) const;

  void MoveToGatheringSpot(const ITargetable& target);
  void Complete(const Callback& onCompleted);
  void TakeAim();
  void CountReload(float milliseconds);
  void CountAttack(float milliseconds);
  void FinishAttack();

  void DealDamage(ITargetable& target);
  Engine::Routine ApplyDamage(Engine::Ref<ITargetable> target);
  std::vector<Engine::Ref<ITargetable>> ReachedAround(ITargetable& struck) const;  // with him; only a blast has others
  void Strike(ITargetable& target);
  bool ApplyEffects(ITargetable& target);  // answers whether it was a clean hit
  void KnockBackReaction(CharacterComponent& target, float damageMade);
  void RecoilCharacter(const ITargetable* target);

  Engine::Ref<EntityWeaponManagerComponent> weaponManager_;
  Engine::Ref<CharacterComponent> character_;
  Engine::Ref<CharacterAnimatorComponent> characterAnimator_;
  Engine::Ref<ITargetable> currentTarget_;

  float readyInMs_ = -1;   // until the attack ends
  float damageInMs_ = -1;  // until its hit; below 0 none is pending
  float reloadInMs_ = 0;
  float cooldownTimer_ = -1;  // seconds
  Callback onReloadCompleted_;
  int completionsDue_ = 0;
  bool isAttacking_ = false;

  bool isLooping_ = false;           // a burst has begun
  bool isWeaponFireInLoop_ = false;  // this attack continues it, and ends without a word
  bool firingLoopExpired_ = false;   // that has happened: one frame is left to go on
  bool loopingFrameDelay_ = false;   // the attack's time is over, and it ends in the next frame

  bool firstUpdateDone_ = false;
  std::optional<bool> postponedActivate_;  // until the first frame, when the animator is there
  KnockBacks knockBacks_;
};

}  // namespace Game
