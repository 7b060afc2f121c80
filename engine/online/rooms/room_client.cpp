/*
 * Keeps the line to the room service and a state that moves along as answers come in. A request
 * checks the state, sets the one that waits for its answer and sends a message. Listen then takes
 * what arrives, once a frame, queues it as news and hands each piece to the Hear for its type. A
 * Hear that changes the state does so before it tells the listeners, so that a callback can
 * already make the next request. Offline mode has no line: requests queue their own answers, which
 * take the same path.
 */
#include "engine/online/rooms/room_client.h"

#include <algorithm>

#include "engine/async/waits.h"
#include "engine/base/find.h"
#include "engine/base/game_static.h"
#include "engine/online/line/guarded.h"
#include "engine/online/line/wire.h"

namespace Engine {

static GameStatic<RoomClient> mainRoomClient;

RoomClient& RoomClient::Main() {
  return *mainRoomClient;
}

void RoomClient::AddListener(IRoomListener& listener) {
  // Taking it out first keeps a listener from being told twice; one that is added again moves to
  // the end.
  RemoveListener(listener);
  listeners_.emplace_back(listener);
}

void RoomClient::RemoveListener(IRoomListener& listener) {
  // Entries whose listener is gone are swept out along the way.
  std::erase_if(listeners_, [&](const Ref<IRoomListener>& known) { return !known || known == &listener; });
}

bool RoomClient::Connect() {
  // After Disconnect this still refuses until the farewell has been heard, since the old state
  // stands until then.
  if (IsConnected()) return false;
  SetOfflineMode(false);
  line_ = OpenLine(OnlineService::Rooms);
  line_->Send(Wire::Encode(Greeting{Settings.RealtimeApplicationId, Authentication}));
  // Needs the line to be there, as the deadline is read from its clock.
  Await(State::Connecting);
  StartListening();
  return true;
}

void RoomClient::Disconnect(DisconnectCause cause) {
  if (!line_) return;
  line_.reset();
  news_.clear();
  // The state and the room stay as they are until this is heard in Listen. An entry begun in the
  // meantime is then told as refused.
  TellSoon(Rooms::Farewell{cause});
}

bool RoomClient::IsConnected() const {
  return !isOffline_ && state_ != State::Disconnected;
}

bool RoomClient::IsConnectedAndReady() const {
  return state_ == State::BetweenRooms || state_ == State::InRoom;
}

void RoomClient::SetOfflineMode(bool offline) {
  if (offline == isOffline_ || IsConnected()) return;
  // Answers still queued belong to the mode that ends here.
  news_.clear();
  ForgetRoom();
  isOffline_ = offline;
  state_ = offline ? State::BetweenRooms : State::Disconnected;
}

bool RoomClient::CreateRoom(const std::string& name, RoomOptions options) {
  return Enter({Rooms::EnterBy::Creating, name, options});
}

bool RoomClient::JoinOrCreateRoom(const std::string& name, RoomOptions options) {
  return Enter({Rooms::EnterBy::JoiningOrCreating, name, options});
}

bool RoomClient::JoinRoom(const std::string& name) {
  return Enter({Rooms::EnterBy::Joining, name});
}

bool RoomClient::JoinRandomRoom() {
  return Enter({Rooms::EnterBy::Chance});
}

bool RoomClient::Enter(Rooms::Enter request) {
  if (state_ != State::BetweenRooms) return false;
  // A refusal doesn't say what was asked for, so TellRefusal chooses its callback by this.
  enteringBy_ = request.By;
  Await(State::Entering);
  // Comes before Send, which the request is moved into. Offline, that Send does nothing.
  if (isOffline_) EnterOffline(request);
  Send(std::move(request));
  return true;
}

void RoomClient::EnterOffline(const Rooms::Enter& request) {
  if (request.By == Rooms::EnterBy::Joining) {
    TellSoon(Rooms::Refused{{RoomErrorCode::RoomDoesNotExist, "There is no such room offline."}});
  } else if (request.By == Rooms::EnterBy::Chance) {
    TellSoon(Rooms::Refused{{RoomErrorCode::NoRandomRoom, "No room is open offline."}});
  } else {
    // The only player gets number 1 and so is the first in the list. Being marked as created, the
    // room brings OnCreatedRoom before OnJoinedRoom, also for JoinOrCreateRoom.
    TellSoon(Rooms::Entered{request.Name, true, 1, {{1, Authentication.UserName, Authentication.UserName}}});
  }
}

bool RoomClient::LeaveRoom() {
  if (state_ != State::InRoom) return false;
  // From here on IsInRoom is false and news of the room is passed over, but its name, players and
  // objects stay until Left is heard.
  Await(State::Leaving);
  if (isOffline_) TellSoon(Rooms::Left{});
  Send(Rooms::Leave{});
  return true;
}

bool RoomClient::FindFriends(const std::vector<std::string>& userIds) {
  // The state alone would also pass in offline mode and just after Disconnect, when there is no
  // line to ask on. The request leaves the state as it is, so no deadline runs for its answer.
  if (!line_ || !IsConnectedAndReady()) return false;
  Send(Rooms::FindFriends{userIds});
  return true;
}

bool RoomClient::FindPlayersIn(const std::string& roomName) {
  if (!line_ || !IsConnectedAndReady()) return false;
  Send(Rooms::FindPlayersIn{roomName});
  return true;
}

const RoomPlayer* RoomClient::FindPlayer(int actorNumber) const {
  return FirstOrNone(players_, actorNumber, &RoomPlayer::ActorNumber);
}

RoomPlayer RoomClient::LocalPlayer() const {
  return {localActor_, Authentication.UserName, nickname_.empty() ? Authentication.UserName : nickname_};
}

bool RoomClient::IsMaster() const {
  return isOffline_ || (!players_.empty() && players_.front().ActorNumber == localActor_);
}

void RoomClient::SetNickname(std::string nickname) {
  nickname_ = std::move(nickname);
  // Changes just the entry on this device; nothing is sent.
  for (RoomPlayer& player : players_) {
    if (player.ActorNumber == localActor_) player = LocalPlayer();
  }
}

void RoomClient::Send(const Rooms::Request& request) {
  if (line_) line_->Send(Wire::Encode(request));
}

void RoomClient::Await(State state) {
  state_ = state;
  // Sent at 100 seconds on the line's clock, a request is due at 115. Offline there is no clock
  // and no deadline.
  if (line_) due_ = line_->Seconds() + timeoutSeconds;
}

void RoomClient::TellSoon(Rooms::News news) {
  news_.push_back(std::move(news));
  StartListening();
}

void RoomClient::StartListening() {
  if (!isListening_) (void)Listen();
}

Task<> RoomClient::Listen() {
  isListening_ = true;
  // Ends when there is neither a line nor news; Connect and TellSoon start it again through
  // StartListening.
  while (line_ || !news_.empty()) {
    co_await NextFrame{};
    if (line_) TakeArrivals();
    // What the listeners set off waits for the next frame.
    for (size_t left = news_.size(); left > 0 && !news_.empty(); --left) {
      // Moved out before it is heard, because a Farewell clears the queue while its own news is
      // still being read.
      const Rooms::News news = std::move(news_.front());
      news_.pop_front();
      std::visit([this](const auto& each) { Hear(each); }, news);
    }
    if (line_ && IsInRoom()) objects_.SendStates();
  }
  isListening_ = false;
}

void RoomClient::TakeArrivals() {
  ILine::Arrivals arrivals = line_->Receive();
  try {
    // Messages before a malformed one stay queued and are heard; those after it are dropped, and
    // the line counts as ended.
    for (const Wire::Bytes& message : arrivals.Messages) news_.push_back(Wire::Decode<Rooms::News>(message));
  } catch (const Wire::Malformed& error) {
    arrivals.End = error.what();
  }
  if (arrivals.End) {
    // Queued behind the news that came before the end, so that this is heard first.
    news_.emplace_back(Rooms::Farewell{DisconnectCause::ConnectionLost});
  } else if (news_.empty() && !IsConnectedAndReady() && due_ <= line_->Seconds()) {
    // Just for a state that waits for an answer, and not while news is queued, since the answer
    // may be among it.
    news_.emplace_back(Rooms::Farewell{DisconnectCause::Timeout});
  }
}

void RoomClient::Hear(const Rooms::Welcome&) {
  if (state_ != State::Connecting) return;
  state_ = State::BetweenRooms;
  Tell(&IRoomListener::OnConnectedToMaster);
  Tell(&IRoomListener::OnJoinedLobby);
}

void RoomClient::Hear(const Rooms::Farewell& news) {
  // The old state tells which request or room the farewell cuts short, while the listeners already
  // find the client disconnected.
  const State was = std::exchange(state_, State::Disconnected);
  line_.reset();
  news_.clear();
  ForgetRoom();
  if (was == State::Entering) TellRefusal({RoomErrorCode::Disconnected, ToText(news.Cause)});
  if (was == State::InRoom || was == State::Leaving) Tell(&IRoomListener::OnLeftRoom);
  Tell([&](IRoomListener& listener) { listener.OnDisconnected(news.Cause); });
}

void RoomClient::Hear(const Rooms::Entered& news) {
  if (state_ != State::Entering) return;
  state_ = State::InRoom;
  roomName_ = news.Name;
  players_ = news.Players;
  localActor_ = news.ActorNumber;
  // Needs the new players and actor number, as it looks up the player's own entry to put the local
  // nickname in.
  SetNickname(nickname_);
  if (news.IsCreated) Tell(&IRoomListener::OnCreatedRoom);
  Tell(&IRoomListener::OnJoinedRoom);
}

void RoomClient::Hear(const Rooms::Refused& news) {
  if (state_ != State::Entering) return;
  state_ = State::BetweenRooms;
  TellRefusal(news.Error);
}

void RoomClient::Hear(const Rooms::Left&) {
  if (state_ != State::Leaving) return;
  state_ = State::BetweenRooms;
  ForgetRoom();
  Tell(&IRoomListener::OnLeftRoom);
  Tell(&IRoomListener::OnConnectedToMaster);
}

void RoomClient::Hear(const Rooms::PlayerEntered& news) {
  if (!IsInRoom()) return;
  players_.push_back(news.Player);
  Tell([&](IRoomListener& listener) { listener.OnPlayerEnteredRoom(news.Player); });
}

void RoomClient::Hear(const Rooms::PlayerLeft& news) {
  const auto place = std::ranges::find(players_, news.ActorNumber, &RoomPlayer::ActorNumber);
  if (!IsInRoom() || place == players_.end()) return;
  const RoomPlayer player = *place;
  const bool wasMaster = place == players_.begin();
  // Copied and compared before this, as erasing ends the iterator. It must precede OnPlayerLeft,
  // which takes the first of the list for the new master: when 1 leaves 1, 2 and 5, that is 2.
  players_.erase(place);
  objects_.OnPlayerLeft(player, wasMaster);
  Tell([&](IRoomListener& listener) { listener.OnPlayerLeftRoom(player); });
}

void RoomClient::Hear(const Rooms::Friends& news) {
  Tell([&](IRoomListener& listener) { listener.OnFriendListUpdate(news.All); });
}

void RoomClient::Hear(const Rooms::PlayersIn& news) {
  Tell([&](IRoomListener& listener) { listener.OnPlayersFound(news.Room, news.UserIds); });
}

// Takes the news that has no overload of its own: Create, Destroy, Transfer, State and Called.
// Outside a room it is dropped.
template <class ObjectNews>
void RoomClient::Hear(const ObjectNews& news) {
  if (IsInRoom()) Guarded("A message of the room", [&] { objects_.Hear(news); });
}

void RoomClient::ForgetRoom() {
  objects_.Forget();
  roomName_.clear();
  players_.clear();
  localActor_ = 0;
}

void RoomClient::TellRefusal(const RoomError& error) {
  // JoinRoom and JoinOrCreateRoom share the last callback.
  const auto callback = enteringBy_ == Rooms::EnterBy::Creating ? &IRoomListener::OnCreateRoomFailed
                        : enteringBy_ == Rooms::EnterBy::Chance ? &IRoomListener::OnJoinRandomFailed
                                                                : &IRoomListener::OnJoinRoomFailed;
  Tell([&](IRoomListener& listener) { (listener.*callback)(error); });
}

void RoomClient::Tell(const std::function<void(IRoomListener&)>& call) {
  // Goes through a copy, so that a callback may add or remove listeners. One that is destroyed
  // during the round is skipped.
  for (const Ref<IRoomListener>& listener : std::vector(listeners_)) {
    if (listener) Guarded("A listener of the room service", [&] { call(*listener); });
  }
}

}  // namespace Engine
