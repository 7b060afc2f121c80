// What arrives in the player's inventory on the backend.
#include <algorithm>

#include "game/core/json/json_token_extentions.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/bundle_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/tables/item_tables.h"
#include "game/items/gacha/gacha.h"
#include "game/items/kinds/bundle_instance.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_catalog.h"
#include "game/network/store/net_inventory.h"
#include "game/profile/quest_book/inbox_message_instance.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/store/player_shop.h"

namespace Game {

using BackendItems = PlayerShop::BackendItems;

static const Backend::CatalogItem* FindInCatalog(const std::string& itemId) {
  const NetManager* net = FindNet();
  // Null stands both for a missing NetManager and for an item that the catalogue doesn't have;
  // callers treat the two alike.
  return net ? net->Catalog.CatalogItems().Find(itemId) : nullptr;
}

static std::shared_ptr<InboxMessageInstance> MakeMessage(const std::string& id, const Backend::Texts& customData) {
  auto message = std::make_shared<InboxMessageInstance>();
  // HasMessage looks for this ID later, so for a backend item it must be the instance's ID and not
  // the item's.
  message->Id = id;
  message->Subject = customData.ValueOr("Subject", "");
  message->Message = customData.ValueOr("Message", "");
  // A missing or unreadable value counts as false.
  message->IsReward = Engine::Parse<bool>(customData.ValueOr("IsReward", "")).value_or(false);
  return message;
}

// The catalogue has the texts for all such containers, and each one may have its own.
static Backend::Texts TextsOfContainer(const Backend::ItemInstance& item, const Backend::CatalogItem& container) {
  Backend::Texts texts = item.CustomData;
  const Engine::Json usual = Engine::ParseBeginningOfJson(container.CustomData);
  for (const char* key : {"Subject", "Message", "IsReward"}) {
    // The item's own text wins, and the container's only fills the gaps. If the item brings a
    // "Subject" and the container has both "Subject" and "Message", the item's subject goes with
    // the container's message.
    if (!texts.Contains(key)) texts.Set(key, JsonTokenExtentions::SafeGetString(usual, key, ""));
  }
  return texts;
}

static bool IsPlainPartOfBundle(const Backend::ItemInstance& item) {
  // A part that carries a "Message" is not plain, as it has to reach the player through the inbox.
  return !item.BundleParent.empty() && !item.CustomData.Contains("Message");
}

// Works in two rounds. First the parts of bundles are grouped by their parent and granted bundle
// by bundle, then the remaining items are looked at one at a time. What is returned is for the
// caller to consume, so an item must be in it once at most, and a container not at all.
BackendItems PlayerShop::LoadItems(const BackendItems& items) {
  BackendItems handled;
  std::ranges::copy_if(items, std::back_inserter(handled), &IsPlainPartOfBundle);
  ByID<BackendItems> bundles;
  // The groups are made before they are filled, and only for parents with at least one plain part.
  // No group has an empty parent, so items from outside any bundle find none below.
  for (const Backend::ItemInstance& item : handled) bundles.Set(item.BundleParent, {});
  for (const Backend::ItemInstance& item : items) {
    if (BackendItems* bundle = bundles.Find(item.BundleParent)) bundle->push_back(item);
  }
  for (const auto& [parent, bundle] : bundles) HandleStoreBundles(bundle);

  for (const Backend::ItemInstance& item : items) {
    const Backend::CatalogItem* entry = FindInCatalog(item.ItemId);
    // Plain parts are in the list already and would be there twice. An item that the catalogue
    // doesn't know is not reported as handled, so it stays on the backend.
    if (!entry || IsPlainPartOfBundle(item)) continue;
    if (entry->Container) {  // it stays on the backend until the player opens it
      HandleStoreContainer(item.ItemInstanceId, item.ItemId, TextsOfContainer(item, *entry));
      continue;
    }
    // Only a single item with a message goes to the inbox. A bundle's own instance grants nothing
    // here, as its parts did that above, but it joins the list so that its purchase can be booked.
    if (!entry->Bundle && item.CustomData.Contains("Message")) HandleServerSingleItems(item);
    handled.push_back(item);
  }
  // Containers are not in the list and so are not booked.
  BookPurchasesAmong(handled);
  return handled;
}

// The backend's items are consumed after this, the boxes among them too.
void PlayerShop::HandleStoreBundles(const BackendItems& items) {
  const NetManager* net = FindNet();
  if (!net) return;
  // Boxes are opened at once and their contents join the other loot, so that the player gets
  // everything in one popup.
  OpenedLoot opened = Gacha::ExtractGachaFromLootTable(net->Catalog.CreateLootList(items, /*onlyBundle=*/false));
  for (const GachaRewardData& box : opened.GachaRewards) opened.Reward.AddItems(box.LootList);
  HandleStoreBundlePopUp(opened.Reward);
}

static bool HasMessage(const PlayerInbox& inbox, const std::string& id) {
  // Items can come from the backend more than once before they are gone there; this check keeps a
  // second message from being made for the same instance.
  return std::ranges::any_of(inbox.InboxServerMessages, [&](const auto& message) { return message->Id == id; });
}

void PlayerShop::HandleServerSingleItems(const Backend::ItemInstance& item) {
  UsableItemData* data = MetaData().Items.GetBundleItemData(item.ItemId, 1);
  if (!data || HasMessage(inbox_, item.ItemInstanceId)) return;
  const std::shared_ptr<InboxMessageInstance> message = MakeMessage(item.ItemInstanceId, item.CustomData);
  // The gift bears the ID of the backend's instance. If no item can be made, the message is still
  // sent, without a gift.
  if (Item gift = CreateItem(data, item.ItemInstanceId)) message->GiftItem = {gift};
  MarkProfileAsChanged();
  inbox_.AddInboxServerMessages(message);
}

void PlayerShop::HandleStoreContainer(const std::string& instanceId, const std::string& itemId,
                                      const Backend::Texts& texts) {
  const NetManager* net = FindNet();
  // A container stays in the backend's inventory and so passes here at every load. It gets no new
  // message while it waits to be consumed or while its message is in the inbox.
  if ((net && net->Inventory.WaitingToConsume().contains(instanceId)) || HasMessage(inbox_, instanceId)) return;
  const std::shared_ptr<InboxMessageInstance> message = MakeMessage(instanceId, texts);
  message->ContainerItemId = itemId;
  inbox_.AddInboxServerMessages(message);
}

Items PlayerShop::CreateItemList(const BackendItems& bundle) {
  LootList counts;
  for (const Backend::ItemInstance& item : bundle) {
    // Items unknown to the catalogue or to the game's data are skipped; each of the others counts
    // as one.
    UsableItemData* data = FindInCatalog(item.ItemId) ? MetaData().Items.GetBundleItemData(item.ItemId, 1) : nullptr;
    if (data) counts.AddItem(data, 1);
  }
  return CreateItems(counts);
}

static BundleData& MakeBundleRecord(const Backend::CatalogItem& entry) {
  auto made = std::make_unique<BundleData>();
  // Taken before the pointer is moved away. The move hands over ownership but leaves the record
  // where it is, so the reference holds as long as the database keeps the record.
  BundleData& record = *made;
  record.SetID(entry.ItemId);
  record.SetCategory(CategoryRoles().Bundle());
  record.SetName(entry.DisplayName);
  record.SetImage(ResourcePath{entry.ImageUrl});
  FindMetaData()->Database.Keep(std::move(made));
  return record;
}

void PlayerShop::HandleServerBundleItems(const BackendItems& bundle) {
  if (bundle.empty()) return;
  // The first item speaks for the whole bundle: its custom data names the bundle and has the texts
  // of the message.
  const Backend::Texts& customData = bundle.front().CustomData;
  const Backend::CatalogItem* entry = FindInCatalog(customData.ValueOr("BundleID", ""));
  if (!entry) return;
  const auto gift = UsableItemInstance::Make<BundleInstance>(MakeBundleRecord(*entry), 1);
  // The player gets one gift, the bundle, with the items inside it, instead of a message for each
  // item.
  gift->BundledItems = CreateItemList(bundle);
  const std::shared_ptr<InboxMessageInstance> message = MakeMessage("", customData);
  message->GiftItem = {gift};
  MarkProfileAsChanged();
  inbox_.AddInboxServerMessages(message);
}

}  // namespace Game
