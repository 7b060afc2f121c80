#pragma once

#include <string_view>

#include "engine/base/date.h"
#include "game/core/owned_things.h"

namespace Game {

class StoreData;

// What screens ask the hub about the player. A building counts once it has been revealed, or is above its first level.
struct PlayerQueries {
  static int GetResourceTotalQuantity(std::string_view resourceID);  // in backpack and stash, quest items too
  static bool IsHomebase();                                          // Profile().Map.IsInHomebase

  static bool IsArmoryAvailble();
  static bool IsGunsmithAvailble();
  static bool IsToolShedAvailble();  // during the onboarding also without one
  static Building GetRepairWeaponAvailableBuilding();
  static Building GetRepairGearAvailableBuilding();
  static Building GetCraftWeaponAvailableBuilding();

  // In seconds: until an offer is announced again, and until it is free again.
  static int GetRemainingOfferNotification(const StoreData& shopItemData, Engine::DateTime curTime);
  static int GetRemainingCooldown(const StoreData& shopItemData, Engine::DateTime curTime);
};

}  // namespace Game
