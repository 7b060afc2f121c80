#pragma once

#include "engine/scene/component.h"
#include "game/effects/stats/gameplay_stat_collection.h"

namespace Game::GameplayEffects {

class ActiveEffectsContainer;

// A component with stats of its own, which the effects on its object can change: health, movement, aggro.
class GameplayStatComponent : public Engine::Component {
 public:
  GameplayStatComponent();

  ActiveEffectsContainer* ParentActiveEffects() const;
  const std::shared_ptr<GameplayStatCollection>& Stats() const { return statsCollection_; }

  void CreateStat(GameplayStat stat, float initial) { statsCollection_->CreateStat(stat, initial); }
  void InitializeStat(GameplayStat stat, float base) { statsCollection_->InitializeStat(stat, base); }
  void InitializeStat(GameplayStat stat, float base, float current) {
    statsCollection_->InitializeStat(stat, base, current);
  }
  bool Contains(GameplayStat stat) const { return statsCollection_->Contains(stat); }
  const GameplayStatData& operator[](GameplayStat stat) const { return (*statsCollection_)[stat]; }

 protected:
  void OnCreated() override;  // gives the stats to the object's host
  virtual void PostEffectStatChanged(const PostEffectEventArgs& change) = 0;

 private:
  std::shared_ptr<GameplayStatCollection> statsCollection_ = std::make_shared<GameplayStatCollection>();
};

}  // namespace Game::GameplayEffects
