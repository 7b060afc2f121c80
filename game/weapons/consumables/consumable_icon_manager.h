#pragma once

#include "engine/scene/game_object.h"

namespace Game {

// The sign over a spot for a shovel or a rope, which changes while the spot is aimed at.
class ConsumableIconManager : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> IconNormal, IconAim;

  void ChangeIcon(bool isAiming) {
    if (IconNormal) IconNormal->SetActive(!isAiming);
    if (IconAim) IconAim->SetActive(isAiming);
  }
};

}  // namespace Game
