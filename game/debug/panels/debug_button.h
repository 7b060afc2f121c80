#pragma once

#include <functional>
#include <string>

#include "game/ui/buttons/action_button.h"

namespace Engine {
class Template;
}

namespace Game {

// A button of the testers' panels.
class DebugButton final : public ActionButton {
 public:
  // The template has one at its root. The label is also its name, by which scripts find it.
  static DebugButton& Make(const Engine::Template& from, Engine::GameObject& parent, const std::string& label,
                           std::function<void()> callback);

  std::function<void()> Callback;
  std::string Category;

  void button_onClick() override;
};

}  // namespace Game
