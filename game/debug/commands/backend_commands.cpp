// The commands that ask the backend. What comes of them, its client tells.
#include <tuple>

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/online/rooms/room_client.h"
#include "engine/reflect/commands.h"
#include "game/data/records/quests/leaderboard_data.h"
#include "game/debug/commands/suggestions.h"
#include "game/network/client/net_configuration.h"
#include "game/network/client/net_connection.h"
#include "game/network/live/net_live_content.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/seasons/net_seasons.h"
#include "game/network/social/net_groups.h"
#include "game/network/store/net_ads.h"
#include "game/network/store/net_inventory.h"
#include "game/network/tracking/tracking_manager.h"

namespace Game {
namespace {

// Sends requests to the backend through the parts of NetManager and logs some of what the client
// knows. Commands that merely pass their arguments on are instances of OnBackend, which finds the
// manager at the moment of the run, does nothing without one, and lets AreaOf pick the part whose
// class declares the operation. Handlers that need a fixed argument, a check or a subscription are
// written out. Two tables then bind the handlers to names, one for account, group and shop
// matters, the other for seasons, events and leaderboards.
template <class Area, class... Parameters>
Area& AreaOf(void (Area::*)(Parameters...), const NetManager& net) {
  // The part is picked by its type, so a type may stand in this list only once. An operation from
  // a class that is not listed fails to compile, and so does one inherited from a base, as Area
  // would then be the base.
  return std::get<Area&>(std::tie(net.Inventory, net.Groups, net.LiveContent, net.Leaderboards, net.Seasons));
}

// The operation is a template argument, so an instance is a plain function that a command can
// point to. Where only its address is taken, as in the tables, nothing can deduce the argument
// types and they must be spelled out.
template <auto Operation, class... Arguments>
void OnBackend(Arguments... arguments) {
  if (const NetManager* net = FindNet()) (AreaOf(Operation, *net).*Operation)(arguments...);
}

void Debug_DebugRemoteEvents(bool isDebug) {
  if (NetManager* net = FindNet()) net->Configuration.DebugRemoteEvents = isDebug;
}

void Debug_AddFC(int quantity) {
  // Called directly, so the argument types are deduced here, unlike in the tables.
  OnBackend<&NetInventory::AccumulateCurrency>("FC", quantity, /*remainder=*/0);
}

void Debug_GetSeasonState() {
  if (const NetManager* net = FindNet()) Engine::Log::Error("SeasonState: {0}", net->Seasons.GetSeasonState());
}

// They are known once a screen has asked for them.
Suggestions LeaderboardAutoComplete() {
  const NetManager* net = FindNet();
  // Without a manager the console simply has no names to offer.
  if (!net) return {};
  Suggestions names;
  for (const LeaderboardEvent& event : net->Leaderboards.LeaderboardsEvents()) names.push_back(event.ID);
  return names;
}

// Tells the next list of members, and no later one.
struct GroupReport : Engine::Referable {
  void OnGroupInfoRetrieved(const NetGroups::Ids& members) {
    // Runs while the event is being raised, so the event must bear losing a handler from within
    // that handler.
    Net().Groups.OnGroupInfoRetrieved.Unsubscribe<&GroupReport::OnGroupInfoRetrieved>(*this);
    Engine::Log::Information("[Groups] OnGroupInfoRetrieved Group Members: {0}", members.size());
    for (const std::string& id : members) {
      Engine::Log::Information("[Groups] OnGroupInfoRetrieved Group Member: {0}", id);
      // A member without a player instance here gets only the line with the id.
      if (!NetGroups::GetGroupMemberPlayerInstance(id)) continue;
      // The 34 blanks and the colon with its space fill the 36 characters that stand between the
      // tag and the id in the line above, so "true" begins in the column of the id.
      Engine::Log::Information("[Groups]{0}: true", std::string(34, ' '));
    }
  }
};
// Outlives the command, because the answer may come after Debug_FetchGroup has returned and the
// subscription refers to this object.
Engine::GameStatic<GroupReport> groupReport;

void Debug_FetchGroup(bool force) {
  NetManager* net = FindNet();
  if (!net) return;
  // Two fetches before the first answer would otherwise leave two subscriptions and report the
  // same list twice.
  net->Groups.OnGroupInfoRetrieved.Unsubscribe<&GroupReport::OnGroupInfoRetrieved>(*groupReport);
  // Subscribed before the fetch, so that an answer given during the call itself is not missed.
  net->Groups.OnGroupInfoRetrieved.Subscribe<&GroupReport::OnGroupInfoRetrieved>(*groupReport);
  net->Groups.FetchGroup(force);
}

void Debug_AddMember(std::string id) {
  // Needs its own handler only for the fixed second argument; removing a member takes the id alone
  // and goes straight through OnBackend.
  OnBackend<&NetGroups::AddGroupMember>(id, /*isRealPlayer=*/true);
}

Suggestions RoomPlayerAutoComplete() {
  Suggestions nicknames;
  for (const Engine::RoomPlayer& player : Engine::RoomClient::Main().Players()) {
    // A player without a nickname would appear as a blank choice.
    if (!player.Nickname.empty()) nicknames.push_back(player.Nickname);
  }
  return nicknames;
}

void Debug_GetBackendID() {
  if (const NetManager* net = FindNet()) Engine::Log::Information("BackendID: {0}", net->Connection.BackendID());
}

void Debug_GetBackendTitleId() {
  if (const NetManager* net = FindNet()) Engine::Log::Information("BackendTitleId: {0}", net->Configuration.TitleID());
}

void AdsShowIncentivized(std::string productId, std::string location) {
  NetManager* net = FindNet();
  // When no ad is ready for this location, nothing is shown and nothing is logged.
  if (net && net->Ads.IsAdReady(location)) net->Ads.ShowAd(productId, location);
}

void TrackPurchaseEvent() {
  TrackingManager* tracking = FindTracking();
  if (!tracking) return;
  // A made-up purchase for trying out the tracking: 100 HC go out and one item comes in. Both
  // sides are lists, here with a single entry. Nothing is taken from or given to the player by
  // this handler.
  const TrackingManager::Products spent(1, TrackingManager::CreateTransactionVirtualCurrency("HC", 100));
  const TrackingManager::Products received(1, TrackingManager::CreateTransactionProduct("itemId", "item class", 1));
  tracking->TrackTransaction("PURCHASE", "store", "productId", spent, received);
}

std::span<const Engine::Command> AccountCommands() {
  using Engine::CommandFor;
  using Text = std::string;
  // Shared by the three commands that name a player, so they offer the same choices.
  const Engine::CommandParameter player{"id", &RoomPlayerAutoComplete};
  static const Engine::Command commands[] = {
      CommandFor<&Debug_GetBackendID>("GetBackendID"),
      CommandFor<&Debug_GetBackendTitleId>("GetBackendTitleId"),
      CommandFor<&Debug_AddFC>("AddFC", "", {{"quantity"}}),
      CommandFor<&OnBackend<&NetInventory::ResetCurrency, Text, int>>(
          "ResetCurrency", "", {{"currency", [] { return Suggestions{"DC", "FC", "HC", "SC"}; }}, {"amount"}}),
      CommandFor<&OnBackend<&NetInventory::ResetStatistic, Text, int>>(
          "ResetStatistic", "", {{"stat", [] { return Suggestions{"grimoireLevel"}; }}, {"value"}}),
      CommandFor<&Debug_FetchGroup>("FetchGroup", "", {{"force", &BoolAutoComplete}}),
      CommandFor<&Debug_AddMember>("AddMember", "", {player}),
      CommandFor<&OnBackend<&NetGroups::RemoveGroupMember, Text>>("RemoveMember", "", {player}),
      CommandFor<&OnBackend<&NetGroups::AddFriend, Text>>("AddFriend", "", {player}),
      CommandFor<&OnBackend<&NetGroups::GetFriends>>("GetFriends"),
      CommandFor<&AdsShowIncentivized>("AdsShowIncentivized", "Show Incentivized Ad", {{"productId"}, {"location"}}),
      CommandFor<&TrackPurchaseEvent>("TrackPurchaseEvent", "Create a purchase transaction track"),
  };
  return commands;
}
const Engine::CommandList accountCommandList(&AccountCommands);

std::span<const Engine::Command> SeasonAndEventCommands() {
  using Engine::CommandFor;
  using Text = std::string;
  // Shared by the three commands that name a leaderboard. The suggestion function is only pointed
  // to here, so the names are read when it is called and not when the table is built.
  const Engine::CommandParameter leaderboard{"leaderboardName", &LeaderboardAutoComplete};
  // A command's name can differ from its operation: "CompleteSeason" claims the faction rewards,
  // and "EndSeason" passes its seconds to DebugEndSeason.
  static const Engine::Command commands[] = {
      CommandFor<&Debug_DebugRemoteEvents>("DebugRemoteEvents", "Merge events list with a local file",
                                           {{"isDebug", &BoolAutoComplete}}),
      CommandFor<&OnBackend<&NetLiveContent::FetchEvents>>("FetchEvents", "Fetch events"),
      CommandFor<&OnBackend<&NetSeasons::ResetSeason>>("ResetSeason"),
      CommandFor<&OnBackend<&NetSeasons::RevokeSeasonBattlePass>>("RevokeSeasonBattlePass"),
      CommandFor<&OnBackend<&NetSeasons::ClaimSeasonFactionRewards>>("CompleteSeason"),
      CommandFor<&OnBackend<&NetSeasons::DebugEndSeason, int>>("EndSeason", "", {{"secondsToEnd"}}),
      CommandFor<&Debug_GetSeasonState>("GetSeasonState"),
      CommandFor<&OnBackend<&NetLeaderboards::UpdateFactionLeaderboardRequest, int>>("UpdateFactionLeaderboardRequest",
                                                                                     "", {{"quantity"}}),
      CommandFor<&OnBackend<&NetLeaderboards::UpdateLeaderboardRequest, Text, int>>("UpdateLeaderboardRequest", "",
                                                                                    {leaderboard, {"quantity"}}),
      CommandFor<&OnBackend<&NetLeaderboards::GetPlayerLeaderboardMilestones, Text>>("GetPlayerLeaderboardMilestones",
                                                                                     "", {leaderboard}),
      CommandFor<&OnBackend<&NetLeaderboards::StartClaimLeaderboardMilestone, Text, Text>>(
          "ClaimLeaderboardMilestone", "", {leaderboard, {"claimId"}}),
  };
  return commands;
}
const Engine::CommandList seasonAndEventCommandList(&SeasonAndEventCommands);

}  // namespace
}  // namespace Game
