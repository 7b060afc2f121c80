/*
 * Offers a message to the listeners first, and writes it to the engine's log unless one of them
 * has taken it over.
 */
#include "engine/graph/graph_log.h"

#include "engine/base/game_static.h"

namespace Engine {

static GameStatic<Event<GraphMessage&>> messages;

void GraphLog::Write(LogLevel level, std::string text) {
  GraphMessage message{.level = level, .text = std::move(text)};
  messages->Raise(message);
  if (!message.isTakenOver) Log::Write(level, message.text);
}

Event<GraphMessage&>& GraphLog::Messages() {
  return *messages;
}

}  // namespace Engine
