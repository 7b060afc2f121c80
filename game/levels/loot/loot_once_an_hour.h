#pragma once

#include <string>

#include "engine/scene/component.h"
#include "game/core/owned_things.h"

namespace Game {

// On the spawner of a chief whose place never rests: who comes back at once would rob him without end. For as long as
// other places rest, he has no more than his men.
class LootOnceAnHour final : public Engine::Component {
 public:
  std::string LootMeanwhile;  // the table of his men

 private:
  void OnStarted() override;
  void AwaitFallOf(Engine::GameObject& chief);

  Encounter place_;
};

}  // namespace Game
