#pragma once

#include "engine/base/handle.h"

namespace Game {

class CharacterComponent;
class ChestComponent;

// What the books of an encounter ask about those whom the events of its level name.
class ILevelActors : public virtual Engine::Referable {
 public:
  virtual bool IsMainCharacter(const CharacterComponent* character) const { return character != nullptr; }
  virtual bool IsRarityContainer(const ChestComponent* /*container*/) const { return false; }
};

// A global component answers. Without one, every character is the player's and no container is rare.
const ILevelActors& LevelActors();

}  // namespace Game
