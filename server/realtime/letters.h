#pragma once

#include <map>
#include <ranges>
#include <vector>

#include "engine/online/chat/chat_messages.h"

namespace Server {

struct Letter {
  Engine::Chat::Whispered Message;  // with its number
  std::string Version;              // of its sender's game
  std::string Address;              // from which it came; empty for this machine
  bool IsExpected = false;          // its target has written to the sender before
  double Due = 0;                   // after which it is worth nothing; 0: for ever
};

// Private messages that wait until their targets have heard them. There is room for so many to one player, and for so
// many altogether. It is dealt out in turns, to the addresses and at each of them to its players. So who sends a lot
// pushes out his own, also from many accounts, and to names that nobody has. At each turn, what is expected comes
// first.
class Letters {
  using Waiting = std::map<std::pair<std::string, int64_t>, Letter>;  // by target and number

 public:
  using Place = Waiting::const_iterator;
  using Box = std::ranges::subrange<Place>;

  void Keep(Letter letter);
  Box For(const std::string& player, int64_t lastNumber = INT64_MAX) const;  // the oldest first
  void Forget(const Box& letters) { waiting_.erase(letters.begin(), letters.end()); }
  void ForgetOverdue(const std::string& player, double now);

 private:
  void MakeRoom(const Box& letters, size_t room);

  Waiting waiting_;
};

}  // namespace Server
