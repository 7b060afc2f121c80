#pragma once

#include <string>
#include <vector>

#include "engine/base/handle.h"
#include "game/effects/tags/gameplay_tag.h"

namespace Game::GameplayEffects {

// A set of tags in the order in which they came. It also has every tag above those it holds: with "Cue.Audio" it has
// "Cue", but not the other way round.
class GameplayTagCollection {
 public:
  static const GameplayTagCollection Empty;

  GameplayTagCollection() = default;
  GameplayTagCollection(std::initializer_list<GameplayTag> tags) { AddTags(tags); }
  virtual ~GameplayTagCollection() = default;

  // Each answers how often the tag is applied now; a plain collection doesn't count.
  virtual int AddTag(const GameplayTag& tag);
  virtual int RemoveTag(const GameplayTag& tag);
  virtual void Clear() { gameplayTags_.clear(); }
  template <class Tags>
  void AddTags(const Tags& tags) {
    for (const GameplayTag& tag : tags) AddTag(tag);
  }

  bool HasTag(const GameplayTag& tag) const;
  bool HasTagExact(const GameplayTag& tag) const;
  bool HasAny(const GameplayTagCollection& tags) const;  // false for no tags
  bool HasAll(const GameplayTagCollection& tags) const;  // true for no tags

  int Length() const { return static_cast<int>(gameplayTags_.size()); }
  const GameplayTag& operator[](int index) const { return gameplayTags_.at(static_cast<size_t>(index)); }
  auto begin() const { return gameplayTags_.begin(); }
  auto end() const { return gameplayTags_.end(); }

 private:
  std::vector<GameplayTag> gameplayTags_;
};

std::string ToText(const GameplayTagCollection& tags);

// Remembers how many effects and others applied each tag; a tag stays until all have taken it back.
class GameplayTagApplications final : public GameplayTagCollection {
 public:
  int AddTag(const GameplayTag& tag) override;
  int RemoveTag(const GameplayTag& tag) override;
  void Clear() override;

 private:
  std::unordered_map<GameplayTag, int> appliedTags_;
};

// Something that carries tags: an effect host, an entity, an item.
class IGameplayTagProvider : public virtual Engine::Referable {
 public:
  virtual const GameplayTagCollection& GetGameplayTags() const = 0;
};

}  // namespace Game::GameplayEffects
