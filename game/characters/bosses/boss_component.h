#pragma once

#include <memory>
#include <vector>

#include "engine/scene/scene.h"
#include "game/characters/controls/boss_controls_component.h"
#include "game/characters/enemies/enemy_component.h"

namespace Game {

// An enemy with up to four attacks that doesn't stay dead: it tells the backend of each death, and comes back a level
// stronger.
class BossComponent : public EnemyComponent {
 public:
  static Engine::Event<BossComponent&>& OnStart();  // of any boss

  std::vector<Engine::Ref<WeaponComponent>> AllWeapons;    // one for each attack, in their order
  std::shared_ptr<const Engine::Template> CameraTemplate;  // rides on its camera bone; may be none
  bool IsBossAttacking = false;                            // as its clips tell it
  float ReviveTime = 1;                                    // its record's, once it is prepared

  Engine::Event<> AttackCalledOff;  // no weapon will tell of this attack's end

  Engine::Task<> PrepareEntity(bool isMainEntity) override;
  virtual void Attack01() { Attack(1); }
  virtual void Attack02() { Attack(2); }
  virtual void Attack03() { Attack(3); }
  virtual void Attack04() { Attack(4); }

 protected:
  void OnStarted() override;
  void OnOwnershipTransferred(Engine::NetworkView& view, const Engine::RoomPlayer& previousOwner) override;
  Engine::Routine DeathCoroutine() override;

  WeaponComponent* WeaponOfAttack(size_t number) const;  // from 1; none is logged
  void TakeWeapon(WeaponComponent& weapon);

 private:
  void Attack(size_t number);
  void AttachCamera();
  void ChangeIsAttacking(bool value) { IsBossAttacking = value; }
  void Health_DeathEvent(HealthComponent& health, const DamageReceivedEventArgs&);
  Engine::Routine ReviveCoroutine(float waitTime);
  Engine::Routine CreditWhoComesBack();

  Engine::Ref<Engine::GameObject> camera_;
  bool isAboutToRevive_ = false;
};

}  // namespace Game
