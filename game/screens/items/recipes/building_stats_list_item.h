#pragma once

#include <string>

#include "engine/ui/text/text_label.h"
#include "game/screens/items/recipes/stats_data.h"
#include "game/ui/look/color_scheme.h"

namespace Game {

// Shows a stat, and what the next level adds to it. Whether that is seen, the later of its two setters decides.
class BuildingStatsListItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> statTitleTxt, statValueTxt, statNextValueTxt;  // the values hang from the right edge
  Engine::Ref<ColorSchemeManager> ColorManager;                                 // 0 even rows, 1 odd; may be none
  bool IsSmall = false;                                                         // no plus before what is added

  void Show(const BuildStatsData& stat);  // sets all that it has

  int Index() const { return index_; }
  void SetIndex(int index);
  const std::string& StatTitle() const { return statTitle_; }
  void SetStatTitle(std::string title);
  int StatValue() const { return statValue_; }
  void SetStatValue(int value);
  int StatNextLevelValue() const { return statNextLevelValue_; }
  void SetStatNextLevelValue(int value);
  bool ShowNextLevel() const { return showNextLevel_; }
  void SetShowNextLevel(bool shown);

 private:
  std::string statTitle_;
  int index_ = 0, statValue_ = 0, statNextLevelValue_ = 0;
  bool showNextLevel_ = false;
};

}  // namespace Game
