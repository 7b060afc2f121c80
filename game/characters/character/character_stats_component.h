#pragma once

#include <string>

#include "engine/base/event.h"
#include "game/data/enumerations/target_class.h"
#include "game/effects/stats/gameplay_stat_component.h"

namespace Game {

class CharacterData;

// A character's speeds, and the row of the tables that it is at its level.
class CharacterStatsComponent : public GameplayEffects::GameplayStatComponent {
 public:
  enum class CharacterInitializationState { NotInitialized, Initialized };

  CharacterStatsComponent();

  std::string characterID;  // a subcategory
  int forceLevel = 0;       // from 1 on, it takes the place of every level that is asked for
  int defaultLevel = 1;     // of the row that stands in for a missing one

  Engine::Event<> OnStatsChanged;          // it was reloaded
  Engine::Event<> OnGameplayStatsChanged;  // an effect has changed a speed

  int Level() const { return level_; }
  CharacterData* Data() const { return data_; }  // can be missing
  bool HasRowOfLevel(int level) const;
  CharacterInitializationState InitializationState() const { return initializationState_; }
  float WalkSpeed() const { return (*this)[GameplayEffects::GameplayStat::WalkSpeed]; }
  float RunSpeed() const { return (*this)[GameplayEffects::GameplayStat::RunSpeed]; }
  float SprintSpeed() const { return (*this)[GameplayEffects::GameplayStat::SprintSpeed]; }

  virtual void ReloadStats(int level, TargetClass targetClass);
  void LevelUp(TargetClass targetClass) { ReloadStats(level_ + 1, targetClass); }
  void StatsChanged() { OnStatsChanged.Raise(); }

 protected:
  int EffectiveLevel(int asked) const { return forceLevel >= 1 ? forceLevel : asked; }
  CharacterData* FindData(bool includePlayer) const;
  void ApplyInitializationEffect();

  int level_ = 0;
  CharacterData* data_ = nullptr;

 private:
  void PostEffectStatChanged(const GameplayEffects::PostEffectEventArgs& change) override;
  void ApplyInitializationEffectEnemy();
  void RemoveExistingGameplayTags();

  CharacterInitializationState initializationState_ = CharacterInitializationState::NotInitialized;
};

// Without a character's ID, it takes the row of the profile's player. Each reload applies the row anew.
class PlayerStatsComponent : public CharacterStatsComponent {
 public:
  void ReloadStats(int level, TargetClass targetClass) override;
};

}  // namespace Game
