#include "game/profile/cheat_flags.h"

#include "engine/base/game_static.h"

namespace Game {

static Engine::GameStatic<CheatFlags> cheatFlags;

CheatFlags& Cheats() {
  return *cheatFlags;
}

bool AreCostsIgnored() {
  return false;
}

}  // namespace Game
