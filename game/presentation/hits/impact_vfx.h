#pragma once

#include <memory>

#include "engine/scene/scene.h"

namespace Game {

class HealthComponent;
struct DamageReceivedEventArgs;

// Shows an effect where its object is hit, turned towards the attacker. There is only one at a time.
class ImpactVFX : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> VFXTemplate;  // has to destroy itself
  Engine::Vector3 Offset{0, 0, 0};
  Engine::Ref<HealthComponent> healthComponent;  // unless it is set, that of its object

  void OnStop();

 private:
  void OnStarted() override;
  void OnDamageReceived(DamageReceivedEventArgs& hit);
  bool IsBlownApart(const DamageReceivedEventArgs& hit) const;
  void AddVFX(const DamageReceivedEventArgs& hit);

  Engine::Ref<Engine::GameObject> particule_;
};

}  // namespace Game
