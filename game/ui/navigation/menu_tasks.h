// What the graphs of quests and of the tutorial ask about the menus.
#pragma once

#include "engine/graph/graph_parameter.h"

namespace Game {

// Looks once, through the whole stack. When the menu isn't there, it goes on running.
class IsMenuOpen : public Engine::ActionTask {
 public:
  Engine::GraphParameter<std::string> MenuParam;  // the name of its class
  Engine::GraphParameter<bool> isMenuOPen;        // the answer

  static void Describe(Engine::ClassDescription<IsMenuOpen>& about);

 private:
  void OnExecute() override;
};

// That menu is on top, and no change of the stack is waiting.
class IsMenuStackEmpty : public Engine::ConditionTask {
 public:
  Engine::GraphParameter<std::string> TopMenu;

  static void Describe(Engine::ClassDescription<IsMenuStackEmpty>& about);

 private:
  bool OnCheck() override;
};

class IsUIReady : public Engine::ConditionTask {
 public:
  static void Describe(Engine::ClassDescription<IsUIReady>& about);

 private:
  bool OnCheck() override;
};

}  // namespace Game
