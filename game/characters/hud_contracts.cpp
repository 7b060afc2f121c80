/*
 * Holds the one HUD reference that SetCharacterHud stores; FindCharacterHud gives null while there
 * is none, and CharacterHud is for callers that need one.
 */
#include "game/characters/hud_contracts.h"

#include "engine/base/game_static.h"
#include "game/core/services.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<ICharacterHud>> currentCharacterHud;

ICharacterHud* FindCharacterHud() {
  return currentCharacterHud->Get();
}

ICharacterHud& CharacterHud() {
  return Existing(FindCharacterHud());
}

void SetCharacterHud(ICharacterHud& hud) {
  *currentCharacterHud = hud;
}

}  // namespace Game
