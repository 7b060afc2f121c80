#include "game/network/rooms/net_encounters.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <tuple>

#include "engine/assets/catalogue.h"
#include "engine/async/waits.h"
#include "engine/base/temporarily.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/log/slog.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/encounter_tables.h"
#include "game/loading/scene_changer.h"
#include "game/network/live/live_event.h"
#include "game/network/live/net_live_content.h"
#include "game/network/rooms/net_rooms.h"
#include "game/network/social/chat_manager.h"
#include "game/network/social/net_groups.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_screens.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_people.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"

namespace Game {

bool NetEncounters::InGame() const {
  return gameRoomMode_ && Engine::RoomClient::Main().IsInRoom();
}

void NetEncounters::JoinOrCreateGameRoom() {
  gameRoomMode_ = true;
  Engine::RoomClient& rooms = Engine::RoomClient::Main();
  const std::string& scene = rooms_.TargetSceneName;
  if (rooms.IsConnectedAndReady() && rooms.IsInRoom()) {
    rooms.LeaveRoom();
  } else {  // the changer takes "LoadHomeBaseVisit" for what it says
    MoreAsync::FireAndForgetTask(SceneChanger().LoadActionTask({}, scene.empty() ? "MultiplayerTest" : scene));
  }
}

// A scene with ground of its own has no shell, but nobody hears an invitation that names none.
static NetEncounters::Invitation MakeCall(const std::string& inviter, const std::string& dataID,
                                          const std::string& shellToLoad, const std::string& room) {
  const std::string& shell = shellToLoad.empty() ? dataID : shellToLoad;
  const NetEncounters::Invitation text(inviter, inviter, dataID, shell, ServerClock::GetServerTimestamp(), room);
  return {inviter, text.Message};
}

void NetEncounters::SendInvite(const std::string& invitedBackendID, const std::string& dataID,
                               const std::string& shellToLoad) {
  if (TrackingManager* tracking = FindTracking()) tracking->TrackInvitePlayer(invitedBackendID, dataID);
  MoreAsync::FireAndForgetTask(Call(invitedBackendID, dataID, shellToLoad));
}

Engine::Task<> NetEncounters::Call(std::string invitedID, std::string dataID, std::string shellToLoad) {
  const Engine::RoomClient& rooms = Engine::RoomClient::Main();
  const std::string room = rooms.RoomName();
  do {
    co_await Engine::NextFrame{};  // in which he hears who has called him while he was loading
  } while (IsAboutToFollowAFriend());
  if (rooms.RoomName() != room || rooms.IsOfflineMode()) co_return;  // there is nothing to join

  const std::string& self = connection_.BackendID();
  const Invitation call = MakeCall(self, dataID, shellToLoad, room.empty() ? NetRooms::GetEncounterName(self) : room);
  FollowsAnother(call);
  if (ChatManager* chat = FindChat()) chat->SendPrivateMessage(invitedID, call.Message, secondsOfACall);
}

bool NetEncounters::IsAboutToFollowAFriend() const {
  constexpr double secondsToAnswer = 30;
  const bool isAsked = groups_.IsGroupMember(waitingInviter_);
  return isEntering_ || (isAsked && Engine::Time::UnscaledNow() < waitingSince_ + secondsToAnswer);
}

// Only the room service knows whether the line is truly back, and whether anybody is left there: what has thrown out
// this player may have thrown out his friends as well.
Engine::Task<> NetEncounters::AwaitCallBack(std::string dataID, std::string shellToLoad) {
  constexpr double patienceSeconds = 300;  // after which there is hardly a fight to return to
  const std::string room = rooms_.TargetGameRoomName();
  const double due = Engine::Time::UnscaledNow() + patienceSeconds;
  while (Engine::Time::UnscaledNow() < due) {
    co_await Engine::Seconds{1};
    if (Profile().Outing.HasEncounter() || rooms_.TargetGameRoomName() != room) co_return;  // he plays again
    if (!SceneChanger().IsHomebaseLoaded() || SceneChanger().IsLoading()) continue;
    const NetRooms::PlayerIDs players = co_await rooms_.FindPlayersIn(room);
    if (!players) continue;
    if (!players->empty()) {
      Invitation wayBack = MakeCall(players->front(), dataID, shellToLoad, room);
      wayBack.IsWayBack = true;
      HandleInvite(wayBack);
    }
    co_return;
  }
}

void NetEncounters::AwaitCallBackAfterRestart() {
  const SharedFights::Fight* fight = Profile().Outing.Fights.FindBrokenOff();
  if (!fight) return;
  rooms_.SetTargetGameRoomName(fight->Room);
  MoreAsync::FireAndForgetTask(AwaitCallBack(fight->EncounterID, fight->ShellToLoad));
}

static bool AreOfOneMoment(const NetEncounters::Invitation& one, const NetEncounters::Invitation& other) {
  constexpr double moment = 10'000;  // milliseconds: while a level loads, a slow device hears nothing
  return std::abs(one.SentAt() - other.SentAt()) < moment;
}

// Friends who set out at one moment call each other. Each would leave his fight for one whose host is just leaving it,
// too. So all go where the first of these calls leads, and are asked only once: who has made it himself, not at all.
bool NetEncounters::FollowsAnother(const Invitation& call) {
  const auto age = [](const Invitation& each) { return std::tuple(each.SentAt(), each.BackendID); };
  if (!calls_.empty() && !AreOfOneMoment(calls_.front(), call)) calls_.clear();
  const bool wasAsked = !calls_.empty() && calls_.front().BackendID != connection_.BackendID();
  std::erase_if(calls_, [&](const Invitation& each) { return each.BackendID == call.BackendID; });
  const auto place = calls_.insert(std::ranges::upper_bound(calls_, age(call), {}, age), call);
  return wasAsked || place != calls_.begin();
}

void NetEncounters::HandleInvite(const Invitation& invitation) {
  if (!invitation.IsValid || invitation.BackendID != invitation.Sender) return;
  Profile().People.AddReceivedInvite(invitation.TimeStamp);
  if (invitation.BackendID == connection_.BackendID()) return;
  if (!invitation.IsWayBack && groups_.IsGroupMember(invitation.BackendID) && FollowsAnother(invitation)) return;
  waitingInviter_ = invitation.BackendID;
  waitingSince_ = Engine::Time::UnscaledNow();
  OnInviteReceived.Raise(invitation);
}

void NetEncounters::JoinTargetBackendSession(const Invitation& invitation) {
  if (isEntering_) return;
  NoteAnswerTo(invitation);
  if (TrackingManager* tracking = FindTracking()) tracking->TrackAcceptInvite(invitation.BackendID);
  const bool isOneOfSeveral =
      !invitation.IsWayBack && std::ranges::count(calls_, invitation.BackendID, &Invitation::BackendID) > 0;
  MoreAsync::FireAndForgetTask(Join(isOneOfSeveral ? calls_ : std::vector{invitation}));
}

static std::string RoomOf(const NetEncounters::Invitation& call) {
  return call.RoomName.empty() ? NetRooms::GetEncounterName(call.BackendID) : call.RoomName;
}

// To the first where anybody is. A call that was in vain, as the line has failed again, is repeated.
Engine::Task<> NetEncounters::Join(std::vector<Invitation> calls) {
  NetRooms::PlayerIDs players;
  auto call = calls.begin();
  {
    const Engine::Temporarily entering(isEntering_, true);
    for (; call != calls.end(); ++call) {
      if (RoomOf(*call) == Engine::RoomClient::Main().RoomName()) co_return;  // he is where they will come
      players = co_await rooms_.FindPlayersIn(RoomOf(*call));
      if (!players || !players->empty()) break;
    }
  }
  EncounterData* data = call == calls.end() ? nullptr : FindEncounterDataWithID(call->EncounterID);
  if (!data || (!players && Profile().Outing.HasEncounter())) {  // without data, the event that it belongs to is over
    calls_.clear();
    co_return PlayerRoutes::TellOfFailedJoin(/*isOver=*/!data);
  }

  gameRoomMode_ = true;
  rooms_.SetTargetGameRoomName(RoomOf(*call));
  rooms_.TargetSceneName = "ModularLevel";
  if (co_await Enter(data, call->ShellToLoad, /*joining=*/true)) co_return;
  calls_.clear();
  co_await AwaitCallBack(call->EncounterID, call->ShellToLoad);
}

void NetEncounters::RefuseInvite(const Invitation& invitation) {
  NoteAnswerTo(invitation);
  if (invitation.IsWayBack) Profile().Outing.Fights.EndIn(invitation.RoomName);
}

// The team of that fight may have parted before its end.
void NetEncounters::TellOfWin() const {
  constexpr int secondsOfADay = 24 * 60 * 60;
  const std::string room = Engine::RoomClient::Main().RoomName();
  ChatManager* chat = FindChat();
  if (room.empty() || !chat) return;
  const std::string news = Engine::Format("{0}{1};{2}", openingOfWin, connection_.BackendID(), room);
  std::set<std::string> helpers;
  for (const auto& team : {groups_.GetGroupMembers(), Profile().Outing.Fights.TeamIn(room)}) {
    helpers.insert(team.begin(), team.end());
  }
  helpers.erase(connection_.BackendID());
  for (const std::string& helper : helpers) chat->SendPrivateMessage(helper, news, secondsOfADay);
}

void NetEncounters::HandleWin(const std::string& sender, std::string_view message) {
  const SharedFights::Fight* fight = Profile().Outing.Fights.FindBrokenOff();
  if (!fight || std::ranges::count(fight->Team, sender) == 0) return;
  Profile().Outing.TakePartInWin(std::string(message.substr(message.find(';') + 1)));
}

void NetEncounters::NoteAnswerTo(const Invitation& invitation) {
  if (waitingInviter_ == invitation.BackendID) waitingInviter_.clear();
}

Engine::Task<> NetEncounters::CreateNetworkEncounter(std::string encounterID, std::string shellToLoad) {
  if (std::exchange(waitingInviter_, "").empty()) co_return;
  if (EncounterData* data = FindEncounterDataWithID(encounterID)) {
    co_await Enter(data, std::move(shellToLoad), /*joining=*/false);
  }
}

Engine::Task<bool> NetEncounters::Enter(EncounterData* data, std::string shellToLoad, bool joining) {
  const auto trace = SLog::ScopeTrace(LogCat::Synch, *this, {joining});
  const Engine::Temporarily entering(isEntering_, true);
  data->SetShellToLoad(shellToLoad);

  const auto prefab = Engine::Catalogue::Find<Engine::Template>(EncounterPrefab);
  Engine::GameObject& marker =
      prefab ? Engine::Instantiate(*prefab, EncounterParent.Get()) : EncounterParent->AddChild(data->ID());
  const Encounter encounter = Profile().Places.CreateEncounter(*data, &marker, "");
  if (auto* shown = marker.Get<IEncounterMarker>()) shown->SetInstance(encounter);
  encounter->IsRevealed = true;
  const auto event = liveContent_.GetEventRelatedToEncounter(*encounter);
  if (event && event->EncounterCustomData) encounter->EventID = event->ID;
  // It is the host's place. On this map it would stand twice, or keep the player's own from ever being made.
  if (!data->Unique()) std::erase(Profile().Places.Encounters, encounter);

  co_return co_await Profile().Routes.StartEncounter(encounter, {.joining = joining, .encounterObject = marker});
}

EncounterData* NetEncounters::FindEncounterDataWithID(const std::string& encounterID) const {
  if (EncounterData* row = MetaData().Encounters.GetEncounter(encounterID)) return row;
  for (const std::shared_ptr<LiveEvent>& event : liveContent_.WorldMapCustomEncounters()) {
    if (event->EncounterID != encounterID) continue;
    std::unique_ptr<EncounterData> converted = event->EncounterCustomData->ConvertToData();
    EncounterData* data = converted.get();
    data->SetID(encounterID);
    FindMetaData()->Database.Keep(std::move(converted));
    return data;
  }
  return nullptr;
}

}  // namespace Game
