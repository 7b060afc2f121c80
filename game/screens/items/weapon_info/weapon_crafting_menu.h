#pragma once

#include "game/data/records/buildings/research_data.h"
#include "game/data/records/weapons/weapon_item_data.h"
#include "game/screens/items/queues/queue_menu.h"

namespace Game {

class TabsContainer;
class WeaponInfoContainer;

// The screen on which a building makes weapons, and on which they are studied, so that the next ones are better.
class WeaponCraftingMenu final : public QueueMenu {
 public:
  Engine::Ref<TabsContainer> tabs;      // TabsType::Weapon and Research
  Engine::Ref<ListBase> AvailableList;  // of TransformListItem
  Engine::Ref<WeaponInfoContainer> WeaponInfo;

  static void Open();  // for the player's own building; until he has one, he comes to the crafting menu

  void RefreshMenu() override;

 private:
  void OnCreated() override;
  bool Serves(const HomebaseItemInstance& building) const override;
  std::shared_ptr<InventoryQueueTimer> QueueOf(const HomebaseItemInstance& building) const override;
  void RefreshButtonStates() override { ShowChosen(); }
  bool IsStudying() const;
  std::string MarkerNameAt(size_t place) const;
  void FillCard(const ListEventData& row);
  void ShowChosen();

  std::vector<WeaponItemData> weapons_;
  std::vector<ResearchItemData> studies_;
};

}  // namespace Game
