#pragma once

#include "engine/json/converter.h"
#include "game/effects/tags/gameplay_tag_requirements.h"

namespace Game {

// How tags stand in the cells of data tables, in saved documents and in messages: by their names.

class StringToGameplayTagConverter : public Engine::ConverterFor<GameplayEffects::GameplayTag> {
 public:
  static GameplayEffects::GameplayTag TagFromString(std::string_view text);  // no tag for a blank text
  bool CanWrite() const override { return true; }

 private:
  Reading Read(const Engine::Json& token, GameplayEffects::GameplayTag& target, Engine::Serializer&) override;
  Engine::Json Write(const GameplayEffects::GameplayTag& tag, Engine::Serializer&) override;
};

// "Status.Burning, Status.Wet"; blank parts don't count.
class StringToGameplayTagCollectionConverter : public Engine::ConverterFor<GameplayEffects::GameplayTagCollection> {
 public:
  static GameplayEffects::GameplayTagCollection TagsFromString(std::string_view text);
  bool CanWrite() const override { return true; }

 private:
  Reading Read(const Engine::Json& token, GameplayEffects::GameplayTagCollection& target, Engine::Serializer&) override;
  Engine::Json Write(const GameplayEffects::GameplayTagCollection& tags, Engine::Serializer&) override;
};

// The same text, but every part is a tag: a blank one has an empty name.
class StringToGameplayTagListConverter : public Engine::ConverterFor<std::vector<GameplayEffects::GameplayTag>> {
 public:
  static std::vector<GameplayEffects::GameplayTag> TagsFromString(std::string_view text);
  bool CanWrite() const override { return true; }

 private:
  Reading Read(const Engine::Json& token, std::vector<GameplayEffects::GameplayTag>& target,
               Engine::Serializer&) override;
  Engine::Json Write(const std::vector<GameplayEffects::GameplayTag>& tags, Engine::Serializer&) override;
};

// "require: Status.Burning, ignore: Status.Dead"
class StringToGameplayTagRequirementsConverter : public Engine::ConverterFor<GameplayEffects::GameplayTagRequirements> {
  Reading Read(const Engine::Json& token, GameplayEffects::GameplayTagRequirements& target,
               Engine::Serializer&) override;
};

}  // namespace Game
