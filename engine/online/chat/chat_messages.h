#pragma once

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "engine/base/enumeration.h"

namespace Engine {

GAME_ENUM(ChatStatus, Offline, Online, Away)

// What travels on a line to the chat service, after the Greeting.
namespace Chat {

inline constexpr size_t longestText = 2000;  // bytes
inline constexpr size_t longestName = 200;   // of a channel or a user

// From the player.
struct Subscribe {
  std::string Channel{};
  int32_t HistoryLength = 0;
};
struct Unsubscribe {
  std::string Channel{};
};
struct Publish {
  std::string Channel{};
  std::string Text{};
};
struct Whisper {
  std::string Target{};
  std::string Text{};
  int32_t SecondsOfInterest = 0;  // for which it waits for who is away; 0: for ever
};
struct SetStatus {
  ChatStatus Status{};
};
struct AddFriend {
  std::string UserId{};
};
struct Heard {  // all private messages up to that one
  int64_t Number = 0;
};
using Request = std::variant<Subscribe, Unsubscribe, Publish, Whisper, SetStatus, AddFriend, Heard>;

// From the service.
struct Welcome {
  uint64_t Taken = 0;      // of all that the player has ever published or whispered, also on earlier lines
  int64_t LastNumber = 0;  // of a private message, to anybody
};
struct Taken {};  // one more of them
struct Subscribed {
  std::string Channel{};
  bool IsSuccess = false;
};
struct Unsubscribed {
  std::string Channel{};
};
struct Published {
  std::string Channel{};
  std::string Sender{};
  std::string Text{};
};
struct Whispered {
  std::string Sender{};
  std::string Target{};
  std::string Text{};
  int64_t Number = 0;  // higher than those before it; 0 where the player hears himself
};
struct Presence {
  std::string Channel{};
  std::string UserId{};
  bool HasJoined = false;
};
struct FriendStatus {
  std::string UserId{};
  ChatStatus Status{};
};
using News = std::variant<Welcome, Taken, Subscribed, Unsubscribed, Published, Whispered, Presence, FriendStatus>;

}  // namespace Chat
}  // namespace Engine
