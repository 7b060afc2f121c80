#pragma once

#include <deque>
#include <functional>

#include "engine/base/handle.h"
#include "engine/base/ordered_map.h"
#include "engine/online/chat/chat_messages.h"
#include "engine/online/line/authentication.h"
#include "engine/online/line/line.h"

namespace Engine {

GAME_ENUM(ChatState, Disconnected, Connecting, ConnectedToFrontEnd)

struct ChatChannel {
  struct Message {
    std::string Sender;
    std::string Text;
  };
  std::string Name;
  std::deque<Message> Messages;  // the newest hundred
};

// All of it is told inside ChatClient::Service. Every sender is the one whom the service has checked.
class IChatListener {
 public:
  using Texts = std::vector<std::string>;
  virtual void OnChatStateChange(ChatState) {}  // before OnConnected and OnDisconnected
  virtual void OnConnected() {}
  virtual void OnDisconnected() {}  // also when the attempt to connect has failed
  virtual void OnSubscribed(const std::string& /*channel*/, bool /*isSuccess*/) {}  // its history follows
  virtual void OnUnsubscribed(const std::string& /*channel*/) {}
  virtual void OnGetMessages(const std::string& /*channel*/, const Texts& /*senders*/, const Texts& /*messages*/) {}
  virtual void OnPrivateMessage(const std::string& /*sender*/, const std::string& /*message*/,
                                const std::string& /*channel*/) {}
  virtual void OnUserSubscribed(const std::string& /*channel*/, const std::string& /*user*/) {}
  virtual void OnUserUnsubscribed(const std::string& /*channel*/, const std::string& /*user*/) {}
  virtual void OnStatusUpdate(const std::string& /*friendId*/, ChatStatus) {}

 protected:
  ~IChatListener() = default;
};

// The connection to the chat service; its listener owns it. A request answers whether it was sent. What the player
// publishes or sends privately comes back to him as it does to the others.
//
// Nothing that is said gets lost with a line, or arrives twice: each end keeps it until the other tells that it has it.
// So it may be said while there is no line, and private messages wait at the service for who is away.
class ChatClient : public virtual Referable {
 public:
  using Channels = OrderedMap<std::string, ChatChannel>;
  static constexpr double timeoutSeconds = 15;

  explicit ChatClient(IChatListener& listener) : listener_(listener) {}

  // Refused, and harmless, when connected or connecting. Players meet only those of the same version.
  bool Connect(const std::string& applicationId, const std::string& version, const AuthenticationValues& values);
  void Disconnect();
  void Service();  // once a frame
  ChatState State() const { return state_; }

  bool Subscribe(const std::string& channel, int historyLength);
  bool Unsubscribe(const std::string& channel);
  bool Publish(const std::string& channel, const std::string& message);
  // For so long it waits for who is away; 0 is for ever.
  bool SendPrivateMessage(const std::string& target, const std::string& message, int secondsOfInterest = 0);
  void HearAgain(const std::string& sender, const std::string& message);  // a private one, of an earlier run
  bool SetOnlineStatus(ChatStatus status);
  bool AddFriend(const std::string& userId);

  // By their names. After a disconnection there are no public ones.
  const Channels& PublicChannels() const { return publicChannels_; }
  const Channels& PrivateChannels() const { return privateChannels_; }
  std::string PrivateChannelName(const std::string& userId) const { return userId_ + ":" + userId; }

 private:
  bool Send(const Chat::Request& request);
  template <class Message>
  bool Say(Message message);
  void SayWhatWaits(const std::function<bool(const Chat::Request&)>& isItsTime);
  void TellWhatWasHeard();
  void ForgetTheUser();
  void SetState(ChatState state);
  void TakeArrivals();
  void EndAPrivateChannel();
  void Hear(const Chat::Welcome& news);
  void Hear(const Chat::Taken&);
  void Hear(const Chat::Subscribed& news);
  void Hear(const Chat::Unsubscribed& news);
  void Hear(const Chat::Published& news);
  void Hear(const Chat::Whispered& news);
  void Hear(const Chat::Presence& news);
  void Hear(const Chat::FriendStatus& news);

  IChatListener& listener_;
  ChatState state_ = ChatState::Disconnected;
  std::unique_ptr<ILine> line_;
  double due_ = 0;  // of the welcome
  std::string userId_;
  std::deque<std::function<void()>> calls_;  // of the listener, for the next Service
  std::deque<Chat::Request> waiting_;        // to be said, on a line or in a channel that isn't there yet
  std::deque<Chat::Request> underway_;       // said on this line, and not yet taken
  uint64_t taken_ = 0;                       // as the service counts
  int64_t lastHeard_ = 0, lastHeardTold_ = 0;
  double nextTellingOfHeard_ = 0;
  Channels publicChannels_;
  Channels privateChannels_;
};

}  // namespace Engine
