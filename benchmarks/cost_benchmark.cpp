/*
 * Counts the allocations made when a player is asked whether he can pay a cost that is one unit
 * beyond his stash. Each turn does this for a stash of one stack and for one of 500, and the sums
 * go into a ratio. The limit of 1 beside it says that further stacks shall add no allocations.
 */
#include <benchmark/benchmark.h>

#include "allocations.h"
#include "engine/json/serializer.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/resource_data.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/kinds/resource_instance.h"
#include "game/profile/profile_contents.h"

namespace {

// What a screen asks about a recipe that the stash doesn't quite cover.
int64_t AllocationsOfCostCheck(Game::ResourceData& resource, int stacks) {
  const int units = stacks * resource.MaximumStack();
  Game::ProfileContents player;
  player.Stash.push_back(std::make_shared<Game::CategoryInventory>(resource.Category(), stacks, stacks));
  player.Stash[0]->TryAdd(Game::UsableItemInstance::Make<Game::ResourceInstance>(resource, units));
  Game::ResourceList cost;
  // One unit too many: 500 stacks of 20 hold 10,000, the cost is 10,001, and so exactly 1 is
  // missing.
  cost.SetQuantity(&resource, units + 1);

  // Taken after the stash and the cost are built, so that only the two questions are counted.
  const int64_t before = CountAllocations();
  // The first question must answer false, or the second would be skipped and its allocations left
  // out.
  if (player.HasEnoughResources(cost) || player.GetMissingResources(cost).Quantity(&resource) != 1) {
    throw std::logic_error("The stash was not counted");
  }
  return CountAllocations() - before;
}

void CheckCostAgainstLargeStash(benchmark::State& state) {
  Engine::EndGame();
  Engine::GameObject& globals = Engine::Scenes::Active().Add("Globals");
  globals.Tag = "GlobalComponents";
  auto& data = globals.Add<Game::MetaDataManagerComponent>();
  Game::ResourceData nails;
  Engine::Serializer().Fill({{"ID", "Nails"}, {"MaximumStack", 20}}, nails);
  nails.SetCategory(data.GetCategory("Resource"));

  int64_t large = 0;
  int64_t small = 0;
  for (auto _ : state) {
    small += AllocationsOfCostCheck(nails, 1);
    large += AllocationsOfCostCheck(nails, 500);
  }
  state.counters["ratio"] = static_cast<double>(large) / static_cast<double>(small);
  state.counters["limit"] = 1;
  Engine::EndGame();
}
BENCHMARK(CheckCostAgainstLargeStash)
    ->Name("allocations of a cost check with 500 stacks in the stash, against one stack");

}  // namespace
