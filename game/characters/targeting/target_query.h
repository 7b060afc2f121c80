#pragma once

#include <iterator>
#include <limits>
#include <memory>
#include <vector>

#include "engine/scene/whereabouts.h"
#include "game/characters/targeting/targetable.h"

namespace Game {

// Some of the targets that were registered at one time. Once made, it stays as it is.
struct TargetSelection {
  std::vector<Engine::Ref<ITargetable>> Targets;
  Engine::Whereabouts Places;
};

// Walks the registry as it stood when it was asked, and tests each target when it reaches it: targets may die, come and
// go inside the loop. It allocates nothing.
class TargetQuery {
 public:
  using Test = bool (*)(const ITargetable& target, TargetClass classes);

  class Iterator {
   public:
    using value_type = ITargetable*;
    using difference_type = std::ptrdiff_t;

    Iterator() = default;
    explicit Iterator(const TargetQuery& query) : query_(&query) { SkipMisfits(); }

    ITargetable* operator*() const { return query_->At(place_); }
    Iterator& operator++() {
      ++place_;
      SkipMisfits();
      return *this;
    }
    void operator++(int) { ++*this; }
    bool operator==(std::default_sentinel_t) const { return place_ == query_->selection_->Targets.size(); }

   private:
    void SkipMisfits() {
      place_ = query_->NextInRange(place_);
      while (*this != std::default_sentinel && !query_->Fits(place_)) place_ = query_->NextInRange(place_ + 1);
    }

    const TargetQuery* query_ = nullptr;
    size_t place_ = 0;
  };

  TargetQuery(std::shared_ptr<TargetSelection> selection, TargetClass classes, Test test)
      : selection_(std::move(selection)), classes_(classes), test_(test) {}

  Iterator begin() const { return Iterator(*this); }
  std::default_sentinel_t end() const { return {}; }

  int Count() const { return static_cast<int>(std::ranges::distance(begin(), end())); }
  ITargetable* First() const { return begin() == end() ? nullptr : *begin(); }

  TargetQuery NearerThan(float range, Engine::Vector3 center) const {
    TargetQuery near = *this;
    near.rangeSquared_ = range * range;
    near.center_ = center;
    return near;
  }

  // The closer ones are tested first, and none after the one that passes: tests can be dear.
  template <class Wanted>
  ITargetable* ClosestWhere(Engine::Vector3 position, Wanted isWanted) const;
  ITargetable* Closest(Engine::Vector3 position) const {
    return ClosestWhere(position, [](const ITargetable&) { return true; });
  }

 private:
  ITargetable* At(size_t place) const { return selection_->Targets[place].Get(); }
  size_t NextInRange(size_t from) const { return selection_->Places.NextWithin(rangeSquared_, center_, from); }
  bool Fits(size_t place) const { return NextInRange(place) == place && At(place) && test_(*At(place), classes_); }

  std::shared_ptr<TargetSelection> selection_;
  TargetClass classes_;
  Test test_;
  float rangeSquared_ = std::numeric_limits<float>::infinity();
  Engine::Vector3 center_{0, 0, 0};
};

template <class Wanted>
ITargetable* TargetQuery::ClosestWhere(Engine::Vector3 position, Wanted isWanted) const {
  Engine::Whereabouts& places = selection_->Places;
  for (auto near = places.Nearest(position); near; near = places.Nearest(position, *near)) {
    if (Fits(near->Number) && isWanted(*At(near->Number))) return At(near->Number);
  }
  return nullptr;
}

}  // namespace Game
