#pragma once

#include <string>

#include "engine/scene/game_object.h"

namespace Engine {
class Outline;
}

namespace Game {

class HealthComponent;
class TargetableComponent;

// On a bone of a boss: a target of its own, whose shape goes when it is destroyed.
class BossHand : public Engine::Component {
 public:
  // The shape is the object that shows the hand, the shoulder where it is seen to burst. Both can be missing.
  static BossHand& AddTo(Engine::GameObject& bone, Engine::GameObject* shape, Engine::GameObject* shoulder);

  HealthComponent& Health() const;
  bool IsWhole() const;  // it lives, and is there
  bool IsShown() const { return isShown_; }
  void SetShown(bool isShown);  // one that is gone is no target

  Engine::Task<> LoadImpactEffect(std::string address);
  Engine::Task<> Burst(std::string effectAddress);
  void AddOutline();
  void Restore();

 private:
  Engine::Ref<HealthComponent> health_;
  Engine::Ref<TargetableComponent> target_;
  Engine::Ref<Engine::GameObject> shape_, shoulder_;
  Engine::Ref<Engine::Outline> outline_;
  bool isShown_ = true;
};

}  // namespace Game
