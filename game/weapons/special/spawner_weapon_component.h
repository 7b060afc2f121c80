#pragma once

#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

// Calls minions, which rise around it and go for its holder's target. Each peer makes its own.
class SpawnerWeaponComponent : public WeaponComponent {
 public:
  std::string MinionKey;  // of an enemy's template

  bool SpawnLimitReached() const;
  const std::vector<Engine::Ref<CharacterComponent>>& SpawnedObjects() const { return spawnedObjects_; }
  bool IsReady() const override { return WeaponComponent::IsReady() && !SpawnLimitReached(); }
  bool CanRotate() const override { return false; }
  bool WeaponTriggered(Callback onCompleted) override;

 private:
  void OnLateFrame() override;
  void HitTriggered() override { RaiseHitTriggered(); }
  Engine::Task<> SpawnMinions();
  Engine::Vector3 SpawnPoint(int number) const;

  std::vector<Engine::Ref<CharacterComponent>> spawnedObjects_;
  Engine::Ref<Engine::GameObject> rootObject_;
};

}  // namespace Game
