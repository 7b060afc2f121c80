#pragma once

#include <memory>
#include <string>

#include "engine/scene/scene.h"

namespace Game {

struct AnimatorVFXEventArgs {
  std::string EventName;
  std::shared_ptr<const Engine::Template> VFXObject;
  Engine::Ref<Engine::GameObject> Bone;
};

// On a character's visual: shows an effect at a bone, or offers it to whoever listens, at a moment of a clip.
// Waiting: for animators.
class AnimatorVFX : public Engine::Component {
 public:
  std::string eventName;  // by which listeners choose it
  std::shared_ptr<const Engine::Template> VFXPrefab;
  Engine::Ref<Engine::GameObject> bonePosition;
  Engine::Event<const AnimatorVFXEventArgs&> AnimatorEventTriggered;

  void OnVFXEvent(std::string name);  // shows it, if the name is its own
  void OnAnimatorEventTriggered(std::string name);
};

}  // namespace Game
