/*
 * Keeps amounts of resources and tells listeners when they change. Changes go through SetQuantity,
 * which refuses a null resource, and the adding and removing methods raise their event only
 * afterwards, so a listener already finds the new total in the list. Parsing sets amounts
 * silently. The player's purse adds a limit by storage capacity on top.
 */
#include "game/data/values/resource_list.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/base/text.h"
#include "engine/json/json.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/kinds/resource_instance.h"

namespace Game {

ResourceList::ResourceList(std::string_view cell) {
  ResourceList::ParseKeyValueList(Engine::Split(cell, ','));
}

// A resource that is named twice keeps its last amount: "Wood:5,Wood:2" gives 2. When an amount
// throws, the entries before it have already been set.
void ResourceList::ParseKeyValueList(std::span<const std::string_view> entries) {
  for (const std::string_view entry : entries) {
    const std::vector<std::string_view> parts = Engine::Split(entry, ':');
    if (parts.size() != 2) continue;
    ResourceData* resource = MetaData().Resources.GetResource(std::string(parts[0]));
    if (!resource) continue;
    const std::optional<int> quantity = Engine::Parse<int>(parts[1]);
    if (!quantity) throw Engine::JsonError(Engine::Format("\"{0}\" is no whole number", parts[1]));
    SetQuantity(resource, *quantity);
  }
}

void ResourceList::SetQuantity(ResourceData* resource, int quantity) {
  if (!resource) throw std::invalid_argument("There is no such resource to be counted");
  entries_.Set(resource, quantity);
}

void ResourceList::AddResources(const ResourceList& other) {
  const Entries added = other.entries_;  // a list may be added to itself
  for (const auto& [resource, quantity] : added) AddResource(resource, quantity);
}

bool ResourceList::AddResource(ResourceData* resource, int quantity) {
  const int total = Engine::ToInteger(static_cast<double>(Quantity(resource)) + quantity);
  SetQuantity(resource, total);
  onResourcesAdded.Raise(resource, quantity, total);
  return true;
}

// Removing 5 from 3 leaves 0, yet the event reports the 5 that were asked for.
bool ResourceList::RemoveResource(ResourceData* resource, int quantity) {
  const int* present = entries_.Find(resource);
  if (!present) return false;
  const int total = std::max(0, Engine::ToInteger(static_cast<double>(*present) - quantity));
  SetQuantity(resource, total);
  onResourcesRemoved.Raise(resource, quantity, total);
  return true;
}

// Null when the stack's data is no resource. Adding such a stack throws, while removing it answers
// false, since null never has an entry.
static ResourceData* DataOf(const ResourceInstance& stack) {
  return dynamic_cast<ResourceData*>(stack.Data());
}

bool ResourceList::AddResource(const ResourceInstance& stack, std::optional<int> quantity) {
  return AddResource(DataOf(stack), quantity.value_or(stack.Quantity()));
}

bool ResourceList::RemoveResource(const ResourceInstance& stack, std::optional<int> quantity) {
  return RemoveResource(DataOf(stack), quantity.value_or(stack.Quantity()));
}

// Turns the reported amount into a change: from 10 to 4 raises onResourcesRemoved with 6 and the
// new total 4. A resource without an entry is added, even with 0.
bool ResourceList::SyncResource(ResourceData* resource, int quantity) {
  const int* present = entries_.Find(resource);
  if (!present) return AddResource(resource, quantity);
  if (*present == quantity) return false;
  const double difference = static_cast<double>(quantity) - *present;
  const int total = std::max(quantity, 0);
  SetQuantity(resource, total);
  (difference > 0 ? onResourcesAdded : onResourcesRemoved)
      .Raise(resource, Engine::ToInteger(std::abs(difference)), total);
  return true;
}

// With equal sizes it is enough to look up the entries of one list in the other. An entry of 0
// differs from no entry.
bool operator==(const ResourceList& a, const ResourceList& b) {
  return a.size() == b.size() && std::ranges::all_of(a, [&](const auto& entry) {
           const int* other = b.entries_.Find(entry.first);
           return other && *other == entry.second;
         });
}

// With room for 100 and 90 in stock, adding 25 sets added to 10 and returns 15. Full storage
// returns the whole quantity and raises no event. The resource must not be null.
int CurrencyList::AddResource(ResourceData* resource, int quantity, int& added) {
  added = 0;
  // A stock below 0 counts as 0, so that it doesn't make the room larger than the capacity.
  const int room = PlayerFacts().GetStorageCapacity(resource->SubCategory()) - std::max(Quantity(resource), 0);
  if (room < 1) return quantity;
  added = std::min(room, quantity);
  AddResource(resource, added);
  return quantity - added;
}

}  // namespace Game
