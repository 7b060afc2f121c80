/*
 * Runs the chat for the rest of the game: it owns one chat client, services it each frame, asks
 * for the usual channels once per connection and turns the client's callbacks into events.
 * ConnectChatClient has to come first, since the client is made there and the other methods check
 * for it. The way to a joined channel leads from OnChatStateChange through JoinChat to
 * OnSubscribed. Public and private messages share one history with a quota per channel, while
 * private ones also feed a list of unread conversations, which is kept in the player's profile as
 * well.
 */
#include "game/network/social/chat_manager.h"

#include <algorithm>

#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "game/core/services.h"
#include "game/data/records/characters/faction_data.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"
#include "game/network/rooms/net_rooms.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"

namespace Game {

ChatManager* FindChat() {
  return GlobalService<ChatManager>();
}

void ChatManager::ConnectChatClient() {
  NetManager& net = Net();
  // The client and NetManager's subscription are made together and once, so the later calls from
  // OnFrame cannot subscribe it a second time.
  if (!chatClient_) {
    chatClient_.emplace(*this);
    OnPrivateMessageReceived.Subscribe<&NetManager::ChatManager_OnPrivateMessageReceived>(net);
  }
  if (connected_ || !net.Rooms.RoomAuthValues()) return;  // it is called again every few seconds
  chatClient_->Connect(net.Configuration.ChatID(), ChatAppVersion,
                       {net.Connection.BackendID(), net.Rooms.RoomAuthToken()});
  // Only the first attempt of a run tells the saved letters again; a reconnection finds them in
  // the unread list already.
  if (!std::exchange(knowsUnread_, true)) RecallUnread();
}

// Each is unread once more as soon as it is told.
void ChatManager::RecallUnread() {
  if (!FindProfile()) return;
  // The list is taken out of the profile before the loop, so that letters stored again meanwhile
  // do not change what is being walked through.
  for (const SavedPeople::Letter& letter : std::exchange(Profile().People.UnreadLetters, {})) {
    chatClient_->HearAgain(letter.Sender, letter.Text);
  }
}

void ChatManager::Disconnect() {
  if (chatClient_) chatClient_->Disconnect();
  // From here OnFrame counts towards a new attempt. The flags about channels wait for
  // OnDisconnected.
  connected_ = false;
}

void ChatManager::OnFrame() {
  if (!chatClient_) return;
  chatClient_->Service();
  if (connected_ && chatClient_->State() != Engine::ChatState::Disconnected) return;
  // The count is not reset by a connection: if it stopped at 3 of the 5 seconds, the next outage
  // has its first attempt after 2 more.
  reconnectIntervalElapsed_ += Engine::Time::Delta();
  if (reconnectIntervalElapsed_ < reconnectTimeInterval) return;
  reconnectIntervalElapsed_ = 0;
  ConnectChatClient();
}

void ChatManager::OnChatStateChange(Engine::ChatState state) {
  if (state == Engine::ChatState::ConnectedToFrontEnd) JoinChat();
}

void ChatManager::OnDisconnected() {
  // A new connection starts without channels, so JoinChat must be free to ask again and
  // OnChatConnected to be raised again. The history and the name of the encounter channel stay.
  connected_ = hasAskedForChannels_ = hasJoinedAChannel_ = false;
  OnChatDisconnected.Raise();
}

void ChatManager::LeaveChat() {
  if (chatClient_) chatClient_->SetOnlineStatus(Engine::ChatStatus::Away);
}

void ChatManager::AddFriend(Text friendName) {
  if (chatClient_) chatClient_->AddFriend(friendName);
}

void ChatManager::JoinChat() {
  if (!chatClient_ || chatClient_->State() != Engine::ChatState::ConnectedToFrontEnd) return;
  // Set before the first request, so that a second call in the same connection asks for nothing.
  if (std::exchange(hasAskedForChannels_, true)) return;
  JoinChatChannel(ToText(ChatChannel::General));
  JoinChatChannel(ToText(ChatChannel::Help));
  // Without a profile or a faction, or with a faction of another type, the player just gets no
  // such channel. An ID of "Red" would lead to "Faction-Red".
  const FactionData* faction = FindProfile() ? Profile().Identity.Faction() : nullptr;
  if (faction && faction->FactionType() == FactionType::Game) JoinChatChannel("Faction-" + faction->ID());
  // The name is kept because the notices of who comes and goes, and LeaveEncounterChannel, need it
  // after the room itself may have changed.
  encounterChannel_ = GetEncounterChannel();
  if (!encounterChannel_.empty()) JoinChatChannel(encounterChannel_);
  chatClient_->SetOnlineStatus(Engine::ChatStatus::Online);
}

void ChatManager::JoinChatChannel(Text channelName) {
  if (!chatClient_ || PublicChannels()->Contains(channelName)) return;
  if (!chatClient_->Subscribe(channelName, historyLength)) return;
  // The service answers with the channel's past, also with what was heard before a reconnection.
  ForgetEndedChannels();
}

// Needs the client, since both lists are used without a check; the callers have made sure of it or
// are called by it.
void ChatManager::ForgetEndedChannels() {
  std::erase_if(chatHistory_, [this](const ChatMessage& entry) {
    return !PublicChannels()->Contains(entry.Channel) && !PrivateChannels()->Contains(entry.Channel);
  });
}

void ChatManager::LeaveChatChannel(Text channelName) {
  if (chatClient_ && PublicChannels()->Contains(channelName)) chatClient_->Unsubscribe(channelName);
}

void ChatManager::LeaveEncounterChannel() {
  // Only JoinChat sets the name, behind its own check for the client, so a name implies a client.
  // Clearing it also ends the notices for that channel.
  if (!encounterChannel_.empty()) chatClient_->Unsubscribe(std::exchange(encounterChannel_, ""));
}

std::string ChatManager::GetEncounterChannel() {
  return Engine::RoomClient::Main().RoomName();
}

const Engine::ChatClient::Channels* ChatManager::PublicChannels() const {
  return chatClient_ ? &chatClient_->PublicChannels() : nullptr;
}

const Engine::ChatClient::Channels* ChatManager::PrivateChannels() const {
  return chatClient_ ? &chatClient_->PrivateChannels() : nullptr;
}

void ChatManager::OnSubscribed(Text channel, bool isSuccess) {
  if (!isSuccess) return OnJoinChannelFailed.Raise(channel);
  connected_ = true;
  // Raised before CurrentChannel changes, so listeners still find the previous channel there.
  // OnChatConnected comes last, when the first channel is already the current one.
  OnChannelJoined.Raise(channel);
  CurrentChannel = channel;
  if (!std::exchange(hasJoinedAChannel_, true)) OnChatConnected.Raise();
}

void ChatManager::OnUserSubscribed(Text channel, Text user) {
  // Notices go out as events only and are not put into the history, so RefreshHistory does not
  // repeat them.
  if (channel == encounterChannel_) OnMessageReceived.Raise(channel, senderOfNotices, user + " has joined.");
  OnUserJoinedChannel.Raise(channel, user);
}

void ChatManager::OnUserUnsubscribed(Text channel, Text user) {
  if (channel == encounterChannel_) OnMessageReceived.Raise(channel, senderOfNotices, user + " has left.");
  OnUserLeftChannel.Raise(channel, user);
}

void ChatManager::SendMessage(Text channel, Text message) {
  if (chatClient_) chatClient_->Publish(channel, message);
}

void ChatManager::OnGetMessages(Text channel, const Texts& senders, const Texts& messages) {
  // The shorter list decides, should the two differ in length. Each message is in the history
  // before its listeners hear of it.
  for (size_t place = 0; place < std::min(senders.size(), messages.size()); ++place) {
    UpdateHistory(channel, senders[place], messages[place]);
    OnMessageReceived.Raise(channel, senders[place], messages[place]);
  }
}

// However much is said in one channel, the others keep theirs: a friend may have written while the player was away.
void ChatManager::UpdateHistory(Text channel, Text sender, Text message) {
  chatHistory_.push_back({channel, sender, message});
  // The new entry is counted too: the 51st of a channel pushes out that channel's oldest, which is
  // the first one found. As each call adds one entry, removing one is enough.
  if (std::ranges::count(chatHistory_, channel, &ChatMessage::Channel) > historyLength) {
    chatHistory_.erase(std::ranges::find(chatHistory_, channel, &ChatMessage::Channel));
  }
}

void ChatManager::RefreshHistory(Text) {
  // Walks through a copy, because a listener may cause the history to change while it is told.
  for (const ChatMessage& entry : std::deque(chatHistory_)) {
    OnMessageRefresh.Raise(entry.Channel, entry.Sender, entry.Message);
  }
}

// They open with their kind and who sends them, as "Invite_4F2A;". People may use such signs too.
bool ChatManager::IsSystemMessage(std::string_view message, std::string_view sender) {
  // In "Invite_4F2A;" the opening is "Invite_4F2A", and what follows its first underscore, "4F2A",
  // must equal the sender. A text without a semicolon has an opening as long as itself and is an
  // ordinary message.
  const std::string_view opening = message.substr(0, message.find(';'));
  const size_t line = opening.find('_');
  return opening.size() < message.size() && line != opening.npos && opening.substr(line + 1) == sender;
}

void ChatManager::SendPrivateMessage(Text targetID, Text message, int secondsOfInterest) {
  // The game's own messages must not make a conversation appear in the player's list.
  if (!IsSystemMessage(message, Net().Connection.BackendID())) AddOpenPrivateMessage(targetID);
  if (chatClient_) chatClient_->SendPrivateMessage(targetID, message, secondsOfInterest);
}

// Ordinary messages are recorded and noted as unread, while the game's own skip all that and go
// straight to the event. Its listeners get both sorts and have to tell them apart.
void ChatManager::OnPrivateMessage(Text sender, Text message, Text channel) {
  if (!IsSystemMessage(message, sender)) {
    ForgetEndedChannels();  // strangers can begin any number of them
    // What the player sent himself comes back here too; SendPrivateMessage has already listed its
    // partner.
    if (sender != Net().Connection.BackendID()) AddOpenPrivateMessage(sender);
    UpdateHistory(channel, sender, message);
    NoteUnread(sender, message, channel);
  }
  OnPrivateMessageReceived.Raise(sender, message, channel);
}

void ChatManager::NoteAsRead(Text channel) {
  std::erase(unreadChannels_, channel);                               // which has only the latest
  // From "A1:B2" this takes "B2". Without a colon the search gives npos, which plus one is 0, so
  // the whole name is taken.
  const std::string partner = channel.substr(channel.find(':') + 1);  // behind the player's own identifier
  if (FindProfile()) Profile().People.NoteAsRead(partner);
}

void ChatManager::NoteUnread(Text sender, Text message, Text channel) {
  constexpr size_t mostUnread = 20;
  // Whoever writes in a conversation has seen it, so the player's own message marks it as read.
  if (sender == Net().Connection.BackendID()) return NoteAsRead(channel);
  // Removed before it is put in front, so a channel stands in the list once however many messages
  // come. The 21st channel pushes out the one that has waited longest.
  std::erase(unreadChannels_, channel);
  unreadChannels_.push_front(channel);
  if (unreadChannels_.size() > mostUnread) unreadChannels_.pop_back();
  if (FindProfile()) Profile().People.KeepUnread({sender, message});
}

void ChatManager::StartPrivateChat(Text backendId) {
  SendPrivateMessage(backendId, openingOfPrivateChat);
  // OnSubscribed raises this event for channels that are subscribed to; a private one is begun by
  // its first message, so it is raised by hand. CurrentChannel stays as it is.
  if (chatClient_) OnChannelJoined.Raise(GetPrivateChannelName(backendId));
}

bool ChatManager::HasPrivateChatWith(Text backendId) const {
  return chatClient_ && PrivateChannels()->Contains(GetPrivateChannelName(backendId));
}

std::string ChatManager::GetPrivateChannelName(Text playerId) const {
  // An empty name before the first connection, so callers must not take it for a channel.
  return chatClient_ ? chatClient_->PrivateChannelName(playerId) : "";
}

std::vector<std::string> ChatManager::GetOpenPrivateMessages() {
  return FindProfile() ? Profile().People.OpenPrivateMessages : std::vector<std::string>();
}

void ChatManager::AddOpenPrivateMessage(Text targetID) {
  if (FindProfile()) Profile().People.AddOpenPrivateMessage(targetID);
}

}  // namespace Game
