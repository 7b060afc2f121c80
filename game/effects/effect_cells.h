#pragma once

#include "engine/json/converter.h"
#include "game/effects/gameplay_effect.h"
#include "game/effects/stats/game_stat_modifier_calculation.h"

namespace Game {

// "Stat:Health, Operation:Add, Coefficient:-10, require:Status.Burning". A pair that means nothing is logged and left
// out; of two with one key, the later counts.
class StringToGameStatModifierConverter : public Engine::ConverterFor<GameplayEffects::GameStatModifier> {
  Reading Read(const Engine::Json& token, GameplayEffects::GameStatModifier& target, Engine::Serializer&) override;
};

// The name of a calculation class. All cells with that name get its one instance.
class StringToGameStatModifierCalculationConverter
    : public Engine::ConverterFor<GameplayEffects::GameStatModifierCalculation*> {
  Reading Read(const Engine::Json& token, GameplayEffects::GameStatModifierCalculation*& target,
               Engine::Serializer&) override;
};

// "Burn, Slow": identifiers of rows of the table "GameplayEffects", each of which makes a new effect.
class StringToGameplayEffectListConverter : public Engine::ConverterFor<GameplayEffects::GameplayEffectList> {
 public:
  bool CanWrite() const override { return true; }

 private:
  Reading Read(const Engine::Json& token, GameplayEffects::GameplayEffectList& target, Engine::Serializer&) override;
  Engine::Json Write(const GameplayEffects::GameplayEffectList& effects, Engine::Serializer&) override;
};

}  // namespace Game
