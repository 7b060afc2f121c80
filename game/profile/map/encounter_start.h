#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/handle.h"

namespace Engine {
class GameObject;
}

namespace Game {

struct PublicPlayerData;

// How an encounter is started: Profile().Routes.StartEncounter(encounter, {.joining = true});
struct EncounterStart {
  std::vector<std::shared_ptr<PublicPlayerData>> fakePlayers = {};  // the allies
  bool loadScene = true;                                            // that of an online encounter is loaded anyway
  std::function<void()> onEncounterStarted = {};                    // when the scene has been loaded
  bool joining = false;                                  // another player's room; what the player lacks doesn't count
  Engine::Ref<Engine::GameObject> encounterObject = {};  // is destroyed once an online encounter has started
};

}  // namespace Game
