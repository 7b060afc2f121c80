#pragma once

#include <map>
#include <vector>

#include "engine/scene/component.h"
#include "game/core/owned_things.h"
#include "game/items/gacha/reward_popups.h"

namespace Engine {
class Template;
}

namespace Game {

class DisplaySlot;
class HomebaseItemData;
class IInventoryItem;
struct NewUnlockedPopupParam;

// A row of cells that pop in one after the other.
class RewardsList final : public Engine::Component {
 public:
  using SharedTemplate = std::shared_ptr<const Engine::Template>;

  Engine::Ref<Engine::GameObject> RewardItemContainer;
  SharedTemplate CellTemplate;                                    // with a DisplaySlot
  std::map<Rarity, SharedTemplate> BgVfxByRarity, FgVfxByRarity;  // for items above common
  bool ShowVfx = true;
  Engine::Event<> AnimComplete;  // the last cell is there; never without cells

  // All of these append.
  void PopulateList(const RewardsLootParam& rewards);
  void PopulateList(const std::vector<std::pair<Item, int>>& items);
  void PopulateList(const std::vector<IInventoryItem*>& items);
  void PopulateList(const NewUnlockedPopupParam& unlocked);
  void AddSlot(const Item& item, int quantity);
  void AddSlot(IInventoryItem& item, int quantity);
  void AddUnlockedSlot(IInventoryItem& item);
  void AddBuildingSlot(HomebaseItemData& building);
  void AddFeatureSlot(MenuItemData& feature);  // a silhouette
  size_t ChildCount() const;

  void HideCells();  // they keep their room, so that nothing moves when they come
  void AnimateList();
  void KillAnimation();
  void GotoFinishedState();  // after KillAnimation: silently, and without AnimComplete

 private:
  void OnDisabled() override { KillAnimation(); }
  DisplaySlot& NewSlot();
  void AddSlots(const LootList& loot);
  void StartRarityEffects(DisplaySlot& slot) const;

  std::vector<Engine::Ref<DisplaySlot>> slotList_;
};

}  // namespace Game
