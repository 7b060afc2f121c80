#pragma once

#include <functional>
#include <optional>

#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/data/records/shops/gacha_data.h"

namespace Game {

// What the body of a result or reward popup shows. Texts are translated; an empty one leaves that of the template.
struct RewardsPopupContainerParam {
  std::string Title = {};
  std::string Description = {};
  std::string LootMessage = {};
  std::string ButtonLabel = LocalizationManager::Localize("UI_Btn_OK");
  bool CanBeCancelled = false;              // it has a close button
  bool displayNewLabel = false;             // on what the player has never collected
  bool ShowTargetInventoryMessage = false;  // the description says where the items went
  bool AddedToStashSuccess = true;          // else to the inbox
  std::function<void()> ActionButtonCallBackClick = {};

  // What is shown: of the lists that are set, the last.
  std::optional<Game::LootList> LootList = {};
  std::optional<Game::LootList> resultScreenInventoryList = {};
  std::optional<Items> UsableItemInstanceList = {};  // bundles are unpacked

  // Carried along for the popups themselves
  std::vector<std::string> UsableItemID = {};
  Engine::OrderedMap<std::string, int> UsableItemList = {};
};

struct GachaPopupContainerParam : RewardsPopupContainerParam {
  std::vector<GachaRewardData> gachaRewardDatas = {};  // the boxes that follow
};

}  // namespace Game
