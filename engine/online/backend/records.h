#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/date.h"
#include "engine/base/ordered_map.h"

// What the backend keeps and hands out.
namespace Engine::Backend {

using Texts = OrderedMap<std::string, std::string>;
using Amounts = OrderedMap<std::string, int32_t>;  // by currency code

// Everybody who meets a player reads what he has published. The longest true one is a base in which nothing is left to
// build; it takes half of this.
inline constexpr int longestPublicRecord = 128 << 10;

struct EntityKey {
  std::string Id{};
  std::string Type{};  // one of those below
  friend bool operator==(const EntityKey&, const EntityKey&) = default;
};
inline constexpr const char* groupEntity = "group";
inline constexpr const char* playerEntity = "title_player_account";
inline constexpr const char* masterPlayerEntity = "master_player_account";

struct PlayerProfile {
  std::string PlayerId{};
  std::string DisplayName{};
};

// What lies in a bundle or a container.
struct Contents {
  std::vector<std::string> ItemIds{};  // an id once for each unit
  Amounts Currencies{};
};

struct CatalogItem {
  std::string ItemId{};
  std::string ItemClass{};
  std::string DisplayName{};
  std::string Description{};
  std::string ImageUrl{};
  Amounts Prices{};
  bool IsConsumable = false;
  std::string CustomData{};             // JSON text, or empty
  std::optional<Contents> Bundle{};     // granted together with the item
  std::optional<Contents> Container{};  // for the game to unpack
};

struct StoreItem {
  std::string ItemId{};
  Amounts Prices{};
  std::string CustomData{};  // JSON text, or empty
};

// Something that the backend has granted to a player.
struct ItemInstance {
  std::string ItemId{};
  std::string ItemInstanceId{};
  std::string ItemClass{};
  std::optional<int32_t> RemainingUses{};  // none for what isn't consumable
  std::string BundleParent{};              // the instance of the bundle that it came in
  std::vector<std::string> BundleContents{};
  Texts CustomData{};
};

struct Inventory {
  std::vector<ItemInstance> Items{};
  Amounts Balances{};
  OrderedMap<std::string, DateTime> RechargeTimes{};  // of the currencies that fill up by themselves
};

struct PurchaseLine {
  std::string ItemId{};
  int32_t Quantity = 1;
  std::string Annotation{};
};

struct PaymentOption {
  std::string Currency{};
  int32_t Price = 0;
  std::string Provider{};
};

struct Trade {
  std::string TradeId{};
  std::string OfferingPlayerId{};
  std::vector<std::string> OfferedInstanceIds{};
  std::vector<std::string> OfferedCatalogItemIds{};
  std::string Status{};
  DateTime OpenedAt{};
};

struct LeaderboardEntry {
  int32_t Position = 0;  // the best has 0
  std::string DisplayName{};
  int32_t Value = 0;
  std::string PlayerId{};
};

struct Group {
  EntityKey Key{};
  std::string Name{};
};

struct GroupMember {
  EntityKey Key{};
  OrderedMap<std::string, EntityKey> Lineage{};  // by entity type; the player id is that of masterPlayerEntity
};

struct GroupRole {
  std::string RoleId{};  // "admins" or "members"
  std::vector<GroupMember> Members{};
};

}  // namespace Engine::Backend
