#include "game/screens/social/other_players.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/network/net_manager.h"
#include "game/network/players/network_objects.h"
#include "game/network/players/public_player_data.h"
#include "game/network/social/net_groups.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player_profile_component.h"

namespace Game::OtherPlayers {

bool IsFriend(const PublicPlayerData& player) {
  return std::ranges::count(Profile().People.Friends, player.BackendID) > 0;
}

bool IsInTeam(const PublicPlayerData& player) {
  return FindNet() && Net().Groups.IsGroupMember(player.BackendID);
}

// The serializer builds only classes that derive from what is asked for.
template <class Carried>
static Inventory::Items ReadEquipped(const std::string& record, Inventory::Items (Inventory::*equipped)() const) {
  if (record.empty()) return {};
  const auto inventory = DeserializeNetworkObject<std::shared_ptr<Carried>>(record);
  Inventory::Items items = inventory ? ((*inventory).*equipped)() : Inventory::Items();
  std::erase_if(items, [](const auto& item) { return !item->Data(); });
  return items;
}

std::optional<Equipment> EquipmentOf(const PublicPlayerData& player) {
  try {
    return Equipment{ReadEquipped<EquippedWeaponInventory>(player.Weapons, &Inventory::GetEquippedWeapons),
                     ReadEquipped<EquippedGearInventory>(player.Gear, &Inventory::GetEquippedGears)};
  } catch (const std::exception& error) {
    Engine::Log::Warning("The equipment of {0} can't be read: {1}", player.BackendID, error.what());
    return std::nullopt;
  }
}

}  // namespace Game::OtherPlayers
