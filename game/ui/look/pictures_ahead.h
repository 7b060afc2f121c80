#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Game {

// Has the pictures of models taken that the player's screens will show, one a frame, so that none of them stands still
// when it is first opened.
class PicturesAhead final : public Engine::Component {
 public:
  std::vector<std::string> Fixed;  // addresses of those that the screens show to everybody

 private:
  void OnStarted() override;
  Engine::Task<> TakeAll();
};

}  // namespace Game
