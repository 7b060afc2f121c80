#pragma once

#include <string_view>

#include "engine/json/json.h"
#include "engine/online/backend/records.h"

// Everything that can be asked of the backend. A request has its name on the wire, its arguments and its answer.
namespace Engine::Backend {

struct Done {};

// Accounts

struct Login {
  std::string PlayerId{};
  EntityKey Entity{};
  std::string Ticket{};  // the client keeps it for all later requests
};
struct LoginWithCustomId {
  static constexpr std::string_view name = "LoginWithCustomId";
  std::string DeviceId{};
  bool CreateAccount = true;
  using Answer = Login;
};
struct LoginWithAndroidDeviceId {
  static constexpr std::string_view name = "LoginWithAndroidDeviceId";
  std::string DeviceId{};
  bool CreateAccount = true;
  using Answer = Login;
};
// The token that rooms and chat ask for.
struct GetRoomToken {
  static constexpr std::string_view name = "GetRoomToken";
  std::string ApplicationId{};
  using Answer = std::string;
};
struct GetTime {
  static constexpr std::string_view name = "GetTime";
  using Answer = DateTime;
};
// Refused when another player has it, or one that people take for it.
struct SetDisplayName {
  static constexpr std::string_view name = "SetDisplayName";
  std::string DisplayName{};
  using Answer = std::string;  // the name as it is kept
};
struct GetPlayerProfile {
  static constexpr std::string_view name = "GetPlayerProfile";
  using Answer = PlayerProfile;
};
// By one of the two, whatever their case.
struct GetAccountInfo {
  static constexpr std::string_view name = "GetAccountInfo";
  std::string PlayerId{};
  std::string DisplayName{};
  using Answer = PlayerProfile;
};
struct RegisterPushDevice {
  static constexpr std::string_view name = "RegisterPushDevice";
  std::string Token{};
  using Answer = Done;
};
struct WritePlayerEvent {
  static constexpr std::string_view name = "WritePlayerEvent";
  std::string EventName{};
  Json Body{};
  using Answer = Done;
};

// Cloud functions

struct FunctionResult {
  Json Result{};
  std::vector<std::string> Logs{};
  std::optional<std::string> ScriptError{};  // the function refused; it has changed nothing, and Result is null
};
struct ExecuteCloudFunction {
  static constexpr std::string_view name = "ExecuteCloudFunction";
  std::string FunctionName{};
  Json Arguments{};  // an object or null
  // For a call that is sent again when its answer is lost. With a receipt that it knows, the backend answers null.
  std::string Receipt{};
  using Answer = FunctionResult;
};

// Player data

enum class Permission : uint8_t { Private, Public };
struct UpdateUserData {
  static constexpr std::string_view name = "UpdateUserData";
  Texts Data{};
  Backend::Permission Permission = Permission::Private;
  using Answer = Done;
};
// Of another player, only what is public. Sorted by key; none when there is nothing.
struct GetUserData {
  static constexpr std::string_view name = "GetUserData";
  std::string PlayerId{};
  using Answer = std::optional<Texts>;
};
struct GetPlayerCombinedInfo {
  static constexpr std::string_view name = "GetPlayerCombinedInfo";
  std::string PlayerId{};
  struct Answer {
    PlayerProfile Account{};
    Texts UserData{};
  };
};

// Store

struct GetCatalogItems {
  static constexpr std::string_view name = "GetCatalogItems";
  using Answer = std::vector<CatalogItem>;
};
struct GetStoreItems {
  static constexpr std::string_view name = "GetStoreItems";
  std::string StoreId{};
  using Answer = std::vector<StoreItem>;
};
struct StartPurchase {
  static constexpr std::string_view name = "StartPurchase";
  std::string StoreId{};
  std::vector<PurchaseLine> Lines{};
  struct Answer {
    std::string OrderId{};
    std::vector<PaymentOption> PaymentOptions{};  // never empty
  };
};
struct PayForPurchase {
  static constexpr std::string_view name = "PayForPurchase";
  std::string OrderId{};
  std::string Currency{};
  std::string Provider{};
  using Answer = PaymentOption;  // what was paid
};
// Takes the price and grants the items, both or neither, and once: asked again, it answers which of them are still in
// the inventory. A bundle's instance is followed by those of its contents.
struct ConfirmPurchase {
  static constexpr std::string_view name = "ConfirmPurchase";
  std::string OrderId{};
  using Answer = std::vector<ItemInstance>;
};
struct GetUserInventory {
  static constexpr std::string_view name = "GetUserInventory";
  using Answer = Inventory;
};
// What isn't consumable has no uses to take, and stays.
struct ConsumeItem {
  static constexpr std::string_view name = "ConsumeItem";
  std::string ItemInstanceId{};
  int32_t Count = 1;
  using Answer = Done;
};

// Trades

struct OpenTrade {
  static constexpr std::string_view name = "OpenTrade";
  std::vector<std::string> OfferedInstanceIds{};
  using Answer = Trade;
};
struct GetPlayerTrades {
  static constexpr std::string_view name = "GetPlayerTrades";
  struct Answer {
    std::vector<Trade> Opened{};
    std::vector<Trade> Accepted{};
  };
};
struct GetTradeStatus {
  static constexpr std::string_view name = "GetTradeStatus";
  std::string TradeId{};
  std::string OfferingPlayerId{};
  using Answer = Trade;
};

// Leaderboards

struct GetLeaderboard {
  static constexpr std::string_view name = "GetLeaderboard";
  std::string Statistic{};
  int32_t StartPosition = 0;
  int32_t MaxEntries = 10;
  using Answer = std::vector<LeaderboardEntry>;
};
struct GetLeaderboardAroundPlayer {
  static constexpr std::string_view name = "GetLeaderboardAroundPlayer";
  std::string Statistic{};
  int32_t MaxEntries = 10;
  using Answer = std::vector<LeaderboardEntry>;
};

// Groups and friends

struct CreateGroup {
  static constexpr std::string_view name = "CreateGroup";
  std::string GroupName{};
  using Answer = Group;
};
// Lets a member add the player to that group, once. It takes the place of his consent to another. Refused when the
// group is no more, or is full: so a game asks before it gives up the player's present group. NotAllowed says that one
// of that group has just consented to the player's own.
struct ConsentToGroup {
  static constexpr std::string_view name = "ConsentToGroup";
  std::string GroupId{};
  using Answer = Done;
};

struct ListMemberships {
  static constexpr std::string_view name = "ListMemberships";
  using Answer = std::vector<Group>;
};
// A role without members is left out.
struct ListGroupMembers {
  static constexpr std::string_view name = "ListGroupMembers";
  std::string GroupId{};
  using Answer = std::vector<GroupRole>;
};
struct DeleteGroup {
  static constexpr std::string_view name = "DeleteGroup";
  std::string GroupId{};
  using Answer = Done;
};
struct AddFriend {
  static constexpr std::string_view name = "AddFriend";
  std::string PlayerId{};
  using Answer = Done;
};
struct GetFriends {
  static constexpr std::string_view name = "GetFriends";
  using Answer = std::vector<PlayerProfile>;
};

}  // namespace Engine::Backend
