/*
 * Sends private chat messages through the ChatManager, and sorts those that arrive into
 * invitations and group messages. The chat is looked up afresh for each message sent.
 */
#include "game/network/social/net_private_messages.h"

#include "game/core/global_components_accessor.h"
#include "game/network/social/chat_manager.h"
#include "game/network/social/group_messages.h"

namespace Game {

ChatManager* NetPrivateMessages::ChatManager() {
  return GlobalComponentsAccessor::GetGlobalComponent<Game::ChatManager>();
}

void NetPrivateMessages::SendPrivateMessage(const std::string& target, const std::string& message) {
  if (Game::ChatManager* chat = ChatManager()) chat->SendPrivateMessage(target, message);
}

void NetPrivateMessages::ChatManager_OnPrivateMessageReceived(const std::string& sender, const std::string& message,
                                                              const std::string& /*channelName*/) {
  // The mark may stand anywhere in the text, and such a text isn't tried as a group message.
  if (message.find("Invite_") != std::string::npos) return HandleInvite({sender, message});
  if (const auto aboutGroup = GroupMessages::Read(sender, message)) HandleGroupMessage(sender, *aboutGroup);
}

}  // namespace Game
