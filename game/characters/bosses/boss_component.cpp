/*
 * Runs a boss through its fight: it readies the camera and the animator hook, announces the boss,
 * switches to the weapon of each numbered attack, and brings the boss back after a death. A death
 * reports itself, clears the combat flags and stops the weapons before the count to the revival
 * starts. An attack that is refused raises AttackCalledOff, so whoever waits for a weapon to end
 * isn't left waiting.
 */
#include "game/characters/bosses/boss_component.h"

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/bosses/boss_ai_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/health/health_component.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/data/records/characters/character_data.h"
#include "game/levels/played_encounter.h"
#include "game/network/live/net_world_status.h"
#include "game/network/net_manager.h"
#include "game/profile/map/encounter_completion.h"
#include "game/profile/map/encounter_instance.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"
#include "game/weapons/special/spawner_weapon_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

static Engine::GameStatic<Engine::Event<BossComponent&>> bossStarted;

// One event serves all bosses, so a listener needs no particular boss at hand to subscribe.
Engine::Event<BossComponent&>& BossComponent::OnStart() {
  return *bossStarted;
}

// The check comes before the base call so that a second call can't subscribe to the animator
// again. The camera has to follow the await, since it needs the anchors of the loaded visual.
Engine::Task<> BossComponent::PrepareEntity(bool) {
  if (HasBegunPreparing()) co_return;
  co_await EnemyComponent::PrepareEntity(/*isMainEntity=*/false);
  AttachCamera();
  if (CharacterAnimator()) CharacterAnimator()->OnAttackBoss.Subscribe<&BossComponent::ChangeIsAttacking>(*this);
  if (Data()) ReviveTime = Data()->ReviveTime();
}

void BossComponent::AttachCamera() {
  // An existing camera_ ends this too, so calling it again doesn't add a second camera.
  if (!CameraTemplate || camera_ || !VisualCharacter() || !VisualCharacter()->Anchors) return;
  camera_ = Engine::Instantiate(*CameraTemplate, VisualCharacter()->Anchors->CameraBone.Get());
}

void BossComponent::OnStarted() {
  EnemyComponent::OnStarted();
  Engine::Log::Information("COUNT {0}", WeaponManager ? WeaponManager->Weapons().size() : 0);
  if (Health()) Health()->DeathEvent.Subscribe<&BossComponent::Health_DeathEvent>(*this);
  // Closing the gaps renumbers the attacks: with {A, null, B}, attack 2 is B. It is done before
  // OnStart is raised, so listeners get the list as the attacks will use it.
  std::erase(AllWeapons, nullptr);
  OnStart().Raise(*this);
  if (Health() && !Health()->Alive()) (void)StartRoutine(CreditWhoComesBack());
}

// Who was thrown out of this fight before its end has won it with his friends. His quests ask by what weapon.
Engine::Routine BossComponent::CreditWhoComesBack() {
  const auto encounter = PlayedEncounter();
  if (!encounter || !encounter->EncounterCompletion || !encounter->EncounterCompletion->HasGoneOn()) co_return;
  // The exchange sets Success and hands back what it was, so an encounter that already counts as
  // won isn't credited a second time.
  if (std::exchange(encounter->Success, true)) co_return;
  const CharacterComponent* player = FindMainCharacter();
  // The weapon's object becomes the inflictor, so this looks again each second until the main
  // character holds one. It searches anew after each wait rather than keep a pointer across it.
  for (; !player || !player->HeldWeapon(); player = FindMainCharacter()) co_await Engine::Seconds{1};
  const auto blow = std::make_shared<GameplayEffects::EffectContext>(nullptr);
  blow->Target = Object();
  Event::EntityEventDispatcher::RaiseDead({.Context = blow, .Inflictor = player->HeldWeapon()->Object()});
}

void BossComponent::OnOwnershipTransferred(Engine::NetworkView& view, const Engine::RoomPlayer&) {
  auto* driver = Object().Get<BossAIComponent>();
  // A new owner has to start the wait itself. During an attack it is left alone, because the
  // weapon's end restarts the wait.
  if (driver && view.IsMine() && !IsAttacking()) driver->StartAttacking();
}

void BossComponent::Attack(size_t number) {
  WeaponComponent* weapon = WeaponOfAttack(number);
  if (!weapon) return;
  TakeWeapon(*weapon);
  if (!CanShoot()) return AttackCalledOff.Raise();
  UseWeapon();
}

WeaponComponent* BossComponent::WeaponOfAttack(size_t number) const {
  // Attacks count from 1 and the list from 0, so attack 1 is AllWeapons[0]. With three weapons,
  // attack 4 is logged and gives null.
  if (number <= AllWeapons.size()) return AllWeapons[number - 1].Get();
  Engine::Log::Information("No Weapon 0{0} is set", number);
  return nullptr;
}

void BossComponent::TakeWeapon(WeaponComponent& weapon) {
  // A hand isn't freed of a weapon that isn't ready, and this one stays so for as long as its minions live.
  const auto* call = dynamic_cast<SpawnerWeaponComponent*>(HeldWeapon());
  if (call && call != &weapon && call->SpawnLimitReached() && !call->IsAttacking()) WeaponManager->UnequipWeapon();
  WeaponManager->SwitchWeapon(&weapon, WeaponSlot::Primary, /*shouldThrowEvent=*/true);
}

void BossComponent::Health_DeathEvent(HealthComponent& health, const DamageReceivedEventArgs&) {
  if (NetManager* net = FindNet()) net->WorldStatus.UpdateBossStatus(Engine::ToInteger(health.Max()), {}, {});
  if (const auto encounter = PlayedEncounter()) encounter->Success = true;
  // A death during the count is still reported above, but must not start a second count, which
  // would raise the level twice.
  if (isAboutToRevive_) return;
  IsBossAttacking = HasAggro = Alerted = false;
  if (WeaponManager) WeaponManager->StopAllWeapons();
  (void)StartRoutine(ReviveCoroutine(ReviveTime));
}

// Every peer counts, so that a change of master in between doesn't leave it dead.
Engine::Routine BossComponent::ReviveCoroutine(float waitTime) {
  IsReviving = isAboutToRevive_ = true;
  co_await Engine::Seconds(waitTime);
  isAboutToRevive_ = false;
  // The owner's word may have revived it during the wait, so this asks again. The level goes up in
  // either case.
  if (IsDead()) Revive(/*reviveHealth=*/-1);
  // At the last level that has a row, the boss comes back at the level it had.
  const int next = CharacterStats->Level() + 1;
  if (CharacterStats->HasRowOfLevel(next)) UpdateLevel(next);
}

Engine::Routine BossComponent::DeathCoroutine() {
  co_return;  // it stays where it fell
}

}  // namespace Game
