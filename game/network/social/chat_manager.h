#pragma once

#include <deque>
#include <optional>

#include "engine/online/chat/chat_client.h"
#include "engine/scene/component.h"
#include "game/network/social/chat_message.h"

namespace Game {

GAME_ENUM(ChatChannel, General, Help)

// The player's line to the chat: the public channels, those of his faction and his room, and private messages.
// Nothing happens before ConnectChatClient; from then on it reconnects by itself, even after Disconnect.
class ChatManager : public Engine::Component, public Engine::IChatListener {
 public:
  using Text = const std::string&;

  std::string ChatAppVersion = "1";  // players meet only those who have the same
  std::string CurrentChannel;        // the last one that was joined, unless the chat window has chosen another

  Engine::Event<> OnChatConnected;  // the first channel of this connection has been joined
  Engine::Event<> OnChatDisconnected;
  void ConnectChatClient();
  void Disconnect();
  bool IsConnected() const { return connected_; }
  void LeaveChat();  // the player counts as away
  void GoOnline() { SendMessage(ToText(ChatChannel::General), "*has come online*"); }
  void GoOffline() { SendMessage(ToText(ChatChannel::General), "*has gone offline"); }
  void AddFriend(Text friendName);

  // Channels
  Engine::Event<Text> OnChannelJoined;
  Engine::Event<Text> OnJoinChannelFailed;
  Engine::Event<Text> OnLeftChannel;
  Engine::Event<Text, Text> OnUserJoinedChannel;  // channel, user
  Engine::Event<Text, Text> OnUserLeftChannel;
  void JoinChat();  // the usual ones, once a connection
  void JoinChatChannel(Text channelName);
  void LeaveChatChannel(Text channelName);
  void LeaveEncounterChannel();
  static std::string GetEncounterChannel();                    // empty outside a room
  const Engine::ChatClient::Channels* PublicChannels() const;  // both none before the first connection
  const Engine::ChatClient::Channels* PrivateChannels() const;

  // Messages. What the player sends comes back to him like the others'. What the game says itself is in English on the
  // line, since the two ends may speak different languages: the chat window has its own words for it.
  static constexpr const char *senderOfNotices = "System", *openingOfPrivateChat = "Private message";
  Engine::Event<Text, Text, Text> OnMessageReceived;  // channel, sender, message
  Engine::Event<Text, Text, Text> OnMessageRefresh;
  void SendMessage(Text channel, Text message);
  const std::deque<ChatMessage>& ChatHistory() const { return chatHistory_; }  // the newest of each channel
  void UpdateHistory(Text channel, Text sender, Text message);
  void RefreshHistory(Text channel);  // tells all of it again, whatever the channel

  Engine::Event<Text, Text, Text> OnPrivateMessageReceived;                         // sender, message, channel
  void SendPrivateMessage(Text targetID, Text message, int secondsOfInterest = 0);  // 0: whenever he comes
  static bool IsSystemMessage(std::string_view message, std::string_view sender);   // for the game, and never shown
  // Private ones in which somebody else has written last, the latest first. The window that shows them comes and goes
  // with its scene, and the messages outlast the game.
  const std::deque<std::string>& UnreadChannels() const { return unreadChannels_; }
  void NoteAsRead(Text channel);
  void StartPrivateChat(Text backendId);
  void StopPrivateChat(Text) {}
  bool HasPrivateChatWith(Text backendId) const;
  std::string GetPrivateChannelName(Text playerId) const;
  static std::vector<std::string> GetOpenPrivateMessages();
  static void AddOpenPrivateMessage(Text targetID);

  void OnFrame() override;

 private:
  static constexpr int historyLength = 50;
  static constexpr float reconnectTimeInterval = 5;

  void OnChatStateChange(Engine::ChatState state) override;
  void OnConnected() override { connected_ = true; }
  void OnDisconnected() override;
  void OnSubscribed(Text channel, bool isSuccess) override;
  void OnUnsubscribed(Text channel) override { OnLeftChannel.Raise(channel); }
  void OnGetMessages(Text channel, const Texts& senders, const Texts& messages) override;
  void OnPrivateMessage(Text sender, Text message, Text channel) override;
  void OnUserSubscribed(Text channel, Text user) override;
  void OnUserUnsubscribed(Text channel, Text user) override;

  void ForgetEndedChannels();
  void RecallUnread();
  void NoteUnread(Text sender, Text message, Text channel);

  std::optional<Engine::ChatClient> chatClient_;
  float reconnectIntervalElapsed_ = 0;
  bool connected_ = false;
  bool hasAskedForChannels_ = false, hasJoinedAChannel_ = false;  // in this connection
  std::string encounterChannel_;
  std::deque<ChatMessage> chatHistory_;
  std::deque<std::string> unreadChannels_;
  bool knowsUnread_ = false;  // of earlier runs
};

ChatManager* FindChat();  // none where the game runs without a backend

}  // namespace Game
