#pragma once

#include <vector>

#include "engine/async/task.h"
#include "engine/base/handle.h"

namespace Game {

class PlayerComponent;
class TargetableComponent;

// The icons that the main character hangs over what it can use. Only that of the nearest thing shows, or for a moment
// that of a tapped one.
class InteractionIcons : public virtual Engine::Referable, public Engine::TaskOwner {
 public:
  explicit InteractionIcons(PlayerComponent& player) : player_(player) {}

  float rangeIcon = 4;            // within which an icon tells that a tool is missing
  float TimeDisplayIcon = 0.65f;  // seconds

  void UpdateClosestIcon();
  Engine::Task<> DisplayIcon(Engine::Ref<TargetableComponent> target);
  Engine::Task<> AddingIcon(Engine::Ref<TargetableComponent> target, bool shouldBeVisible);
  void RemoveIcon(TargetableComponent& target);
  void HideAllIconExceptOne(const TargetableComponent& target, bool activeItself);
  static void DisplaySpeechBubble(const TargetableComponent& target);
  static bool ShowNoAccessTo(const Engine::GameObject& object);

 private:
  Engine::Task<> StopDisplay(Engine::Ref<TargetableComponent> target);

  PlayerComponent& player_;
  std::vector<Engine::Ref<TargetableComponent>> allIcons_;
  int timedDisplays_ = 0;  // only the latest hides its icon
  bool usingDisplayIcon_ = false;
  bool alreadyDisplay_ = false;  // the tapped icon was showing anyway
};

}  // namespace Game
