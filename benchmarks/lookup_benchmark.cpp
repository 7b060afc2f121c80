/*
 * Checks two look-ups among 1,000 generated resources: filtering by subcategory must not allocate,
 * and finding by identifier may take at most five times as long as a plain hash map. The rows are
 * built in memory; the table gets bare pointers to them, and the database takes over their
 * ownership.
 */
#include "allocations.h"
#include "comparison.h"
#include "engine/base/text.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"

namespace {

using namespace Game;

// Static data with so many resources, half of them raw ones.
MetaDataManagerComponent& DataWithResources(int count) {
  auto& metaData = Engine::Scenes::Active().Add("Data").Add<MetaDataManagerComponent>();
  metaData.Resources.resourceData = metaData.Database.MakeTable<ResourceData>();
  std::vector<std::unique_ptr<OverridableData>> resources;
  for (int i = 0; i < count; ++i) {
    auto resource = std::make_unique<ResourceData>();
    // With three digits the name has 24 characters, more than a std::string usually holds without
    // the heap, so copying one costs an allocation.
    resource->SetID(Engine::Format("ResourceWithALongName{0}", i));
    resource->SetSubCategory(metaData.GetCategory(i % 2 ? "Raw" : "Refined"));
    metaData.Resources.resourceData->Append(resource.get());
    resources.push_back(std::move(resource));
  }
  // Moving the owners leaves the resources at their addresses, so the pointers in the table stay
  // good.
  metaData.Database.RegisterItems(std::move(resources));
  return metaData;
}

void FilterTable(benchmark::State& state) {
  const MetaDataManagerComponent& metaData = DataWithResources(1'000);
  // Looked up before the count begins, so that its own allocations don't enter the result.
  CategoryData* raw = metaData.GetExistingCategory("Raw");
  const int64_t before = CountAllocations();
  for (auto _ : state) {
    for (ResourceData* resource : metaData.Resources.GetResourcesBySubCategory(raw)) benchmark::DoNotOptimize(resource);
  }
  // An average over the iterations: with a limit of 0, even one allocation in the whole run is too
  // many.
  Report(state, static_cast<double>(CountAllocations() - before) / static_cast<double>(state.iterations()),
         /*limit=*/0);
}
BENCHMARK(FilterTable)->Name("allocations in a look-up that filters 1,000 rows");

void FindByIdentifier(benchmark::State& state) {
  const MetaDataManagerComponent& metaData = DataWithResources(1'000);
  std::unordered_map<std::string, ResourceData*> plain;
  std::vector<std::string> ids;
  for (ResourceData* resource : *metaData.Resources.resourceData) {
    plain[resource->ID()] = resource;
    ids.push_back(resource->ID());
  }
  Compare(
      state, 5,
      [&] {
        for (const std::string& id : ids) benchmark::DoNotOptimize(metaData.GetItemByID(id));
      },
      [&] {
        for (const std::string& id : ids) benchmark::DoNotOptimize(plain.find(id));
      });
}
BENCHMARK(FindByIdentifier)->Name("1,000 items found by identifier, against the hash look-ups alone");

}  // namespace
