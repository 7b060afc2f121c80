// What gives a rectangle its size from something else.
#pragma once

#include <string>

#include "engine/ui/text/text_label.h"

namespace Game {

// Takes over the width or height of another rectangle, whenever that has changed.
// Waiting: for screen designers.
class ContentSizeMatch final : public Engine::UiComponent {
 public:
  Engine::Ref<Engine::RectTransform> TargetRectTransform;
  bool MatchWidth = false;
  bool MatchHeight = false;

 private:
  void OnCreated() override;
  void OnEnabled() override { Match(); }
  void OnFrame() override { Match(); }
  void Match();
  void MatchAlong(Engine::Axis axis);

  Engine::Vector2 targetSize_{0, 0};  // as it was last taken over
};

// Keeps the width of its rectangle within bounds.
// Waiting: for screen designers.
class ContentSizeLimit final : public Engine::UiComponent {
 public:
  bool UseMinWitdh = false;
  int MinWidth = 0;
  bool UseMaxWitdh = false;
  int MaxWidth = 0;

 private:
  void OnCreated() override;
  void OnEnabled() override { Limit(); }
  void Limit();
};

// Stretches the background of a name tag to the longer of the name and the guild's, whenever the name changes.
// Waiting: for screen designers.
class BackgroundSizeUpdate final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> namePlayerCurrent, levelPlayer;
  Engine::Ref<Engine::TextLabel> guildName;  // may be none
  Engine::Ref<Engine::GameObject> backgroundName;

  void UpdateLevel(std::string level) { levelPlayer->SetText(std::move(level)); }

 private:
  void OnFrame() override;

  std::string namePlayerRegister_ = "name";
};

}  // namespace Game
