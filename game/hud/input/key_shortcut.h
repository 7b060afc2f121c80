#pragma once

#include "engine/input/key_code.h"
#include "engine/scene/component.h"

namespace Game {

// Lets a key click its object, while the menu that this lies in is on top and takes input.
class KeyShortcut final : public Engine::Component {
 public:
  Engine::KeyCode Key = Engine::KeyCode::None;

 private:
  void OnFrame() override;
};

}  // namespace Game
