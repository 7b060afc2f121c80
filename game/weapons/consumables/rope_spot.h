#pragma once

#include "engine/scene/scene.h"
#include "game/weapons/props/anchor_component.h"

namespace Game {

// A climb. A rope on one of its anchors serves them all.
class RopeManager : public Engine::Component {
 public:
  std::vector<Engine::Ref<AnchorComponent>> anchors;
  std::shared_ptr<const Engine::Template> ropePrefab;

  bool IsRopeDeployed();  // the first time that it is, the other anchors learn it
  void PutIsDeployed();

 private:
  bool justDeployed_ = false;
};

// A rope that shows once it has been tied.
class RopeComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> RopeVisual;
  float delay = 1;

 private:
  void OnStarted() override { (void)StartRoutine(DelayRope()); }
  Engine::Routine DelayRope();
};

}  // namespace Game
