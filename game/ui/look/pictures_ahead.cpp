/*
 * Loads ahead of time the sprites that the player's screens are going to need. Once started, it
 * waits for the scene change to end, gathers the addresses from the player's profile and the
 * available items, adds the fixed ones and requests them one after another.
 */
#include "game/ui/look/pictures_ahead.h"

#include <set>

#include "engine/gpu/sprite.h"
#include "game/core/async/more_async.h"
#include "game/data/available_items.h"
#include "game/data/records/buildings/building_item_data.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/quests/quest_data.h"
#include "game/data/records/shops/store_data.h"
#include "game/data/records/shops/store_info_data.h"
#include "game/data/records/weapons/weapon_item_data.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/loading/asset_loader.h"
#include "game/loading/scene_changer.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/store/player_shop.h"

namespace Game {

// Returns a set, so a picture shared by several items, recipes or offers is requested once. It
// reflects the profile at the moment of the call; what the player gains later isn't in it.
static std::set<std::string> PicturesForPlayer() {
  std::set<std::string> addresses;
  const auto addThoseIn = [&](const InventoryBase& inventory) {
    for (const auto& item : inventory.GetAllItems()) addresses.insert(item->Image());
  };
  const PlayerInventories& inventories = Profile().Inventories;
  for (const auto& inventory : inventories.Backpack) addThoseIn(*inventory);
  addThoseIn(*inventories.EquippedWeapons);
  addThoseIn(*inventories.EquippedGears);
  for (const BuildingItemData& row : GetAvailableRecipes()) addresses.insert(row.Building()->Image());
  for (const WeaponItemData& row : GetAvailableTools()) addresses.insert(row.Weapon()->Image());
  for (const StoreInfoData* store : GetAvailableStores()) {
    addresses.insert(store->Icon());
    const auto* offers = Profile().Shop.GetStore(store->ID());
    // A store can be available without offers in the player's shop. Its icon is still taken.
    if (!offers) continue;
    for (const auto& offer : *offers) {
      if (offer->Enabled()) addresses.insert(offer->GetExpectedImageName());
    }
  }
  for (const auto& quest : Profile().Quests.Grimoire) {
    // An event's quest has no row until the server has told of the event.
    if (quest->IsActive() && quest->Data()) addresses.insert(quest->Data()->ListImage().stringValue);
  }
  // Rows and items without a picture leave an empty address, which there is nothing to load for.
  addresses.erase("");
  return addresses;
}

void PicturesAhead::OnStarted() {
  // Nobody waits for the task, so the start of the component isn't held up by the loading.
  MoreAsync::FireAndForgetTask(TakeAll());
}

Engine::Task<> PicturesAhead::TakeAll() {
  while (SceneChanger().IsLoading()) co_await Engine::NextFrame{};
  // Gathered only after the wait above, so that the list shows the profile as it is once the scene
  // has loaded.
  std::set<std::string> addresses = PicturesForPlayer();
  addresses.insert(Fixed.begin(), Fixed.end());
  // Each load is awaited before the next begins, which spreads the work out. The sprites
  // themselves aren't kept here.
  for (const std::string& address : addresses) co_await AssetLoader::GetAsync<Engine::Sprite>(address);
}

}  // namespace Game
