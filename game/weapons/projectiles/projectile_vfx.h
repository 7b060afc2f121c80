#pragma once

#include <string>

#include "engine/scene/game_object.h"

namespace Game {

class CharacterComponent;
struct AnimatorVFXEventArgs;

// Stands where the shots of the enemy above it land, and lets the effect that a clip of his offers fly there.
// Waiting: for animators.
class ProjectileVFX : public Engine::Component {
 public:
  std::string eventName;

 private:
  void OnEnabled() override;
  void OnVisualLoaded();
  void Shoot(const AnimatorVFXEventArgs& shot);

  Engine::Ref<CharacterComponent> attackingEntity_;
};

// A bullet that is only to be seen: it flies straight, and goes when it has arrived or two seconds are over.
// Waiting: for animators.
class VFXBullet : public Engine::Component {
 public:
  bool DestroyParentGO = false;  // when it arrives
  int frameBeforeMoving = 2;

  void Init(float speed, float angle, Engine::Vector3 target);  // it misses by so many degrees

 private:
  void OnFrame() override;

  Engine::Vector3 direction_{0, 0, 0};
  Engine::Vector3 target_{0, 0, 0};
  float speed_ = 0;
  int firstUpdates_ = 0;
};

}  // namespace Game
