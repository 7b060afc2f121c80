#include "game/levels/speech_bubbles.h"

#include "engine/base/game_static.h"

namespace Game {

Engine::Ref<ICharacterSpeech>& ICharacterSpeech::Instance() {
  static Engine::GameStatic<Engine::Ref<ICharacterSpeech>> speech;
  return *speech;
}

}  // namespace Game
