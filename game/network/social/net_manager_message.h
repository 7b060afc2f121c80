#pragma once

#include <string>

namespace Game::Network {

// A private chat message that is meant for the other player's game.
class NetManagerMessage {
 public:
  bool IsValid = false;  // it was read, and has all that it needs
  std::string Sender;
  std::string Message;

 protected:
  NetManagerMessage(std::string sender, std::string message) : Sender(std::move(sender)), Message(std::move(message)) {}
};

// "Invite_<inviter>;<encounter>;<shell>;<timestamp>;<room>"
class NetManagerInviteMessage : public NetManagerMessage {
 public:
  NetManagerInviteMessage(std::string sender, std::string message);  // reads it
  // Writes it. Only Sender and Message are set.
  NetManagerInviteMessage(std::string sender, const std::string& backendID, const std::string& encounterID,
                          const std::string& shellToLoad, double timestamp, const std::string& roomName);

  std::string BackendID;
  std::string EncounterID;
  std::string ShellToLoad;
  std::string TimeStamp;
  double SentAt() const;  // the same: milliseconds since 1970
  std::string RoomName;
  bool IsWayBack = false;  // the player's own game calls him, into the fight where he has lost his line

  std::string ToString() const;

 private:
  bool AreAllValuesValid() const;
};

}  // namespace Game::Network
