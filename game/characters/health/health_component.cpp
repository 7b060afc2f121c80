/*
 * Keeps an object's health as a stat and tells others when it changes. Healing and revival apply
 * an effect to the object itself, and the stat callback then clamps the result, updates the main
 * character's profile and sound, and raises the event. Being alive is tracked apart from the
 * number, so that coming to life is announced once, by the network owner to the other copies.
 */
#include "game/characters/health/health_component.h"

#include <algorithm>
#include <cmath>

#include "engine/base/game_static.h"
#include "engine/base/numbers.h"
#include "game/characters/character/character_component.h"
#include "game/characters/health/damage_resistance_component.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/code_built_effects.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"

namespace Game {

using GameplayEffects::GameplayStat;

HealthComponent::HealthComponent() {
  CreateStat(GameplayStat::Health, 100);
  CreateStat(GameplayStat::HealthMax, 100);
  CreateStat(GameplayStat::DamageToApply, 0);
}

bool& HealthComponent::GodModePlayerInvulnerable() {
  static Engine::GameStatic<bool> isOn;
  return *isOn;
}

void HealthComponent::OnCreated() {
  GameplayStatComponent::OnCreated();
  // Added only where there is none, so a component that the object already has keeps its values.
  if (!Object().Get<DamageResistanceComponent>()) Object().Add<DamageResistanceComponent>();
  character_ = Object().Get<CharacterComponent>();
  view_ = Object().Get<Engine::NetworkView>();
  if (!view_) return;
  view_->Receive<&HealthComponent::RpcDamage>("RpcDamage", *this);
  view_->Receive<&HealthComponent::RpcDeath>("RpcDeath", *this, Engine::CallFrom::Owner);
  view_->Receive<&HealthComponent::RpcRevive>("RpcRevive", *this, Engine::CallFrom::Owner);
}

void HealthComponent::OnStarted() {
  // The main character keeps the health he arrives with unless he is dead; everyone else who is
  // ready starts full.
  if (character_ && character_->IsReady() && (!IsOfMainCharacter() || !Alive())) {
    ApplyOwnEffect(GameplayEffects::ResetHealthToMax());
  }
  UpdateProfileHealth();
}

void HealthComponent::SetInvulnerable(bool value) {
  // While both flags are on, calls change nothing, so ordinary code cannot end the cheat's
  // invulnerability.
  if (!(invulnerable_ && GodModeCheat)) invulnerable_ = value;
}

bool HealthComponent::IsInvulnerable() const {
  return invulnerable_ || (GodModePlayerInvulnerable() && IsOfMainCharacter());
}

void HealthComponent::ApplyOwnEffect(std::shared_ptr<const GameplayEffects::GameplayEffect> effect) {
  // Without a host for effects nothing is applied, and health stays as it was.
  if (auto* host = ParentActiveEffects()) {
    host->ApplyEffect(GameplayEffects::EffectContext::Create(std::move(effect), &Object()));
  }
}

void HealthComponent::Heal(const Healing& healing, bool forceHeal) {
  const float previous = Current();
  if (!CanBeHealed || (previous <= 0 && !forceHeal)) return;
  // The amount is rounded before it is capped. At 90 of 100, healing by 24.6 becomes 25, then 115,
  // then 100, and the event reports a gain of 10.
  const float healed = std::clamp(previous + static_cast<float>(Engine::RoundToInteger(healing.Amount)), 0.f, Max());
  // A negative amount ends here, so healing cannot hurt.
  if (healed < previous) return;

  ApplyOwnEffect(GameplayEffects::ForceHealth(healed));
  HealReceivedEvent.Raise(*this, {healed - previous, healing.Healer, healing.HealingType});
}

void HealthComponent::HealPercentage(float healingPct) {
  if (!AtMax()) Heal({Healing::Type::Regen, healingPct * 0.01f * Max(), Object()}, /*forceHeal=*/false);
}

// A late joiner hears of a death while he is still preparing his copy, and preparing ends with full health.
void HealthComponent::RestoreToFullHealth() {
  if (Alive() || IsMine()) ComeToLife(GameplayEffects::ResetHealthToMax());
}

void HealthComponent::Revive(float reviveHealth) {
  ComeToLife(GameplayEffects::ReviveEffect(reviveHealth));
}

// The refill is applied in any case, but the message and the event follow only when the flag turns
// from dead to alive.
void HealthComponent::ComeToLife(std::shared_ptr<const GameplayEffects::GameplayEffect> refill) {
  const bool wasDead = !std::exchange(isAliveOnServer_, true);
  ApplyOwnEffect(std::move(refill));
  if (!wasDead) return;

  if (view_ && view_->IsMine()) {
    // The death is withdrawn before the revival goes out, so that a late joiner does not hear of a
    // death that is over. Both come after the refill, since Current() must be the new health.
    view_->Withdraw<&HealthComponent::RpcDeath>();
    // The state stream never raises health.
    view_->Call<&HealthComponent::RpcRevive>(Engine::CallTarget::Others, Current());
  }
  RevivedEvent.Raise();
}

void HealthComponent::RpcRevive(float health) {
  // NaN or infinity from the network must not reach the stat.
  if (std::isfinite(health)) Revive(health);
}

void HealthComponent::PostEffectStatChanged(const GameplayEffects::PostEffectEventArgs& change) {
  if (change.Stat == GameplayStat::DamageToApply) PostEffectDamageToApplyChanged(change.Context, change.NewValue);
  if (change.Stat == GameplayStat::Health) PostEffectHealthChanged(change.OldValue, change.NewValue);
  if (change.Stat == GameplayStat::HealthMax) PostEffectHealthMaxChanged(change.OldValue, change.NewValue);
}

void HealthComponent::PostEffectHealthChanged(float previous, float health) {
  // Clamped before comparing: an effect that lifts 100 of 100 to 130 falls back to 100 and raises
  // no event.
  ClampAndApplyHealth(health);
  if (std::abs(Current() - previous) > 1e-7f) {
    UpdateProfileHealth();
    HealthChangedEvent.Raise(*this, {Current(), previous, previous < Current(), Max(), /*MaxChanged=*/false});
  }
  UpdateLifeSound();
}

void HealthComponent::PostEffectHealthMaxChanged(float previousMax, float max) {
  // Keeps the share of health: 50 of 100 becomes 100 when the maximum rises to 200. A former
  // maximum of 0 gives no share, so health is then merely clamped.
  ClampAndApplyHealth(previousMax > 0 && previousMax != max ? Current() / previousMax * max : Current());
  UpdateProfileHealth();
  // Old and new health are the same here, so handlers never take a new maximum for a revival.
  HealthChangedEvent.Raise(*this, {Current(), Current(), /*IsHealedValue=*/true, Max(), /*MaxChanged=*/true});
  UpdateLifeSound();
}

void HealthComponent::ClampAndApplyHealth(float health) {
  // Written directly, as another effect would come back through PostEffectStatChanged. Taking the
  // minimum first gives 0 even for a negative maximum, where std::clamp would be undefined.
  InitializeStat(GameplayStat::Health, std::max(0.f, std::min(health, Max())));
}

void HealthComponent::TellProfileMaximum() const {
  Profile().Outing.PlayerMaxHealth = (*this)[GameplayStat::HealthMax].Base;
  Profile().Outing.SetPlayerMaxHealthWithPerks(Max());
}

void HealthComponent::UpdateProfileHealth() const {
  PlayerProfileComponent* profile = IsOfMainCharacter() && character_->IsReady() ? FindProfile() : nullptr;
  if (!profile) return;
  TellProfileMaximum();
  // The exchange stores the new ratio and yields the old one. From 0.3 to 0.2 is no turn; from 0.3
  // to 0, or back up from 0, is one.
  const bool wasDead = std::exchange(profile->Outing.PlayerHealthPercent, HealthRatio()) <= 0;
  const bool isTurn = wasDead != (HealthRatio() <= 0);
  profile->MarkProfileAsChanged(isTurn ? -1 : 0);  // a kill of the game must neither save him nor fell him
}

void HealthComponent::UpdateLifeSound() const {
  if (!IsOfMainCharacter()) return;
  // Scaled to the share of the maximum: 50 of 200 sends 2500.
  if (SoundManager* sound = FindGameSound()) sound->SendRTPC("MCLife", Current() * 10000 / Max());
}

bool HealthComponent::IsMine() const {
  // An object without a network view exists on this device alone and counts as its own.
  return !view_ || view_->IsMine();
}

bool HealthComponent::IsOfMainCharacter() const {
  return character_ && character_->IsMainCharacter();
}

}  // namespace Game
