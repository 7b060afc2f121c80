#pragma once

#include "game/effects/active_effects_container.h"

namespace Game::GameplayEffects {

// A component with an effect host: an entity, a weapon. Others find an object's host through the first of them.
class IActiveEffectsComponent : public virtual Engine::Referable {
 public:
  virtual ActiveEffectsContainer* ActiveEffects() = 0;  // can be missing
};

// The host of an object that is nothing else, and its tick: stat components add one where they find none.
class ActiveEffectsComponent : public Engine::Component, public IActiveEffectsComponent, public IGameplayEventHandler {
 public:
  ActiveEffectsContainer* ActiveEffects() override;
  void OnGameplayEvent(Engine::GameObject* instigator, const GameplayEventData& gameplayEvent) override {
    ActiveEffects()->OnGameplayEvent(instigator, gameplayEvent);
  }

 private:
  void OnFrame() override { ActiveEffects()->Update(); }

  std::unique_ptr<ActiveEffectsContainer> activeEffects_;
};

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
