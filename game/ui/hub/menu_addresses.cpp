#include "game/ui/hub/menu_addresses.h"

#include "engine/base/text.h"

namespace Game {

std::span<const char* const> MenuAddresses::All() {
  // clang-format off
  static constexpr const char* all[] = {
      ActionHUD, MetaHud, BuildingMenu, BuildModeMenu, CraftingMenu, WeaponCraftingMenu, UpgradeMenu, newsMenu, ShopMenu,
      BackpackMenu, StashMenu, MapUnlockMenu, MapExploreMenu, JournalMenu, LeaderboardMenu, TransformMenu, DialogMenu, InboxMenu,
      SocialMenu, TradeMenu, TradeBuyMenu, CharacterNameMenu, RepairMenu, UpgradeItemMenu, SeasonStartMenu,
      SeasonProgressMenu, SeasonFactionPopup, SeasonEndMenu, EncounterCompletionMenu, GenericPopup,
      ResourcesListPopup, RecycleResourcesPopup, RewardsPopup, ResultScreenPopup, BaseDefenceResultScreenPopup,
      GachaRewardPopup, GachaInfoPopup, NotEnoughWaterPopup, BattleJoinPopup, ShopBundleInfoPopup,
      SeasonBundleInfoPopup, ChapterPopup, NewUnlockedPopup, AboutPopup, CreditPopup, BuildingInfoPopup, RodivMenu,
      GrimoireBuildingInfoPopup, ScrollingTextPopup, DropRatePopup, ConfirmPurchasePopup, ConfirmHCPurchasePopup};
  // clang-format on
  return all;
}

const char* MenuAddresses::AddressOfMenu(std::string_view name) {
  const std::string wanted = "ui/" + Engine::ToLower(name);
  for (const char* address : All()) {
    if (Engine::ToLower(address) == wanted) return address;
  }
  return nullptr;
}

}  // namespace Game
