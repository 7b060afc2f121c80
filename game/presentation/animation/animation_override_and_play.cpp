#include "engine/animation/animator.h"
#include "engine/graph/graph_parameter.h"
#include "engine/reflect/description.h"
#include "engine/scene/game_object.h"

namespace Game {
namespace {

// Fades the animator into the state "Node" of its layer "NodeOverride". The clip only has to be named: what that state
// plays is up to the controller.
// Waiting: for graph authors.
class AnimationOverrideAndPlay : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<AnimationOverrideAndPlay>& about) {
    about.Base<ActionTask>()
        .Attribute("Description", "Anim to play '{0}' transition {1}")
        .Field<&AnimationOverrideAndPlay::clip_>("clip")
        .Field<&AnimationOverrideAndPlay::transitTime_>("transitTime")
        .Field<&AnimationOverrideAndPlay::waitUntilFinish_>("waitUntilFinish");
  }

 private:
  void OnExecute() override {
    auto& animator = Agent<Engine::Animator>();
    const std::optional<size_t> layer = animator.FindLayer("NodeOverride");
    if (layer && !clip_.Get().empty()) {
      const float length = animator.CurrentState(*layer).Length;
      animator.CrossFade("Node", length > 0 ? transitTime_ / length : 0, layer);
    }
    EndAction();
  }

  Engine::GraphParameter<std::string> clip_;
  float transitTime_ = 0.25f;     // seconds
  bool waitUntilFinish_ = false;  // graphs may say it; it never waits
};

const Engine::Described<AnimationOverrideAndPlay> animationOverrideAndPlayClass("Game.AnimationOverrideAndPlay");

}  // namespace
}  // namespace Game
