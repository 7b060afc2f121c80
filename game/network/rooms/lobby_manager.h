#pragma once

#include <string>
#include <vector>

#include "engine/scene/game_object.h"

namespace Game {

// Holds the entries of a list of rooms, and makes itself known to the backend client.
class LobbyManager : public Engine::Component {
 public:
  std::string RoomPrefab;  // the template of an entry
  std::vector<Engine::Ref<Engine::GameObject>> GameRooms;

 private:
  void OnStarted() override;
};

}  // namespace Game
