#pragma once

#include "engine/ui/text/text_label.h"
#include "game/ui/bars/radial_progress_bar.h"

namespace Game {

// The player's level, in a ring that shows the way to the next.
class XpCircle final : public Engine::Component {
 public:
  Engine::Ref<RadialProgressBar> ProgressBar;
  Engine::Ref<Engine::TextLabel> Level;

  int LevelValue() const { return level_; }
  void SetLevelValue(int level);

 private:
  int level_ = 0;
};

// The same as a bar, which follows the profile by itself.
// Waiting: for screen designers.
class XPBar final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> levelTxt;
  Engine::Ref<Engine::Image> xpProgressBar;

  float ProgressXpRatio() const { return progressXpRatio_; }
  void SetProgressXpRatio(float ratio);  // from 1 on, it fills up and begins again with the rest

 private:
  void OnStarted() override;
  void displayProgressXp(bool instant);
  void ShowLevel() const;

  float progressXpRatio_ = 0;
};

}  // namespace Game
