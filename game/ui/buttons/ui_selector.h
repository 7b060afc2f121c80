#pragma once

#include <string>

#include "engine/ui/text/text_label.h"

namespace Game {

// Steps left and right through a number of choices. Its owner names the chosen one in the title.
class UiSelector final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt;  // may be none
  int SelectedIndex = 0;                    // setting it tells nobody
  Engine::Event<int> IndexChange;

  void Init(int totalCount, bool isLooping);
  void SwitchLeft() { Switch(-1); }
  void SwitchRight() { Switch(1); }
  const std::string& Title() const { return title_; }
  void SetTitle(std::string title);

 private:
  void Switch(int step);

  int totalCount_ = 0;
  bool isLooping_ = false;
  std::string title_;
};

}  // namespace Game
