/*
 * Answers requests for other players from the profile while the record there is fresh, and asks
 * the backend otherwise. FetchPublicUserdata either raises an event at once or puts the identifier
 * into requests_. OnFrame takes one from the front per interval and starts Fetch, which ends in
 * UpdateOrAddPlayer and OnPlayerFetched, or in OnPlayerFetchFailed. The component makes itself
 * known in OnCreated, through which the free functions find it.
 */
#include "game/network/players/player_manager.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/scene/frame_loop.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/core/services.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/fake_player_instance.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player_profile_component.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<PlayerManager>> thePlayerManager;

PlayerManager* FindPlayerDirectory() {
  return thePlayerManager->Get();
}

PlayerManager& PlayerDirectory() {
  return Existing(FindPlayerDirectory());
}

void PlayerManager::OnCreated() {
  *thePlayerManager = this;
}

std::shared_ptr<PublicPlayerData> PlayerManager::GetPlayerData(const std::string& backendID) const {
  const auto& players = Profile().People.Players;
  return Engine::FirstOrNone(players, backendID, &PlayerData::BackendID);
}

void PlayerManager::FetchPublicUserdata(const std::string& backendID) {
  if (backendID.empty()) return;  // the backend would answer with the player's own record
  const std::shared_ptr<PlayerData> known = GetPlayerData(backendID);
  const bool isNamed = known && !known->Name.empty();  // a new player is in the chat before he chooses a name
  // A record from 3599 seconds ago is served as it is, one from 3600 seconds ago is fetched again.
  // One without a name is fetched at any age.
  if (isNamed && Engine::TotalSeconds(ServerClock::GetServerTime() - known->LastUpdated) < PlayerRefreshDelay) {
    return OnPlayerFetched.Raise(known);
  }

  const NetManager* net = FindNet();
  if (!net || !net->Connection.ConnectedToBackend()) {
    return SLog::Log(LogCat::Friends, "The request for {0} is ignored: the backend is not connected.", backendID);
  }
  const PlayerDataRequest request{backendID};
  // Whoever asks for a player already waiting is served by the same event. A request that OnFrame
  // has taken out no longer counts here.
  if (std::ranges::find(requests_, request) != requests_.end()) return;
  const bool isFriend = Profile().People.IsFriend(backendID);  // strangers come in crowds
  // With 300 waiting, a stranger is refused at once, while a friend is still let in.
  if (requests_.size() >= mostRequests && !isFriend) return OnPlayerFetchFailed.Raise(backendID);
  // Friends go to the front, the latest first: after A and then B, the queue begins with B, A.
  requests_.insert(isFriend ? requests_.begin() : requests_.end(), request);
}

void PlayerManager::OnFrame() {
  if (requests_.empty()) return;
  elapsedRequestInterval_ += Engine::Time::Delta();
  if (elapsedRequestInterval_ < requestInterval) return;
  // Subtracting keeps the remainder, so the pace holds on average: 0.25 leaves 0.05 for the next
  // interval. After a long frame the surplus is worked off at one request per frame.
  elapsedRequestInterval_ -= requestInterval;
  MoreAsync::FireAndForgetTask(Fetch(requests_.front().BackendID));
  requests_.pop_front();
}

// Takes the identifier by value, because OnFrame removes the queue's entry while this may still be
// waiting.
Engine::Task<> PlayerManager::Fetch(std::string backendID) {
  std::optional<Backend::Texts> records;
  try {
    records = co_await Net().Connection.Ask(Backend::GetUserData{backendID});
    if (!records) SLog::Log(LogCat::Friends, "FRIENDS>> No data for {0}", backendID);
  } catch (const BackendFailure& failure) {
    Engine::Log::Error("Got error getting public user data: {0}", failure.what());
    // Other errors may pass, so the record known so far is kept for them.
    if (failure.Error.Code == Backend::ErrorCode::AccountNotFound) Forget(backendID);
  }
  if (!records) co_return OnPlayerFetchFailed.Raise(backendID);
  UpdateOrAddPlayer(backendID, *records);
}

void PlayerManager::UpdateOrAddPlayer(const std::string& backendID, const Backend::Texts& records) {
  std::shared_ptr<PlayerData> player = GetPlayerData(backendID);
  if (!player) player = std::make_shared<PlayerData>();
  player->BackendID = backendID;
  // Fills the existing object, so those who hold the pointer see the new values. A field whose
  // record is missing or refused keeps its old text.
  for (const auto& [key, value] : records) player->ReadRecord(key, value);
  player->LastUpdated = ServerClock::GetServerTime();
  if (const auto lastOnline = Engine::Parse<double>(records.ValueOr("LastOnline", ""))) {
    const Engine::DateTime date = Engine::FromUnixMilliseconds(Engine::ToLongInteger(*lastOnline));
    // The time comes from the other player's game; one that lies in the future becomes the
    // present.
    player->LastOnlineTimestamp = std::min(date, player->LastUpdated).time_since_epoch().count();
  }
  Profile().People.AddSeenPlayer(player);
  Profile().People.BoundRecords();
  OnPlayerFetched.Raise(player);
}

void PlayerManager::Forget(const std::string& backendID) {
  PlayerProfileComponent& profile = Profile();
  const auto isHim = [&](const auto& player) { return player->Data() && player->Data()->BackendID == backendID; };
  // Entries without data are left alone. The profile is marked as changed just when something was
  // removed from NetPlayers.
  if (std::erase_if(profile.People.NetPlayers, isHim) > 0) profile.MarkProfileAsChanged();
  profile.People.RemoveSeenPlayer(backendID);
}

}  // namespace Game
