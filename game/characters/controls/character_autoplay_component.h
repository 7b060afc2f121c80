#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/game_object.h"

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

  // Told in each frame in which it is on its way there. What it comes no nearer to for ten seconds is left alone until
  // the next time that it is switched on: a fence may lie between.
  void NoteAttempt(const Engine::GameObject& goal);
  bool LeavesAlone(const Engine::GameObject& goal) const;

 private:
  struct Attempt {
    Engine::Ref<const Engine::GameObject> Goal;
    float Nearest = 0;  // that it has come
    float SecondsSince = 0;
  };

  std::vector<Attempt> attempts_;
  bool isAutoplay_ = false;
};

}  // namespace Game
