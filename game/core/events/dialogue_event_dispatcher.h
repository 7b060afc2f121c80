#pragma once

#include <string>

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game::Event {

class IDialogueEventHandler : public virtual Engine::Referable {
 public:
  virtual void DialogueEventHandler_OnStartDialogue(std::string /*dialogueID*/) {}
  virtual void DialogueEventHandler_OnDialogueCompleted(std::string /*dialogueID*/) {}
};

// Asks for a dialogue to be shown, and tells when it has ended.
class DialogueEventDispatcher : public GlobalEventDispatcherBase<DialogueEventDispatcher, IDialogueEventHandler> {
 public:
  static constexpr Raise RaiseStartDialogue{&IDialogueEventHandler::DialogueEventHandler_OnStartDialogue};
  static constexpr Raise RaiseDialogueCompleted{&IDialogueEventHandler::DialogueEventHandler_OnDialogueCompleted};
};

}  // namespace Game::Event
