#pragma once

#include "game/data/enumerations/rarity.h"
#include "game/effects/tags/gameplay_tag_collection.h"

namespace Game::GameplayEffects {

// What effects ask of the objects that fight. An object answers through the first component that implements it; one
// without such a component answers as stated here.
class ICombatant : public virtual Engine::Referable {
 public:
  struct WeaponInHand {
    int Level = 1;
    Game::Rarity Rarity = Game::Rarity::Common;
  };
  virtual WeaponInHand GetWeaponLevelAndRarity() const { return {}; }
  virtual int GetCharacterLevel() const { return 1; }
  virtual float GetRadius() const { return 0; }  // hits are measured from its edge
  // Of characters only: the effects that they cause carry these.
  virtual const GameplayTagCollection& GetCharacterTags() const { return GameplayTagCollection::Empty; }
};

}  // namespace Game::GameplayEffects
