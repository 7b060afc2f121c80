/*
 * Turns an invitation between players into one line of chat text and back again. The reading
 * constructor cuts up the text and fills the fields; IsValid stays false unless the pieces are
 * there and pass AreAllValuesValid. The writing constructor puts the values in the order in which
 * the other one reads them, so the two must change together.
 */
#include "game/network/social/net_manager_message.h"

#include "engine/base/text.h"
#include "game/network/client/timestamp_text.h"
#include "game/network/rooms/net_rooms.h"

namespace Game::Network {

NetManagerInviteMessage::NetManagerInviteMessage(std::string sender, std::string message)
    : NetManagerMessage(std::move(sender), std::move(message)) {
  // These views point into Message, which the object owns; the parameter has been moved from by
  // now.
  const std::vector<std::string_view> parts = Engine::Split(Message, ';');
  const std::vector<std::string_view> opening = Engine::Split(parts.front(), '_');
  // Four pieces are enough: "Invite_a;b;c;5" is read, and its room name is derived from the
  // inviter "a".
  if (parts.size() < 4 || opening.size() != 2 || opening[0] != "Invite") return;
  BackendID = opening[1];
  EncounterID = parts[1];
  ShellToLoad = parts[2];
  TimeStamp = parts[3];
  RoomName = parts.size() > 4 ? std::string(parts[4]) : NetRooms::GetEncounterName(BackendID);
  IsValid = AreAllValuesValid();
}

NetManagerInviteMessage::NetManagerInviteMessage(std::string sender, const std::string& backendID,
                                                 const std::string& encounterID, const std::string& shellToLoad,
                                                 double timestamp, const std::string& roomName)
    : NetManagerMessage(std::move(sender), Engine::Format("Invite_{0};{1};{2};{3};{4}", backendID, encounterID,
                                                          shellToLoad, TimestampText(timestamp), roomName)) {}

// A time that can't be read counts as 0.
double NetManagerInviteMessage::SentAt() const {
  return Engine::Parse<double>(TimeStamp).value_or(0);
}

bool NetManagerInviteMessage::AreAllValuesValid() const {
  return !Engine::Trim(BackendID).empty() && !Engine::Trim(EncounterID).empty() && !Engine::Trim(ShellToLoad).empty() &&
         Engine::Parse<double>(TimeStamp).has_value();
}

std::string NetManagerInviteMessage::ToString() const {
  return Engine::Format("(Sender={0}, IsValid={1}, BackendID={2}, EncounterID={3}, ShellToLoad={4}, TimeStamp={5})",
                        Sender, IsValid, BackendID, EncounterID, ShellToLoad, TimeStamp);
}

}  // namespace Game::Network
