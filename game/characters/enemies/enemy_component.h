#pragma once

#include <string>

#include "game/characters/character/character_component.h"

namespace Game {

class AggroComponent;
class WeaponData;

// A character that fights the players. It decides nothing: its driver calls it on the peer that owns it, and the copies
// follow.
class EnemyComponent : public CharacterComponent {
 public:
  static constexpr Game::TargetClass prey = Game::TargetClass::Player | Game::TargetClass::Ally;

  std::string EnemyNameOverride;
  bool SpawnOnStart = true;
  bool canAggro = true;
  bool canFleeOnShoot = false;        // a hit widens the distance that it keeps
  Engine::Ref<AggroComponent> Aggro;  // can be missing

  // An enemy's plate is told here, never by the character's event of the same name.
  Engine::Event<bool, INamePlate*> UpdateVisibility;
  Engine::Event<> OnStartAttackEvent;

  void SetupPlayerInfo() override;
  // The player aims at it, or no longer.
  void UpdateVisibilityInfo(bool activate) { UpdateVisibility.Raise(activate, playerInfo.Get()); }
  void UpdateLevel(int level);  // on every peer, also those that come later; for the owner only

  void StartSpawn();
  void StartIdle();
  void StartAggro(bool doBroadcast);
  void StartAttack();
  void StopAttack() { StopWeapon(); }  // for authors of drivers
  void EndReceiveDamage();
  void DeadFunction() override;

  bool HasTargetInRange();  // takes, keeps or drops the current target
  void TargetClosestPrey();
  bool CanSeeCurrentTarget() override;
  Engine::Vector3 ClosestWayPoint() const;
  Engine::Vector3 NextWayPoint() const;
  static float angleBetweenVectors360(Engine::Vector3 v1, Engine::Vector3 v2);  // clockwise, seen from above

 protected:
  void OnCreated() override;
  void OnDisabled() override;
  void OnDestroyed() override;
  void OnContactStayed(const Engine::Contact& contact) override;

  void OnDamageReceived(DamageReceivedEventArgs& hit) override;
  void OnDeath(HealthComponent& health, const DamageReceivedEventArgs& hit) override;
  virtual Engine::Routine DeathCoroutine();

 private:
  void ReceiveEnemyCalls(Engine::NetworkView& view);
  void StartAnimation();
  void RpcUpdateLevel(int level);
  void DoDamageReceived();
  void DoFlinch();
  void TellCopiesTarget();
  void Utter(const std::string& (CharacterData::*sound)() const);

  void KeepAwayFrom(const EntityBaseComponent& attacker, const WeaponData* weapon);
  void TurnAgainst(const EntityBaseComponent& attacker);
  void Flinch(bool isHitByWeapon);
};

}  // namespace Game
