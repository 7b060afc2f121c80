#pragma once

#include <iterator>
#include <memory>
#include <vector>

#include "game/characters/targeting/targetable.h"

namespace Game {

// Walks the registry as it stood when it was asked, and tests each target when it reaches it: targets may die, come and
// go inside the loop. It allocates nothing.
class TargetQuery {
 public:
  using Targets = std::vector<Engine::Ref<ITargetable>>;
  using Test = bool (*)(const ITargetable& target, TargetClass classes);

  class Iterator {
   public:
    using value_type = ITargetable*;
    using difference_type = std::ptrdiff_t;

    Iterator() = default;
    explicit Iterator(const TargetQuery& query) : query_(&query) { SkipMisfits(); }

    ITargetable* operator*() const { return (*query_->targets_)[place_].Get(); }
    Iterator& operator++() {
      ++place_;
      SkipMisfits();
      return *this;
    }
    void operator++(int) { ++*this; }
    bool operator==(std::default_sentinel_t) const { return place_ == query_->targets_->size(); }

   private:
    void SkipMisfits() {
      while (*this != std::default_sentinel && !(**this && query_->test_(***this, query_->classes_))) ++place_;
    }

    const TargetQuery* query_ = nullptr;
    size_t place_ = 0;
  };

  TargetQuery(std::shared_ptr<const Targets> targets, TargetClass classes, Test test)
      : targets_(std::move(targets)), classes_(classes), test_(test) {}

  Iterator begin() const { return Iterator(*this); }
  std::default_sentinel_t end() const { return {}; }

  int Count() const { return static_cast<int>(std::ranges::distance(begin(), end())); }
  ITargetable* First() const { return begin() == end() ? nullptr : *begin(); }

 private:
  std::shared_ptr<const Targets> targets_;
  TargetClass classes_;
  Test test_;
};

}  // namespace Game
