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

Step Fetch(const Outfit::Item& item, const Building& store) {
  const char* tab = item->ItemType() == EItemType::Gear ? "StashMenu_GearTab" : "StashMenu_WeaponTab";
  return Move("fetch", *item, Ways::ToSlotOf(item, InventoryType::stash, item->Index()),
              Waypoint::AtControl(tab).Or(Ways::ToPanelOf(store, BuildingOptions::GoInButton)));
}

// A second weapon, for the first one wears out, and better clothes than he wears.
Step TakeFromStore() {
  const Building store = Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Stash());
  if (!store || !store->Revealed()) return {};
  const bool hasRoom = !Profile().Inventories.GetBackpackWeapons()->IsFull(/*checkStackable=*/false);
  const Items weapons =
      Outfit::SoundWeapons() > 1 || !hasRoom ? Items() : Profile().Inventories.GetStashWeapons()->GetAllItems();
  const auto best = std::ranges::max_element(weapons, {}, &Outfit::WorthOf);
  if (best != weapons.end() && !(*best)->IsBroken()) return Fetch(*best, store);
  if (Profile().Inventories.GetBackpackGears()->IsFull(/*checkStackable=*/false)) return {};
  const Items clothes = Profile().Inventories.GetStashGears()->GetAllItems();
  const auto better = std::ranges::find_if(clothes, &Outfit::IsBetterThanWorn);
  return better == clothes.end() ? Step() : Fetch(*better, store);
}

// Also a torn coat, if the smith can mend it.
bool IsWanted(const Outfit::Item& item) {
  return Outfit::IsBetterThanWorn(item) || CouldBeMendedToWear(item);
}

Step Choose(const std::shared_ptr<RodivBuildingInstance>& post) {
  const Items lost = Profile().Inventories.lostInventory->GetAllItems();
  const auto next = std::ranges::find_if(lost, &IsWanted);
  if (next == lost.end() || post->PreRecoveryInventory->IsFull(/*checkStackable=*/false)) return {};
  return Move("have looked for", **next,
              Ways::ToSlotOf(*next, InventoryType::lostItem, static_cast<int>(next - lost.begin())),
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

Step FetchWhatIsHis() {
  if (Ways::IsInLevel()) return {};
  if (const Step store = TakeFromStore(); store.IsToDo()) return store;
  const auto post = std::dynamic_pointer_cast<RodivBuildingInstance>(Ways::OwnBuilding("RecoveryStation"));
  if (!post) return HasLostWhatHeWants() ? HouseScouts() : Step();
  const Step next = post->Revealed() ? SendScouts(post) : Reveal(post);
  return next.IsToDo() ? next : Step();  // he can do without
}

}  // namespace Game::Steps
