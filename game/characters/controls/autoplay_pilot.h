#pragma once

#include "engine/scene/component.h"

namespace Game {

class CharacterComponent;

// Plays the player's character while its autoplay is on: it fights who comes, gathers what it can, seeks out the
// enemies that are left, and then walks to an exit. An opened chest is left to the player.
class AutoplayPilot final : public Engine::Component {
  void OnCreated() override;
  void OnFrame() override;
  bool Fight();
  bool Gather();
  void Finish();

  Engine::Ref<CharacterComponent> character_;
  bool isFighting_ = false;
};

}  // namespace Game
