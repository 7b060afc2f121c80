#pragma once

#include <memory>
#include <string>

#include "engine/scene/component.h"

namespace Game {

class WeaponData;
class WeaponInstance;

namespace GameplayEffects {
class WeaponGameplayStats;
}

// Stands for one weapon item in a scene, and shows its record and its numbers.
class GameplayWeaponStatsComponent : public Engine::Component {
 public:
  using WeaponItem = std::shared_ptr<Game::WeaponInstance>;

  virtual void Initialize(WeaponItem weaponInstance) { weaponInstance_ = std::move(weaponInstance); }

  // While there is no item, what a WeaponStatsComponent beside it says.
  const std::string& WeaponID() const;
  int Level() const;

  const WeaponItem& WeaponInstance() const { return weaponInstance_; }
  void SetWeaponInstance(WeaponItem weaponInstance) { weaponInstance_ = std::move(weaponInstance); }
  // None without an item of a weapon's record.
  Game::WeaponData* WeaponData() const;
  GameplayEffects::WeaponGameplayStats* WeaponStats() const;

 protected:
  void OnCreated() override;
  // For what only happens to a weapon that has its item. They throw when it hasn't.
  const Game::WeaponData& Record() const;
  const GameplayEffects::WeaponGameplayStats& Stats() const;

 private:
  std::string weaponID_;
  int overrideWeaponLevel_ = 1;
  WeaponItem weaponInstance_;
};

}  // namespace Game
