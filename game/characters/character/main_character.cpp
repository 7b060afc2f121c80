#include "game/characters/character/main_character.h"

#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"

namespace Game {

CharacterComponent* FindMainCharacter() {
  for (CharacterComponent* character : Engine::Scenes::FindAll<CharacterComponent>()) {
    if (character->IsMainCharacter()) return character;
  }
  return nullptr;
}

}  // namespace Game
