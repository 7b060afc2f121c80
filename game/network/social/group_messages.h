#pragma once

#include <optional>
#include <string>

namespace Game {
class NetConnection;
}

// The private chat messages by which the members of a group keep each other's copy of it up to date. Each is a prefix,
// the sender's identifier, and further fields behind semicolons.
namespace Game::GroupMessages {

void SendInvitation(const NetConnection& sender, const std::string& target, const std::string& groupId);
void SendAnswer(const NetConnection& sender, const std::string& target, bool accepted, const std::string& groupId);
void SendRemoval(const NetConnection& sender, const std::string& target, const std::string& groupId);
void SendLeave(const NetConnection& sender, const std::string& target);
void SendDisbanded(const NetConnection& sender, const std::string& target);
void SendRefresh(const NetConnection& sender, const std::string& target);

struct Message {
  enum class Kind { Invitation, Answer, Removal, Leave, Disbanded, Refresh };
  Kind Is;
  std::string GroupId{};  // of an invitation, an answer and a removal
  bool IsAccepted = false;
};
// None for any other text, for one that lacks a field, and for one that claims to come from somebody else.
std::optional<Message> Read(const std::string& sender, const std::string& text);

}  // namespace Game::GroupMessages
