#pragma once

#include "game/characters/contracts/level_contracts.h"

namespace Game {

// The sign over a spot for a shovel or a rope, which changes while the spot is aimed at.
class ConsumableIconManager : public Engine::Component, public IAimedAtIcon {
 public:
  Engine::Ref<Engine::GameObject> IconNormal, IconAim;

  void ChangeIcon(bool isAiming) override {
    if (IconNormal) IconNormal->SetActive(!isAiming);
    if (IconAim) IconAim->SetActive(isAiming);
  }
};

}  // namespace Game
