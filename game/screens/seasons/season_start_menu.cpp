/*
 * Presents a season before it is started and sends the player's wish to begin it. A push draws the
 * season data at hand and then asks for newer data, which the same handler draws when it comes.
 * The start button just sends the request; the menu closes when the start is reported. An
 * inventory load asks for the season again, so that a pass bought meanwhile takes the offer away.
 */
#include "game/screens/seasons/season_start_menu.h"

#include "game/core/localization/localization_manager.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_seasons.h"
#include "game/network/store/net_inventory.h"
#include "game/screens/seasons/season_rules.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/look/remote_picture.h"
#include "game/ui/menus/menu_stack.h"
#include "game/ui/time/countdowns.h"

namespace Game {

void SeasonStartMenu::RegisterBaseListeners() {
  NetManager* net = FindNet();
  if (!net) return;
  net->Seasons.OnSeasonDataFetched.Subscribe<&SeasonStartMenu::NetManager_OnSeasonFetched>(*this, WhileStacked);
  net->Seasons.OnSeasonStarted.Subscribe<&SeasonStartMenu::NetManager_OnSeasonStarted>(*this, WhileStacked);
  net->Inventory.OnInventoryLoaded.Subscribe(
      *this, WhileStacked, [net] { net->Seasons.FetchSeasonData(/*force=*/false); });  // it may bring the pass
}

void SeasonStartMenu::OnPush(const MenuArgument&) {
  Menu::OnPush({});
  NetManager* net = FindNet();
  if (!net) return;
  NetManager_OnSeasonFetched(net->Seasons.CurrentSeasonData(), net->Seasons.CurrentSeasonPlayerData());
  net->Seasons.FetchSeasonData(/*force=*/false);
}

void SeasonStartMenu::NetManager_OnSeasonFetched(std::shared_ptr<UI::SeasonData> data,
                                                 std::shared_ptr<UI::SeasonPlayerData> playerData) {
  // There may be no season data yet at the push; the parts then stay as they are until the fetch
  // brings it.
  if (!data || !playerData) return;
  SeasonBgImg->Show(data->SeasonStartImgPath, {.IsLocalized = false});
  titleTxt->SetText(LocalizationManager::Localize(data->SeasonTitle));
  descriptionTxt->SetText(LocalizationManager::Localize(data->SeasonDescription));
  RewardSlots.ShowStacks(data->SeasonStartDisplayedRewards.ValueOr("forest", {}), /*slotsForNone=*/3);
  RefreshRemainingTime(*data);
  VipMessageContainer->SetActive(Seasons::IsPassOnSale(*data, *playerData));
}

void SeasonStartMenu::RefreshRemainingTime(const UI::SeasonData& season) const {
  const int seconds = Seasons::SecondsLeft(season);
  // Less than one second left means that the season is over, so the countdown is hidden.
  ShowPart(RemainingTime, seconds >= 1);
  RemainingTime->Setup(seconds, LocalizationManager::Localize("UI_Txt_SeasonEndsIn"));
}

void SeasonStartMenu::startBtn_OnClick() {
  if (NetManager* net = FindNet()) net->Seasons.StartSeason();
}

void SeasonStartMenu::NetManager_OnSeasonStarted() {
  // Another menu may lie on top when the answer comes, and a plain Pop would close that one
  // instead.
  if (Menus().IsTopMenu(MenuName)) Menus().Pop();
}

void SeasonStartMenu::vipBtn_OnClick() {
  Seasons::OpenShopOnPass();
}

}  // namespace Game
