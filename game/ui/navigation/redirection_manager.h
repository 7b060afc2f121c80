#pragma once

#include <string>

#include "engine/base/vectors.h"

namespace Game {

// Redirections that wait for those who can follow them, across changes of scene.
struct PendingRedirections {
  std::string MetaHudIdleRedirectionString;  // for the next set-up of the base's HUD
  std::string MapRedirectionString;          // an encounter, and a region: the UI of the map takes and clears them
  std::string MapRegionRedirectionString;
};

// Quests, news and commands say where to go with one text: a menu or a place, then its arguments, joined by "_".
//
//   RedirectionManager::Goto("ShopMenu_ShopHC");
class RedirectionManager {
 public:
  // All but a dialogue, and a menu that is on top already, first go back to the HUD: so does one that leads nowhere.
  static void Goto(const std::string& redirectionString);

  static PendingRedirections& Pending();
  static void ApplyMetaIdleRedirection();
  static Engine::Vector3 GetEncounterPosition();  // of the pending ones; zero when the player has no such
  static Engine::Vector3 GetRegionPosition();
};

}  // namespace Game
