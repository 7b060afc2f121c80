#pragma once

#include <memory>

#include "engine/scene/scene.h"

namespace Game {

class HealthComponent;
struct DamageReceivedEventArgs;

// Shows an effect in place of the body when its character is blown apart. Only its first death counts.
class DeathVFX final : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> VFXTemplate;  // has to destroy itself
  Engine::Ref<HealthComponent> healthComponent;         // unless it is set, that of its object
  bool alwaysTrigger = false;

 private:
  void OnStarted() override;
  void OnDeath(HealthComponent& health, const DamageReceivedEventArgs& hit);
};

}  // namespace Game
