/*
 * Answers what the screens ask about another player. Friendship and team membership are looked up
 * by his ID in the own profile and group, while equipment is read from the text in his record. A
 * standard exception while reading it ends in a warning and an empty result, so a broken record
 * doesn't stop the screen.
 */
#include "game/screens/social/other_players.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "game/core/localization/localization_manager.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/network/net_manager.h"
#include "game/network/players/network_objects.h"
#include "game/network/players/public_player_data.h"
#include "game/network/social/net_groups.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/time/string_utilities.h"

namespace Game::OtherPlayers {

bool IsFriend(const PublicPlayerData& player) {
  return Profile().People.IsFriend(player.BackendID);
}

bool IsInTeam(const PublicPlayerData& player) {
  // Without a network manager nobody is in the team.
  return FindNet() && Net().Groups.IsGroupMember(player.BackendID);
}

std::string Presence(bool isOnline, Engine::DateTime lastOnline) {
  if (isOnline) return LocalizationManager::Localize("UI_Txt_Online");
  if (lastOnline == Engine::DateTime()) return "";
  // A date ahead of the server's clock gives a negative span: -5 seconds becomes 1.
  const double seconds = std::max(1.0, Engine::TotalSeconds(ServerClock::GetServerTime() - lastOnline));
  const std::string ago = StringUtilities::GetLongCountdown(seconds);
  return LocalizationManager::LocalizeWithVar("UI_Txt_LastOnline", std::string(Engine::Trim(ago)));
}

// The serializer builds only classes that derive from what is asked for.
template <class Carried>
static Items ReadEquipped(const std::string& record, Items (Inventory::*equipped)() const) {
  // An empty record means no equipment, which is different from one that can't be read.
  if (record.empty()) return {};
  const auto inventory = DeserializeNetworkObject<std::shared_ptr<Carried>>(record);
  Items items = inventory ? ((*inventory).*equipped)() : Items();
  // Drops items without data, so that callers get none whose Data() is null.
  std::erase_if(items, [](const auto& item) { return !item->Data(); });
  return items;
}

std::optional<Equipment> EquipmentOf(const PublicPlayerData& player) {
  try {
    // Both are read in one try: if the gear fails, the weapons are given up as well.
    return Equipment{ReadEquipped<EquippedWeaponInventory>(player.Weapons, &Inventory::GetEquippedWeapons),
                     ReadEquipped<EquippedGearInventory>(player.Gear, &Inventory::GetEquippedGears)};
  } catch (const std::exception& error) {
    Engine::Log::Warning("The equipment of {0} can't be read: {1}", player.BackendID, error.what());
    return std::nullopt;
  }
}

}  // namespace Game::OtherPlayers
