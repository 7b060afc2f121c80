#pragma once

#include <vector>

#include "engine/scene/game_object.h"

namespace Game {

// Objects that come and go together, such as the details of the map when it is seen from afar.
// Waiting: for level designers.
class HideComponents final : public Engine::Component {
 public:
  std::vector<Engine::Ref<Engine::GameObject>> objsToHide;

  void HideOrShowObjects(bool isVisible) const {
    for (const Engine::Ref<Engine::GameObject>& object : objsToHide) {
      if (object) object->SetActive(isVisible);
    }
  }
};

}  // namespace Game
