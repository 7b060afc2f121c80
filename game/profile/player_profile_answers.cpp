// What static data, rewards and the work on items ask about the player: his parts answer.
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

int PlayerProfileComponent::HQLevel() const {
  return Homebase.HQLevel();
}
int PlayerProfileComponent::GetBuildingLevel(CategoryData* subCategory) const {
  return Homebase.GetBuildingLevel(subCategory);
}
int PlayerProfileComponent::GetBuildingCount(CategoryData* subCategory) const {
  return Homebase.GetNbrBuildingOfSubType(subCategory);
}
// The caller gets no share in the building, so the pointer is good only while something else keeps
// the building.
const IOwnedBuilding* PlayerProfileComponent::FindBuilding(CategoryData* subCategory) const {
  return Homebase.GetFirstFacilityOfSubCategory(subCategory).get();
}
int PlayerProfileComponent::GetWeaponUnlockLevel(CategoryData* subCategory) const {
  return Crafting.GetWeaponUnlockLevel(subCategory);
}
int PlayerProfileComponent::GetStorageCapacity(CategoryData* subCategory) const {
  // The base class's answer is called by its qualified name, since a plain call would come back
  // here without end. Its capacity and that of the buildings add up, say 500 and 300 to 800, and
  // stop at the limit of int.
  return Engine::SaturatingAdd(IPlayerFacts::GetStorageCapacity(subCategory),
                               Homebase.CapacityOfBuildings(subCategory));
}
// Nothing but the cheat flag decides this.
bool PlayerProfileComponent::UnlocksAllBuildings() const {
  return Cheats().DebugUnlockAllBuildableBuildings;
}
// Read from the static clock, not through this profile's Clock part.
Engine::DateTime PlayerProfileComponent::GetServerTime() const {
  return ServerClock::GetServerTime();
}

int PlayerProfileComponent::EncounterLevel() const {
  return Outing.EncounterLevel();
}
Items PlayerProfileComponent::TryAddItemIntoBackpackAndStash(const LootList& loot) {
  return Stock.TryAddItemIntoBackpackAndStash(loot);
}

}  // namespace Game
