#pragma once

#include <string>
#include <vector>

#include "app/script/fumbling/holdings.h"
#include "engine/base/event.h"
#include "game/core/events/encounter_completion_event_dispatcher.h"

namespace App {

// Watches that nothing of the player's vanishes or doubles: he owns what he had, and what his deeds have brought and
// taken since then by their own account. The backend holds the same currencies.
class Bookkeeper : public Game::Event::IEncounterCompletionEventHandler {
 public:
  Bookkeeper();

  void Check();  // between two steps. Throws std::runtime_error when the books don't balance.

 private:
  void EncounterCompletionEventHandler_OnContainerCollected(Game::ChestComponent* chest) override;
  void AskBackend(const Holdings& now);

  Holdings expected_;
  Holdings::Inventories chests_;  // that he has opened: he takes and puts in as he likes
  double nextQuestion_ = 0;
  std::vector<std::string> disagreements_;  // of the backend's latest answers in a row
};

}  // namespace App
