/*
 * Lets a boss attack by itself: it waits, draws an attack by weight and simulates a press of the
 * matching control. This begins once the weapons are loaded, because the list of attacks is read
 * from them. StartAttacking begins each regular wait and numbers it with waits_, so that a newer
 * one replaces those before it; the wait after a revival has no number and runs beside them.
 * Waiting and drawing happen only where the boss is owned.
 */
#include "game/characters/bosses/boss_ai_component.h"

#include "engine/base/random.h"
#include "engine/input/input.h"
#include "game/characters/bosses/boss_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

void BossAIComponent::OnCreated() {
  boss_ = Object().Get<BossComponent>();
  controls_ = Object().Get<BossControlsComponent>();
  boss_->Health()->HealthChangedEvent.Subscribe<&BossAIComponent::Health_HealthChangedEvent>(*this);
  boss_->AttackCalledOff.Subscribe<&BossAIComponent::StartAttacking>(*this);
}

void BossAIComponent::OnStarted() {
  // If loading is already over, its event may have passed, so the work is done directly.
  if (boss_->WeaponManager->IsLoaded()) return WeaponManager_OnWeaponsLoaded();
  boss_->WeaponManager->OnWeaponsLoaded.Subscribe<&BossAIComponent::WeaponManager_OnWeaponsLoaded>(*this);
}

void BossAIComponent::WeaponManager_OnWeaponsLoaded() {
  EntityWeaponManagerComponent& manager = *boss_->WeaponManager;
  // Heard once: a second run would subscribe to the end of each attack again.
  manager.OnWeaponsLoaded.Unsubscribe<&BossAIComponent::WeaponManager_OnWeaponsLoaded>(*this);
  if (const CharacterData* data = boss_->Data()) {
    reviveWaitTime_ = data->ReviveWaitTime();
    introWaitTime_ = data->IntroWaitTime();
  }
  LoadAttackData();
  for (const auto& weapon : manager.Weapons()) weapon->OnAttackEnd.Subscribe<&BossAIComponent::Wpn_OnAttackEnd>(*this);
  StartAttacking();
}

void BossAIComponent::LoadAttackData() {
  attacks_.clear();
  for (const auto& weapon : boss_->AllWeapons) {
    const WeaponData* data = weapon ? weapon->WeaponData() : nullptr;
    // Weapons without a record take no part in the draw.
    if (data) attacks_.push_back({data->AttackDataID(), data->AttackDataWeight(), data->AttackDataWaitTimeAfter()});
  }
}

// Waits as long as the last attack demands, or for the intro time when there is none. Raising
// waits_ makes a regular wait that is still running outdated.
void BossAIComponent::StartAttacking() {
  (void)StartRoutine(AttackWaitCoroutine(currentAttack_ ? currentAttack_->WaitTimeAfter : introWaitTime_, ++waits_));
}

void BossAIComponent::WaitBesides(float seconds) {
  (void)StartRoutine(AttackWaitCoroutine(seconds, std::nullopt));
}

void BossAIComponent::Health_HealthChangedEvent(HealthComponent&, const HealthChangedEventArgs& change) {
  // A draw at 0 health gives no attack, so a revived boss needs a fresh start.
  if (change.IsRevived()) WaitBesides(reviveWaitTime_);
}

Engine::Routine BossAIComponent::AttackWaitCoroutine(float time, std::optional<int> number) {
  if (!boss_->IsMine()) co_return;
  co_await Engine::Seconds(time);
  // Ownership is asked again, as it may have changed during the wait. If wait 3 ends when waits_
  // is already 4, it does nothing; a wait without a number passes this test whatever waits_ is.
  if (boss_->IsMine() && number.value_or(waits_) == waits_) currentAttack_ = DoRandomAttack();
}

std::optional<BossAIComponent::AttackData> BossAIComponent::DoRandomAttack() {
  if (boss_->Health()->Current() <= 0) return std::nullopt;
  if (boss_->CurrentTarget() && !boss_->Alerted) boss_->StartAggro(/*doBroadcast=*/true);
  const std::optional<AttackData> attack = GetRandomAttack();
  if (attack) PressAttack(attack->Id);
  return attack;
}

// Draws in proportion to the weights. With 1 and 3 the total is 4: a draw of 0.5 takes the first
// attack, 2.5 the second, which so comes up three times as often. An empty list gives none.
std::optional<BossAIComponent::AttackData> BossAIComponent::GetRandomAttack() const {
  float total = 0;
  for (const AttackData& attack : attacks_) total += attack.Weight;
  const float drawn = Engine::Random::Shared().Fraction(0, total);

  float sum = 0;
  for (const AttackData& attack : attacks_) {
    sum += attack.Weight;
    if (drawn <= sum) return attack;
  }
  return std::nullopt;
}

void BossAIComponent::PressAttack(int id) {
  const std::array actions{&controls_->Attack01, &controls_->Attack02, &controls_->Attack03, &controls_->Attack04};
  // Ids count from 1 and the array from 0; an id without a control presses nothing.
  if (id >= 1 && id <= std::ssize(actions)) {
    controls_->SimulatePressAndRelease(*actions[static_cast<size_t>(id - 1)], 0.1f);
  }
}

void BossAIComponent::OnFrame() {
  if (!boss_->CurrentTarget() || boss_->CurrentTarget()->IsDead()) boss_->TargetClosestPrey();
  const NetManager* net = FindNet();
  if (net && net->Configuration.CheatsEnabled() && !Engine::Input::IsTyping()) ReadDebugKeys();
}

void BossAIComponent::ReadDebugKeys() {
  for (int id = 1; id <= 4; ++id) {
    // Relies on the digit keys having consecutive codes: id 3 is Digit0 plus 3.
    const auto key = static_cast<Engine::KeyCode>(static_cast<int>(Engine::KeyCode::Digit0) + id);
    if (Engine::Input::Key(key).WasPressed) PressAttack(id);
  }
  if (Engine::Input::Key(Engine::KeyCode::K).WasPressed) boss_->Health()->Kill(/*forceKill=*/true);
}

}  // namespace Game
