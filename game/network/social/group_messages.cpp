/*
 * Writes and reads the texts by which group members inform each other, sent as private chat
 * messages. The public functions hand their fields to Send, which puts the prefix and the sender
 * in front, and Read takes such a text apart with the same table of forms. A change to the order
 * of fields therefore concerns both sides. The opening has the shape that
 * ChatManager::IsSystemMessage looks for, which keeps these texts out of the chat history.
 */
#include "game/network/social/group_messages.h"

#include <algorithm>

#include "game/network/client/net_connection.h"
#include "game/network/client/timestamp_text.h"
#include "game/network/social/chat_manager.h"
#include "game/profile/clock/server_clock.h"

namespace Game::GroupMessages {

namespace {

struct Form {
  Message::Kind kind;
  std::string_view prefix;
  size_t groupField;  // 0 when it names no group
};
using enum Message::Kind;
// In the order of the kinds, which is that in which a text is searched for them.
constexpr Form forms[] = {{Invitation, "Group_", 1}, {Answer, "GroupJoin_", 2},         {Removal, "GroupRemove_", 1},
                          {Leave, "GroupLeave_", 0}, {Disbanded, "GroupDisbanded_", 0}, {Refresh, "GroupRefresh_", 0}};

void Send(const NetConnection& sender, const std::string& target, Message::Kind kind, const std::string& fields) {
  // The kind's number is the index, so the table and the enumeration must keep the same order.
  // Without a chat manager the message is dropped.
  const std::string_view prefix = forms[static_cast<size_t>(kind)].prefix;
  if (ChatManager* chat = FindChat()) {
    chat->SendPrivateMessage(target, Engine::Format("{0}{1};{2}", prefix, sender.BackendID(), fields));
  }
}

std::string Now() {
  return TimestampText(ServerClock::GetServerTimestamp());
}

}  // namespace

void SendInvitation(const NetConnection& sender, const std::string& target, const std::string& groupId) {
  Send(sender, target, Invitation, groupId + ";" + Now());
}
// The answer stands before the group, which makes the group field 2 here, but field 1 in an
// invitation or a removal.
void SendAnswer(const NetConnection& sender, const std::string& target, bool accepted, const std::string& groupId) {
  Send(sender, target, Answer, Engine::Format("{0};{1};{2}", accepted, groupId, Now()));
}
void SendRemoval(const NetConnection& sender, const std::string& target, const std::string& groupId) {
  Send(sender, target, Removal, groupId + ";" + Now());
}
void SendLeave(const NetConnection& sender, const std::string& target) {
  Send(sender, target, Leave, Now());
}
void SendDisbanded(const NetConnection& sender, const std::string& target) {
  Send(sender, target, Disbanded, Now());
}
void SendRefresh(const NetConnection& sender, const std::string& target) {
  Send(sender, target, Refresh, "");
}

std::optional<Message> Read(const std::string& sender, const std::string& text) {
  const Form* form = std::ranges::find_if(forms, [&](const Form& each) { return text.find(each.prefix) != text.npos; });
  if (form == std::end(forms)) return std::nullopt;
  // "GroupJoin_B7;true;G1;..." gives "GroupJoin_B7", "true", "G1" and the time; its opening splits
  // into "GroupJoin" and "B7".
  const std::vector<std::string_view> fields = Engine::Split(text, ';');
  const std::vector<std::string_view> opening = Engine::Split(fields.front(), '_');
  // Checked before any field is read: for an answer, group field 2 requires at least three fields,
  // which covers the access to field 1 below as well.
  if (fields.size() <= form->groupField || opening.size() < 2 || opening[1] != sender) return std::nullopt;

  return Message{.Is = form->kind,
                 .GroupId = std::string(form->groupField > 0 ? fields[form->groupField] : ""),
                 .IsAccepted = form->kind == Answer && Engine::ToLower(Engine::Trim(fields[1])) == "true"};
}

}  // namespace Game::GroupMessages
