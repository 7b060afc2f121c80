#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game {

enum class Autoplay { Enabled, Disabled };

// The switch that lets the game play the player's character.
class CharacterAutoplayComponent : public Engine::Component {
 public:
  Engine::Event<bool> updateAutoplay;

  bool IsAutoplay() const { return isAutoplay_; }
  void SetIsAutoplay(bool isAutoplay);
  void UpdateAutoplayStatus(Autoplay state);
  void UpdateAutoplay();
  void Clear();  // while it is off, the character forgets where it was going

 private:
  bool isAutoplay_ = false;
};

}  // namespace Game
