/*
 * Shows rewards in an unfolding popup and calls the callers back once it is popped. Each push sets
 * the texts anew but appends its cells and its callback, so pushes that come while it is open add
 * up. The confirm button and the input blocker just pop, which leaves the callbacks to OnPop.
 */
#include "game/ui/rewards/reward_popup.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/text/text_label.h"
#include "game/core/localization/localization_manager.h"
#include "game/items/currency_items.h"
#include "game/items/usable_item_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/ui/menus/menu_stack.h"
#include "game/ui/rewards/reward_cells.h"
#include "game/ui/rewards/rewards_list.h"

namespace Game {

void RewardPopup::OnCreated() {
  openMenuSnd = SoundUIData::OPEN_POPUP_NEW_REWARD;
  KeepVisibleBelow = true;
  ShowVitals = false;
  ConfirmButton->Clicked.Subscribe<&RewardPopup::OnConfirmButton>(*this);
  OutsideButton->Clicked.Subscribe<&RewardPopup::InputBlockerOnClick>(*this);
}

// An empty list passes all_of, so lists that weren't filled don't matter. A single item that isn't
// currency, in one of these three lists, is enough for the answer false.
static bool IsForPurse(const RewardsLootParam& rewards) {
  const auto isCurrency = [](const auto& loot) { return IsCurrency(*loot.first); };
  return std::ranges::all_of(rewards.resourcesList, isCurrency) && std::ranges::all_of(rewards.LootList, isCurrency) &&
         std::ranges::all_of(rewards.UsableItemInstanceList, [](const auto& item) { return IsCurrency(*item); });
}

void RewardPopup::OnPush(const MenuArgument& param) {
  PlayUISound(openMenuSnd);
  // Stands in for an argument of another type. It is a named local so that the reference below
  // stays valid to the end of the method.
  const RewardsLootParam nothing;
  const RewardsLootParam& rewards = param.As<RewardsLootParam>() ? *param.As<RewardsLootParam>() : nothing;
  Title->SetText(rewards.Title.empty() ? LocalizationManager::Localize("UI_Txt_NewReward") : rewards.Title);
  SubTitle->SetText(rewards.Description);
  SubTitle->Object().SetActive(!rewards.NoDescription && !rewards.Description.empty());
  LootText->SetText(rewards.ShowTargetInventoryMessage
                        ? TargetInventoryMessage(rewards.AddedToBackpackStashSuccess, IsForPurse(rewards))
                        : rewards.LootMessage);
  // Reads the label back, so that one test covers both sources of the text.
  LootText->Object().SetActive(!LootText->Text().empty());
  if (rewards.CallBack) callBacks_.push_back(rewards.CallBack);

  RewardsList->PopulateList(rewards);
  RewardsList->ShowVfx = rewards.ShowVfx;
  // Also stops a running animation and hides the cells of earlier pushes, so that old and new ones
  // come in together after Unfold.
  RewardsList->HideCells();
  Unfold();
}

void RewardPopup::InputBlockerOnClick() {
  Engine::Log::Information("FROM INPUT BLOCKER");
  Menus().Pop();
}

void RewardPopup::OnConfirmButton() {
  Engine::Log::Information("FROM TAP ANYWHERE OR CONFIRM BUTTON");
  Menus().Pop();
}

void RewardPopup::OnPop() {
  Popup::OnPop();
  Engine::Log::Information("I CALL THE CALLBACK");
  // The list is emptied before the first call. A callback may push this popup again, and its new
  // callback then goes into a fresh list instead of the one being walked. The callbacks run in the
  // order of their pushes, once each.
  for (const std::function<void()>& callBack : std::exchange(callBacks_, {})) callBack();
}

}  // namespace Game
