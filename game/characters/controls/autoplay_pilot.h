#pragma once

#include "engine/scene/component.h"

namespace Game {

class CharacterComponent;
class ChestComponent;

// Plays the player's character while its autoplay is on: it fights who comes, bandages itself when it is badly
// hurt, gathers what it can, seeks out the enemies that are left, and then walks to an exit. At an opened chest it
// waits until the screen has emptied that. Out of a house or a cave it goes by the door, and on with its work.
class AutoplayPilot final : public Engine::Component {
  void OnCreated() override;
  void OnFrame() override;
  bool Heal();
  bool Fight();
  bool IsEmptyingChest() const;
  bool Gather();
  void Finish();

  Engine::Ref<CharacterComponent> character_;
  Engine::Ref<ChestComponent> chest_;  // the last one that it has opened
  bool isStriking_ = false;
};

}  // namespace Game
