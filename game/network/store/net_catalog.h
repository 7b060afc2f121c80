#pragma once

#include <span>

#include "game/data/values/loot_list.h"
#include "game/network/client/net_area.h"

namespace Game {

// Everything that the backend sells or grants, and the stores of the shop that offer it.
class NetCatalog : public NetArea {
 public:
  explicit NetCatalog(NetConnection& connection) : NetArea(connection) {}

  using Catalog = Engine::OrderedMap<std::string, Backend::CatalogItem>;  // by item identifier

  Engine::Event<> OnStoreRefreshed;  // the profile has all stores
  Engine::Event<> OnCatalogUpdated;  // the reward store and what waits in the inventory follow

  bool IsCatalogLoaded() const { return isCatalogLoaded_; }
  const Catalog& CatalogItems() const { return catalogItems_; }  // empty until then

  void RefreshCatalog();     // and all that follows from it
  void LoadCatalog();        // the same, with the catalogue at hand if there is one
  void PostCatalogUpdate();  // the stores, and what others do with the catalogue
  void GetBundlesStore();

  // What the instances are in the game. With onlyBundle, those that came in a bundle count only as its contents.
  LootList CreateLootList(std::span<const Backend::ItemInstance> items, bool onlyBundle) const;
  static LootList OpenBoxes(std::span<const Backend::ItemInstance> items);  // draws each gacha box among them

 private:
  struct StoreInfo {
    std::string StoreId;
    std::vector<Backend::StoreItem> StoreItems;
    std::vector<Backend::CatalogItem> CatalogItems;  // of those that are consumable
  };
  StoreInfo MakeStoreInfo(const std::string& storeId, const std::vector<Backend::StoreItem>& items) const;
  void HandStoresToProfile(const std::vector<StoreInfo>& stores);
  void AddToLoot(LootList& loot, const std::string& itemId, int quantity) const;

  Catalog catalogItems_;
  bool isCatalogLoaded_ = false;
};

}  // namespace Game
