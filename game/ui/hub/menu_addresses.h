#pragma once

#include <span>
#include <string_view>

namespace Game {

// All menus, each by the name by which redirections and markers know it.
// clang-format off
#define GAME_MENUS(Menu) \
  Menu(ActionHUD) Menu(MetaHud) Menu(BuildingMenu) Menu(BuildModeMenu) Menu(CraftingMenu) Menu(WeaponCraftingMenu) \
  Menu(UpgradeMenu) Menu(newsMenu) Menu(ShopMenu) Menu(BackpackMenu) Menu(StashMenu) Menu(MapUnlockMenu) \
  Menu(MapExploreMenu) Menu(JournalMenu) Menu(LeaderboardMenu) Menu(TransformMenu) Menu(DialogMenu) Menu(InboxMenu) \
  Menu(SocialMenu) Menu(TradeMenu) Menu(TradeBuyMenu) Menu(CharacterNameMenu) Menu(RepairMenu) Menu(UpgradeItemMenu) \
  Menu(SeasonStartMenu) Menu(SeasonProgressMenu) Menu(SeasonFactionPopup) Menu(SeasonEndMenu) \
  Menu(EncounterCompletionMenu) Menu(GenericPopup) Menu(ResourcesListPopup) Menu(RecycleResourcesPopup) \
  Menu(RewardsPopup) Menu(ResultScreenPopup) Menu(BaseDefenceResultScreenPopup) Menu(GachaRewardPopup) \
  Menu(GachaInfoPopup) Menu(NotEnoughWaterPopup) Menu(BattleJoinPopup) Menu(ShopBundleInfoPopup) \
  Menu(SeasonBundleInfoPopup) Menu(ChapterPopup) Menu(NewUnlockedPopup) Menu(AboutPopup) Menu(CreditPopup) \
  Menu(BuildingInfoPopup) Menu(RodivMenu) Menu(GrimoireBuildingInfoPopup) Menu(ScrollingTextPopup) \
  Menu(DropRatePopup) Menu(ConfirmPurchasePopup) Menu(ConfirmHCPurchasePopup)
// clang-format on

// Where their templates are: at "UI/" and the name.
struct MenuAddresses {
#define GAME_MENU_ADDRESS(Name) static constexpr const char* Name = "UI/" #Name;
  GAME_MENUS(GAME_MENU_ADDRESS)
#undef GAME_MENU_ADDRESS

  static std::span<const char* const> All();
  // Whatever the case of its letters. None for a name that no menu has.
  static const char* AddressOfMenu(std::string_view name);
};

}  // namespace Game
