#include "game/characters/hud_contracts.h"

#include "engine/base/game_static.h"

namespace Game {

Engine::Ref<ICharacterHud>& ICharacterHud::Instance() {
  static Engine::GameStatic<Engine::Ref<ICharacterHud>> hud;
  return *hud;
}

}  // namespace Game
