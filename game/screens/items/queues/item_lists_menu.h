#pragma once

#include <array>

#include "game/screens/items/queues/queue_menu.h"
#include "game/ui/navigation/screen_params.h"

namespace Game {

class InventoryBase;

// Opens the building's menu on that item, not on the first of its lists.
struct ItemWorkPushParam : BuildingPushParam {
  Item ChosenItem = {};
};

// A queue menu whose building works on the player's weapons, gear or tools. It lists them by where they lie.
class ItemListsMenu : public QueueMenu {
 public:
  struct ItemList {
    Engine::Ref<ListBase> List;  // of RepairListItem
    Engine::Ref<Engine::GameObject> Container;
    Game::Items Items;
  };
  enum Source : size_t { Quest, Character, Backpack, Stash };  // the first holds what a quest wants worked on

  std::array<ItemList, 4> Lists;

  void ApplyRedirectionParam(const MenuArgument& param) override;  // an ItemWorkPushParam

 protected:
  void OnCreated() override;
  virtual void ShowItem(const Item& item) = 0;  // the player has chosen it

  // Those that the building works on, by source.
  Items ItemsOf(Source source, Items (*choose)(const InventoryBase&)) const;
  bool SelectFirstItem();  // false when there is none
  bool showsRecycleButton = false;

 private:
  void FillRow(const ItemList& list, const ListEventData& row) const;
  void SelectRow(const ItemList& list, const ListEventData& row);
};

}  // namespace Game
