#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/handle.h"
#include "game/core/owned_things.h"
#include "game/data/records/shops/gacha_data.h"

namespace Game {

class MenuItemData;

// What the rewards popup shows. The texts are translated.
struct RewardsLootParam {
  Game::LootList resourcesList = {};
  std::vector<GachaRewardData> gachaRewardDatas = {};  // of the boxes that were opened among them
  // Or the contents of one box, of which the texts tell
  Game::LootList LootList = {};
  std::string Title = {};
  std::string Description = {};
  bool NoDescription = false;
  Items UsableItemInstanceList = {};
  std::vector<MenuItemData*> NewFeatureList = {};

  std::string LootMessage = {};
  bool ShowTargetInventoryMessage = false;  // in its place: where the items went
  bool AddedToBackpackStashSuccess = true;  // else to the inbox
  bool ShowVfx = true;
  std::function<void()> CallBack = {};  // when the popup has closed

  // Carried along for other popups
  std::vector<std::string> UsableItemID = {};
  Engine::OrderedMap<std::string, int> UsableItemList = {};
  Game::Quest Quest = {};
  std::function<void()> ActionButtonCallBackClick = {};
};

// How the screens show what was drawn.
class IRewardPopups : public virtual Engine::Referable {
 public:
  virtual void ShowRewards(const RewardsLootParam& /*rewards*/) {}
  virtual void ShowGachaReward(const GachaRewardData& /*reward*/) {}  // of a box that may be unknown here
  virtual void ShowFailure(const std::string& /*title*/, const std::string& /*text*/) {}
  virtual void ShowServerWait() {}  // nothing can be touched until it is hidden
  virtual void HideServerWait() {}
};

// Those of the UI. Without one, nothing is shown.
IRewardPopups& RewardPopups();

}  // namespace Game
