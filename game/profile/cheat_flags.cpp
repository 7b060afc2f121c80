/*
 * Holds the game's one set of cheat flags, and honours IgnoreCost only when a NetManager exists
 * and its configuration allows cheats.
 */
#include "game/profile/cheat_flags.h"

#include "engine/base/game_static.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"

namespace Game {

static Engine::GameStatic<CheatFlags> cheatFlags;

CheatFlags& Cheats() {
  return *cheatFlags;
}

bool AreCostsIgnored() {
  const NetManager* net = FindNet();
  return Cheats().IgnoreCost && net && net->Configuration.CheatsEnabled();
}

}  // namespace Game
