#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"

namespace Game {

class ResourceData;
class ResourceInstance;

// Amounts of resources: a recipe, a price, a stock. Callers that must not change a list get a const one.
// A resource that runs out keeps its entry with 0.
class ResourceList {
 public:
  using Entries = Engine::OrderedMap<ResourceData*, int>;

  ResourceList() = default;
  explicit ResourceList(std::string_view cell);  // "Wood:5,Stone:3", see ParseKeyValueList
  virtual ~ResourceList() = default;
  ResourceList(const ResourceList&) = default;
  ResourceList& operator=(const ResourceList&) = default;

  bool empty() const { return entries_.empty(); }
  size_t size() const { return entries_.size(); }
  Entries::const_iterator begin() const { return entries_.begin(); }
  Entries::const_iterator end() const { return entries_.end(); }
  bool Contains(ResourceData* resource) const { return entries_.Contains(resource); }
  int Quantity(ResourceData* resource) const { return entries_.ValueOr(resource, 0); }
  // Sets the amount without telling anybody.
  void SetQuantity(ResourceData* resource, int quantity);

  // Entries that aren't "identifier:amount", or whose resource doesn't exist, are skipped; a malformed amount throws.
  virtual void ParseKeyValueList(std::span<const std::string_view> entries);

  virtual void AddResources(const ResourceList& other);
  virtual bool AddResource(ResourceData* resource, int quantity);     // always true; stops at the largest number
  virtual bool RemoveResource(ResourceData* resource, int quantity);  // false when there was no entry; stops at 0
  // As much as the player has in that stack, unless a quantity is given.
  bool AddResource(const ResourceInstance& stack, std::optional<int> quantity = {});
  bool RemoveResource(const ResourceInstance& stack, std::optional<int> quantity = {});
  // Takes over an amount that the backend reports; false when it is the present one.
  bool SyncResource(ResourceData* resource, int quantity);

  // (resource, amount that was asked for, new total)
  Engine::Event<ResourceData*, int, int> onResourcesAdded;
  Engine::Event<ResourceData*, int, int> onResourcesRemoved;

  // The same resources with the same amounts, in any order.
  friend bool operator==(const ResourceList& a, const ResourceList& b);

 private:
  Entries entries_;
};

// The player's purse: a resource list that can respect the storage capacity of the homebase.
class CurrencyList : public ResourceList {
 public:
  using ResourceList::AddResource;
  using ResourceList::ResourceList;

  // Adds what fits into the storage and answers the rest.
  int AddResource(ResourceData* resource, int quantity, int& added);
};

}  // namespace Game
