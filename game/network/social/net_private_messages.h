#pragma once

#include "game/network/rooms/net_encounters.h"
#include "game/network/social/net_groups.h"

namespace Game {

class ChatManager;

// Invitations and the affairs of groups travel as private chat messages. This is where they leave and arrive.
class NetPrivateMessages : public NetEncounters, public NetGroups {
 public:
  static Game::ChatManager* ChatManager();
  static void SendPrivateMessage(const std::string& target, const std::string& message);  // lost without a chat
  void ChatManager_OnPrivateMessageReceived(const std::string& sender, const std::string& message,
                                            const std::string& channelName);
};

}  // namespace Game
