#pragma once

#include "engine/scene/component.h"

namespace Game {

class CharacterComponent;
class ChestComponent;
class ITargetable;

// Plays the player's character while its autoplay is on: it fights who comes, bandages itself when it is badly hurt,
// gathers what it can, seeks out the enemies that are left, and then walks to an exit, unless the player's base is
// being raided. It goes nearer to whom it strikes in vain. At an opened chest it waits until the screen has emptied
// that. Out of a house or a cave it goes by the door, and on with its work.
class AutoplayPilot final : public Engine::Component {
  void OnCreated() override;
  void OnFrame() override;
  bool Heal();
  bool Fight();
  bool Approach(ITargetable& target);
  bool StrikesInVain(const ITargetable& target);
  bool IsEmptyingChest() const;
  bool Gather();
  void Finish();

  Engine::Ref<CharacterComponent> character_;
  Engine::Ref<ChestComponent> chest_;  // the last one that it has opened
  bool isStriking_ = false;

  struct Strikes {
    Engine::Ref<const ITargetable> At{};
    float Health = 0;  // that is left to it
    Engine::Vector3 From{0, 0, 0};
    float Seconds = 0;  // since one has told, or since he strikes from there
  };
  Strikes strikes_;
};

}  // namespace Game
