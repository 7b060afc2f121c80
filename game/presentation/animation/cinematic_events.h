#pragma once

#include "engine/scene/component.h"

namespace Game {

// Notes how far the clip of a cut scene has come, for graphs to read.
// Waiting: for graph authors.
class CinematicEvents final : public Engine::Component {
 public:
  bool hasStarted = false, hasEnded = false, needDialogue = false;

  void cinematicHasStarted() { hasStarted = true; }
  void cinematicHasEnded() { hasEnded = true; }
  void cinematicNeedDialogue() { needDialogue = true; }
};

}  // namespace Game
