#pragma once

#include "engine/scene/component.h"

namespace Game {

class AggroComponent;
class CharacterComponent;
class TargetableManagerComponent;

// Marks the enemy that is nearest to the local player. A level has one, beside its registry of targets.
class AggroManager : public Engine::Component {
 private:
  void OnStarted() override;
  void OnFrame() override;
  void InitialisePlayer();
  void Mark(AggroComponent* closest);

  Engine::Ref<TargetableManagerComponent> targetableManager_;
  Engine::Ref<CharacterComponent> player_;
  Engine::Ref<AggroComponent> currentClosestAggroCmp_;
};

}  // namespace Game
