#pragma once

#include "engine/scene/component.h"

namespace Game {

// How often the behaviour tree on the same object decides anew.
// Waiting: for graph authors.
class GraphUpdateRate : public Engine::Component {
 public:
  float UpdateInterval = 0;  // seconds

 private:
  void OnCreated() override { Apply(); }
  void OnEnabled() override { Apply(); }
  void OnStarted() override { Apply(); }
  void Apply();
};

}  // namespace Game
