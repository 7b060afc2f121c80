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
#include "game/tutorial/guide/outfit.h"
#include "game/tutorial/guide/steps.h"

namespace Game::Steps {
namespace {

using Items = std::vector<Outfit::Item>;

const char* TabOf(const IInventoryItem& item) {
  const CategoryDefinitionData& roles = CategoryRoles();
  return IsCategory(roles.Gear(), item.Category())         ? "StashMenu_GearTab"
         : IsCategory(roles.Weapon(), item.Category())     ? "StashMenu_WeaponTab"
         : IsCategory(roles.Tool(), item.Category())       ? "StashMenu_ToolsTab"
         : IsCategory(roles.Consumable(), item.Category()) ? "StashMenu_ConsumableTab"
                                                           : "StashMenu_ResourceTab";
}

Building OwnStore() {
  const Building store = Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Stash());
  return store && store->Revealed() ? store : nullptr;
}

Waypoint ToTabOf(const IInventoryItem& item, const Building& store) {
  return Waypoint::AtControl(TabOf(item)).Or(Ways::ToPanelOf(store, BuildingOptions::GoInButton));
}

template <class Worth>
bool WouldBeHisBestWeapon(const Outfit::Item& item, Worth worthOf) {
  return item->ItemType() == EItemType::Weapon &&
         std::ranges::none_of(Outfit::Weapons(), [&](const auto& own) { return worthOf(own) >= worthOf(item); });
}

// A second weapon, for the first one wears out, a better one, and better clothes.
bool IsWantedFromStore(const Outfit::Item& item) {
  if (item->ItemType() != EItemType::Weapon) return Outfit::IsBetterThanWorn(item);
  return !item->IsBroken() && (Outfit::SoundWeapons() < 2 || WouldBeHisBestWeapon(item, &Outfit::WorthOf));
}

Step TakeFromStore() {
  if (!OwnStore()) return {};
  for (const auto& inventory : {Profile().Inventories.GetStashWeapons(), Profile().Inventories.GetStashGears()}) {
    const Items items = inventory->GetAllItems();
    const auto best = std::ranges::max_element(items, {}, [](const Outfit::Item& item) {
      return std::pair(IsWantedFromStore(item), Outfit::WorthOf(item));
    });
    if (best == items.end() || !IsWantedFromStore(*best)) continue;
    if (const Step way = Fetch(*best); way.IsToDo()) return way;
  }
  return {};
}

// Also a torn coat, if the smith can mend it, and a broken weapon that was his best.
bool IsWanted(const Outfit::Item& item) {
  return Outfit::IsBetterThanWorn(item) || CouldBeMendedToWear(item) ||
         WouldBeHisBestWeapon(item, &Outfit::WorthOnceMended);
}

// The scouts take their time for each piece, so they look for no second cap.
bool IsOneTooMany(const Outfit::Item& item, const Items& chosen) {
  const auto isAlike = [&item](const Outfit::Item& other) {
    return other->ItemType() == item->ItemType() &&
           (item->ItemType() == EItemType::Weapon || other->SubCategory() == item->SubCategory());
  };
  const int enough = item->ItemType() == EItemType::Weapon ? 3 : 1;
  return std::ranges::count_if(chosen, isAlike) >= enough;
}

// The best of each kind
Step Choose(const std::shared_ptr<RodivBuildingInstance>& post) {
  const Items lost = Profile().Inventories.lostInventory->GetAllItems(),
              chosen = post->PreRecoveryInventory->GetAllItems();
  Items wanted = lost;
  std::erase_if(wanted, [&](const Outfit::Item& item) { return !IsWanted(item) || IsOneTooMany(item, chosen); });
  const auto next = std::ranges::max_element(wanted, {}, &Outfit::WorthOnceMended);
  if (next == wanted.end() || post->PreRecoveryInventory->IsFull(/*checkStackable=*/false)) return {};
  const auto place = std::ranges::find(lost, *next) - lost.begin();
  return Move("have looked for", **next, Ways::ToSlotOf(*next, InventoryType::lostItem, static_cast<int>(place)),
              Ways::ToPanelOf(post, BuildingOptions::GoInButton));
}

Step SendScouts(const std::shared_ptr<RodivBuildingInstance>& post) {
  if (post->RecoveryStarted() && !post->IsRecoveryComplete()) return {};
  const Step choice = post->RecoveryStarted() ? Step() : Choose(post);
  if (choice.IsToDo() || (!post->RecoveryStarted() && post->PreRecoveryInventory->IsEmpty())) return choice;
  return Step::Go(
      "send", "scouts",
      Waypoint::AtControl("RodivMenu_RecoverButton").Or(Ways::ToPanelOf(post, BuildingOptions::GoInButton)));
}

// Without the scouts' post nobody looks for it.
Step HouseScouts() {
  const HomebaseItemData* post = MetaData().Buildings.GetBuildingBySubCategory("RecoveryStation", 1);
  const bool isOpen = post && post->HQLevel() <= PlayerFacts().HQLevel() &&
                      !Profile().Homebase.GetFirstBuildingInConstruction() &&
                      Profile().Resources.HasEnoughResources(post->Recipe());
  const Items lost = Profile().Inventories.lostInventory->GetAllItems();
  return isOpen && std::ranges::any_of(lost, &IsWanted) ? Build("RecoveryStation") : Step();
}

}  // namespace

Step Move(std::string_view verb, const UsableItemInstance& item, const Waypoint& slot, const Waypoint& wayThere) {
  const Step move = Step::Go(verb, item.ID(), slot.Or(wayThere));
  return slot ? move.Because(LocalizationManager::Localize("UI_Txt_HintMove")) : move;
}

Step Fetch(const Outfit::Item& item) {
  const Building store = OwnStore();
  const Step room = store ? MakeRoomFor(*item) : Step::Impossible();
  if (room.Is != Step::Case::Nothing) return room;
  return Move("fetch", *item, Ways::ToSlotOf(item, InventoryType::stash, item->Index()), ToTabOf(*item, store));
}

Step PutAway(const Outfit::Item& item) {
  const Building store = OwnStore();
  if (!store || Profile().Inventories.IsStashFull(*item)) return Step::Impossible();
  return Move("put away", *item, Ways::ToSlotOf(item, InventoryType::backpack, item->Index()), ToTabOf(*item, store));
}

// What is worth least makes way for it.
Step MakeRoomFor(const IInventoryItem& wanted) {
  if (!Profile().Inventories.IsBackpackFull(wanted)) return {};
  const Items carried = Profile().Inventories.GetBackpackByCategory(wanted.Category())->GetAllItems();
  const auto least = std::ranges::min_element(carried, {}, [&wanted](const Outfit::Item& item) {
    const bool isMoreOfIt = item->IsStackable() && item->SubCategory() == wanted.SubCategory();
    return std::tuple(isMoreOfIt, Outfit::WorthOnceMended(item), item->RemainingDurabilityInPurcent());
  });
  return least == carried.end() ? Step::Impossible() : PutAway(*least);
}

Step FetchWhatIsHis() {
  if (Ways::IsInLevel()) return {};
  if (const Step store = TakeFromStore(); store.IsToDo()) return store;
  const auto post = std::dynamic_pointer_cast<RodivBuildingInstance>(Ways::OwnBuilding("RecoveryStation"));
  if (!post) return HouseScouts();
  const Step next = post->Revealed() ? SendScouts(post) : Reveal(post);
  return next.IsToDo() ? next : Step();  // he can do without
}

}  // namespace Game::Steps
