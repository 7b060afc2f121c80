/*
 * Sends account requests over the shared connection and turns each answer, in a callback, into an
 * event or a member. A name that the backend has taken goes on to the public records. A search
 * goes on to the player directory, and succeeds when that has delivered the player's record. Who
 * is online comes in through SetFriendList and is copied onto the known players. StartPushMessages
 * has to run before RegisterPushToken can do its work, as it subscribes to the token that the
 * latter sends.
 */
#include "game/network/players/net_accounts.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/log.h"
#include "engine/online/services/push_messages.h"
#include "engine/online/services/reports.h"
#include "game/core/events/player_profile_event_dispatcher.h"
#include "game/core/json/json_token_extentions.h"
#include "game/core/log/slog.h"
#include "game/network/client/cloud_answers.h"
#include "game/network/players/net_records.h"
#include "game/network/players/player_details_request.h"
#include "game/network/players/public_player_data.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"

namespace Game {

// Without a login, or with an empty name, nothing is sent: the profile event goes out at once, and
// OnSetNickname is kept for names that the backend has answered.
void NetAccounts::SetNickname(const std::string& nickname) {
  if (!connection_.ConnectedToBackend() || nickname.empty()) {
    return Event::PlayerProfileEventDispatcher::RaisePlayerNameChanged(nickname);
  }
  connection_.Send(
      Backend::SetDisplayName{nickname},
      [this](const std::string& name) {
        SLog::Log(LogCat::Backend, "The player's display name is now {0}", name);
        records_.SavePublicData(Profile());  // the next save may be long in coming
        OnSetNickname.Raise(true);
        Event::PlayerProfileEventDispatcher::RaisePlayerNameChanged(name);
      },
      [this](const Backend::Error& error) {
        Engine::Log::Error("SetNickname: {0}", error.Report());
        OnSetNickname.Raise(false);
      });
}

// Fills in the account's name when the backend has none and the profile has one. A display name
// that merely differs from the profile's is left as it is.
void NetAccounts::CheckDisplayName() {
  connection_.Send(Backend::GetPlayerProfile{}, [this](const Backend::PlayerProfile& account) {
    if (account.DisplayName.empty() && !Profile().Identity.PlayerName().empty()) {
      SetNickname(Profile().Identity.PlayerName());
    }
  });
}

void NetAccounts::GetAccountInfo(const std::string& searchString, bool searchById) {
  Backend::GetAccountInfo search;
  (searchById ? search.PlayerId : search.DisplayName) = searchString;
  connection_.Send(
      search, [=, this](const Backend::PlayerProfile& found) { FetchFoundPlayer(searchString, found.PlayerId); },
      [=, this](const Backend::Error& error) {
        // A text that is no display name is tried once more as an identifier. The flag is true on
        // that second round, so a second miss ends in OnSearchFailed, as any other error does on
        // the first.
        if (!searchById && error.Code == Backend::ErrorCode::AccountNotFound) {
          return GetAccountInfo(searchString, /*searchById=*/true);
        }
        OnSearchFailed.Raise(searchString);
      });
}

void NetAccounts::FetchFoundPlayer(const std::string& searchString, const std::string& playerId) {
  // The content of the answer isn't used; its arrival is what starts the fetch of the details.
  const auto fetchDetails = [=, this](const Backend::GetPlayerCombinedInfo::Answer&) {
    const auto request = std::make_shared<PlayerDetailsRequest>(playerId);
    // The request can outlive this object, hence the Ref that is tested first. OnSuccess also runs
    // after a failed fetch, so PlayerData decides which event is raised.
    request->OnSuccess = [searchString, self = Engine::Ref(this)](PlayerDetailsRequest& answered) {
      if (self) (answered.PlayerData ? self->OnSearchSucceeded : self->OnSearchFailed).Raise(searchString);
    };
    request->ExecuteRequest();
  };
  connection_.Send(Backend::GetPlayerCombinedInfo{playerId}, fetchDetails,
                   [=, this](const Backend::Error&) { OnSearchFailed.Raise(searchString); });
}

bool NetAccounts::IsFriendOnline(const std::string& friendId) const {
  const Engine::FriendInfo* record = Engine::FirstOrNone(friendList_, friendId, &Engine::FriendInfo::UserId);
  return record && record->IsOnline;
}

// Replaces the whole list. Players in the profile without an entry in it keep the state they had.
void NetAccounts::SetFriendList(const std::vector<Engine::FriendInfo>& friendList) {
  friendList_ = friendList;
  for (const std::shared_ptr<PublicPlayerData>& player : Profile().People.Players) {
    const Engine::FriendInfo* record = Engine::FirstOrNone(friendList_, player->BackendID, &Engine::FriendInfo::UserId);
    if (!record) continue;
    player->IsOnline = record->IsOnline;
    // Somebody who is offline keeps his older timestamp, which then tells when he was last seen.
    if (player->IsOnline) player->LastOnlineTimestamp = ServerClock::GetServerTime().time_since_epoch().count();
  }
}

// Both callbacks raise the event, so whoever waits for the group can go on. After an error
// abGroup_ keeps its last value, which is empty at first.
void NetAccounts::GetABGroup() {
  connection_.StartCloudFunctionRequest(
      "getABSegment", Engine::Json::object(),
      [this](const Backend::FunctionResult& answer) {
        abGroup_ = JsonTokenExtentions::SafeGetString(answer.Result, "abGroup", "");
        SLog::Log(LogCat::Backend, "abGroup: {0}", abGroup_);
        OnBackendABGroupFetched.Raise();
      },
      [this](const Backend::Error&) { OnBackendABGroupFetched.Raise(); });
}

void NetAccounts::FetchPlayerCommonData() {
  if (!connection_.ConnectedToBackend()) return;
  connection_.StartCloudFunctionRequest(
      "fetchPlayerCommonData", Engine::Json::object(),
      [this](const Backend::FunctionResult& answer) {
        // Without a document the flag stays as it was, and it starts as false.
        if (const auto document = CloudAnswers::DocumentUnderResponse(answer.Result)) {
          isDeveloper_ = JsonTokenExtentions::SafeGetBool(*document, "isDeveloper", false);
        }
      },
      [](const Backend::Error& error) { Engine::Log::Warning("FetchPlayerCommonData: error - {0}", error.Report()); });
}

Engine::Task<> NetAccounts::StartPushMessages() {
  // Subscribed before the check is awaited, so that a token arriving in the meantime isn't missed.
  Engine::PushMessages::TokenReceived().Subscribe<&NetAccounts::OnTokenReceived>(*this);
  const Engine::DependencyStatus status = co_await Engine::PushMessages::CheckDependencies();
  if (status == Engine::DependencyStatus::Available) {
    Engine::CrashReporter::ReportNonFatal("Push messaging is ready.");
  } else {
    Engine::Log::Error("Push messaging lacks what it depends on: {0}", status);
  }
}

void NetAccounts::RegisterPushToken() {
  // May be called whenever the token or the login could have arrived: it does nothing until both
  // are there, and nothing again after tokenSent_ is set.
  if (tokenSent_ || pushMessageToken_.empty() || !connection_.ConnectedToBackend()) return;
  tokenSent_ = true;
  connection_.Send(Backend::RegisterPushDevice{pushMessageToken_});
}

void NetAccounts::ConfigurePushNotes() {
  // At level 2 the player isn't asked yet, at level 3 he is.
  if (connection_.Connected() && PlayerFacts().HQLevel() > 2) Engine::PushMessages::RequestPermission();
}

}  // namespace Game
