#pragma once

#include <string>

namespace Game {

// An entry of the chat's history.
struct ChatMessage {
  std::string Channel;
  std::string Sender;  // a player's identifier
  std::string Message;
};

namespace UI {
// A line that waits to be shown in the chat window.
struct ChatMessage {
  std::string Channel;
  std::string SenderID;
  std::string Message;
  bool FromRefresh = false;  // it comes from the history
};
}  // namespace UI

}  // namespace Game
