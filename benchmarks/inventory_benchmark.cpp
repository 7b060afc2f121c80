/*
 * Counts the allocations of adding three stacks of an item to a nearly full chest and sets them
 * against three clones of one stack. The limit of 1 means that searching the 200 slots shall
 * allocate nothing on top.
 */
#include <benchmark/benchmark.h>

#include "allocations.h"
#include "comparison.h"
#include "engine/json/serializer.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/inventories/inventory.h"
#include "game/items/kinds/resource_instance.h"

namespace {

template <class Work>
int64_t AllocationsOf(Work work) {
  const int64_t before = CountAllocations();
  work();
  return CountAllocations() - before;
}

void AddToManySlots(benchmark::State& state) {
  Engine::GameObject& globals = Engine::Scenes::Active().Add("Globals");
  globals.Tag = "GlobalComponents";
  globals.Add<Game::MetaDataManagerComponent>();
  Game::ResourceData nails;
  Engine::Serializer().Fill({{"ID", "Nails"}, {"MaximumStack", 20}}, nails);

  const auto chest = std::make_shared<Game::Inventory>(200, 200);
  // Fills 197 of the 200 slots with full stacks, which leaves exactly the three that the added 60
  // need.
  chest->TryAdd(Game::UsableItemInstance::Make<Game::ResourceInstance>(nails, 197 * 20));
  const auto added = Game::UsableItemInstance::Make<Game::ResourceInstance>(nails, 3 * 20);
  const int64_t stack = AllocationsOf([&] { added->Clone(20); });
  int64_t allocations = 0;
  for (auto _ : state) {
    allocations += AllocationsOf([&] { chest->TryAdd(added); });
    // Not counted. It takes the 60 out again, so that each turn finds three free slots.
    chest->TryRemoveItem(*added, 3 * 20);
  }
  // If a clone takes 2 allocations, 6 in a turn give exactly 1.
  Report(state, static_cast<double>(allocations) / static_cast<double>(state.iterations() * 3 * stack), /*limit=*/1);
}
BENCHMARK(AddToManySlots)->Name("allocations of an item added to 200 slots, against those of its three stacks");

}  // namespace
