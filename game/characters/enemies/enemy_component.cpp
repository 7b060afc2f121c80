/*
 * Carries out what an enemy's driver orders and repeats it on the copies. An action such as
 * StartIdle sets the state flags and plays its sound on the owner, then sends its own name through
 * the network view, so that each copy runs the same method. On a copy TellCopies does nothing,
 * which keeps the message from going round. Finding targets is left to the AggroComponent, and the
 * flags are shared with the base class. The enemy reports itself to the encounter dispatcher on
 * creation, and again when it is dead.
 */
#include "game/characters/enemies/enemy_component.h"

#include "engine/online/rooms/room_client.h"
#include "engine/scene/unloading.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/enemies/aggro_component.h"
#include "game/characters/patrol/character_patrolling_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/events/encounter_completion_event_dispatcher.h"
#include "game/core/log/slog.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/characters/faction_data.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

void EnemyComponent::OnCreated() {
  CharacterComponent::OnCreated();
  Aggro = Object().Get<AggroComponent>();
  CharacterLoaded.Subscribe<&EnemyComponent::StartAnimation>(*this);
  if (View()) ReceiveEnemyCalls(*View());
  Event::EncounterCompletionEventDispatcher::RaiseEnemyRegister(this);
}

// The names must match the methods that TellCopies and UpdateLevel call. A new action that is to
// reach the copies needs a line here too.
void EnemyComponent::ReceiveEnemyCalls(Engine::NetworkView& view) {
  constexpr auto owner = Engine::CallFrom::Owner;
  view.Receive<&EnemyComponent::RpcUpdateLevel>("RpcUpdateLevel", *this, owner);
  view.Receive<&EnemyComponent::StartSpawn>("StartSpawn", *this, owner);
  view.Receive<&EnemyComponent::StartIdle>("StartIdle", *this, owner);
  view.Receive<&EnemyComponent::StartAggro>("StartAggro", *this, owner);
  view.Receive<&EnemyComponent::StartAttack>("StartAttack", *this, owner);
  view.Receive<&EnemyComponent::DoDamageReceived>("DoDamageReceived", *this, owner);
  view.Receive<&EnemyComponent::DoFlinch>("DoFlinch", *this, owner);
}

// Unsubscribes first, so that a later CharacterLoaded doesn't make it spawn a second time.
void EnemyComponent::StartAnimation() {
  CharacterLoaded.Unsubscribe<&EnemyComponent::StartAnimation>(*this);
  if (SpawnOnStart) StartSpawn();
}

void EnemyComponent::OnDisabled() {
  CharacterComponent::OnDisabled();
  if (Aggro) Aggro->KillAllCoroutine();
}

// One that goes with its whole scene stays for the others: its owner is leaving, and the next master takes it over.
void EnemyComponent::OnDestroyed() {
  Engine::RoomClient* room = View() ? View()->Client() : nullptr;
  if (room && !Engine::IsBeingUnloaded(Object().Scene())) room->Objects().Destroy(*View());
  CharacterComponent::OnDestroyed();
}

// While it is trapped, each step in contact with a trigger puts it back on the trap's position,
// whatever moved it in between.
void EnemyComponent::OnContactStayed(const Engine::Contact& contact) {
  if (contact.IsTrigger && isTrapped) Object().Transform.SetPosition(trap);
}

// Needs the character's data, and the class must be exactly Enemy. The colour is that of the
// faction in the player's profile, and stays empty without a profile or a faction.
void EnemyComponent::SetupPlayerInfo() {
  if (TargetClass != Game::TargetClass::Enemy || !Data()) return;
  const FactionData* faction = FindProfile() ? Profile().Identity.Faction() : nullptr;
  UpdatePlayerInfo.Raise(*this, {.UIPlacement = uiPlacement,
                                 .PlayerName = EnemyNameOverride.empty() ? Data()->Name() : EnemyNameOverride,
                                 .Faction = faction ? faction->Color() : "",
                                 .Level = std::to_string(Data()->Level())});
}

// A shared enemy changes level through the room only, the owner's own change included; on a copy
// the call does nothing.
void EnemyComponent::UpdateLevel(int level) {
  if (!IsShared()) return RpcUpdateLevel(level);
  if (IsMine()) View()->Call<&EnemyComponent::RpcUpdateLevel>(Engine::CallTarget::AllBuffered, level);
}

void EnemyComponent::RpcUpdateLevel(int level) {
  // The stats component must exist here, while the weapon manager may be missing.
  CharacterStats->forceLevel = level;
  CharacterStats->ReloadStats(level, TargetClass);
  if (WeaponManager) WeaponManager->LevelUpWeapons(level);
}

void EnemyComponent::StartSpawn() {
  Utter(&CharacterData::SFX_Spawn);
  IsSpawning = true;
  SLog::VeryVerbose(LogCat::Synch, "StartSpawn");
  TellCopies<&EnemyComponent::StartSpawn>();
}

void EnemyComponent::StartIdle() {
  IsIdle = true;
  if (!IsMine()) HasAggro = false;  // no driver does it for a copy
  Utter(&CharacterData::SFX_Idle);
  SLog::VeryVerbose(LogCat::Synch, "StartIdle");
  TellCopies<&EnemyComponent::StartIdle>();
}

void EnemyComponent::StartAggro(bool doBroadcast) {
  IsAggroing = Alerted = true;
  IsPatroling = false;
  // Only the owner turns toward the target; a copy doesn't turn by itself here.
  if (CurrentTarget() && IsMine()) FaceCharacterToward(CurrentTarget()->Position() - Position());
  TellCopiesTarget();
  if (Aggro) Aggro->StartAggro(doBroadcast);
  Utter(&CharacterData::SFX_Aggro);
  TellCopies<&EnemyComponent::StartAggro>(doBroadcast);
}

// A target is named to the copies by its view's id. One without a view, or with id 0, can't be
// named, so nothing is sent and the copies keep the target they have.
void EnemyComponent::TellCopiesTarget() {
  if (!IsShared() || !CurrentTarget()) return;
  const auto* view = CurrentTarget()->Object().Get<Engine::NetworkView>();
  if (view && view->Id() != 0) TellCopies<&EnemyComponent::SynchTarget>(view->Id());
}

// The blow itself reaches the copies as "UseWeapon": they would strike twice if they used the weapon here too.
void EnemyComponent::StartAttack() {
  // Sent before StartAttack, because each copy asks its weapon about its own current target before
  // it raises OnStartAttackEvent.
  TellCopiesTarget();
  if (HeldWeapon() && HeldWeapon()->CanAttackTarget(CurrentTarget())) {
    OnStartAttackEvent.Raise();
    if (IsMine()) UseWeapon();
  }
  TellCopies<&EnemyComponent::StartAttack>();
}

// A hit on an enemy without aggro wakes it and lets it alert others; one that already has aggro
// goes on as it was.
void EnemyComponent::EndReceiveDamage() {
  if (HasAggro || IsDead()) return;
  IsIdle = false;
  StartAggro(/*doBroadcast=*/true);
}

// Takes the getter instead of the sound, so that the data is only read once it is known to exist.
void EnemyComponent::Utter(const std::string& (CharacterData::*sound)() const) {
  if (Data()) PlaySound((Data()->*sound)(), Object());
}

// Without an aggro component, or with canAggro off, it answers false and leaves the current target
// alone. Otherwise a failed search drops the target, except on patrol.
bool EnemyComponent::HasTargetInRange() {
  if (!Aggro || !canAggro) return false;
  const bool hasTarget = Aggro->HasTargetInRange();
  if (!hasTarget && !IsPatroling) ClearHasTarget(/*stopSprint=*/false);
  return hasTarget;
}

void EnemyComponent::TargetClosestPrey() {
  if (TargetableManager()) SetCurrentTarget(TargetableManager()->GetClosestTargetOfClasses(Position(), prey));
}

// The range comes from the aggro component if there is one, else from the character's data, else
// it is 0.
bool EnemyComponent::CanSeeCurrentTarget() {
  const float range = Aggro ? Aggro->currentAggroRange() : Data() ? Data()->AggroRange() : 0;
  return CanSee(CurrentTarget(), /*any=*/true, range);
}

// Without a patrolling component the answer is the world's origin, which a caller can't tell from
// a way point there.
Engine::Vector3 EnemyComponent::ClosestWayPoint() const {
  return PatrollingComponent ? PatrollingComponent->GetClosestWayPoint() : Engine::Vector3(0);
}

Engine::Vector3 EnemyComponent::NextWayPoint() const {
  return PatrollingComponent ? PatrollingComponent->GetNextWayPoint() : Engine::Vector3(0);
}

// The arc tangent gives 0 to 180 degrees, and the sign of the normal's y picks the side. From
// (0,0,1) to (1,0,0) the normal is (0,1,0), so 90; the other way round it is (0,-1,0), so 360 - 90
// = 270. Opposite vectors give 180, and a zero vector gives 0.
float EnemyComponent::angleBetweenVectors360(Engine::Vector3 v1, Engine::Vector3 v2) {
  const Engine::Vector3 normal = glm::cross(v1, v2);
  const float degrees = glm::degrees(std::atan2(glm::length(normal), glm::dot(v1, v2)));
  return normal.y < 0 ? 360 - degrees : degrees;
}

}  // namespace Game
