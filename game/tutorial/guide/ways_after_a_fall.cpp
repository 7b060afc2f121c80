// How he gets at what is his but isn't on him: out of the storehouse, and by the scouts.
#include <algorithm>

#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/tables/building_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/tutorial/guide/ways.h"
#include "game/tutorial/guide/ways_at_home.h"

namespace Game::Ways {
namespace {

using Item = std::shared_ptr<UsableItemInstance>;
using Items = std::vector<Item>;

// Asked from the last step back to the first: to move the item, else the tab of its kind, else the
// panel of the store.
Waypoint ToFetch(const Item& item, const Building& store) {
  return ToMove(item, InventoryType::stash, item->Index())
      .Or(Waypoint::AtControl(item->ItemType() == EItemType::Gear ? "StashMenu_GearTab" : "StashMenu_WeaponTab"))
      .Or(ToPanelOf(store, BuildingOptions::GoInButton));
}

// A second weapon, for the first one wears out, and better clothes than he wears.
Waypoint ToTakeFromStore() {
  const Building store = Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Stash());
  if (!store || !store->Revealed()) return {};
  const bool hasRoom = !Profile().Inventories.GetBackpackWeapons()->IsFull(/*checkStackable=*/false);
  // A spare weapon or a full backpack empties this list, and the search goes on to the clothes.
  const Items weapons =
      HasASpareWeapon() || !hasRoom ? Items() : Profile().Inventories.GetStashWeapons()->GetAllItems();
  const auto best = std::ranges::max_element(weapons, {}, &WorthOf);
  // Of an empty list max_element gives end(), so that is tested before the weapon is looked at. If
  // the best one is broken, clothes are next.
  if (best != weapons.end() && !(*best)->IsBroken()) return ToFetch(*best, store);
  if (Profile().Inventories.GetBackpackGears()->IsFull(/*checkStackable=*/false)) return {};
  const Items clothes = Profile().Inventories.GetStashGears()->GetAllItems();
  // The first that beats what he wears is taken, in the order of the store, without a search for
  // the best.
  const auto better = std::ranges::find_if(clothes, &IsBetterThanWorn);
  return better == clothes.end() ? Waypoint() : ToFetch(*better, store);
}

Waypoint ToChoose(const std::shared_ptr<RodivBuildingInstance>& post) {
  const Items lost = Profile().Inventories.lostInventory->GetAllItems();
  const auto next = std::ranges::find_if(lost, &IsBetterThanWorn);
  if (next == lost.end() || post->PreRecoveryInventory->IsFull(/*checkStackable=*/false)) return {};
  // Here the place in the list of lost things serves as the number of the slot: the third one has
  // place 2. ToFetch uses the item's own index instead.
  return ToMove(*next, InventoryType::lostItem, static_cast<int>(next - lost.begin()))
      .Or(ToPanelOf(post, BuildingOptions::GoInButton));
}

// While the scouts are out there is nothing to touch. Before that he chooses things as long as
// ToChoose finds one and the post has room. After they are back choosing is skipped, and the
// button is next.
Waypoint ToScouts(const std::shared_ptr<RodivBuildingInstance>& post) {
  if (post->RecoveryStarted() && !post->IsRecoveryComplete()) return {};
  const Waypoint toChoose = post->RecoveryStarted() ? Waypoint() : ToChoose(post);
  // Returns toChoose in both cases: filled, it is the next step; empty, with nothing handed to the
  // post either, it ends the way here.
  if (toChoose || (!post->RecoveryStarted() && post->PreRecoveryInventory->IsEmpty())) return toChoose;
  return Waypoint::AtControl("RodivMenu_RecoverButton").Or(ToPanelOf(post, BuildingOptions::GoInButton));
}

bool HasLostWhatHeWouldWear() {
  return std::ranges::any_of(Profile().Inventories.lostInventory->GetAllItems(), &IsBetterThanWorn);
}

// Without the scouts' post nobody looks for it.
Waypoint ToHouseScouts() {
  const HomebaseItemData* post = MetaData().Buildings.GetBuildingBySubCategory("RecoveryStation", 1);
  // ToPlace counts on someone who can pay, so the cost is checked here, along with the level of
  // his hall and that no other building is under construction.
  const bool isOpen = post && post->HQLevel() <= PlayerFacts().HQLevel() &&
                      !Profile().Homebase.GetFirstBuildingInConstruction() &&
                      Profile().Resources.HasEnoughResources(post->Recipe());
  return isOpen && HasLostWhatHeWouldWear() ? ToPlace("RecoveryStation") : Waypoint();
}

}  // namespace

// The store comes before the scouts: their post is looked at when there is nothing to fetch from
// there.
Waypoint ToWhatIsHis() {
  if (IsInLevel()) return {};
  if (const Waypoint toStore = ToTakeFromStore()) return toStore;
  // The cast gives null for a missing building as well as for one of another type.
  const auto post = std::dynamic_pointer_cast<RodivBuildingInstance>(OwnBuilding("RecoveryStation"));
  if (!post) return ToHouseScouts();
  const Waypoint next = post->Revealed() ? ToScouts(post) : ToReveal(post);
  return next.IsAWait() ? Waypoint() : next;  // he can do without
}

}  // namespace Game::Ways
