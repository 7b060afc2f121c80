#pragma once

#include <memory>

#include "engine/scene/scene.h"

namespace Game {

class CharacterComponent;

// Sends its character to one point at a time, by way of a marker that stands there.
class CharacterMoverComponent : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> markerTemplate;  // without one the marker can't be seen

  // Where the agent refuses the point, the next one of the patrol path takes its place.
  void WalkTo(Engine::Vector3 position, bool shouldLookAt);
  bool ReachedTarget() const;

 private:
  void OnCreated() override;
  void OnStarted() override;
  void OnDestroyed() override;
  Engine::Vector3 ChooseDestination(Engine::Vector3 wanted) const;

  Engine::Ref<CharacterComponent> character_;
  Engine::Ref<Engine::GameObject> targetToReach_;
};

}  // namespace Game
