/*
 * Brings players into rooms and passes their requests on. OnMessage decodes a request and picks
 * the Handle for its type: entering, leaving and searching are dealt with here, the rest goes to
 * the room that roomOf_ has for the member. A room is made by the first who enters and erased when
 * the last one leaves, whether by request or because his line ended.
 */
#include "server/realtime/room_service.h"

namespace Server {

using Engine::RoomError;
using Engine::RoomErrorCode;

static constexpr size_t longestRoomName = 200;
static constexpr size_t mostFriendsAsked = 512;
// A room lets only so many in, ever, and tells each all that it keeps.
static constexpr double weightOfEntering = 30e3;

static void TellRoomNews(Engine::Outbox& outbox, const Rooms::News& news) {
  outbox.Push(Engine::Wire::Encode(news));
}

// The host of a fight sends up to 7 KB a second. What goes far beyond that only fills the lines of the others.
RoomService::RoomService(TokenCheck check, SecondsClock clock)
    : RealtimeService(std::move(check), clock, {.Needed = {100e3, 10e3}, .Beyond = {300e3, 20e3}, .PerMessage = 32}) {}

void RoomService::OnArrived(const Member& member) {
  TellRoomNews(*member.Outbox, Rooms::Welcome{});
}

void RoomService::OnTurnedAway(Engine::Outbox& outbox) {
  TellRoomNews(outbox, Rooms::Farewell{Engine::DisconnectCause::InvalidAuthentication});
}

template <class RoomRequest>
void RoomService::Handle(const Member& member, const RoomRequest& request) {
  // Overload resolution prefers the plain overloads, so just the requests without one of their own
  // land here. From a player who is in no room they are dropped, as when they arrive after he
  // left.
  if (const auto room = roomOf_.find(&member); room != roomOf_.end()) room->second->Handle(member, request);
}

void RoomService::OnMessage(const Member& member, Engine::Wire::ByteSpan message) {
  std::visit([&](const auto& request) { Handle(member, request); }, Engine::Wire::Decode<Rooms::Request>(message));
}

void RoomService::OnDeparted(const Member& member) {
  // Serves both a lost line and a Leave request, so having no room is normal here.
  const auto place = roomOf_.extract(&member);
  if (!place) return;
  Room& room = *place.mapped();
  room.Remove(member);
  // Looked at after the removal, for only then can the room be empty.
  if (room.IsEmpty()) rooms_.erase(rooms_.find(room.Name()));
}

void RoomService::Handle(const Member& member, const Rooms::Enter& request) {
  if (roomOf_.contains(&member)) throw std::runtime_error("The player is in a room already.");
  // Charged before the search, so refused attempts cost as much as successful ones. If it throws,
  // no room has been made yet.
  Charge(member, weightOfEntering);
  const std::variant<Room*, RoomError> found = FindOrMake(member, request);
  if (const auto* error = std::get_if<RoomError>(&found)) return TellRoomNews(*member.Outbox, Rooms::Refused{*error});
  roomOf_[&member] = std::get<Room*>(found);
  std::get<Room*>(found)->Add(member);
}

std::variant<Room*, RoomError> RoomService::FindOrMake(const Member& member, const Rooms::Enter& request) {
  if (request.By == Rooms::EnterBy::Chance) {
    for (auto& [name, room] : rooms_) {
      // Takes the first fitting room in the order of names, and never makes one.
      if (room.IsVisible() && room.HasPlace()) return &room;
    }
    return RoomError{RoomErrorCode::NoRandomRoom, "No room is open."};
  }
  if (request.Name.empty() || request.Name.size() > longestRoomName) {
    return RoomError{RoomErrorCode::InvalidRequest, "No room can have this name."};
  }
  const auto known = rooms_.find(request.Name);
  if (known == rooms_.end()) {
    if (request.By == Rooms::EnterBy::Joining) {
      return RoomError{RoomErrorCode::RoomDoesNotExist, "There is no such room."};
    }
    // The room is still empty here; Handle adds the member at once. The budget is that of the line
    // of whoever makes it.
    return &rooms_.try_emplace(request.Name, request.Name, request.Options, member.Outbox->Budget()).first->second;
  }
  if (request.By == Rooms::EnterBy::Creating) {
    return RoomError{RoomErrorCode::RoomExists, "There is such a room already."};
  }
  // A visitor may be the one who has made the room of a player's base. He must not lock him out of it.
  const bool isHisOwn = request.Name.ends_with("_" + member.UserId);
  // Player "42" gets into "base_42" even when its seats are all taken.
  if (!isHisOwn && !known->second.HasPlace()) return RoomError{RoomErrorCode::RoomFull, "The room is full."};
  return &known->second;
}

void RoomService::Handle(const Member& member, const Rooms::Leave&) {
  // Also answered with Left if he was in no room.
  OnDeparted(member);
  TellRoomNews(*member.Outbox, Rooms::Left{});
}

void RoomService::Handle(const Member& member, const Rooms::FindFriends& request) {
  Rooms::Friends friends;
  for (const std::string& id : request.UserIds) {
    // Counts as online who has an admitted line to this service, in a room or not. Ids after the
    // first 512 are left out of the answer.
    if (friends.All.size() < mostFriendsAsked) friends.All.push_back({id, FindMember(id) != nullptr});
  }
  TellRoomNews(*member.Outbox, friends);
}

void RoomService::Handle(const Member& member, const Rooms::FindPlayersIn& request) {
  const auto room = rooms_.find(request.Room);
  // No room outlives its last player, so an empty list means that there is no such room.
  TellRoomNews(*member.Outbox, Rooms::PlayersIn{request.Room, room == rooms_.end() ? std::vector<std::string>()
                                                                                   : room->second.Players()});
}

}  // namespace Server
