#pragma once

#include <string>
#include <vector>

#include "game/effects/gameplay_cue_handler_component.h"

namespace Game {

class VisualAnchorsComponent;

// What the handlers that show the cues of an entity share. Each lies on a child of the entity's object.
class EntityCueHandlerComponent : public GameplayEffects::GameplayCueHandlerComponent {
 public:
  using Tag = GameplayEffects::GameplayTag;

  Engine::GameObject& Owner() const;  // of the nearest entity above it, or else its own
  template <class T>
  T* GetOwnerEntity() const {
    return Object().GetAbove<T>();
  }
  VisualAnchorsComponent* FindVisualAnchors();

 protected:
  Engine::Vector3 HeadSeenFrom(const Engine::GameObject& object);  // zero without a head

 private:
  Engine::Ref<VisualAnchorsComponent> cachedVisualAnchors_;
};

}  // namespace Game
