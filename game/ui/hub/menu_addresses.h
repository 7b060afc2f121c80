#pragma once

#include <span>
#include <string_view>

namespace Game {

// Where the templates of all menus are. Each is "UI/" and the name by which redirections know it.
struct MenuAddresses {
  static constexpr const char* ActionHUD = "UI/ActionHUD";
  static constexpr const char* MetaHud = "UI/MetaHud";
  static constexpr const char* BuildingMenu = "UI/BuildingMenu";
  static constexpr const char* BuildModeMenu = "UI/BuildModeMenu";
  static constexpr const char* CraftingMenu = "UI/CraftingMenu";
  static constexpr const char* WeaponCraftingMenu = "UI/WeaponCraftingMenu";
  static constexpr const char* UpgradeMenu = "UI/UpgradeMenu";
  static constexpr const char* newsMenu = "UI/newsMenu";
  static constexpr const char* ShopMenu = "UI/ShopMenu";
  static constexpr const char* BackpackMenu = "UI/BackpackMenu";
  static constexpr const char* StashMenu = "UI/StashMenu";
  static constexpr const char* MapUnlockMenu = "UI/MapUnlockMenu";
  static constexpr const char* MapExploreMenu = "UI/MapExploreMenu";
  static constexpr const char* JournalMenu = "UI/JournalMenu";
  static constexpr const char* LeaderboardMenu = "UI/LeaderboardMenu";
  static constexpr const char* TransformMenu = "UI/TransformMenu";
  static constexpr const char* DialogMenu = "UI/DialogMenu";
  static constexpr const char* InboxMenu = "UI/InboxMenu";
  static constexpr const char* SocialMenu = "UI/SocialMenu";
  static constexpr const char* TradeMenu = "UI/TradeMenu";
  static constexpr const char* TradeBuyMenu = "UI/TradeBuyMenu";
  static constexpr const char* CharacterNameMenu = "UI/CharacterNameMenu";
  static constexpr const char* RepairMenu = "UI/RepairMenu";
  static constexpr const char* UpgradeItemMenu = "UI/UpgradeItemMenu";
  static constexpr const char* SeasonStartMenu = "UI/SeasonStartMenu";
  static constexpr const char* SeasonProgressMenu = "UI/SeasonProgressMenu";
  static constexpr const char* SeasonFactionPopup = "UI/SeasonFactionPopup";
  static constexpr const char* SeasonEndMenu = "UI/SeasonEndMenu";
  static constexpr const char* EncounterCompletionMenu = "UI/EncounterCompletionMenu";
  static constexpr const char* GenericPopup = "UI/GenericPopup";
  static constexpr const char* ResourcesListPopup = "UI/ResourcesListPopup";
  static constexpr const char* RecycleResourcesPopup = "UI/RecycleResourcesPopup";
  static constexpr const char* RewardsPopup = "UI/RewardsPopup";
  static constexpr const char* ResultScreenPopup = "UI/ResultScreenPopup";
  static constexpr const char* BaseDefenceResultScreenPopup = "UI/BaseDefenceResultScreenPopup";
  static constexpr const char* GachaRewardPopup = "UI/GachaRewardPopup";
  static constexpr const char* GachaInfoPopup = "UI/GachaInfoPopup";
  static constexpr const char* NotEnoughWaterPopup = "UI/NotEnoughWaterPopup";
  static constexpr const char* BattleJoinPopup = "UI/BattleJoinPopup";
  static constexpr const char* ShopBundleInfoPopup = "UI/ShopBundleInfoPopup";
  static constexpr const char* SeasonBundleInfoPopup = "UI/SeasonBundleInfoPopup";
  static constexpr const char* ChapterPopup = "UI/ChapterPopup";
  static constexpr const char* NewUnlockedPopup = "UI/NewUnlockedPopup";
  static constexpr const char* AboutPopup = "UI/AboutPopup";
  static constexpr const char* CreditPopup = "UI/CreditPopup";
  static constexpr const char* BuildingInfoPopup = "UI/BuildingInfoPopup";
  static constexpr const char* RodivMenu = "UI/RodivMenu";
  static constexpr const char* GrimoireBuildingInfoPopup = "UI/GrimoireBuildingInfoPopup";
  static constexpr const char* ScrollingTextPopup = "UI/ScrollingTextPopup";
  static constexpr const char* DropRatePopup = "UI/DropRatePopup";
  static constexpr const char* ConfirmPurchasePopup = "UI/ConfirmPurchasePopup";
  static constexpr const char* ConfirmHCPurchasePopup = "UI/ConfirmHCPurchasePopup";

  static std::span<const char* const> All();
  // Whatever the case of its letters. None for a name that no menu has.
  static const char* AddressOfMenu(std::string_view name);
};

}  // namespace Game
