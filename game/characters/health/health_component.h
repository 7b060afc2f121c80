#pragma once

#include <memory>

#include "engine/base/event.h"
#include "game/characters/health/damage.h"
#include "game/characters/health/guarded_event.h"
#include "game/effects/stats/gameplay_stat_component.h"

namespace Engine {
class NetworkView;
struct CallSender;
}  // namespace Engine

namespace Game {

namespace GameplayEffects {
class GameplayEffect;
}
class CharacterComponent;

// The health of anything that can be hurt. Nobody sets it: hits and heals are effects on the object's host.
// In a room, the owner of the attacker applies a hit and tells the others; the owner of the victim decides its death.
class HealthComponent : public GameplayEffects::GameplayStatComponent {
 public:
  HealthComponent();

  static bool& GodModePlayerInvulnerable();  // a cheat for the main character

  float LowHealthPercent = 0.4f;
  bool GodModeCheat = false;  // invulnerability that is on stays on
  bool CanBeHealed = true;

  Engine::Event<HealthComponent&, const HealthChangedEventArgs&> HealthChangedEvent;
  Engine::Event<DamageReceivedEventArgs&> DamageReceivedEvent;  // on every peer, before the death that it may cause
  Engine::Event<HealthComponent&, const HealReceivedEventArgs&> HealReceivedEvent;
  GuardedEvent<HealthComponent&, const DamageReceivedEventArgs&> DeathEvent;  // once for each death, on every peer
  Engine::Event<> RevivedEvent;

  float Current() const { return (*this)[GameplayEffects::GameplayStat::Health]; }
  float Max() const { return (*this)[GameplayEffects::GameplayStat::HealthMax]; }
  float Amount() const { return Current(); }
  float HealthRatio() const { return Current() / Max(); }
  bool AtMax() const { return Current() == Max(); }
  bool Alive() const { return isAliveOnServer_; }  // health that rises on a corpse doesn't change it
  bool IsAliveOnServer() const { return Alive(); }

  bool Invulnerable() const { return invulnerable_; }
  void SetInvulnerable(bool value);
  void BroadcastIsInVulnerable(bool value) { SetInvulnerable(value); }
  bool IsInvulnerable() const;  // also by the cheat

  void ApplyDamage(const Damage& damage);  // reads its amount and its inflictor
  void Kill(bool forceKill);               // forced, it kills the invulnerable too
  void Heal(const Healing& healing, bool forceHeal);
  void HealPercentage(float healingPct);
  void ApplyOwnEffect(std::shared_ptr<const GameplayEffects::GameplayEffect> effect);  // the object instigates it

  void TellProfileMaximum() const;  // which otherwise hears only of changes

  // A restored or revived one lives again, as a target too. A copy whose owner has told of its death isn't restored.
  void RestoreToFullHealth();
  void Revive(float reviveHealth);  // to full health, unless the amount is above 0

 protected:
  void OnCreated() override;
  void OnStarted() override;
  void PostEffectStatChanged(const GameplayEffects::PostEffectEventArgs& change) override;

 private:
  using Context = std::shared_ptr<GameplayEffects::EffectContext>;

  void PostEffectDamageToApplyChanged(const Context& context, float damage);
  void PostEffectHealthChanged(float previous, float health);
  void PostEffectHealthMaxChanged(float previousMax, float max);
  DamageReceivedEventArgs CreateDamageReceivedFrom(const Context& context, float damage) const;
  void ReceiveDamageLocally(DamageReceivedEventArgs hit, float damage);
  void BroadcastDamage(DamageReceivedEventArgs& hit);
  void SendDeath(const Context& context, float damage);
  void BroadcastDeath(const DamageReceivedEventArgs& hit, Engine::GameObject* killer);
  void ComeToLife(std::shared_ptr<const GameplayEffects::GameplayEffect> refill);

  void RpcDamage(Context context, float damageAmount, Engine::CallSender sender);
  void RpcDeath(Context context, float damageAmount);
  void RpcRevive(float health);

  void ClampAndApplyHealth(float health);
  void UpdateProfileHealth() const;
  void UpdateLifeSound() const;
  bool IsMine() const;
  bool IsFriendOf(const Engine::GameObject& attacker) const;
  bool IsOfMainCharacter() const;

  Engine::Ref<CharacterComponent> character_;
  Engine::Ref<Engine::NetworkView> view_;
  bool invulnerable_ = false;
  bool isAliveOnServer_ = true;
};

}  // namespace Game
