/*
 * Answers questions about the player's stock, buildings and offers from the profile and keeps
 * nothing between calls. Queries about buildings end in IsBuiltAndShown, reached either with the
 * first facility of a subcategory or through BuiltWorkshop, which goes by inventory type and
 * category. GetResourceTotalQuantity copes with a missing profile; the others need one to exist.
 */
#include "game/ui/hub/player_queries.h"

#include <algorithm>

#include "game/core/dates/date_time_extentions.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/shops/store_data.h"
#include "game/items/inventories/category_inventory.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/profile_part.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/store/player_shop.h"
#include "game/ui/time/string_utilities.h"

namespace Game {

// Null and level 0 fail, level 1 passes once revealed, and level 2 passes even if it was never
// revealed.
static bool IsBuiltAndShown(const Building& building) {
  return building && (building->Level() > 1 || (building->Level() == 1 && building->Revealed()));
}

// The first building with this type and category settles the answer. If it isn't shown yet the
// result is null, and those after it aren't looked at.
static Building BuiltWorkshop(InventoryType type, CategoryData* category) {
  for (const auto& building : Profile().Homebase.Buildings) {
    const HomebaseItemData* data = building->Data();
    // A building in the profile may have no record, and then its type can't be asked for.
    if (!data || data->InventoryType() != type) continue;
    if (std::ranges::count(data->InventoryCategory(), category) > 0) {
      return IsBuiltAndShown(building) ? building : nullptr;
    }
  }
  return nullptr;
}

// Where none stands that only repairs, one that also upgrades does it.
static Building BuiltRepairBuilding(CategoryData* category) {
  // A repair shop that is still at level 1 and unrevealed comes back as null here, so the second
  // search runs for it as well.
  const auto repairShop = BuiltWorkshop(InventoryType::repair, category);
  return repairShop ? repairShop : BuiltWorkshop(InventoryType::repairUpgradeItem, category);
}

// The time left of a span that began at the stored start. With a start at 10:00 and 1440 minutes,
// 09:00 on the next day leaves 3600 seconds. An offer without a stored start has 0.
static int SecondsLeft(const ProfilePart::ByID<Engine::DateTime>& starts, const StoreData& offer, int minutes,
                       Engine::DateTime now) {
  const Engine::DateTime* start = starts.Find(offer.BundleID());
  return start ? DateTimeExtentions::RemainingTimeInSeconds(*start + std::chrono::minutes(minutes), now) : 0;
}

int PlayerQueries::GetResourceTotalQuantity(std::string_view resourceID) {
  const PlayerProfileComponent* profile = FindProfile();
  if (!profile) return 0;
  int total = 0;
  for (const auto& inventory :
       {profile->Inventories.GetStashResources(), profile->Inventories.GetBackpackResources(),
        profile->Inventories.GetStashQuestItems(), profile->Inventories.GetBackpackQuestItems()}) {
    // Each of the four inventories may be absent and then adds nothing to the sum.
    if (inventory) total += inventory->GetQuantityByItemID(resourceID);
  }
  return total;
}

bool PlayerQueries::IsHomebase() {
  return Profile().Map.IsInHomebase;
}

bool PlayerQueries::IsArmoryAvailble() {
  // Null, when no such facility stands, counts as not available.
  return IsBuiltAndShown(Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Armory()));
}

bool PlayerQueries::IsGunsmithAvailble() {
  return IsBuiltAndShown(Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Gunsmith()));
}

bool PlayerQueries::IsToolShedAvailble() {
  // The onboarding is asked about first, so until it is completed the buildings don't matter.
  return !Profile().Quests.IsOnboardingCompleted ||
         IsBuiltAndShown(Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Workbench()));
}

Building PlayerQueries::GetRepairWeaponAvailableBuilding() {
  return BuiltRepairBuilding(CategoryRoles().Weapon());
}

Building PlayerQueries::GetRepairGearAvailableBuilding() {
  return BuiltRepairBuilding(CategoryRoles().Gear());
}

Building PlayerQueries::GetCraftWeaponAvailableBuilding() {
  return BuiltWorkshop(InventoryType::craft, CategoryRoles().Weapon());
}

int PlayerQueries::GetRemainingOfferNotification(const StoreData& shopItemData, Engine::DateTime curTime) {
  // One day, counted from when the player last saw the offer.
  return SecondsLeft(Profile().Shop.LastTimeSawOffer, shopItemData, 24 * 60, curTime);
}

int PlayerQueries::GetRemainingCooldown(const StoreData& shopItemData, Engine::DateTime curTime) {
  return StringUtilities::GetRemainingCooldown(Profile().Shop, curTime, shopItemData);
}

}  // namespace Game
