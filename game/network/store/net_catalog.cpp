/*
 * Loads the backend's catalogue, then the shop's stores, and hands them to the profile; it also
 * turns granted items into loot. The catalogue has to come first, because both the stores and the
 * loot look their items up in it. Once it is loaded, LoadCatalog asks for the stores alone. A
 * catalogue that fails to load puts the connection in its error state, while a store that fails is
 * just logged.
 */
#include "game/network/store/net_catalog.h"

#include "engine/base/log.h"
#include "game/core/log/slog.h"
#include "game/data/available_items.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/item_data.h"
#include "game/data/records/shops/store_info_data.h"
#include "game/data/tables/item_tables.h"
#include "game/items/gacha/gacha.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/store/player_shop.h"

namespace Game {

void NetCatalog::RefreshCatalog() {
  connection_.Send(
      Backend::GetCatalogItems{},
      [this](const std::vector<Backend::CatalogItem>& items) {
        catalogItems_.Clear();
        for (const Backend::CatalogItem& item : items) catalogItems_.Set(item.ItemId, item);
        isCatalogLoaded_ = true;
        PostCatalogUpdate();
      },
      [this](const Backend::Error& error) {
        Engine::Log::Warning("NetManager: Couldn't load the catalogue: {0}", error.Report());
        connection_.EnterErrorState();
      });
}

void NetCatalog::LoadCatalog() {
  if (!isCatalogLoaded_) return RefreshCatalog();
  PostCatalogUpdate();
}

void NetCatalog::PostCatalogUpdate() {
  GetBundlesStore();
  // This doesn't wait for the stores; OnStoreRefreshed tells when they are in the profile.
  OnCatalogUpdated.Raise();
}

// The shop gets all its stores or none: after a failure the next load tries again.
void NetCatalog::GetBundlesStore() {
  const std::vector<StoreInfoData*> available = GetAvailableStores();
  // The callbacks of one load share this list, which keeps it alive after the return and apart
  // from that of another load.
  const auto stores = std::make_shared<std::vector<StoreInfo>>();
  for (const StoreInfoData* store : available) {
    const auto onAnswer = [this, stores, id = store->ID(), count = available.size()](const auto& items) {
      stores->push_back(MakeStoreInfo(id, items));
      // Answers are counted: of three stores with one failure, two arrive and nothing is handed
      // over. Without available stores there is no request, and so no OnStoreRefreshed.
      if (stores->size() == count) HandStoresToProfile(*stores);
    };
    connection_.Send(Backend::GetStoreItems{store->ID()}, onAnswer,
                     connection_.Logging("Couldn't load the store " + store->ID() + ": "));
  }
}

NetCatalog::StoreInfo NetCatalog::MakeStoreInfo(const std::string& storeId,
                                                const std::vector<Backend::StoreItem>& items) const {
  StoreInfo store{storeId, items, {}};
  for (const Backend::StoreItem& item : items) {
    const Backend::CatalogItem* entry = catalogItems_.Find(item.ItemId);
    // Items that are unknown to the catalogue or not consumable are left out here, though
    // StoreItems still has them.
    if (entry && entry->IsConsumable) store.CatalogItems.push_back(*entry);
  }
  return store;
}

void NetCatalog::HandStoresToProfile(const std::vector<StoreInfo>& stores) {
  for (const StoreInfo& store : stores) {
    Profile().Shop.LoadStore(store.StoreId, store.CatalogItems, catalogItems_, store.StoreItems);
  }
  OnStoreRefreshed.Raise();
}

LootList NetCatalog::CreateLootList(std::span<const Backend::ItemInstance> items, bool onlyBundle) const {
  LootList loot;
  for (const Backend::ItemInstance& item : items) {
    // A bundle's contents are added below from its own list. If the same contents also come as
    // instances with a BundleParent, onlyBundle keeps them from counting twice.
    if (onlyBundle && !item.BundleParent.empty()) continue;
    SLog::Log(LogCat::Store, "Granting item: {0}", item.ItemId);
    for (const std::string& content : item.BundleContents) AddToLoot(loot, content, 1);
    // An item without a count of uses is one piece.
    AddToLoot(loot, item.ItemId, item.RemainingUses.value_or(1));
  }
  return loot;
}

LootList NetCatalog::OpenBoxes(std::span<const Backend::ItemInstance> items) {
  LootList loot;
  for (const Backend::ItemInstance& item : items) {
    if (!Gacha::IsGacha(item.ItemId)) continue;
    // Each use is a draw of its own: a box item with 3 remaining uses is drawn from three times.
    for (int box = 0; box < item.RemainingUses.value_or(1); ++box) {
      if (const auto drawn = Gacha::DrawFromGacha(item.ItemId)) loot.AddItems(drawn->LootList);
    }
  }
  return loot;
}

void NetCatalog::AddToLoot(LootList& loot, const std::string& itemId, int quantity) const {
  // Before the catalogue is loaded, nothing passes this check and the loot stays empty.
  if (!catalogItems_.Contains(itemId)) return;
  const MetaDataManagerComponent& data = MetaData();
  UsableItemData* item = data.GetItemByID(itemId);
  // The catalogue's ids carry no level, so an id that the game's data doesn't know is tried again
  // as level 1. If that fails too, the item is left out.
  if (!item) item = data.GetItemByID(data.Items.GetItemIDAndLevelString(itemId, 1));
  if (item) loot.AddItem(item, quantity);
}

}  // namespace Game
