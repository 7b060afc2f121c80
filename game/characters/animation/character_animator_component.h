#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/animation/animator.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game {

class AnimatorEvent;
class CharacterComponent;
class WeaponComponent;
class WeaponInstance;

enum class Foot { Left, Right };

// The one place where the game talks to a character's animator, and hears the events of its clips.
// Without an animator, or a parameter of it, an operation does nothing there.
class CharacterAnimatorComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::Animator> Animator;
  Engine::Ref<Engine::Animator> WeaponAnimator;
  Engine::Ref<AnimatorEvent> EventsAnimator;
  float AimingTransitionTime = 0.3f;
  float lateralAngleResetSpeed = 360;  // degrees a second
  bool ResetLateralSpeed = false;      // asked for in each frame

  // Of the clips
  Engine::Event<> OnAggroOver, OnBackpackOver, OnRopeStartOver, OnRopeEndOver, OnReviveOver, OnShovelOver, OnTorchOver;
  Engine::Event<> OnAttachStart, OnAttachOver, OnThrowOver, OnHitOver, OnReloadOver, OnLoopShovel, OnSpawnOver;
  Engine::Event<> OnDamageEvent, OnDestroyArmBoss;
  Engine::Event<Foot> OnFootEvent;
  Engine::Event<bool> OnAttackBoss;  // it begins, or has ended
  // Of the operations
  Engine::Event<> OnAttackStart;      // the aim is reached, and a shot is wanted
  Engine::Event<> OnAnimationAttack;  // it goes off
  Engine::Event<> OnAnimationGather;

  void Init();                   // takes the loaded visual, and hides it until ToSpawn
  void InitUIGearCharacter() {}  // a figure in a menu needs its Animator set, and no more

  // What its animator knows
  bool HasParameter(Engine::AnimatorParameterId id) const { return Animator && Animator->HasParameter(id); }
  bool HasRelativeForwardSpeed() const { return HasParameter("RelativeForwardSpeed"); }
  bool HasRelativeLateralSpeed() const { return HasParameter("RelativeLateralSpeed"); }
  bool HasIsWalkingId() const { return HasParameter("isWalking"); }
  bool HasAiming() const { return HasParameter("Aim"); }
  bool HasWeaponId() const { return HasParameter("WeaponEquippedType"); }
  bool HasWeaponShootingId() const { return HasParameter("WeaponShootingID"); }
  bool HasWeaponReloadId() const { return HasParameter("WeaponReloadID"); }
  bool HasWeaponFlinchId() const { return HasParameter("FlinchID"); }
  bool HasSpawnerId() const { return HasParameter("SpawnerID"); }
  bool HasToAttackEndId() const { return HasParameter("toAttack_End"); }

  // Moving
  void ToIdle();
  void ToWalk() { ToMove(0); }
  void ToMove(int state);
  // 0 walks, 1 runs, more sprints; what lies between 0 and 1 changes nothing.
  void SetRelativeForwardSpeed(float speed);
  void SetRelativeLateralSpeed(float degrees, bool force);
  void ToEvade() { Trigger("toEvade"); }
  void toStartCrossing(int direction);
  void toEndCrossing(int direction);

  // Fighting
  void SwitchWeapon(WeaponComponent* weapon);
  void SetAiming(float value, bool wantAttack);
  void SetAiming(float value, bool wantAttack, bool isShooting, bool isWeaponFireInLoop);
  bool IsChangingAiming() const { return isChangingAiming_; }
  float CurrentAimValue() const;
  void ToAttack();  // asks for one shot, which goes off when the aim is reached
  void ToStartAttack();
  void ToAttackEnd();
  void ResetToAttackEnd() { ResetTrigger("toAttack_End"); }
  void FireAnimationAttack() { OnAnimationAttack.Raise(); }
  bool IsShooting() const { return isShooting_; }
  void SetIsShooting(bool isShooting);
  bool IsReloading() const { return isReloading_; }
  void ToReload();
  void ToGather();
  void toThrow() { Trigger("toThrow"); }
  void ChoseArmForAttack(float arm) { SetFloat("ArmLeftRight", arm); }
  void StartAnimDestroyArm(float armIndex);

  // What happens to it
  void InitializeSpawn(float spawnId);
  void ToSpawn();
  void ToAggro() { Trigger("toAggro"); }
  void ChangeFlinchID(float flinchID) { SetFloat("FlinchID", flinchID); }
  void ToReceiveDamage(int animationSubId);
  void ToReact(int reactionID);
  void ChangeTrappedState(bool isTrapped) { SetBool("Trapped", isTrapped); }
  void ToDeath();
  void ToRevive();
  bool HasRisen() const { return hasRisen_; }  // it was told to, since it last fell

  // All else
  void ToEmoji(float id);
  void ToStartConsume(std::string_view id);
  void ToEndConsume(std::string_view id);
  // The parameter, if one is named, gets the whole number, or the other one when that is below 0.
  void StartAnimation(std::string_view trigger, std::string_view parameter, int valueInt, float valueFloat);

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;
  void OnLateFrame() override;

  void OnAnimationTrigger(const std::string& name);
  void BlendAim();
  void DecayLateralSpeed();
  Engine::Routine OnResetToAttackEnd();

  void Trigger(Engine::AnimatorParameterId id);
  void TriggerWithWeapon(Engine::AnimatorParameterId id);
  void ResetTrigger(Engine::AnimatorParameterId id);
  void SetFloat(Engine::AnimatorParameterId id, float value);
  void SetInteger(Engine::AnimatorParameterId id, int value);
  void SetBool(Engine::AnimatorParameterId id, bool value);

  Engine::Ref<CharacterComponent> character_;
  std::weak_ptr<WeaponInstance> currentWeapon_;
  std::optional<float> spawnID_;
  float targetAimingValue_ = 0;
  float lastRelativeLateralSpeed_ = 0;
  float currentRelativeForwardSpeed_ = 0;
  int64_t skipFrame_ = -1;  // up to this one no shot goes off
  bool isInitialized_ = false;
  bool hasRisen_ = false;
  bool isChangingAiming_ = false;
  bool isAttacking_ = false;  // a shot is wanted
  bool isShooting_ = false;
  bool isReloading_ = false;
  bool isWeaponFireInLoop_ = false;
};

}  // namespace Game
