#pragma once

#include <optional>
#include <vector>

#include "engine/scene/game_object.h"

namespace Game {

class CharacterComponent;

// Leads a character to the nearest exit of the level that it can walk to.
class WayOut {
 public:
  explicit WayOut(CharacterComponent& character) : character_(character) {}

  void ExitMap();
  const Engine::GameObject* Exit() const { return bestExit_.Get(); }
  bool IsTaken() const;  // the character is on its way there

 private:
  void InitPotentialExit();
  Engine::GameObject* SearchForBestExit() const;

  CharacterComponent& character_;
  std::optional<std::vector<Engine::Ref<Engine::GameObject>>> potentialExits_;
  Engine::Ref<Engine::GameObject> bestExit_;
};

}  // namespace Game
