#pragma once

#include <memory>
#include <string>

#include "engine/scene/component.h"

namespace Game {

class EncounterInstance;

// On the spawner of a chief whose place never rests: who comes back at once would rob him without end. For as long as
// other places rest, he has no more than his men.
class LootOnceAnHour final : public Engine::Component {
 public:
  std::string LootMeanwhile;  // the table of his men

 private:
  void OnStarted() override;
  void AwaitFallOf(Engine::GameObject& chief);

  std::shared_ptr<EncounterInstance> place_;
};

}  // namespace Game
