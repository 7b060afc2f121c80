// What an outing needs: a weapon, clothes, health, bandages and water.
#include <algorithm>
#include <optional>

#include "engine/base/text.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/available_items.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/records/weapons/weapon_item_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/gear_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/tutorial/guide/ways.h"
#include "game/tutorial/guide/ways_at_home.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/player_queries.h"

namespace Game::Ways {
namespace {

using Item = std::shared_ptr<UsableItemInstance>;

// What would make way for it: of weapons a worn-out one or else the first, unless there is room.
Item WornInsteadOf(const UsableItemInstance& item) {
  // Clothes are matched by their slot. Whatever isn't gear is treated as a weapon, so callers have
  // to rule out other items first, as IsBetterThanWorn does.
  if (const auto* gear = dynamic_cast<const GearInstance*>(&item)) {
    return Profile().Inventories.GetPlayerEquippedInventoryGears()->GetGear(gear->GearSlot());
  }
  const auto weapons = Profile().Inventories.GetPlayerEquippedInventoryWeapons();
  // Null stands for a free place, which WorthOf rates as level 0 without rarity.
  if (!weapons->IsFull(/*checkStackable=*/false)) return nullptr;
  const auto broken = weapons->GetAllBrokenItems();
  return broken.empty() ? weapons->GetItemAt(0) : broken.front();
}

// What he carries is of no use in the backpack.
Waypoint ToWearTheBest() {
  for (const auto& inventory : {Profile().Inventories.GetBackpackWeapons(), Profile().Inventories.GetBackpackGears()}) {
    const auto items = inventory->GetAllItems();
    const auto best = std::ranges::max_element(items, {}, &WorthOf);
    // A best weapon that doesn't beat the worn one only ends the turn of the weapons; the clothes
    // are still looked at.
    if (best == items.end() || !IsBetterThanWorn(*best)) continue;
    return ToPutOn(*best).Because(LocalizationManager::Localize("UI_Txt_Bubble_BetterToWear"));
  }
  return {};
}

using Smithy = std::shared_ptr<RepairUpgradeBuildingInstance>;

// Null if there is no such building at the moment or if it isn't one that repairs, as the cast
// gives null for both. Every kind but gear goes to the weapon smith.
Smithy SmithyFor(CategoryData* kind) {
  return std::dynamic_pointer_cast<RepairUpgradeBuildingInstance>(
      kind == CategoryRoles().Gear() ? PlayerQueries::GetRepairGearAvailableBuilding()
                                     : PlayerQueries::GetRepairWeaponAvailableBuilding());
}

// The first of that kind that has no more than that left of its durability, can be mended there, and paid for.
Item WornItem(const RepairUpgradeBuildingInstance& smithy, const CategoryData* kind, float most) {
  // A copy, since the backpack's weapons are added to it. What is worn stands in front and is
  // therefore found first; clothes in the backpack are not looked at.
  auto items = Profile().Equipment.GetEquippedItems();
  std::ranges::copy(Profile().Inventories.GetBackpackWeapons()->GetAllItems(), std::back_inserter(items));
  for (const auto& item : items) {
    // The bound is on what is left: 0 takes only what is used up, 0.5 whatever is at half or
    // below.
    const bool isWorn = item->Category() == kind && item->IsBreakable() && item->RemainingDurabilityInPurcent() <= most;
    const RepairData* repair = isWorn ? MetaData().Recipes.GetRepairData(*item) : nullptr;
    if (!repair || repair->BuildingLevel() > smithy.Level()) continue;
    if (Profile().Resources.HasEnoughResources(smithy.GetRepairCost(*item))) return item;
  }
  return nullptr;
}

// No value means that the smith can't help now, and ToRearm goes on to a new weapon. A smith at
// work does count as help, so nothing new is made meanwhile.
std::optional<Waypoint> ToMendWeapon() {
  const Smithy smithy = SmithyFor(CategoryRoles().Weapon());
  if (!smithy) return std::nullopt;
  if (IsAtWork(smithy)) return Home().Or(ToCollectFrom(smithy));
  const Item weapon = WornItem(*smithy, CategoryRoles().Weapon(), /*most=*/0);
  return weapon ? std::optional(ToSmithingOf(*weapon, smithy, "RepairButton")) : std::nullopt;
}

// The simplest come first.
template <class Test>
const WeaponData* FirstWeaponToMake(Test isWanted) {
  for (const WeaponItemData& entry : GetAvailableWeapons()) {
    const WeaponData& weapon = *entry.Weapon();  // or a tool
    if (!entry.IsBuildable() || !IsCategory(CategoryRoles().Weapon(), weapon.Category())) continue;
    if (isWanted(weapon)) return &weapon;
  }
  return nullptr;
}

// It waits at the workbench until he comes for it.
std::optional<Waypoint> ToMakeWeapon() {
  const auto workbench =
      std::dynamic_pointer_cast<CraftBuildingInstance>(PlayerQueries::GetCraftWeaponAvailableBuilding());
  if (!workbench) return std::nullopt;
  // What is in the queue already comes first, or he would be led to order another weapon on top of
  // it.
  if (!workbench->Queue()->IsEmpty()) return ToTakeOut(workbench, *workbench->Queue());
  // Wants a weapon that could be ordered this moment. If none passes, the missing value lets
  // ToArmsFor turn to the price of the simplest one.
  const WeaponData* weapon = FirstWeaponToMake([](const WeaponData& each) {
    return Profile().Crafting.ValidateCraftItem(&each, /*instant=*/false, /*craftFromBackpackOnly=*/false) ==
           ResponseStatus::Success;
  });
  if (!weapon) return std::nullopt;
  const std::string kind = IDOf(weapon->SubCategory());
  const std::string menu = "WeaponCraftingMenu_" + IDOf(workbench->SubCategory());
  // Read it from the end: go home, open the crafting menu, choose the weapons, then the row and
  // its button.
  return ToRowAndButton(menu + "_" + kind, kind, menu + "_BuildButton")
      .Or(Waypoint::AtControl("CraftingMenu_WeaponsButton"))
      .Or(Waypoint::AtControl("MetaHud_CraftButton"))
      .Or(Home());
}

// Wounds heal at home.
Waypoint ToRest() {
  constexpr float fitForTheRoad = 0.6f;  // of his health
  // The health is a fraction: 0.59 leads home, 0.6 is fit enough.
  return Profile().Outing.PlayerHealthPercent < fitForTheRoad ? Home() : Waypoint();
}

// The first one comes before anything else, further ones out of what no building will ask for.
Waypoint ToMakeBandages() {
  constexpr int enough = 3, keptForBuildings = 20;
  CategoryData* kind = CategoryRoles().HealthPack();
  const UsableItemData* bandage = FirstItemOf(kind);
  if (!bandage || !Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Workbench())) return {};
  // If a bandage takes 5 of something, the first needs 5 in backpack and stash together. With one
  // or two carried it needs 25, and with three no more are made.
  const int carried = Profile().Resources.GetQuantityBySubCategory(kind), kept = carried > 0 ? keptForBuildings : 0;
  const bool canSpare = std::ranges::all_of(bandage->Recipe(), [kept](const auto& cost) {
    return Profile().Resources.GetResourceQuantityFromBackpackAndStash(cost.first) >= cost.second + kept;
  });
  return carried < enough && canSpare ? ToCraftingOf(*kind) : Waypoint();
}

int RoomForWater() {
  return PlayerFacts().GetStorageCapacity(CategoryRoles().WaterCurrency());
}

int MissingForAJourney() {
  // A journey takes an eighth of what he can store, in whole numbers. With room for 100 that is
  // 12, so with 5 in store 7 are missing; zero or less means that he has enough.
  return RoomForWater() / 8 - Profile().Resources.GetCurrencyAmountBySubCategory(CategoryRoles().WaterCurrency());
}

// Without water nobody gets far, so for a journey the well may have to fill first.
std::optional<Waypoint> ToFillSkins(bool isForJourney) {
  const Building well = Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Well());
  if (!well || !well->Revealed() || !Profile().Map.IsInHomebase) return std::nullopt;
  const Waypoint wait = isForJourney && IsShortOfWater() ? ToAwait(well, MissingForAJourney()) : Waypoint();
  // The end is read only for a wait, and one that is over no longer holds him up: he goes on to
  // collect as usual.
  if (wait.IsAWait() && wait.Until->End > ServerClock::GetServerTime()) return wait;
  const int amount = Profile().Resources.GetCurrencyAmountBySubCategory(CategoryRoles().WaterCurrency());
  // With room for 100 he is sent to the well at 49, but not at 50.
  const Waypoint toWell = amount < RoomForWater() / 2 ? ToCollectFrom(well) : Waypoint();
  // An empty way has to become no value here, or PreparedFor would take it as the answer and lose
  // the outing.
  return toWell ? std::optional(toWell) : std::nullopt;
}

}  // namespace

std::pair<int, Rarity> WorthOf(const std::shared_ptr<UsableItemInstance>& item) {
  // Pairs compare by level first and by rarity only between equal levels, so a plain item of level
  // 3 beats the rarest of level 2. Nothing and broken things rate lowest, so that worn-out gear
  // gives way.
  return item && !item->IsBroken() ? std::pair(item->Level(), item->Rarity()) : std::pair(0, Rarity::None);
}

bool IsBetterThanWorn(const Item& item) {
  const bool isWorn = item->ItemType() == EItemType::Weapon || item->ItemType() == EItemType::Gear;
  // Strictly better: with equals he would be told to swap them back and forth. The item must not
  // be null, as its type is read first.
  return isWorn && WorthOf(item) > WorthOf(WornInsteadOf(*item));
}

bool IsShortOfWater() {
  return MissingForAJourney() > 0;
}

// In the first hour nothing is lost.
bool IsAboutToFall() {
  constexpr float tooHurt = 0.25f;  // of his health
  // One bandage in store is enough to let him stay, however low his health.
  return Profile().Quests.IsFTUECompleted && Profile().Outing.PlayerHealthPercent < tooHurt &&
         Profile().Resources.GetQuantityBySubCategory(CategoryRoles().HealthPack()) == 0;
}

static auto CountSoundWeapons() {
  // A weapon that can't break doesn't count, so whoever holds nothing else is taken for unarmed.
  const auto isSound = [](const auto& weapon) { return weapon->IsBreakable() && !weapon->IsBroken(); };
  return std::ranges::count_if(Profile().Inventories.GetPlayerEquippedInventoryWeapons()->GetAllItems(), isSound);
}

bool IsArmed() {
  return CountSoundWeapons() > 0;
}

bool HasASpareWeapon() {
  return CountSoundWeapons() > 1;
}

// No value means either that nothing is needed or that nothing can be done now; callers tell the
// two apart with IsArmed. What he owns comes first, then a reward that is waiting, then the smith,
// and a new weapon last.
std::optional<Waypoint> ToRearm() {
  if (const Waypoint toHisOwn = ToWearTheBest().Or(ToWhatIsHis())) return toHisOwn;
  if (IsArmed()) return std::nullopt;
  if (const QuestInstance* spares = OwnQuest(questOfSpares); spares && spares->IsReadyToClaim()) {
    return ToClaim(*spares);
  }
  const auto toSmithy = ToMendWeapon();
  return toSmithy ? toSmithy : ToMakeWeapon();
}

// While it can still be used. Nobody leaves his only weapon with the smith.
Waypoint ToMendWhatIsWorn(float most) {
  for (CategoryData* kind : {CategoryRoles().Weapon(), CategoryRoles().Gear()}) {
    const Smithy smithy = SmithyFor(kind);
    if (!smithy) continue;
    // Finished work is fetched before anything else is brought, and before the test for a busy
    // smith could pass over it.
    if (!smithy->Queue()->GetAllCompletedItems().empty()) return ToCollectFrom(smithy);
    // Goes on to the clothes instead of giving up, as they may have a smith of their own.
    if (IsAtWork(smithy) || (kind == CategoryRoles().Weapon() && !HasASpareWeapon())) continue;
    const Item item = WornItem(*smithy, kind, most);
    // WornItem looks through the backpack too. Since worn things stand first there, one from the
    // backpack means that none he wears needs this smith.
    if (!item || !item->IsEquipped()) continue;
    return ToSmithingOf(*item, smithy, "RepairButton").Because(LocalizationManager::Localize("UI_Txt_Bubble_Worn"));
  }
  return {};
}

// He has two weapons, all that he owns is whole, and the quick button holds a bandage.
Waypoint ToGetReadyForBoss() {
  constexpr float halfWorn = 0.5f;
  if (IsInLevel()) return {};
  // If no second weapon can be made now, he gets ready without it.
  if (const auto toSecond = HasASpareWeapon() ? std::nullopt : ToMakeWeapon()) return *toSecond;
  if (const Waypoint toSmithy = ToMendWhatIsWorn(halfWorn)) return toSmithy;
  // ToMendWhatIsWorn passes over a smith at work, so that is asked here: he shouldn't meet the
  // boss while his things are still being mended.
  for (CategoryData* kind : {CategoryRoles().Weapon(), CategoryRoles().Gear()}) {
    const Smithy smithy = SmithyFor(kind);
    if (smithy && IsAtWork(smithy)) return Home().Or(ToCollectFrom(smithy));
  }
  const auto isBandage = [](const auto& item) { return item->SubCategory() == CategoryRoles().HealthPack(); };
  if (std::ranges::any_of(Profile().Equipment.GetEquippedConsumable(), isBandage)) return {};
  const auto carried = Profile().Inventories.GetBackpackConsumbles()->GetAllItems();
  const auto bandage = std::ranges::find_if(carried, isBandage);
  // Without a bandage to put on the button, the way is empty and the fight may begin.
  if (bandage == carried.end()) return {};
  return ToPutOn(*bandage).Because(LocalizationManager::Localize("UI_Txt_Bubble_BandageAtHand"));
}

ResourceList PriceOfArms() {
  const bool hasWorkbench = PlayerQueries::GetCraftWeaponAvailableBuilding() != nullptr;
  // Unlike in ToMakeWeapon, the test lets through weapons he can't pay for yet, because it is
  // their price that is wanted.
  const WeaponData* simplest = hasWorkbench ? FirstWeaponToMake([](const WeaponData&) { return true; }) : nullptr;
  return simplest ? simplest->Recipe() : ResourceList();
}

Waypoint PreparedFor(const Waypoint& outing, bool isJourney) {
  if (IsInLevel()) return outing;
  // Arms come first, then health, bandages and water, and the outing itself only when none of them
  // gives an answer. The arguments are evaluated before the choice is made, so all these methods
  // run on each call and should do nothing but look.
  return ToRearm().value_or(ToRest().Or(ToMakeBandages()).Or(ToFillSkins(isJourney).value_or(outing)));
}

}  // namespace Game::Ways
