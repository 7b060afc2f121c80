/*
 * Makes labelled buttons from a template and runs a replaceable callback when they are clicked.
 */
#include "game/debug/panels/debug_button.h"

#include "engine/scene/scene.h"
#include "engine/ui/text/text_label.h"

namespace Game {

DebugButton& DebugButton::Make(const Engine::Template& from, Engine::GameObject& parent, const std::string& label,
                               std::function<void()> callback) {
  const Engine::Ref button = Engine::Instantiate(from, &parent).Get<DebugButton>();
  button->Object().Name = label;
  button->ButtonLabel->SetText(label);
  button->Callback = std::move(callback);
  return *button;
}

void DebugButton::button_onClick() {
  ActionButton::button_onClick();
  // The callback may be empty, as ModuleButtonManager makes its buttons first and sets it
  // afterwards.
  if (Callback) Callback();
}

}  // namespace Game
