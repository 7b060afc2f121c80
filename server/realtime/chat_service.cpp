/*
 * Runs the chat: channels with a history, whispers between two players, and the status of friends.
 * OnMessage decodes a request and hands it to the Handle for its type; the answers go into the
 * members' outboxes. users_ holds what belongs to a connected member, and departed_ keeps the past
 * of those who left, so that OnArrived can give it back. Channels and whispers join only members
 * of the same Version.
 */
#include "server/realtime/chat_service.h"

#include <algorithm>
#include <chrono>
#include <ranges>

#include "engine/base/newest.h"

namespace Server {

static constexpr size_t longestHistory = 100;
static constexpr size_t mostHistoryBytes = 16 << 10;
static constexpr size_t mostChannelsOfUser = 16;
static constexpr size_t mostDesertedChannels = 256;
static constexpr size_t mostChatFriends = 256;
static constexpr size_t mostDeparted = 1000, mostPartners = 50;

static void TellChatNews(const Member& member, const Chat::News& news) {
  member.Outbox->Push(Engine::Wire::Encode(news));
}

static void CheckChatText(const std::string& text) {
  if (text.size() > Chat::longestText) throw std::runtime_error("The text is too long.");
}

// Numbers start from the system's clock, so that after a restart they go on above the earlier ones
// as long as the clock isn't set back.
ChatService::ChatService(TokenCheck check, SecondsClock clock)
    : RealtimeService(std::move(check), clock, {.Needed = {12e3, 500}, .Beyond = {64e3, 2e3}, .PerMessage = 400}),
      clock_(clock),
      lastNumber_(std::chrono::system_clock::now().time_since_epoch().count()) {}

void ChatService::OnArrived(const Member& member) {
  User& user = users_[&member];
  const auto earlier = std::ranges::find(departed_, member.UserId, &std::pair<std::string, Past>::first);
  if (earlier != departed_.end()) {
    user.past = std::move(earlier->second);
    departed_.erase(earlier);
  }
  TellChatNews(member, Chat::Welcome{user.past.taken, lastNumber_});
  letters_.ForgetOverdue(member.UserId, clock_());
  for (const auto& [place, letter] : letters_.For(member.UserId)) {
    if (letter.Version == member.Version) TellChatNews(member, letter.Message);
  }
}

void ChatService::OnMessage(const Member& member, Engine::Wire::ByteSpan message) {
  std::visit([&](const auto& request) { Handle(member, request); }, Engine::Wire::Decode<Chat::Request>(message));
}

void ChatService::OnDeparted(const Member& member) {
  // Goes over a copy, since LeaveChannel erases from the member's own set.
  for (const std::string& name : std::set(users_[&member].channels)) LeaveChannel(member, name);
  Handle(member, Chat::SetStatus{Engine::ChatStatus::Offline});
  Engine::AddToNewest(mostDeparted, departed_, {member.UserId, std::move(users_[&member].past)});
  users_.erase(&member);
}

void ChatService::Handle(const Member& member, const Chat::Subscribe& request) {
  std::set<std::string>& own = users_[&member].channels;
  const bool isGranted =
      own.contains(request.Channel) ||
      (own.size() < mostChannelsOfUser && !request.Channel.empty() && request.Channel.size() <= Chat::longestName);
  TellChatNews(member, Chat::Subscribed{request.Channel, isGranted});
  // A repeated subscription is confirmed, but brings no history and no presence again.
  if (!isGranted || !own.insert(request.Channel).second) return;

  const ChannelKey key{member.Version, request.Channel};
  deserted_.remove(key);
  Channel& channel = channels_[key];
  // With 30 messages kept, a HistoryLength of 10 skips 20, one of 50 skips none, and a negative
  // one counts as 0 and skips all 30.
  const auto skipped = std::max<ptrdiff_t>(0, std::ssize(channel.history) - std::max(request.HistoryLength, 0));
  for (const auto& message : channel.history | std::views::drop(skipped)) member.Outbox->Push(message);
  // Told before the newcomer joins the list, so that he gets no news of himself.
  for (const Member* other : channel.subscribers) {
    TellChatNews(*other, Chat::Presence{request.Channel, member.UserId, true});
  }
  channel.subscribers.push_back(&member);
}

void ChatService::Handle(const Member& member, const Chat::Unsubscribe& request) {
  LeaveChannel(member, request.Channel);
  TellChatNews(member, Chat::Unsubscribed{request.Channel});
}

void ChatService::LeaveChannel(const Member& member, const std::string& name) {
  if (users_[&member].channels.erase(name) == 0) return;
  const ChannelKey key{member.Version, name};
  Channel& channel = channels_[key];
  std::erase(channel.subscribers, &member);
  for (const Member* other : channel.subscribers) TellChatNews(*other, Chat::Presence{name, member.UserId, false});
  if (!channel.subscribers.empty()) return;
  // A channel left without subscribers or history has nothing worth keeping. One with history
  // waits among the deserted, and the 257th to wait pushes out the one deserted longest.
  if (channel.history.empty()) return (void)channels_.erase(key);
  deserted_.push_back(key);
  if (deserted_.size() <= mostDesertedChannels) return;
  channels_.erase(deserted_.front());
  deserted_.pop_front();
}

void ChatService::Take(const Member& member) {
  ++users_[&member].past.taken;
  TellChatNews(member, Chat::Taken{});
}

void ChatService::Handle(const Member& member, const Chat::Publish& request) {
  CheckChatText(request.Text);
  // Taken before the channel is looked at: a message to a channel that he isn't in is counted and
  // confirmed, and then dropped.
  Take(member);
  if (!users_[&member].channels.contains(request.Channel)) return;
  Channel& channel = channels_[{member.Version, request.Channel}];
  // Encoded once; the history and the subscribers, the sender among them, get the same bytes.
  const auto& news = channel.history.emplace_back(
      Engine::Wire::Encode<Chat::News>(Chat::Published{request.Channel, member.UserId, request.Text}));
  for (const Member* subscriber : channel.subscribers) subscriber->Outbox->Push(news);
  channel.historyBytes += news.size();
  for (; channel.history.size() > longestHistory || channel.historyBytes > mostHistoryBytes;
       channel.history.pop_front()) {
    channel.historyBytes -= channel.history.front().size();
  }
}

void ChatService::Handle(const Member& member, const Chat::Whisper& request) {
  CheckChatText(request.Text);
  Take(member);
  Chat::Whispered news{member.UserId, request.Target, request.Text};
  // The sender's copy goes out before the whisper gets its number.
  TellChatNews(member, news);
  if (request.Target == member.UserId || request.Target.size() > Chat::longestName) return;
  std::deque<std::string>& partners = users_[&member].past.partners;
  // Erased and added again, a partner moves to the newest end, so the 50 kept are those written to
  // last.
  std::erase(partners, request.Target);
  Engine::AddToNewest(mostPartners, partners, request.Target);
  news.Number = ++lastNumber_;
  const Member* target = FindMember(request.Target);
  if (target && target->Version == member.Version) TellChatNews(*target, news);
  letters_.ForgetOverdue(request.Target, clock_());
  // Kept even if the target has just been sent it, until he reports it as heard or it is overdue.
  // With clock_ at 100 and 30 seconds of interest, it is due at 130.
  letters_.Keep({.Message = std::move(news),
                 .Version = member.Version,
                 .Address = member.Outbox->Budget()->Address(),
                 .IsExpected = Expects(request.Target, member.UserId),
                 .Due = request.SecondsOfInterest > 0 ? clock_() + request.SecondsOfInterest : 0});
}

// True if the player has whispered to the sender and still has him among his partners, whether he
// is connected or has departed.
bool ChatService::Expects(const std::string& player, const std::string& sender) const {
  const auto hasWrittenTo = [&](const Past& past) { return std::ranges::count(past.partners, sender) > 0; };
  if (const Member* present = FindMember(player)) return hasWrittenTo(users_.at(present).past);
  const auto departed = std::ranges::find(departed_, player, &std::pair<std::string, Past>::first);
  return departed != departed_.end() && hasWrittenTo(departed->second);
}

void ChatService::Handle(const Member& member, const Chat::Heard& request) {
  letters_.Forget(letters_.For(member.UserId, request.Number));
}

void ChatService::Handle(const Member& member, const Chat::SetStatus& request) {
  if (std::exchange(users_[&member].status, request.Status) == request.Status) return;
  // Friendship goes one way: the list of the one who watches decides, so the users are searched
  // for those who have this member.
  for (const auto& [other, user] : users_) {
    if (user.friends.contains(member.UserId)) TellChatNews(*other, Chat::FriendStatus{member.UserId, request.Status});
  }
}

void ChatService::Handle(const Member& member, const Chat::AddFriend& request) {
  std::set<std::string>& friends = users_[&member].friends;
  if (friends.size() >= mostChatFriends || request.UserId.size() > Chat::longestName) return;
  friends.insert(request.UserId);
  const Member* other = FindMember(request.UserId);
  TellChatNews(member, Chat::FriendStatus{request.UserId, other ? users_[other].status : Engine::ChatStatus::Offline});
}

}  // namespace Server
