/*
 * Turns the callbacks of the room service into operations that can be awaited. An operation takes
 * the only turn of a semaphore, leaves the present room where needed, sends its request and waits
 * in Outcome for the signal that the matching callback sets. Leaving as master first hands the
 * room's objects to the next player. A separate filter decides by template, owner and kind of room
 * which objects peers may create here.
 */
#include "game/network/rooms/room_network_async.h"

#include <algorithm>

#include "engine/base/game_static.h"
#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/game_object.h"
#include "game/core/log/slog.h"
#include "game/core/services.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"
#include "game/network/rooms/net_rooms.h"
#include "game/network/rooms/player_character.h"

namespace Game {

using Signal = FailableEvent::Internals;

// Empty until OnCreated has run, so callers of FindRoomNetwork must be ready for null.
static Engine::GameStatic<Engine::Ref<RoomNetworkAsync>> theRoomNetwork;
// For bases and encounters, which are entered by name; a random join doesn't find them.
static constexpr Engine::RoomOptions hiddenRoom{.IsVisible = false};

static Engine::RoomClient& RoomService() {
  return Engine::RoomClient::Main();
}

RoomNetworkAsync* FindRoomNetwork() {
  return theRoomNetwork->Get();
}

RoomNetworkAsync& RoomNetwork() {
  return Existing(FindRoomNetwork());
}

void RoomNetworkAsync::OnCreated() {
  *theRoomNetwork = this;
  // Holds a reference instead of a bare pointer, as the room service may outlive this component.
  // With the component gone, the filter admits everything.
  RoomService().Objects().Admits = [self = Engine::Ref(this)](const Engine::Rooms::Create& creation) {
    return !self || self->Admits(creation);
  };
}
void RoomNetworkAsync::OnEnabled() {
  // The signals are set from these callbacks, so the component must stay enabled while an
  // operation waits.
  RoomService().AddListener(*this);
}
void RoomNetworkAsync::OnDisabled() {
  RoomService().RemoveListener(*this);
}

// A player has one. A master's count with those of his allies, and some may be on their way out.
static bool HasTooManyFigures(int32_t player) {
  // Counted before the new figure is added: with nine present a tenth is admitted, with ten no
  // other.
  constexpr ptrdiff_t mostFigures = 10;
  const std::vector<Engine::NetworkView*> views = RoomService().Objects().Views();
  return std::ranges::count_if(views, [&](const Engine::NetworkView* view) {
           // The quotient gives the player who made the view, even if another owns it now. If
           // viewsPerActor were 1000, view 3007 would count for player 3.
           return view->Id() / Engine::Rooms::viewsPerActor == player && view->Object().Get<IPlayerCharacter>();
         }) >= mostFigures;
}

bool RoomNetworkAsync::Admits(const Engine::Rooms::Create& creation) const {
  const auto isOneOf = [&](const std::vector<std::string>& beginnings) {
    // An empty list admits nothing.
    return std::ranges::any_of(beginnings, [&](const auto& each) { return creation.Template.starts_with(each); });
  };
  const int32_t maker = creation.ViewId / Engine::Rooms::viewsPerActor;
  if (creation.Owner == maker && HasTooManyFigures(maker)) return false;
  // Stands before the question of ownership, so on a map the master's objects are bound to the
  // list too.
  if (isForMap_) return isOneOf(MapTemplates);
  if (creation.Owner == maker) return isOneOf(FigureTemplates);
  // An empty ID leaves just the beginning that all bases share, "HomeBase_", so this recognises
  // the base of any player.
  return !RoomService().RoomName().starts_with(NetRooms::GetHomeName("")) || isOneOf(HomeTemplates);
}

bool RoomNetworkAsync::IsInRoom() const {
  return RoomService().IsInRoom();
}
std::vector<Engine::RoomPlayer> RoomNetworkAsync::GetRoomPlayers() const {
  return RoomService().Players();
}

// For a request that was just made; its answer never comes inside the call. The operation goes on a frame after the
// answer, when every listener of the room service has heard it.
Engine::Task<FailableEvent> RoomNetworkAsync::Outcome(FailableEvent* signal, bool isSent) {
  // Without the reset, the result of an earlier operation would end the wait at once.
  Signal::Reset(*signal);
  if (!isSent) {
    Signal::SetFailure(*signal, "");
    co_return *signal;
  }
  co_await signal->WaitOneAsync();
  // Copied before the extra frame, in which another callback could change the signal.
  const FailableEvent outcome = *signal;
  co_await Engine::NextFrame{};
  co_return outcome;
}

Engine::Task<FailableEvent> RoomNetworkAsync::ConnectToRoomService() {
  const auto trace = SLog::ScopeTrace(LogCat::RoomService, *this);
  // Comes before the turn is taken, so a slow login doesn't hold up other operations.
  co_await Net().Rooms.AwaitRoomToken();
  // The turn is held until the coroutine ends, on each way out.
  const auto turn = co_await turns_.Wait();
  if (RoomService().IsOfflineMode()) co_await Leave();  // to connect forgets it without a word
  RoomService().Settings = {Net().Configuration.RealtimeID(), Net().Configuration.ChatID()};
  Signal::Reset(connectToRoomServiceEvent_);
  if (!RoomService().Connect()) co_return connectToRoomServiceEvent_;
  co_return co_await Outcome(&connectToRoomServiceEvent_, /*isSent=*/true);
}

Engine::Task<FailableEvent> RoomNetworkAsync::JoinOrCreateHomebaseRoom(std::string ownerID) {
  const auto trace = SLog::ScopeTrace(LogCat::RoomService, *this, {ownerID});
  const auto turn = co_await turns_.Wait();
  if (const FailableEvent left = co_await Leave(); left.Failure()) co_return left;
  const std::string name = NetRooms::GetHomeName(ownerID.empty() ? Net().Connection.BackendID() : ownerID);
  co_return co_await Outcome(&joinOrCreateRoomEvent_, RoomService().JoinOrCreateRoom(name, hiddenRoom));
}

Engine::Task<FailableEvent> RoomNetworkAsync::JoinMapRoom() {
  const auto trace = SLog::ScopeTrace(LogCat::RoomService, *this);
  const auto turn = co_await turns_.Wait();
  if (const FailableEvent left = co_await Leave(); left.Failure()) co_return left;
  // Must follow Leave, since OnLeftRoom clears the flag, and precede the request, so that the
  // map's filter already applies when the room's first objects arrive.
  isForMap_ = true;
  const FailableEvent joined = co_await Outcome(&joinOrCreateRoomEvent_, RoomService().JoinRandomRoom());
  // If no random room took him in, the player opens his own, visible so that the random join of
  // others can find it.
  if (IsInRoom()) co_return joined;

  const NetRooms& names = Net().Rooms;
  const Engine::RoomOptions options{.IsVisible = true, .MaxPlayers = names.MaxPlayersPerMap};
  co_return co_await Outcome(&joinOrCreateRoomEvent_, RoomService().CreateRoom(names.GetMaproomName(), options));
}

Engine::Task<> RoomNetworkAsync::CreateEncounterRoom(std::string roomName) {
  const auto trace = SLog::ScopeTrace(LogCat::RoomService, *this, {roomName});
  const auto turn = co_await turns_.Wait();
  co_await Leave();
  Signal::Reset(createRoomEvent_);
  const bool isSent = RoomService().CreateRoom(roomName, hiddenRoom);
  co_await Outcome(&joinOrCreateRoomEvent_, isSent);
  // Waits for the creation itself only if it was requested; otherwise no callback would come to
  // end the wait. A failed creation sets both signals, so neither wait hangs on it.
  if (isSent) co_await createRoomEvent_.WaitOneAsync();
}

Engine::Task<FailableEvent> RoomNetworkAsync::JoinEncounterRoom(std::string roomName) {
  const auto trace = SLog::ScopeTrace(LogCat::RoomService, *this, {roomName});
  const auto turn = co_await turns_.Wait();
  co_await Leave();
  co_return co_await Outcome(&joinOrCreateRoomEvent_, RoomService().JoinRoom(roomName));
}

Engine::Task<FailableEvent> RoomNetworkAsync::LeaveRoom() {
  const auto trace = SLog::ScopeTrace(LogCat::RoomService, *this);
  const auto turn = co_await turns_.Wait();
  co_return co_await Leave();
}

Engine::Task<FailableEvent> RoomNetworkAsync::Leave() {
  if (!IsInRoom()) {
    // Being in no room counts as having left, so callers needn't check first.
    Signal::SetSuccess(leaveRoomEvent_);
    co_return leaveRoomEvent_;
  }
  if (RoomService().IsMaster() && RoomService().Players().size() > 1) co_await TransferOwnership();

  const bool isOffline = RoomService().IsOfflineMode();  // a line that drops from here on is a failure
  if (isOffline) RoomService().Objects().DestroyAll();
  // Online, leaving a room leads back to the master server, which OnConnectedToMaster reports
  // through this signal. It is reset before the request, or the success of the first connection
  // would pass for the return.
  Signal::Reset(connectToRoomServiceEvent_);
  const FailableEvent left = co_await Outcome(&leaveRoomEvent_, RoomService().LeaveRoom());
  if (left.Failure() || isOffline) co_return left;

  // The next room can be asked for only after this return. If the line drops instead,
  // OnDisconnected sets the failure that is then handed back.
  co_await connectToRoomServiceEvent_.WaitOneAsync();
  co_return connectToRoomServiceEvent_.Success() ? left : connectToRoomServiceEvent_;
}

Engine::Task<> RoomNetworkAsync::TransferOwnership() {
  // Needs at least two players, which Leave has checked.
  const Engine::RoomPlayer heir = RoomService().Players()[1];  // the master is the first
  for (Engine::NetworkView* view : RoomService().Objects().Views()) {
    if (view->IsMine() && !view->Object().Get<IPlayerCharacter>()) view->TransferOwnership(heir);
  }
  // Puts a frame between the transfers and the request to leave, which Leave sends next.
  co_await Engine::NextFrame{};
}

void RoomNetworkAsync::OnConnectedToMaster() {
  Signal::SetSuccess(connectToRoomServiceEvent_);
}
void RoomNetworkAsync::OnCreatedRoom() {
  Signal::SetSuccess(createRoomEvent_);
}

void RoomNetworkAsync::OnJoinedRoom() {
  Signal::SetSuccess(joinOrCreateRoomEvent_);
}
void RoomNetworkAsync::OnJoinRoomFailed(const Engine::RoomError& error) {
  Signal::SetFailure(joinOrCreateRoomEvent_, error.Message);
}
void RoomNetworkAsync::OnJoinRandomFailed(const Engine::RoomError& error) {
  Signal::SetFailure(joinOrCreateRoomEvent_, error.Message);
}
void RoomNetworkAsync::OnCreateRoomFailed(const Engine::RoomError& error) {
  // JoinMapRoom waits for the first signal alone, CreateEncounterRoom for both, so a failure has
  // to answer both.
  Signal::SetFailure(joinOrCreateRoomEvent_, error.Message);
  Signal::SetFailure(createRoomEvent_, error.Message);
}
void RoomNetworkAsync::OnLeftRoom() {
  isForMap_ = false;
  Signal::SetSuccess(leaveRoomEvent_);
}

void RoomNetworkAsync::OnDisconnected(Engine::DisconnectCause cause) {
  RoomService().SetOfflineMode(true);
  // Releases whoever waits for a connection, be it in ConnectToRoomService or at the end of Leave.
  // The handlers come last and so find offline mode already on.
  Signal::SetFailure(connectToRoomServiceEvent_, ToText(cause));
  DisconnectionHandler.Raise(cause);
}

}  // namespace Game
