#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/handle.h"
#include "engine/base/ordered_map.h"
#include "game/effects/stats/gameplay_stat.h"

namespace Game::GameplayEffects {

class EffectContext;

struct GameplayStatData {
  GameplayStat Stat = GameplayStat::None;
  float Base = 0;     // what permanent effects write
  float Current = 0;  // what everything reads: the base with all temporary effects

  operator float() const { return Current; }
};

std::string ToText(const GameplayStatData& stat);  // "75/100"

// Which stats an effect reads or writes, each once, in order. It never allocates.
class AffectedStatCollection {
 public:
  AffectedStatCollection() = default;
  AffectedStatCollection(std::initializer_list<GameplayStat> stats) { AddRange(stats); }

  void Add(GameplayStat stat);
  template <class Stats>
  void AddRange(const Stats& stats) {
    for (const GameplayStat stat : stats) Add(stat);
  }

  int Count() const { return count_; }
  const GameplayStat* begin() const { return stats_.data(); }
  const GameplayStat* end() const { return stats_.data() + count_; }

 private:
  std::array<GameplayStat, gameplayStatCount> stats_;
  int count_ = 0;
};

struct PostEffectEventArgs {
  const std::shared_ptr<EffectContext>& Context;
  GameplayStat Stat;
  float OldValue;
  float NewValue;
};

// The stats of one owner, and a view of those of others that are attached to it: the collection of an effect host has
// no stats of its own, but finds those of every component of its object.
//
// Collections are shared, because an effect may read the stats of a source that is gone by then.
class GameplayStatCollection {
 public:
  virtual ~GameplayStatCollection() = default;

  // The own one first, then those attached, in the order in which they came; what is attached to them is not seen.
  const GameplayStatData& operator[](GameplayStat stat) const;  // throws when there is no such stat
  const GameplayStatData* Find(GameplayStat stat) const;
  GameplayStatData* Find(GameplayStat stat);  // for effects, which change it
  bool Contains(GameplayStat stat) const { return Find(stat) != nullptr; }
  bool ContainsAny(const AffectedStatCollection& stats) const;
  // The stats that it holds itself.
  const Engine::OrderedMap<GameplayStat, GameplayStatData>& Own() const { return stats_; }
  AffectedStatCollection All() const;  // with those attached

  void CreateStat(GameplayStat stat, float initial);
  void InitializeStat(GameplayStat stat, float base) { InitializeStat(stat, base, base); }
  void InitializeStat(GameplayStat stat, float base, float current);

  // Attaching the same collection again changes nothing.
  void AddStatCollection(std::shared_ptr<GameplayStatCollection> stats);
  void RemoveStatCollection(const GameplayStatCollection& stats);

  // For the owner of the stats. An effect tells the collection of its target, which passes it on to the first attached
  // one that holds the stat, or one of the stats.
  Engine::Event<const PostEffectEventArgs&> OnStatChanged;
  Engine::Event<const std::shared_ptr<EffectContext>&> OnEffectApplied;
  void PostEffectStatChanged(const PostEffectEventArgs& change);
  void PostEffectApplied(const std::shared_ptr<EffectContext>& context, const AffectedStatCollection& affectedStats);

 private:
  Engine::OrderedMap<GameplayStat, GameplayStatData> stats_;
  std::vector<std::shared_ptr<GameplayStatCollection>> attached_;
};

// Something whose stats the effects that it causes can read: an effect host, an item.
class IGameplayStatProvider : public virtual Engine::Referable {
 public:
  virtual std::shared_ptr<GameplayStatCollection> GetGameplayStats() const = 0;
};

}  // namespace Game::GameplayEffects
