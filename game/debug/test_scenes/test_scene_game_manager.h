#pragma once

#include <string>

#include "game/levels/game_manager.h"

namespace Game {

// The controller of a scene that brings its own ground: it loads no shell, whatever encounter is being played.
class TestSceneGameManager final : public GameManager {
 public:
  std::string RoomName;  // where all meet, if the party is spawned in a room

  Engine::Task<> LoadGame() override;

 private:
  Engine::Task<> EnterScene();

  SharedTask<> entry_{/*runOnlyOnce=*/true};
};

}  // namespace Game
