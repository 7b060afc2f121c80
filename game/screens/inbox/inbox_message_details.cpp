/*
 * Shows one inbox message with its gifts and lets the player claim them once. Setup reads the
 * gifts, shows either a box or an item list, and works out whether anything is left to take.
 * givenItemsClaimed_ carries that answer to the button and also turns away a second claim.
 * Claiming opens the rewards popup and then runs the callback that refreshes the list.
 */
#include "game/screens/inbox/inbox_message_details.h"

#include "game/core/localization/localization_manager.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/data/meta_data_manager_component.h"
#include "game/items/gacha/gacha_group.h"
#include "game/items/loot/loot_tables.h"
#include "game/items/usable_item_instance.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_catalog.h"
#include "game/network/store/net_inbox.h"
#include "game/profile/quest_book/inbox_message_instance.h"
#include "game/screens/gacha/reward_tiles.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/items/slots.h"
#include "game/ui/rewards/reward_cells.h"

namespace Game {

void InboxMessageDetails::Setup(std::shared_ptr<InboxMessageInstance> message,
                                std::function<void()> refreshListCallBack) {
  // A null message leaves the one before on display, with its callback.
  if (!message) return;
  message_ = std::move(message);
  refreshListCallBack_ = std::move(refreshListCallBack);
  titleTxt->SetText(LocalizationManager::Localize(message_->Subject));
  ContentTxt->SetText(LocalizationManager::Localize(message_->Message));
  ClaimButton->ButtonLabel->SetText(LocalizationManager::Localize("UI_Btn_collectAttachement"));

  const Gifts gifts = Net().Inbox.GetInboxMessageGifts(*message_);
  // Hidden before ShowContainer runs, because its active state decides below whether gifts are
  // listed. Otherwise a message without a box would inherit that state from the one before.
  GachaContainer->Object().SetActive(false);
  const bool isKnownContainer = message_->IsReward && ShowContainer();
  // A visible box stands in for the list. Passing no gifts still matters then, as it clears the
  // items of the last message.
  populateItemList(GachaContainer->Object().IsActiveSelf() ? Gifts() : gifts);
  AttachementContainer->SetActive(!gifts.empty());
  // A container that the catalogue knows can be claimed even when no gifts were found for it. With
  // neither, nothing is left to take and the claim counts as done.
  givenItemsClaimed_ = gifts.empty() && !isKnownContainer;
  refreshClaimAvailability();
}

// True means that the catalogue has an entry, not that a box is visible: an entry without contents
// gives true as well.
bool InboxMessageDetails::ShowContainer() const {
  const Backend::CatalogItem* entry = Net().Catalog.CatalogItems().Find(message_->ContainerItemId);
  if (!entry) return false;
  if (!entry->Container || entry->Container->ItemIds.empty()) return true;
  // Only the first item id is looked up. The cast gives null if the table isn't a GachaGroup, and
  // then the box stays hidden and the gifts are listed.
  const auto box = std::dynamic_pointer_cast<GachaGroup>(MetaData().Loot.LoadTable(entry->Container->ItemIds.front()));
  GachaContainer->Object().SetActive(box != nullptr);
  GachaContainer->Setup(box);
  return true;
}

void InboxMessageDetails::populateItemList(const Gifts& gifts) const {
  GameObjectExtentions::RemoveChildren(*ItemListContainer);
  for (const auto& gift : gifts) {
    ShowRecord(AddRewardSlot(*AttachementItemPrefab, *ItemListContainer), *gift, gift->Quantity());
  }
}

void InboxMessageDetails::refreshClaimAvailability() const {
  ClaimButton->SetIsEnable(!givenItemsClaimed_);
}

void InboxMessageDetails::ClaimButton_OnClick() {
  // The flag is set before the claim, so a further click returns here. It starts out true, so a
  // click before the first Setup returns too.
  if (std::exchange(givenItemsClaimed_, true)) return;
  const NetInbox::InboxClaim claim = Net().Inbox.AddInboxItemToStash(message_);
  Menus().Push(UIManager::RewardsPopup, RewardsLootParam{.UsableItemInstanceList = claim.Items,
                                                         .ShowTargetInventoryMessage = true,
                                                         .AddedToBackpackStashSuccess = claim.IsAdded,
                                                         .CallBack = refreshListCallBack_});
  refreshClaimAvailability();
  refreshListCallBack_();
}

}  // namespace Game
