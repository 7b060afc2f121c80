#pragma once

#include <string>
#include <vector>

#include "game/ui/navigation/menu_tasks.h"

namespace Game {

// Lets a graph hide all controls and stop all input, and bring some or all of them back.
class ShowHideHUD : public Engine::ActionTask {
 public:
  bool activateHUD = false;
  std::vector<std::string> objectsToShow;  // by the names that quests know them by; without any, all

  static void Describe(Engine::ClassDescription<ShowHideHUD>& about);

 private:
  void OnExecute() override;
};

}  // namespace Game
