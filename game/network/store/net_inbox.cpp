/*
 * Lists the messages of the inbox, works out what gifts they hold and moves those gifts into the
 * profile's stock. The messages and the items that wait for room live in the profile; only the
 * filtered lists are kept here. A container is just an identifier until the catalogue is loaded,
 * so claiming one needs NetCatalog first. Claiming removes the message, opens bundles and boxes,
 * delivers the items and then has NetInventory consume the container on the backend.
 */
#include "game/network/store/net_inbox.h"

#include <algorithm>

#include "game/data/enumerations/inventory_type.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/currency_items.h"
#include "game/items/gacha/gacha.h"
#include "game/items/kinds/bundle_instance.h"
#include "game/network/players/net_records.h"
#include "game/network/store/currency_codes.h"
#include "game/network/store/net_catalog.h"
#include "game/network/store/net_inventory.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/inbox_message_instance.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

using Gifts = Items;

static void AddGift(Gifts& gifts, UsableItemData* data, int quantity) {
  if (data) std::ranges::copy(CreateItems(data, quantity), std::back_inserter(gifts));
}

static void AddDrawnGifts(Gifts& gifts, const std::string& gachaId) {
  const std::optional<GachaRewardData> drawn = Gacha::DrawFromGacha(gachaId);
  if (!drawn) return;
  for (const auto& [item, quantity] : drawn->LootList) AddGift(gifts, dynamic_cast<UsableItemData*>(item), quantity);
}

// Opens one level: what comes out of a bundle or a box is passed on as it is. A stack of 3 boxes
// is drawn 3 times, and a quantity of 0 still counts as one box.
static Gifts OpenBundlesAndBoxes(const Gifts& gifts) {
  Gifts opened;
  for (const Item& gift : gifts) {
    if (const auto* bundle = dynamic_cast<const BundleInstance*>(gift.get())) {
      opened.insert(opened.end(), bundle->BundledItems.begin(), bundle->BundledItems.end());
    } else if (Gacha::IsGacha(gift->ID())) {
      for (int box = 0; box < std::max(1, gift->Quantity()); ++box) AddDrawnGifts(opened, gift->ID());
    } else {
      opened.push_back(gift);
    }
  }
  return opened;
}

static bool IsOfType(const InboxMessageInstance& message, InboxMessageType type) {
  return type == InboxMessageType::All || message.IsReward == (type == InboxMessageType::Reward);
}

// LoadInventory only starts or schedules a fetch, so new messages show up in a later call. A
// filtered list is a member that the next call for the same type overwrites, so the reference
// shouldn't be kept.
const NetInbox::InboxMessages& NetInbox::GetInboxMessages(InboxMessageType type) {
  inventory_.LoadInventory();
  if (type == InboxMessageType::All) return Profile().Inbox.InboxServerMessages;
  InboxMessages& messages = type == InboxMessageType::Reward ? rewardMessages_ : plainMessages_;
  messages = Profile().Inbox.InboxServerMessages;
  std::erase_if(messages, [&](const auto& message) { return !IsOfType(*message, type); });
  return messages;
}

// A container may have been withdrawn from the catalogue.
ptrdiff_t NetInbox::CountWaiting(InboxMessageType type) const {
  // As long as the catalogue isn't loaded, a container counts as a gift, because nobody can tell
  // yet whether it was withdrawn.
  const auto hasGift = [this](const InboxMessageInstance& message) {
    if (message.ContainerItemId.empty()) return !message.GiftItem.empty();
    return !catalog_.IsCatalogLoaded() || catalog_.CatalogItems().Contains(message.ContainerItemId);
  };
  return std::ranges::count_if(Profile().Inbox.InboxServerMessages, [&](const auto& message) {
    return IsOfType(*message, type) && (!message->IsRead || hasGift(*message));
  });
}

Gifts& NetInbox::GetInboxItemsMessages() const {
  return Profile().Inbox.InboxInventoryMessages;
}

// Gifts that the message carries itself win over its container. For a container, equal identifiers
// are counted first: "a", "a", "b" gives 2 of a and 1 of b, so each item is created once with its
// full count.
Gifts NetInbox::GetInboxMessageGifts(const InboxMessageInstance& message) const {
  if (!message.GiftItem.empty()) return message.GiftItem;
  const Backend::CatalogItem* entry = catalog_.CatalogItems().Find(message.ContainerItemId);
  if (!entry || !entry->Container || entry->Container->ItemIds.empty()) return {};

  Engine::OrderedMap<std::string, int> counts;
  for (const std::string& itemId : entry->Container->ItemIds) ++counts[itemId];
  for (const auto& [code, amount] : entry->Container->Currencies) {
    // Currencies are counted under the identifier of their resource, so they add up with the same
    // resource among the items. Codes without a resource are skipped.
    if (const ResourceData* currency = ResourceOfCurrency(code)) counts[currency->ID()] += amount;
  }
  Gifts gifts;
  for (const auto& [itemId, count] : counts) AddGift(gifts, MetaData().GetItemByID(itemId), count);
  return gifts;
}

NetInbox::InboxClaim NetInbox::AddInboxItemToStash(std::shared_ptr<InboxMessageInstance> message) {
  const bool isContainer = !message->ContainerItemId.empty();
  // This has to come before the erase, or the message would be gone while its contents are still
  // unknown.
  if (isContainer && !catalog_.IsCatalogLoaded()) return {};
  PlayerProfileComponent& profile = Profile();
  if (std::erase(profile.Inbox.InboxServerMessages, message) == 0) return {};  // it was claimed before

  const Gifts items = OpenBundlesAndBoxes(GetInboxMessageGifts(*message));
  const bool isAdded = profile.Stock.Deliver(items);
  profile.Inventories.TellGain(items);
  profile.MarkProfileAsChanged(NetRecords::maxSaveInterval);
  // Comes last because ConsumeItem saves the profile: that save then holds the delivered gifts and
  // no longer the message.
  if (isContainer && !message->Id.empty()) inventory_.ConsumeItem(message->Id);
  return {isAdded, items};
}

bool NetInbox::AddInventoryInboxItemToStash(Item item) {
  PlayerProfileComponent& profile = Profile();
  const bool fitsBackpack = IsCurrency(*item) || !profile.Inventories.IsBackpackFull(*item);
  if (!fitsBackpack && profile.Inventories.IsStashFull(*item)) return false;
  Items& waiting = profile.Inbox.InboxInventoryMessages;
  // Noted before the erase, so that whatever doesn't fit can return to the same place in the list.
  const ptrdiff_t place = std::ranges::find(waiting, item) - waiting.begin();
  if (place == std::ssize(waiting)) return false;  // it was collected before
  waiting.erase(waiting.begin() + place);

  int collected = item->Quantity();
  const Items left = profile.Stock.TryAddItem(fitsBackpack ? InventoryType::backpack : InventoryType::stash, item);
  // With 10 offered and 4 left over, collected ends at 6 and the call succeeds; with all 10 left
  // over it is 0 and the call reports false.
  for (const Item& rest : left) collected -= rest->Quantity();
  // Whoever has heard of the gain may have shortened the list.
  waiting.insert(waiting.begin() + std::min(place, std::ssize(waiting)), left.begin(), left.end());
  profile.MarkProfileAsChanged(NetRecords::maxSaveInterval);
  return collected > 0;  // the stores of a currency may be full
}

}  // namespace Game
