#include "game/network/rooms/net_encounters.h"

#include <algorithm>

#include "engine/assets/catalogue.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"
#include "game/loading/scene_changer.h"
#include "game/network/live/live_event.h"
#include "game/network/live/net_live_content.h"
#include "game/network/rooms/net_rooms.h"
#include "game/network/social/chat_manager.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_screens.h"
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

void NetEncounters::SendInvite(const std::string& invitedBackendID, const std::string& dataID,
                               const std::string& shellToLoad) {
  if (TrackingManager* tracking = FindTracking()) tracking->TrackInvitePlayer(invitedBackendID, dataID);
  const Engine::RoomClient& rooms = Engine::RoomClient::Main();
  const std::string room = rooms.IsInRoom() ? rooms.RoomName() : NetRooms::GetEncounterName(connection_.BackendID());
  const Network::NetManagerInviteMessage invite(connection_.BackendID(), connection_.BackendID(), dataID, shellToLoad,
                                                ServerClock::GetServerTimestamp(), room);
  if (ChatManager* chat = FindChat()) chat->SendPrivateMessage(invitedBackendID, invite.Message);
}

void NetEncounters::HandleInvite(const Network::NetManagerInviteMessage& invite) {
  if (!invite.IsValid || invite.BackendID != invite.Sender) return;
  PlayerProfileComponent& profile = Profile();
  if (std::ranges::count(profile.People.ReceivedInvites, invite.TimeStamp) == 0) {
    profile.People.ReceivedInvites.push_back(invite.TimeStamp);
    profile.MarkProfileAsChanged();
  }
  if (invite.BackendID == connection_.BackendID()) return;

  targetBackendID_ = invite.BackendID;
  targetInviteMessage_ = invite;
  encounterID_ = invite.EncounterID;
  shellToLoad_ = invite.ShellToLoad;
  gameRoomMode_ = false;
  OnInviteReceived.Raise(invite.BackendID);
}

void NetEncounters::JoinTargetBackendSession() {
  if (targetBackendID_.empty() || gameRoomMode_) return;
  gameRoomMode_ = true;
  if (TrackingManager* tracking = FindTracking()) tracking->TrackAcceptInvite(targetBackendID_);
  const std::string room = targetInviteMessage_ ? targetInviteMessage_->RoomName : "";
  rooms_.SetTargetGameRoomName(room.empty() ? NetRooms::GetEncounterName(targetBackendID_) : room);
  rooms_.TargetSceneName = "ModularLevel";
  MoreAsync::FireAndForgetTask(CreateNetworkEncounter(/*fromInvite=*/true));
}

void NetEncounters::RefuseInvite() {
  if (targetBackendID_.empty()) return;
  targetBackendID_.clear();
  encounterID_.clear();
  shellToLoad_.clear();
}

Engine::Task<> NetEncounters::CreateNetworkEncounter(std::string encounterID, std::string shellToLoad) {
  encounterID_ = std::move(encounterID);
  shellToLoad_ = std::move(shellToLoad);
  return CreateNetworkEncounter(/*fromInvite=*/false);
}

Engine::Task<> NetEncounters::CreateNetworkEncounter(bool fromInvite) {
  const auto trace = SLog::ScopeTrace(LogCat::Synch, *this, {fromInvite});
  EncounterData* data = targetBackendID_.empty() ? nullptr : FindEncounterDataWithID(encounterID_);
  if (!data) co_return;
  data->SetShellToLoad(shellToLoad_);

  const auto prefab = Engine::Catalogue::Find<Engine::Template>(EncounterPrefab);
  Engine::GameObject& marker =
      prefab ? Engine::Instantiate(*prefab, EncounterParent.Get()) : EncounterParent->AddChild(data->ID());
  const std::shared_ptr<EncounterInstance> encounter = Profile().Places.CreateEncounter(*data, &marker, "");
  if (auto* shown = marker.Get<IEncounterMarker>()) shown->SetInstance(encounter);
  encounter->IsRevealed = true;
  // It is the host's place. On this map it would stand twice, or keep the player's own from ever being made.
  if (!data->Unique()) std::erase(Profile().Places.Encounters, encounter);

  co_await Profile().Routes.StartEncounter(encounter, {.joining = fromInvite, .encounterObject = marker});
  targetBackendID_.clear();
  targetInviteMessage_.reset();
}

EncounterData* NetEncounters::FindEncounterDataWithID(const std::string& encounterID) const {
  if (EncounterData* row = MetaData().GetEncounter(encounterID)) return row;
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
