/*
 * Keeps a player's chat going across lines that break and are opened anew. In Service, arrivals
 * are decoded and each goes to its overload of Hear, which updates the client at once but only
 * queues the listener's calls; the same Service then makes them. Publications and whispers stay in
 * waiting_ until they can be sent, then in underway_ until the service has taken them. After a
 * break, the next Welcome tells which of them must be said again. Other requests are sent at once
 * or refused.
 */
#include "engine/online/chat/chat_client.h"

#include "engine/base/newest.h"
#include "engine/online/line/guarded.h"
#include "engine/online/line/wire.h"

namespace Engine {

// The first two bound what is kept of the things heard, the last what is still to be said.
static constexpr size_t messagesPerChannel = 100, mostPrivateChannels = 50, mostWaiting = 20;

// The Greeting goes out first, and the state stays Connecting until a Welcome comes. True means
// only that an attempt has begun: without a server link OpenLine gives a line that is already
// broken, and the next Service reports the disconnection.
bool ChatClient::Connect(const std::string& applicationId, const std::string& version,
                         const AuthenticationValues& values) {
  if (line_) return false;
  line_ = OpenLine(OnlineService::Chat);
  line_->Send(Wire::Encode(Greeting{applicationId, values, version}));
  // The same user keeps his private channels and unsent messages when he reconnects, but they must
  // not pass to another. So the names are compared before userId_ is overwritten.
  if (userId_ != values.UserName) ForgetTheUser();
  due_ = line_->Seconds() + timeoutSeconds;
  userId_ = values.UserName;
  SetState(ChatState::Connecting);
  return true;
}

// Leaves waiting_ and underway_ alone, since the next Welcome sorts out what was lost. The
// listener hears of it in a Service, not from here.
void ChatClient::Disconnect() {
  if (!line_) return;
  line_.reset();
  publicChannels_.Clear();
  SetState(ChatState::Disconnected);
  calls_.emplace_back([this] { listener_.OnDisconnected(); });
}

void ChatClient::Service() {
  if (line_) TakeArrivals();
  // A listener may destroy the client in one of these calls, hence the check before each. The
  // queue is emptied first: what a call adds to it waits for the next Service.
  const LifeWatch life(this);
  for (const auto& call : std::exchange(calls_, {})) {
    if (life.IsAlive()) Guarded("A listener of the chat", call);
  }
  if (life.IsAlive()) TellWhatWasHeard();
}

bool ChatClient::Subscribe(const std::string& channel, int historyLength) {
  return Send(Chat::Subscribe{channel, historyLength});
}

bool ChatClient::Unsubscribe(const std::string& channel) {
  return Send(Chat::Unsubscribe{channel});
}

bool ChatClient::Publish(const std::string& channel, const std::string& message) {
  return Say(Chat::Publish{channel, message});
}

bool ChatClient::SendPrivateMessage(const std::string& target, const std::string& message, int secondsOfInterest) {
  return Say(Chat::Whisper{target, message, secondsOfInterest});
}

// Number stays 0, so the message passes the check for repeats and leaves lastHeard_ as it is. Call
// it after Connect, which sets userId_ and may clear the private channels.
void ChatClient::HearAgain(const std::string& sender, const std::string& message) {
  Hear(Chat::Whispered{sender, userId_, message});
}

bool ChatClient::SetOnlineStatus(ChatStatus status) {
  return Send(Chat::SetStatus{status});
}

bool ChatClient::AddFriend(const std::string& userId) {
  return Send(Chat::AddFriend{userId});
}

bool ChatClient::Send(const Chat::Request& request) {
  // In this state line_ is there: only a Welcome leads to it, and Disconnect ends both. While
  // Connecting, requests are refused too.
  if (state_ != ChatState::ConnectedToFrontEnd) return false;
  line_->Send(Wire::Encode(request));
  return true;
}

// What is said while there is no line will be.
template <class Message>
bool ChatClient::Say(Message message) {
  // Counted in bytes: 2000 pass, 2001 are refused.
  if (message.Text.size() > Chat::longestText) return false;
  if (state_ == ChatState::ConnectedToFrontEnd) {
    // Kept in the order of sending, because Taken doesn't name a message and simply ends the
    // oldest.
    underway_.emplace_back(message);
    Send(std::move(message));
  } else {
    AddToNewest(mostWaiting, waiting_, Chat::Request(std::move(message)));
  }
  return true;
}

// Takes the whole queue out and puts each message where it now belongs, so those that stay keep
// their order. Needs a connection, as a message counts as underway whatever Send answers.
void ChatClient::SayWhatWaits(const std::function<bool(const Chat::Request&)>& isItsTime) {
  for (Chat::Request& message : std::exchange(waiting_, {})) {
    if (isItsTime(message)) Send(message);
    (isItsTime(message) ? underway_ : waiting_).push_back(std::move(message));
  }
}

// Once the listener knows it, and seldom enough for what a player may send: others decide how much he hears.
void ChatClient::TellWhatWasHeard() {
  constexpr double pauseSeconds = 4;
  if (lastHeard_ == lastHeardTold_ || !line_ || line_->Seconds() < nextTellingOfHeard_) return;
  // If it can't be sent, lastHeardTold_ stays behind and a later Service tries again. One number
  // covers those before it: when 12 to 15 come within the pause, 15 alone is told.
  if (!Send(Chat::Heard{lastHeard_})) return;
  lastHeardTold_ = lastHeard_;
  nextTellingOfHeard_ = line_->Seconds() + pauseSeconds;
}

void ChatClient::ForgetTheUser() {
  privateChannels_.Clear();
  waiting_.clear();
  underway_.clear();
  lastHeard_ = lastHeardTold_ = 0;
}

void ChatClient::SetState(ChatState state) {
  state_ = state;
  calls_.emplace_back([this, state] { listener_.OnChatStateChange(state); });
}

// The messages are heard before the end is looked at, since they came before the line broke. A
// malformed one ends the line as a break does, and the rest of its batch is dropped.
void ChatClient::TakeArrivals() {
  ILine::Arrivals arrivals = line_->Receive();
  try {
    for (const Wire::Bytes& message : arrivals.Messages) {
      std::visit([this](const auto& news) { Hear(news); }, Wire::Decode<Chat::News>(message));
    }
  } catch (const Wire::Malformed& error) {
    arrivals.End = error.what();
  }
  if (arrivals.End || (state_ == ChatState::Connecting && due_ <= line_->Seconds())) Disconnect();
}

// The last line may have ended before the service could tell what it had taken. A service that was started anew counts
// from the beginning.
void ChatClient::Hear(const Chat::Welcome& news) {
  // With taken_ at 40, five underway and a Welcome that says 43, three had arrived. They are
  // erased, and the other two go to the front of waiting_, being older than what is there. The
  // minimum matters when the count has grown by more than is underway, as on the first Welcome of
  // a run.
  const uint64_t known = std::exchange(taken_, news.Taken);
  const uint64_t taken = news.Taken > known ? std::min<uint64_t>(news.Taken - known, underway_.size()) : 0;
  underway_.erase(underway_.begin(), underway_.begin() + static_cast<ptrdiff_t>(taken));
  waiting_.insert(waiting_.begin(), underway_.begin(), underway_.end());
  underway_.clear();
  while (waiting_.size() > mostWaiting) waiting_.pop_front();
  // Without this, new messages with lower numbers would be ignored as repeats.
  if (news.LastNumber < lastHeard_) lastHeard_ = lastHeardTold_ = 0;  // its clock was put back
  SetState(ChatState::ConnectedToFrontEnd);
  calls_.emplace_back([this] { listener_.OnConnected(); });
  // Whispers need no channel. Publications wait until theirs is subscribed again, as Disconnect
  // has cleared the public ones.
  SayWhatWaits([](const Chat::Request& message) { return std::holds_alternative<Chat::Whisper>(message); });
}

void ChatClient::Hear(const Chat::Taken&) {
  ++taken_;
  if (!underway_.empty()) underway_.pop_front();
}

void ChatClient::Hear(const Chat::Subscribed& news) {
  if (news.IsSuccess) {
    // From here on Published finds the channel; it drops news of one that isn't in the map.
    publicChannels_[news.Channel].Name = news.Channel;
    SayWhatWaits([&](const Chat::Request& message) {
      const auto* publication = std::get_if<Chat::Publish>(&message);
      return publication && publication->Channel == news.Channel;
    });
  }
  calls_.emplace_back([this, news] { listener_.OnSubscribed(news.Channel, news.IsSuccess); });
}

void ChatClient::Hear(const Chat::Unsubscribed& news) {
  publicChannels_.Remove(news.Channel);
  calls_.emplace_back([this, news] { listener_.OnUnsubscribed(news.Channel); });
}

void ChatClient::Hear(const Chat::Published& news) {
  ChatChannel* channel = publicChannels_.Find(news.Channel);
  if (!channel) return;
  AddToNewest(messagesPerChannel, channel->Messages, {news.Sender, news.Text});
  calls_.emplace_back([this, news] { listener_.OnGetMessages(news.Channel, {news.Sender}, {news.Text}); });
}

void ChatClient::Hear(const Chat::Whispered& news) {
  if (news.Number > 0 && news.Number <= lastHeard_) return;  // it came on the last line, and again on this one
  lastHeard_ = std::max(lastHeard_, news.Number);
  // Both directions share a channel: for user 7, what he sends to 9 and what 9 sends to him land
  // in 7:9.
  const std::string name = PrivateChannelName(news.Sender == userId_ ? news.Target : news.Sender);
  if (!privateChannels_.Contains(name) && privateChannels_.size() == mostPrivateChannels) EndAPrivateChannel();
  ChatChannel& channel = privateChannels_[name];
  channel.Name = name;
  AddToNewest(messagesPerChannel, channel.Messages, {news.Sender, news.Text});
  calls_.emplace_back([this, news, name] { listener_.OnPrivateMessage(news.Sender, news.Text, name); });
}

// Of those to whom the user hasn't answered, if there are any: strangers come in crowds.
void ChatClient::EndAPrivateChannel() {
  // Only the messages still kept are searched, so an answer that newer ones have pushed out no
  // longer counts.
  const auto isUnanswered = [&](const Channels::value_type& entry) {
    return std::ranges::count(entry.second.Messages, userId_, &ChatChannel::Message::Sender) == 0;
  };
  const auto unanswered = std::ranges::find_if(privateChannels_, isUnanswered);
  const auto ending = unanswered == privateChannels_.end() ? privateChannels_.begin() : unanswered;
  // The name is copied, since the entry that holds it is about to go.
  privateChannels_.Remove(std::string(ending->first));
}

void ChatClient::Hear(const Chat::Presence& news) {
  const auto callback = news.HasJoined ? &IChatListener::OnUserSubscribed : &IChatListener::OnUserUnsubscribed;
  calls_.emplace_back([this, news, callback] { (listener_.*callback)(news.Channel, news.UserId); });
}

void ChatClient::Hear(const Chat::FriendStatus& news) {
  calls_.emplace_back([this, news] { listener_.OnStatusUpdate(news.UserId, news.Status); });
}

}  // namespace Engine
