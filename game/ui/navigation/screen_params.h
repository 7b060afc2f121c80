// What the screens are opened with that redirections, the hub and the shared popups lead to.
#pragma once

#include <functional>

#include "game/core/owned_things.h"
#include "game/data/enumerations/shop_type.h"
#include "game/data/enumerations/tabs_type.h"
#include "game/data/records/quests/dialog_data.h"
#include "game/data/table.h"
#include "game/data/values/loot_list.h"
#include "game/data/values/resource_list.h"
#include "game/ui/menus/menu_argument.h"
#include "game/ui/popups/generic_popup_data.h"

namespace Game {

class FakePlayerData;

struct BuildingPushParam : PushParam {
  Building buildingInstance = {};
};
struct RepairMenuPushParam : BuildingPushParam {};
struct TransformMenuPushParam : BuildingPushParam {};
struct UpgradeItemMenuPushParam : BuildingPushParam {};
struct WeaponCraftingMenuPushParam : BuildingPushParam {};
struct RodivMenuPushParam : PushParam {
  Building BuildingInstance = {};
};

struct UpgradeMenuPushParam : BuildingPushParam {
  Engine::Ref<Engine::Component> buildingUI = {};  // the building's panel on the HUD
};

struct BuildingInfoParams : GenericPopupData {
  Building BuildingInstance = {};
};

struct JournalMenuPushParam : PushParam {
  std::string questID = {};
};

struct ShopMenuPushParam {
  TabsType TabsTypeRedirection = TabsType::ShopTab2;
  ShopType TabsShopTypeRedirection = ShopType::Default;  // any other chooses the first tab of that kind instead
};

struct DialogMenuPushParams {
  const Table<DialogLineData>* dialogLines = nullptr;
  std::function<void()> callBackOnSuccess = {};
};

struct BuyMissingResourcesPushParam {
  ResourceList resourcesCost = {};               // all of it, not only what is missing
  std::function<void()> CallBackOnSuccess = {};  // tries again what has failed
};

// A simulated player asks to join the party.
struct BattleJoinPushParam {
  std::function<void(bool accepts)> Callback = {};
  FakePlayerData* Player = nullptr;
};

struct ResultPopupPushParam {
  bool IsDead = false;
  bool InBase = false;
  Game::Items Items = {};  // that were lost
};

struct BaseDefenseResultPopupPushParam {
  bool BattleWon = false;
  bool HasLeft = false;         // before it was over
  bool FriendsFightOn = false;  // though he has fallen
  Game::Items Items = {};       // that were lost
};

}  // namespace Game
