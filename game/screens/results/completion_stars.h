#pragma once

#include <array>
#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Engine {
class CanvasGroup;
class Image;
class TextLabel;
}  // namespace Engine

namespace Game {

class EncounterInstance;

inline constexpr size_t starsOfAnEncounter = 3;
bool AlwaysEarnsAllStars(const EncounterInstance& encounter);  // the first level does
void PlayStarSound(size_t star);                               // each is higher than the one before

// The line of one goal, with its tick or its cross.
class StarInfoListItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> GoalCompletedIcon, GoalFailedIcon;
  Engine::Ref<Engine::TextLabel> GoalTxt;
  Engine::Ref<Engine::CanvasGroup> Group;

  const std::string& StringID() const { return title_; }
  void SetStringID(std::string key);
  void IsCompleted(bool goalCompleted);  // shows it so

 private:
  std::string title_;
};

// A strip of stars, one for each quarter of the last encounter beyond the first.
// Waiting: for screen designers.
class UIEncounterCompletionProgress final : public Engine::Component {
 public:
  Engine::Ref<Engine::CanvasGroup> StarContainerCanvasGroup;
  std::array<Engine::Ref<Engine::Image>, starsOfAnEncounter> Stars;
  Engine::Event<> AnimComplete;

  void ComputeCompletion();
  void PrepForAnim();
  void AnimateIn();
  void KillAnimation();
  void GotoFinishedState();

 private:
  void DropStars();
};

}  // namespace Game
