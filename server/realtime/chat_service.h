#pragma once

#include <deque>
#include <list>
#include <set>

#include "engine/online/chat/chat_messages.h"
#include "server/realtime/letters.h"
#include "server/realtime/realtime_service.h"

namespace Server {

namespace Chat = Engine::Chat;

// Channels with their histories, private messages, and who is online. Who loses his line or is away finds his private
// messages when he is back, for as long as this process runs.
class ChatService final : public RealtimeService {
 public:
  ChatService(TokenCheck check, SecondsClock clock);

 private:
  using ChannelKey = std::pair<std::string, std::string>;  // the game's version and the channel's name
  struct Channel {
    std::vector<const Member*> subscribers;
    std::deque<Engine::Wire::Bytes> history;
    size_t historyBytes = 0;
  };
  // What outlasts a player's lines.
  struct Past {
    uint64_t taken = 0;                // of what he has said
    std::deque<std::string> partners;  // to whom he has whispered, the latest
  };
  struct User {
    std::set<std::string> channels;
    std::set<std::string> friends;
    Engine::ChatStatus status = Engine::ChatStatus::Offline;
    Past past;
  };

  void OnArrived(const Member& member) override;
  void OnMessage(const Member& member, Engine::Wire::ByteSpan message) override;
  void OnDeparted(const Member& member) override;

  void Handle(const Member& member, const Chat::Subscribe& request);
  void Handle(const Member& member, const Chat::Unsubscribe& request);
  void Handle(const Member& member, const Chat::Publish& request);
  void Handle(const Member& member, const Chat::Whisper& request);
  void Handle(const Member& member, const Chat::SetStatus& request);
  void Handle(const Member& member, const Chat::AddFriend& request);
  void Handle(const Member& member, const Chat::Heard& request);
  void Take(const Member& member);
  bool Expects(const std::string& player, const std::string& sender) const;
  void LeaveChannel(const Member& member, const std::string& name);

  std::map<ChannelKey, Channel> channels_;
  std::list<ChannelKey> deserted_;  // the latest keep their history, for who comes back
  std::map<const Member*, User> users_;
  std::deque<std::pair<std::string, Past>> departed_;  // the latest
  SecondsClock clock_;
  int64_t lastNumber_;
  Letters letters_;
};

}  // namespace Server
