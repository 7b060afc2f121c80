// How he gets at what is his but isn't on him: out of the storehouse, and by the scouts.
#include <algorithm>

#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/tables/building_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/tutorial/guide/outfit.h"
#include "game/tutorial/guide/steps.h"
#include "game/ui/hub/ui_manager.h"

namespace Game::Steps {
namespace {

Building OwnStore() {
  const Building store = Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Stash());
  return store && store->Revealed() ? store : nullptr;
}

Waypoint ToTabOf(const IInventoryItem& item, const Building& store) {
  return Waypoint::AtControl("StashMenu_" + Ways::TabOf(item)).Or(Ways::ToPanelOf(store, BuildingOptions::GoInButton));
}

// A second weapon, for the first one wears out, a better one, and better clothes.
bool IsWantedFromStore(const Item& item) {
  if (item->ItemType() != EItemType::Weapon) return Outfit::IsBetterThanWorn(item);
  const auto isAsGood = [&item](const auto& own) { return Outfit::WorthOf(own) >= Outfit::WorthOf(item); };
  return !item->IsBroken() && (Outfit::SoundWeapons() < 2 || std::ranges::none_of(Outfit::Weapons(), isAsGood));
}

Step TakeFromStore() {
  if (!OwnStore()) return {};
  for (const auto& inventory : {Profile().Inventories.GetStashWeapons(), Profile().Inventories.GetStashGears()}) {
    const Items items = inventory->GetAllItems();
    const auto best = std::ranges::max_element(
        items, {}, [](const Item& item) { return std::pair(IsWantedFromStore(item), Outfit::WorthOf(item)); });
    if (best == items.end() || !IsWantedFromStore(*best)) continue;
    if (const Step way = Fetch(*best); way.IsToDo()) return way;
  }
  return {};
}

// Weapons, or clothes for the same part of his body.
bool AreAlike(const Item& one, const Item& other) {
  return one->ItemType() == other->ItemType() &&
         (one->ItemType() == EItemType::Weapon || one->SubCategory() == other->SubCategory());
}

// A rifle is worth more than a billhook of its level.
auto ValueOf(const Item& item) {
  return std::pair(Outfit::HurtPerSecond(item, PlayerFacts().HQLevel()), Outfit::WorthOnceMended(item));
}

bool HasOneAsGoodAs(const Item& item) {
  Items own = Profile().Equipment.GetEquippedItems();
  std::ranges::copy(Profile().Equipment.GetNonEquippedItems(), std::back_inserter(own));
  return std::ranges::any_of(
      own, [&item](const Item& each) { return AreAlike(each, item) && ValueOf(each) >= ValueOf(item); });
}

// Also a torn coat, if the smith can mend it, and a broken weapon that was his best.
bool IsWanted(const Item& item) {
  if (!item->IsBroken()) return Outfit::IsBetterThanWorn(item);
  return (item->ItemType() == EItemType::Weapon || CouldBeMendedToWear(item)) && !HasOneAsGoodAs(item);
}

// The scouts take their time for each piece, so they look for no second cap.
bool IsOneTooMany(const Item& item, const Items& chosen) {
  const int enough = item->ItemType() == EItemType::Weapon ? 3 : 1;
  return std::ranges::count_if(chosen, [&item](const auto& other) { return AreAlike(item, other); }) >= enough;
}

// The best of each kind
Step Choose(const std::shared_ptr<RodivBuildingInstance>& post) {
  const Items lost = Profile().Inventories.lostInventory->GetAllItems(),
              chosen = post->PreRecoveryInventory->GetAllItems();
  Items wanted = lost;
  std::erase_if(wanted, [&](const Item& item) { return !IsWanted(item) || IsOneTooMany(item, chosen); });
  const auto next = std::ranges::max_element(wanted, {}, &ValueOf);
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

// The scouts' post, unless he has one or can't begin it yet.
const HomebaseItemData* PostToBuild() {
  const HomebaseItemData* post = MetaData().Buildings.GetBuildingBySubCategory("RecoveryStation", 1);
  const bool isOpen = post && post->HQLevel() <= PlayerFacts().HQLevel() && !Ways::OwnBuilding("RecoveryStation") &&
                      !Profile().Homebase.GetFirstBuildingInConstruction();
  return isOpen ? post : nullptr;
}

bool HasLostWhatHeWants() {
  return std::ranges::any_of(Profile().Inventories.lostInventory->GetAllItems(), &IsWanted);
}

}  // namespace

Step Move(std::string_view verb, const UsableItemInstance& item, const Waypoint& slot, const Waypoint& wayThere) {
  const Step move = Step::Go(verb, item.ID(), slot.Or(wayThere));
  return slot ? move.Because(LocalizationManager::Localize("UI_Txt_HintMove")) : move;
}

Step HouseScouts() {
  const HomebaseItemData* post = PostToBuild();
  return post && Profile().Resources.HasEnoughResources(post->Recipe()) ? Build("RecoveryStation") : Step();
}

Step HouseScoutsAtAnyPrice(const Trail& trail) {
  return PostToBuild() && HasLostWhatHeWants() ? Build("RecoveryStation", trail) : Step();
}

Step Fetch(const Item& item) {
  const Building store = OwnStore();
  const Step room = store ? MakeRoomFor(*item->Data()) : Step::Impossible();  // a free slot will do for any stack
  if (room.Is != Step::Case::Nothing) return room;
  return Move("fetch", *item, Ways::ToSlotOf(item, InventoryType::stash, item->Index()), ToTabOf(*item, store));
}

Step PutAway(const Item& item) {
  const Building store = OwnStore();
  if (!store || Profile().Inventories.IsStashFull(*item)) return Step::Impossible();
  const bool isAtStore = FindHub() && Menus().IsTopKey(UIManager::StashMenu);  // other screens have the same slots
  const Waypoint slot = isAtStore ? Ways::ToSlotOf(item, InventoryType::backpack, item->Index()) : Waypoint();
  return Move("put away", *item, slot, ToTabOf(*item, store));
}

// Nobody who can fight is turned round at a place's door because something has come for him at home.
Step FetchWhatIsHis() {
  if (Ways::IsInLevel() || (!Profile().Map.IsInHomebase && Outfit::IsArmed())) return {};
  if (const Step store = TakeFromStore(); store.IsToDo()) return store;
  const auto post = std::dynamic_pointer_cast<RodivBuildingInstance>(Ways::OwnBuilding("RecoveryStation"));
  if (!post) return HasLostWhatHeWants() ? HouseScouts() : Step();
  const Step next = post->Revealed() ? SendScouts(post) : Reveal(post);
  return next.IsToDo() ? next : Step();  // he can do without
}

}  // namespace Game::Steps
