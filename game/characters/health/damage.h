#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/vectors.h"
#include "engine/scene/game_object.h"
#include "game/effects/effect_context.h"

namespace Game {

// A hit that no effect of the tables describes: a trap's, an explosion's.
struct Damage {
  // Flags.
  enum class Type : int32_t {
    AutoAttackRange = 1,
    AutoAttackMelee = 2,
    SkillMeleeAttack = 4,
    SkillRangeAttack = 8,
    SkillAuraDamage = 16,
    SkillAOEDamage = 32,
    Reflection = 64,
    DOT = 128,
    Special = 256,
    Melee = 6,
    Range = 9,
    Consumable = 10,
  };

  GameplayEffects::GameplayTagCollection DamageType{};
  float Amount = 0;
  Engine::Ref<Engine::GameObject> Inflictor{};
  Engine::Vector3 SourcePosition{0, 0, 0};
  Engine::Vector3 Direction{0, 0, 0};
  bool IsCriticalHit = false;
  Engine::Ref<Engine::GameObject> Receiver{};

  Damage Clone(std::optional<float> amount = {}) const;
};

// One hit as its victim took it. A handler may change it for those that come later.
struct DamageReceivedEventArgs {
  std::shared_ptr<GameplayEffects::EffectContext> Context{};
  float Amount = 0;                             // a whole number
  Engine::Ref<Engine::GameObject> Inflictor{};  // the instigator's weapon, or else the instigator
  Engine::Vector3 SourcePosition{0, 0, 0};
  Engine::Vector3 Direction{0, 0, 0};  // of length 1 or 0
  bool IsLethalHit = false;
  bool ShouldDisplayVFX = true;

  const GameplayEffects::GameplayTagCollection& DamageType() const;
  bool IsCriticalHit() const;
  bool IsGlancingHit() const;
  bool IsMiss() const;
  bool IsResist() const;
  Engine::GameObject* Receiver() const { return Context->Target.Get(); }
};

std::string ToText(const DamageReceivedEventArgs& hit);

struct HealthChangedEventArgs {
  float NewHealth = 0;
  float PreviousHealth = 0;
  bool IsHealedValue = false;
  float MaxHealth = 0;
  bool MaxChanged = false;

  bool IsDead() const { return NewHealth <= 0; }
  bool IsRevived() const { return PreviousHealth <= 0 && NewHealth > 0; }
};

struct Healing {
  enum class Type : int32_t { SkillHeal, Passive, Regen, OutOfCombat, HealthPickUp };

  Type HealingType = Type::SkillHeal;
  float Amount = 0;
  Engine::Ref<Engine::GameObject> Healer{};
};

struct HealReceivedEventArgs {
  float Amount = 0;  // what was really gained
  Engine::Ref<Engine::GameObject> Healer{};
  Healing::Type HealType = Healing::Type::SkillHeal;
};

struct HealDealtEventArgs {
  Engine::Ref<Engine::GameObject> Receiver{};
  float Amount = 0;
};

}  // namespace Game
