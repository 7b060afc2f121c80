/*
 * Holds one reference to the speech component in use, which each SetCharacterSpeech replaces;
 * callers who can do without one test FindCharacterSpeech for null.
 */
#include "game/levels/speech_bubbles.h"

#include "engine/base/game_static.h"
#include "game/core/services.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<ICharacterSpeech>> currentCharacterSpeech;

ICharacterSpeech* FindCharacterSpeech() {
  return currentCharacterSpeech->Get();
}

ICharacterSpeech& CharacterSpeech() {
  return Existing(FindCharacterSpeech());
}

void SetCharacterSpeech(ICharacterSpeech& speech) {
  *currentCharacterSpeech = speech;
}

}  // namespace Game
