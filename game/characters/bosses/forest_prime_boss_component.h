#pragma once

#include <string>

#include "game/characters/bosses/boss_ai_component.h"
#include "game/characters/bosses/boss_component.h"

namespace Game {

class BossHand;

// The boss whose hands are targets of their own. It slams the ground in front of it, grasps for one player, or strews
// a volley. What hurts a hand hurts the body too, and the loss of one stops it for a while.
class ForestPrimeBossComponent : public BossComponent {
 public:
  static constexpr int leftHandIndex = -1, rightHandIndex = 1;  // as its animator calls the arms

  Engine::Ref<Engine::GameObject> SlamAttackLimit1, SlamAttackLimit2;  // slams land on the line through these
  Engine::Ref<Engine::GameObject> backProjectilesStart;
  float maxSmashAngle = 40;  // at which its clip reaches farthest to the side
  std::string VFXDeathLeftHand, VFXDeathRightHand;

  Engine::Event<bool> ChangeAutoAttackEvent;
  Engine::Event<> StartVFXArmDestroy;  // a hand bursts, and the boss lives on

  Engine::Task<> InitHealth() override;
  void Revive(float reviveHealth) override;
  int GetArmId(const HealthComponent* health) const;  // 0 for what is no hand
  HealthComponent* GetArmHealth(int id) const;
  const std::vector<int>& randomList() const { return randomList_; }
  void InitializeRandomList() { randomList_ = {leftHandIndex, rightHandIndex}; }

  // Each draws an aim
  void Attack01() override;
  void Attack02() override;
  void Attack03() override;
  // and has it carried out, on every peer
  void SlamAttack(Engine::Vector3 weaponPos, int rand);
  void TargetedAttack(int viewID);
  void RandomProjectiles(int seed);

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnSerializeState(Engine::StateStream& stream) override;

  BossHand& AddHand(Engine::GameObject& bone, std::string_view shapeName, std::string_view shoulderName);
  BossHand* HandOf(int armId) const;
  void HandHealth_DamageReceivedEvent(DamageReceivedEventArgs& hit);
  void ReceiveHandDamage(int armId, float amount);
  void HandHealth_DeathEvent(HealthComponent& hand, const DamageReceivedEventArgs&);
  void AnimDestroyArm(int armId);
  void StartVFXDestroy();
  void ReceiveRevive(float reviveHealth);
  void BeginLife();
  void ReviveOver();
  Engine::Routine ReviveOverLater();
  Engine::Routine AllowAttacksLater();

  ITargetable* DrawTargetOf(size_t attack);
  void Grasp(ITargetable* target, int viewID);
  void Strike(WeaponComponent& weapon);
  void ChooseSlammingArm(int rand);

  Engine::Ref<BossHand> leftHand_, rightHand_;
  std::vector<int> randomList_;     // of arms, from which the next to slam is drawn
  std::vector<int> armsToDestroy_;  // that have died, and wait for the end of an attack
  std::vector<int> armsToBurst_;    // that wait for their clip
};

// Lets the forest boss rest while it loses a hand.
class ForestPrimeBossAIComponent : public BossAIComponent {
 private:
  void OnStarted() override;
  void ChangeAutoAttack(bool value);
  void StartCoroutineAttack() { WaitBesides(introWaitTime_); }
};

}  // namespace Game
