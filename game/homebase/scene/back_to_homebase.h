// Two ways to send the player home from wherever he is.
#pragma once

#include "engine/graph/graph_task.h"
#include "engine/reflect/described.h"
#include "engine/scene/component.h"

namespace Game {

class BackToHomebase : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<BackToHomebase>& about);

 private:
  void OnExecute() override;
};

class ButtonBackToHomebase : public Engine::Component {
 public:
  void OnClick();
};

}  // namespace Game
