#include "game/network/rooms/net_encounters.h"

#include <algorithm>

#include "engine/assets/catalogue.h"
#include "engine/async/waits.h"
#include "engine/base/temporarily.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/encounter_tables.h"
#include "game/loading/scene_changer.h"
#include "game/network/live/live_event.h"
#include "game/network/live/net_live_content.h"
#include "game/network/rooms/net_rooms.h"
#include "game/network/social/chat_manager.h"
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
static std::string InvitationText(const std::string& inviter, const std::string& dataID, const std::string& shellToLoad,
                                  const std::string& room) {
  const std::string& shell = shellToLoad.empty() ? dataID : shellToLoad;
  return NetEncounters::Invitation(inviter, inviter, dataID, shell, ServerClock::GetServerTimestamp(), room).Message;
}

void NetEncounters::SendInvite(const std::string& invitedBackendID, const std::string& dataID,
                               const std::string& shellToLoad) {
  if (TrackingManager* tracking = FindTracking()) tracking->TrackInvitePlayer(invitedBackendID, dataID);
  const Engine::RoomClient& rooms = Engine::RoomClient::Main();
  const std::string room = rooms.IsInRoom() ? rooms.RoomName() : NetRooms::GetEncounterName(connection_.BackendID());
  MoreAsync::FireAndForgetTask(
      Call(invitedBackendID, InvitationText(connection_.BackendID(), dataID, shellToLoad, room), room));
}

// Who has closed his game on it is asked once more when he is back. Who has answered is not.
Engine::Task<> NetEncounters::Call(std::string invitedID, std::string text, std::string room) {
  constexpr double patienceSeconds = 120, pauseSeconds = 10;
  const Engine::RoomClient& rooms = Engine::RoomClient::Main();
  const auto hasCome = [&] { return std::ranges::count(rooms.Players(), invitedID, &Engine::RoomPlayer::UserId) > 0; };
  const double due = Engine::Time::UnscaledNow() + patienceSeconds;
  do {
    if (ChatManager* chat = FindChat()) chat->SendPrivateMessage(invitedID, text);
    co_await Engine::Seconds{pauseSeconds};
  } while (rooms.RoomName() == room && !rooms.IsOfflineMode() && !hasCome() && Engine::Time::UnscaledNow() < due);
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
      const std::string& caller = players->front();
      Invitation wayBack(caller, InvitationText(caller, dataID, shellToLoad, room));
      wayBack.IsWayBack = true;
      HandleInvite(wayBack);
    }
    co_return;
  }
}

void NetEncounters::HandleInvite(const Invitation& invitation) {
  if (!invitation.IsValid || invitation.BackendID != invitation.Sender) return;
  Profile().People.AddReceivedInvite(invitation.TimeStamp);
  if (invitation.BackendID == connection_.BackendID()) return;
  waitingInviter_ = invitation.BackendID;
  OnInviteReceived.Raise(invitation);
}

void NetEncounters::JoinTargetBackendSession(const Invitation& invitation) {
  if (isEntering_) return;
  RefuseInvite(invitation);  // it doesn't wait any more
  gameRoomMode_ = true;
  if (TrackingManager* tracking = FindTracking()) tracking->TrackAcceptInvite(invitation.BackendID);
  rooms_.SetTargetGameRoomName(invitation.RoomName.empty() ? NetRooms::GetEncounterName(invitation.BackendID)
                                                           : invitation.RoomName);
  rooms_.TargetSceneName = "ModularLevel";
  MoreAsync::FireAndForgetTask(Join(invitation.EncounterID, invitation.ShellToLoad));
}

// A call that was in vain, as the line has failed again, is repeated.
Engine::Task<> NetEncounters::Join(std::string encounterID, std::string shellToLoad) {
  EncounterData* data = FindEncounterDataWithID(encounterID);
  if (!data) {  // the event that it belongs to is over
    co_return MapScreens().ShowMessage(LocalizationManager::Localize("UI_Menu_JoinRequest"),
                                       LocalizationManager::Localize("UI_Txt_BattleIsOver"));
  }
  if (!co_await Enter(data, shellToLoad, /*joining=*/true)) co_await AwaitCallBack(encounterID, shellToLoad);
}

void NetEncounters::RefuseInvite(const Invitation& invitation) {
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
  const std::shared_ptr<EncounterInstance> encounter = Profile().Places.CreateEncounter(*data, &marker, "");
  if (auto* shown = marker.Get<IEncounterMarker>()) shown->SetInstance(encounter);
  encounter->IsRevealed = true;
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
