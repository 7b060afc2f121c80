#pragma once

#include "engine/base/ordered_map.h"

namespace Game {

class ILootableItem;

// Amounts of items that were drawn, granted or dropped. Callers that must not change a list get a const one.
class LootList {
 public:
  using Entries = Engine::OrderedMap<ILootableItem*, int>;

  bool empty() const { return entries_.empty(); }
  size_t size() const { return entries_.size(); }
  Entries::const_iterator begin() const { return entries_.begin(); }
  Entries::const_iterator end() const { return entries_.end(); }
  int Quantity(ILootableItem* item) const { return entries_.ValueOr(item, 0); }

  void AddItem(ILootableItem* item, int quantity);
  void AddItems(const LootList& other);
  void SubstractItem(ILootableItem* item, int quantity) { AddItem(item, -quantity); }  // may go below 0

 private:
  Entries entries_;
};

}  // namespace Game
