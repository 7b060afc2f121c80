#pragma once

#include "engine/input/key_code.h"
#include "engine/scene/component.h"

namespace Game {

class Menu;

// Lets a key click its object, while the menu that this lies in is on top and takes input. Outside of menus, the object
// must be what a finger in the middle of the screen would touch.
class KeyShortcut final : public Engine::Component {
 public:
  Engine::KeyCode Key = Engine::KeyCode::None;

 private:
  void OnFrame() override;
  bool TakesInput(const Menu& menu) const;
};

}  // namespace Game
