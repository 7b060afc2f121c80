#pragma once

#include <memory>
#include <string>

#include "engine/base/handle.h"
#include "game/core/localization/localization_manager.h"
#include "game/items/gacha/reward_popups.h"

namespace Engine {
struct Sprite;
}

// What the popups of offers and boxes are opened with.
namespace Game {

class GachaGroup;
class ShopMenu;
class StoreData;

struct ShopBundleInfoPopupPushParam {
  Engine::Ref<ShopMenu> parentMenu = {};
  std::shared_ptr<StoreData> shopItemData = {};
};

// The reveal shows the sprite if there is one, else the offer, else the box.
struct ConfirmPurchaseData {
  std::string OverrideImage = {};  // in place of the box's own picture
  std::shared_ptr<Game::GachaGroup> GachaGroup = {};
  std::shared_ptr<Engine::Sprite> ImageContent = {};
  std::shared_ptr<StoreData> ShopItemData = {};
  std::string ButtonLabel = LocalizationManager::Localize("UI_Store_Buy");
  int ButtonCost = 0;
  RewardsLootParam LootData = {};  // follows the reveal; its callback decides what closes
};

struct GachaInfoPopupPushParam {
  std::shared_ptr<GachaGroup> gachaGroup = {};
  std::string Image = {};
};

struct DropRatePopupPushParam {
  std::shared_ptr<Game::StoreData> StoreData = {};
};

}  // namespace Game
