#pragma once

#include <string>
#include <vector>

#include "game/effects/stats/gameplay_stat_component.h"

namespace Engine {
class NetworkView;
}

namespace Game {

namespace GameplayEffects {
class GameplayEffect;
}
class UsableItemInstance;
class WeaponData;

// Names the record of a weapon that is part of a template, and can show that record's main numbers as stats. No effect
// reaches them.
class WeaponStatsComponent : public GameplayEffects::GameplayStatComponent {
 public:
  WeaponStatsComponent();

  std::string WeaponID;  // of a record, or of a subcategory
  int ForceLevel = 0;
  std::vector<const GameplayEffects::GameplayEffect*> bonusStats;  // for whoever shows them: they change no stat
  Engine::Event<> OnStatsChanged;                                  // the record is the new one, the stats are not yet

  void Initialize(std::string ID, int level);                       // its copies in a room follow
  void ReloadStats(int level, const UsableItemInstance* instance);  // a level below 1 is the one that it has
  void ReinitializeStats();

  int Level() const { return level_; }
  WeaponData* Data() const { return data_; }
  float Damage() const { return (*this)[Stat::Damage]; }
  float MinDamage() const { return (*this)[Stat::MinDamage]; }
  float Range() const { return (*this)[Stat::Range]; }
  float OptimalRange() const { return (*this)[Stat::OptimalRange]; }
  float HitChance() const { return (*this)[Stat::HitChance]; }
  float OptimalHitChance() const { return (*this)[Stat::OptimalHitChance]; }
  float CriticalChance() const { return (*this)[Stat::CriticalChance]; }

 private:
  using Stat = GameplayEffects::GameplayStat;

  void OnCreated() override;
  void PostEffectStatChanged(const GameplayEffects::PostEffectEventArgs&) override {}

  Engine::Ref<Engine::NetworkView> view_;
  int level_ = 1;
  WeaponData* data_ = nullptr;
};

}  // namespace Game
