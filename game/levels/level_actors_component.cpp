/*
 * Answers by looking at the object itself; for a null pointer both answers are no.
 */
#include "game/levels/level_actors_component.h"

#include "game/characters/character/character_component.h"
#include "game/levels/loot/chest_component.h"

namespace Game {

bool LevelActorsComponent::IsMainCharacter(const CharacterComponent* character) const {
  return character && character->IsMainCharacter();
}

// The cast also accepts classes derived from RarityContainerComponent.
bool LevelActorsComponent::IsRarityContainer(const ChestComponent* container) const {
  return dynamic_cast<const RarityContainerComponent*>(container) != nullptr;
}

}  // namespace Game
