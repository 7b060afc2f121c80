/*
 * Finds the active character that counts as the main one, and remembers it between calls.
 */
#include "game/characters/character/main_character.h"

#include "engine/base/game_static.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<CharacterComponent>> lastMainCharacter;  // spares the search

CharacterComponent* FindMainCharacter() {
  CharacterComponent* last = lastMainCharacter->Get();
  // The remembered character is checked on each call, because it may have been destroyed, switched
  // off or lost its role since. Then the search runs again.
  if (last && last->Object().IsActive() && last->IsMainCharacter()) return last;
  for (CharacterComponent* character : Engine::Scenes::FindAll<CharacterComponent>()) {
    if (character->IsMainCharacter()) return (*lastMainCharacter = character).Get();
  }
  return nullptr;
}

}  // namespace Game
