#pragma once

#include <vector>

#include "game/data/records/buildings/homebase_item_data.h"
#include "game/items/upgradable_instance.h"

namespace Game {

enum class ResponseStatus : int32_t;

// Amounts by the identifiers of their resources.
using ProductionResources = Engine::OrderedMap<std::string, int>;
using ReadOnlyProductionResources = const ProductionResources;

// What a building has produced. Nothing ticks: each amount follows from a timer and the server's clock, so production
// goes on while the game is closed.
class ProductionResourcesInstance final : public CraftableItemInstance<HomebaseItemData> {
 public:
  struct ProductionResource {
    ResourceData* Resource = nullptr;
    int AmountProduced = 0;  // and not collected, as it was last worked out
    // It starts when production would have begun to reach that amount, and lasts until the store is full.
    std::optional<TimerInstance> Timer;
    std::string ResourceID;

    static void Describe(Engine::ClassDescription<ProductionResource>& about);
  };

  ProductionResourcesInstance() = default;  // for one that is read from a document
  explicit ProductionResourcesInstance(HomebaseItemData* record) { ApplyUpgrade(record, std::nullopt); }

  std::vector<ProductionResource> Resources;

  // The time that has passed counts at the new level's rates. The timers stand until InitializeResources.
  void ApplyUpgrade(HomebaseItemData* record, const std::optional<TimerInstance>& timer) override;
  void InitializeResources();  // goes on with the record's resources, from the amounts that are there
  void Refill();
  void CalculateResourceProduction(bool stopTimer);

  bool HasResourcesReadyToCollect();
  int GetAmountOfResourceProduced(const ResourceData* resource);
  ResourceList GetResourcesProduced();
  // Into the backpack, then the stash; what doesn't fit stays here. StorageFull when nothing of some resource fitted.
  ResponseStatus CollectAvailableResources(ResourceList& collected);

  static TimerInstance CreateProductionTimer(int capacity, int hourly);
  static TimerInstance CreateProductionTimer(int capacity, int hourly, Engine::DateTime start);
  static TimerInstance RefillTimer(int capacity, int hourly);  // that has just run out

  static void Describe(Engine::ClassDescription<ProductionResourcesInstance>& about);

 private:
  void InstanceLoaded(MetaDataManagerComponent& metaData) override;
  ProductionResource* Find(const ResourceData* resource);
  bool IsReady(const ProductionResource& entry) const;
  void RestartFrom(ProductionResource& entry, int amount);
  void RefillWater(ResourceData& water, int amount);
};

}  // namespace Game
