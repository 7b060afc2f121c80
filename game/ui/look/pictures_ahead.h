#pragma once

#include "engine/scene/component.h"

namespace Game {

// Has the pictures of models taken that the player's backpack and the build menu show, one a frame, so that neither
// stands still when it is first opened.
class PicturesAhead final : public Engine::Component {
 private:
  void OnStarted() override;
  Engine::Task<> TakeAll();
};

}  // namespace Game
