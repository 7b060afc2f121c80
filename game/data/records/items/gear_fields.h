#pragma once

#include "engine/reflect/described.h"
#include "game/effects/gameplay_effect.h"

namespace Game {

class CategoryData;

// The cells of a piece of gear. The record of one level has them, and so has the control row from which the records of
// all levels are made.
struct GearFields {
  GameplayEffects::GameplayEffectList EquipEffects;
  CategoryData* GearSlot = nullptr;
  float MaxHealthAdded = 0;  // grows with the level
  GameplayEffects::GameplayTagCollection VariantTags;

  static void Describe(Engine::ClassDescription<GearFields>& about);
};

}  // namespace Game
