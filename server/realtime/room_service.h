/*
 * Declares the service that owns the rooms and remembers which member is in which, so that
 * requests find their room.
 */
#pragma once

#include <unordered_map>

#include "server/realtime/room.h"

namespace Server {

// Finds players their rooms. A room lasts as long as somebody is in it.
class RoomService final : public RealtimeService {
 public:
  RoomService(TokenCheck check, SecondsClock clock);

 private:
  void OnArrived(const Member& member) override;
  void OnTurnedAway(Engine::Outbox& outbox) override;
  void OnMessage(const Member& member, Engine::Wire::ByteSpan message) override;
  void OnDeparted(const Member& member) override;

  void Handle(const Member& member, const Rooms::Enter& request);
  void Handle(const Member& member, const Rooms::Leave&);
  void Handle(const Member& member, const Rooms::FindFriends& request);
  void Handle(const Member& member, const Rooms::FindPlayersIn& request);
  // For requests that have no overload above; they go to the member's room.
  template <class RoomRequest>
  void Handle(const Member& member, const RoomRequest& request);
  std::variant<Room*, Engine::RoomError> FindOrMake(const Member& member, const Rooms::Enter& request);

  // Map nodes don't move, so the pointers in roomOf_ hold until their room is erased.
  std::map<std::string, Room> rooms_;
  // A member has at most one room, and his entry goes before he does.
  std::unordered_map<const Member*, Room*> roomOf_;
};

}  // namespace Server
