#pragma once

#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/quests/tasks/redirection_action_task_objective.h"

namespace Game {

class IBaseItemData;
class UsableItemData;

// Which items or buildings count. Each identifier that is set must match exactly.
struct ItemFilter {
  std::string CategoryID, SubCategoryID, ID;

  bool IsEmpty() const { return CategoryID.empty() && SubCategoryID.empty() && ID.empty(); }
  bool Matches(const IBaseItemData* item) const;  // a record or a stack; none never does
  std::vector<std::string> Keywords() const { return {CategoryID, SubCategoryID, ID}; }

  ItemFilter Unless(bool any) const { return any ? ItemFilter() : *this; }
  ItemFilter Widest() const;  // only one of the identifiers that are set: the first, or the last
  ItemFilter Narrowest() const;
};

// An objective that asks for so many of some item.
class ItemObjective : public RedirectionActionTaskObjective {
 public:
  Engine::GraphParameter<std::string> ItemCategoryID, ItemSubCategoryID, ItemID;
  Engine::GraphParameter<int> QuantityRequired = 1;

  static void Describe(Engine::ClassDescription<ItemObjective>& about);

 protected:
  ItemFilter Wanted() const { return {ItemCategoryID.Get(), ItemSubCategoryID.Get(), ItemID.Get()}; }
  void WriteItemObjective(ObjectiveInstanceData& record, EObjectiveType type) const;  // the three are its keywords
  void CountIfWanted(const IBaseItemData* item, int quantity = 1);
  int GetQuantityOwned() const;
  void GrantWanted() const;  // for a skip
};

// One that hears what becomes of the player's items.
class InventoryObjective : public ItemObjective, public Event::IPlayerInventoryEventHandler {
 public:
  static void Describe(Engine::ClassDescription<InventoryObjective>& about);

 protected:
  void Listen() override { ListenTo<Event::PlayerInventoryEventDispatcher>(*this); }
};

UsableItemData* AnyRecordOf(const ItemFilter& wanted);  // by its identifier, or by both categories; else none
void GrantItems(UsableItemData* item, int quantity);    // into the backpack, then the stash; the item may be none

}  // namespace Game
