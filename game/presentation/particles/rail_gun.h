#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/layer_mask.h"
#include "engine/scene/scene.h"
#include "game/presentation/animation/animation_module.h"

namespace Game {

// While the pointer's primary button is held, it lets the RailGunLogic beside it fire ahead.
// Waiting: for level designers.
class RailGun final : public Engine::Component {
 public:
  float FireRate = 0;  // seconds between two shots
  float MaxDistance = 15;
  std::string Name;  // of the child that it aims at in what it hits; it holds its fire at what has none
  Engine::LayerMask LayerMask = Engine::allLayers;

 private:
  void OnFrame() override;

  float sinceShot_ = 0;
};

// The effects of a shot.
class RailGunLogic final : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> CastingFx, ImpactFx;
  std::vector<std::shared_ptr<const Engine::Template>> RailGunRays;  // each with a line renderer

  void Fire(const Engine::GameObject& target);
  void FakeFire();  // at nothing

 private:
  void OnStarted() override;
  void CreateRay(const Engine::GameObject& target);

  Engine::Ref<Engine::GameObject> castingFx_;
};

// Lets the width of its object's line follow a curve, and destroys the object at the end of that.
class RailGunBeam final : public Engine::Component {
 public:
  AnimationModule WidthAnimation;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  double startTime_ = 0;
};

}  // namespace Game
