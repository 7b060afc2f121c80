#include "game/profile/cheat_flags.h"

#include "engine/base/game_static.h"
#include "game/network/net_manager.h"

namespace Game {

static Engine::GameStatic<CheatFlags> cheatFlags;

CheatFlags& Cheats() {
  return *cheatFlags;
}

bool AreCostsIgnored() {
  const NetManager* net = NetManager::Instance();
  return Cheats().IgnoreCost && net && net->CheatsEnabled();
}

}  // namespace Game
