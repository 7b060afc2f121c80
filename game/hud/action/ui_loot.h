#pragma once

#include <string>

#include "engine/animation/state_behaviour.h"
#include "engine/base/curve.h"
#include "engine/ui/graphics/image.h"

namespace Game {

// The picture of something that was picked up, on its way to the backpack.
class UILoot final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> texture;
  Engine::Ref<Engine::GameObject> Target;
  Engine::Curve curve = Engine::Curve::Linear();  // how much of the rest of the way it goes in a frame
  float duration = 0.5f;

  Engine::Event<> OnLootDestroyed;  // it has arrived

  void SetImage(std::string address) const;

 private:
  void OnFrame() override;

  float time_ = 0;
};

// On the state in which loot flies, whose object is a child of the HUD: at its end the backpack sparkles.
class LootBehaviour final : public Engine::StateBehaviour {
  void OnStateExit(Engine::Animator& animator, const Engine::AnimatorStateInfo&) override;
};

}  // namespace Game
