// Whether the player can pay, and what is missing. Screens ask this for every row that they show.
#include <algorithm>

#include "game/data/meta_data_manager_component.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/profile_contents.h"

namespace Game {

using MissingAmount = int (ProfileContents::*)(ResourceData*, int) const;

// 30 needed and 12 held gives 18; enough held or a null resource gives 0. The difference is taken
// as a double, since a negative held could push it past the range of int.
static int Shortfall(const ResourceData* resource, int cost, int held) {
  return resource && cost > held ? Engine::ToInteger(static_cast<double>(cost) - held) : 0;
}

// The member pointer chooses what is counted: backpack, stash or both. An empty list of costs
// lacks nothing.
static bool LacksNothing(const ProfileContents& player, MissingAmount missing, const ResourceList& costs) {
  return std::ranges::all_of(costs, [&](const auto& cost) { return (player.*missing)(cost.first, cost.second) == 0; });
}

static ResourceList WhatIsLacking(const ProfileContents& player, MissingAmount missing, const ResourceList& costs) {
  ResourceList lacking;
  for (const auto& [resource, cost] : costs) {
    // Resources that are covered are left out. Costs of wood 30 and stone 5, with 12 and 9 held,
    // give a list with wood 18 alone.
    if (const int amount = (player.*missing)(resource, cost)) lacking.SetQuantity(resource, amount);
  }
  return lacking;
}

int ProfileContents::GetAmountOfMissingResource(ResourceData* resource, int cost) const {
  return Shortfall(resource, cost, GetResourceQuantityFromBackpackAndStash(resource));
}
bool ProfileContents::HasEnoughResource(ResourceData* resource, int cost) const {
  // When costs are ignored, the answer is yes before anything is counted.
  return AreCostsIgnored() || GetAmountOfMissingResource(resource, cost) == 0;
}
bool ProfileContents::HasEnoughResources(const ResourceList& costs) const {
  return AreCostsIgnored() || LacksNothing(*this, &ProfileContents::GetAmountOfMissingResource, costs);
}
ResourceList ProfileContents::GetMissingResources(const ResourceList& costs) const {
  // Doesn't look at whether costs are ignored, so it can list something as missing while
  // HasEnoughResources says yes.
  return WhatIsLacking(*this, &ProfileContents::GetAmountOfMissingResource, costs);
}

int ProfileContents::GetBackpackAmountOfMissingResource(ResourceData* resource, int cost) const {
  return Shortfall(resource, cost, GetBackpackResourceQuantity(resource));
}
bool ProfileContents::HasBackpackEnoughResource(ResourceData* resource, int cost) const {
  // Unlike HasEnoughResource, the tests for the backpack alone and for the stash alone count what
  // is there even when costs are ignored.
  return GetBackpackAmountOfMissingResource(resource, cost) == 0;
}
bool ProfileContents::HasBackpackEnoughResources(const ResourceList& costs) const {
  return LacksNothing(*this, &ProfileContents::GetBackpackAmountOfMissingResource, costs);
}
ResourceList ProfileContents::GetBackpackMissingResources(const ResourceList& costs) const {
  return WhatIsLacking(*this, &ProfileContents::GetBackpackAmountOfMissingResource, costs);
}
ResourceList ProfileContents::GetMissingBackpackResources(const ResourceList& costs) const {
  // A second name for the same answer, so a change to the other method shows here too.
  return GetBackpackMissingResources(costs);
}

int ProfileContents::GetStashAmountOfMissingResource(ResourceData* resource, int cost) const {
  return Shortfall(resource, cost, GetStashResourceQuantity(resource));
}
bool ProfileContents::HasStashEnoughResource(ResourceData* resource, int cost) const {
  // Asks for the missing amount instead of comparing again, so the test and the amount shown can't
  // disagree.
  return GetStashAmountOfMissingResource(resource, cost) == 0;
}
bool ProfileContents::HasStashEnoughResources(const ResourceList& costs) const {
  return LacksNothing(*this, &ProfileContents::GetStashAmountOfMissingResource, costs);
}
ResourceList ProfileContents::GetStashMissingResources(const ResourceList& costs) const {
  return WhatIsLacking(*this, &ProfileContents::GetStashAmountOfMissingResource, costs);
}
ResourceList ProfileContents::GetMissingStashResources(const ResourceList& costs) const {
  return GetStashMissingResources(costs);
}

ResponseStatus ProfileContents::ValidateCost(const ResourceList& cost) const {
  // Goes through HasEnoughResources, so ignored costs give Success here as well.
  return HasEnoughResources(cost) ? ResponseStatus::Success : ResponseStatus::NotEnoughResources;
}

ResponseStatus ProfileContents::ValidateHardCurrency(int price) const {
  // The same test with its own status, so that the caller can tell a lack of hard currency from a
  // lack of other resources.
  return HasEnoughResource(MetaData().HardCurrency, price) ? ResponseStatus::Success
                                                           : ResponseStatus::NotEnoughHardCurrency;
}

}  // namespace Game
