#pragma once

#include <variant>
#include <vector>

#include "engine/base/vectors.h"
#include "engine/online/rooms/room_records.h"

// What travels on a line to the room service, after the Greeting.
namespace Engine::Rooms {

// A player numbers the views that he makes by himself: from his actor number times this, plus 1.
inline constexpr int32_t viewsPerActor = 10'000;
inline constexpr int32_t actorsPerRoom = 200'000;  // ever: after so many it lets nobody in
inline constexpr int32_t theRoom = 0;              // as an owner; the master acts for it

// In both directions.
struct Create {
  int32_t ViewId = 0;
  int32_t Owner = theRoom;
  std::string Template{};
  Vector3 Position{};
  Quaternion Rotation = noRotation;
};
struct Destroy {
  int32_t ViewId = 0;
};
struct Transfer {
  int32_t ViewId = 0;
  int32_t Owner = theRoom;
};
struct State {
  int32_t ViewId = 0;
  std::vector<uint8_t> Values{};  // the service doesn't read them
};

// From the player.
enum class EnterBy : uint8_t { Creating, Joining, JoiningOrCreating, Chance };
struct Enter {
  EnterBy By{};
  std::string Name{};
  RoomOptions Options{};
};
struct Leave {};
struct FindFriends {
  std::vector<std::string> UserIds{};
};
struct Call {
  int32_t ViewId = 0;
  bool IsBuffered = false;
  std::string Name{};
  std::vector<uint8_t> Arguments{};  // the service doesn't read them
};
struct Withdraw {  // the buffered calls of that name
  int32_t ViewId = 0;
  std::string Name{};
};
struct FindPlayersIn {
  std::string Room{};  // whoever knows its name could enter it as well
};
using Request =
    std::variant<Create, Destroy, Transfer, State, Enter, Leave, FindFriends, Call, Withdraw, FindPlayersIn>;

// From the service.
struct Welcome {};
struct Farewell {
  DisconnectCause Cause{};
};
struct Entered {
  std::string Name{};
  bool IsCreated = false;
  int32_t ActorNumber = 0;
  std::vector<RoomPlayer> Players{};
};
struct Refused {
  RoomError Error{};
};
struct Left {};
struct PlayerEntered {
  RoomPlayer Player{};
};
struct PlayerLeft {
  int32_t ActorNumber = 0;
};
struct Friends {
  std::vector<FriendInfo> All{};
};
struct Called {
  CallSender Sender{};
  Rooms::Call Call{};
};
struct PlayersIn {
  std::string Room{};
  std::vector<std::string> UserIds{};  // none when there is no such room
};
using News = std::variant<Create, Destroy, Transfer, State, Welcome, Farewell, Entered, Refused, Left, PlayerEntered,
                          PlayerLeft, Friends, Called, PlayersIn>;

}  // namespace Engine::Rooms
