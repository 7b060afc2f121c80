// Whether the player can pay, and what is missing. Screens ask this for every row that they show.
#include <algorithm>

#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/resource_tables.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/stock/player_resources.h"

namespace Game {

using MissingAmount = int (PlayerResources::*)(ResourceData*, int) const;

// A cost of 10 against 4 held lacks 6, and against 12 held lacks 0. A null resource lacks nothing,
// whatever it costs. The difference is taken in double because an int subtraction could overflow
// if the held amount were negative.
static int Shortfall(const ResourceData* resource, int cost, int held) {
  return resource && cost > held ? Engine::ToInteger(static_cast<double>(cost) - held) : 0;
}

// The member pointer chooses where to count: everywhere, in the backpack or in the stash. The
// check stops at the first cost that isn't covered, and an empty list lacks nothing.
static bool LacksNothing(const PlayerResources& resources, MissingAmount missing, const ResourceList& costs) {
  return std::ranges::all_of(costs,
                             [&](const auto& cost) { return (resources.*missing)(cost.first, cost.second) == 0; });
}

static ResourceList WhatIsLacking(const PlayerResources& resources, MissingAmount missing, const ResourceList& costs) {
  ResourceList lacking;
  for (const auto& [resource, cost] : costs) {
    // Only a shortfall is entered, so an empty result means that everything is covered. Costs of
    // 10 and 5 against 4 and 9 held give a single entry of 6.
    if (const int amount = (resources.*missing)(resource, cost)) lacking.SetQuantity(resource, amount);
  }
  return lacking;
}

// The held amount is fetched before Shortfall tests for null, so a null resource reaches the
// quantity getter too.
int PlayerResources::GetAmountOfMissingResource(ResourceData* resource, int cost) const {
  return Shortfall(resource, cost, GetResourceQuantityFromBackpackAndStash(resource));
}
// With costs ignored this can say yes while GetAmountOfMissingResource still reports a shortfall.
// Callers that use both must not take the one for the negation of the other.
bool PlayerResources::HasEnoughResource(ResourceData* resource, int cost) const {
  return AreCostsIgnored() || GetAmountOfMissingResource(resource, cost) == 0;
}
bool PlayerResources::HasEnoughResources(const ResourceList& costs) const {
  // The flag is asked here again because LacksNothing calls the amount method directly and doesn't
  // pass through HasEnoughResource.
  return AreCostsIgnored() || LacksNothing(*this, &PlayerResources::GetAmountOfMissingResource, costs);
}
ResourceList PlayerResources::GetMissingResources(const ResourceList& costs) const {
  return WhatIsLacking(*this, &PlayerResources::GetAmountOfMissingResource, costs);
}

// A currency is measured against the whole purse here and in the stash variant alike, so both give
// the same answer for it.
int PlayerResources::GetBackpackAmountOfMissingResource(ResourceData* resource, int cost) const {
  return Shortfall(resource, cost, GetBackpackResourceQuantity(resource));
}
bool PlayerResources::HasBackpackEnoughResource(ResourceData* resource, int cost) const {
  return GetBackpackAmountOfMissingResource(resource, cost) == 0;
}
bool PlayerResources::HasBackpackEnoughResources(const ResourceList& costs) const {
  return LacksNothing(*this, &PlayerResources::GetBackpackAmountOfMissingResource, costs);
}
ResourceList PlayerResources::GetBackpackMissingResources(const ResourceList& costs) const {
  return WhatIsLacking(*this, &PlayerResources::GetBackpackAmountOfMissingResource, costs);
}
ResourceList PlayerResources::GetMissingBackpackResources(const ResourceList& costs) const {
  return GetBackpackMissingResources(costs);
}

// The shortfalls of the two places can't be added up. With a cost of 10 and 6 units in each place,
// both lack 4, yet together they lack nothing.
int PlayerResources::GetStashAmountOfMissingResource(ResourceData* resource, int cost) const {
  return Shortfall(resource, cost, GetStashResourceQuantity(resource));
}
bool PlayerResources::HasStashEnoughResource(ResourceData* resource, int cost) const {
  return GetStashAmountOfMissingResource(resource, cost) == 0;
}
bool PlayerResources::HasStashEnoughResources(const ResourceList& costs) const {
  return LacksNothing(*this, &PlayerResources::GetStashAmountOfMissingResource, costs);
}
ResourceList PlayerResources::GetStashMissingResources(const ResourceList& costs) const {
  return WhatIsLacking(*this, &PlayerResources::GetStashAmountOfMissingResource, costs);
}
ResourceList PlayerResources::GetMissingStashResources(const ResourceList& costs) const {
  return GetStashMissingResources(costs);
}

// Only answers and takes nothing. It goes through HasEnoughResources, so ignored costs succeed
// here as well.
ResponseStatus PlayerResources::ValidateCost(const ResourceList& cost) const {
  return HasEnoughResources(cost) ? ResponseStatus::Success : ResponseStatus::NotEnoughResources;
}

ResponseStatus PlayerResources::ValidateHardCurrency(int price) const {
  return HasEnoughResource(MetaData().Resources.HardCurrency, price) ? ResponseStatus::Success
                                                                     : ResponseStatus::NotEnoughHardCurrency;
}

}  // namespace Game
