/*
 * Times the opening of a chest whose loot tables are nested, against one weighted pick from a flat
 * list of the same items. The fixture fills table rows from JSON cells and notes the weight of
 * each item as it goes, which gives the plain pick its list. Both sides repeat their draw 1,000
 * times in a call, so their ratio is that of single draws.
 */
#include <numeric>

#include "comparison.h"
#include "engine/json/serializer.h"
#include "engine/scene/scene.h"
#include "game/core/random/game_random.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/draw_tables.h"
#include "game/items/loot/loot_table_group.h"
#include "game/items/loot/loot_tables.h"

namespace {

// A chest that leads to one of five shelves, each of them to one of five boxes, each of them to one of twenty items.
class Chest {
 public:
  Chest() : metaData_(Engine::Scenes::Active().Add("Globals").Add<Game::MetaDataManagerComponent>()) {
    metaData_.Object().Tag = "GlobalComponents";
    // Both tables must exist before the loops below, which append to them.
    metaData_.Draws.MetaLootTableDatas = metaData_.Database.MakeTable<Game::MetaLootTableData>();
    metaData_.Draws.LootTableDatas = metaData_.Database.MakeTable<Game::LootTableData>();
    for (int shelf = 0; shelf < 5; ++shelf) {
      const std::string shelfID = Engine::Format("Shelf{0}", shelf);
      AddMetaRow("Chest", shelfID);
      for (int box = 0; box < 5; ++box) {
        const std::string boxID = Engine::Format("Box{0}{1}", shelf, box);
        AddMetaRow(shelfID, boxID);
        // The weights run from 1 to 7 and round again, so twenty items weigh 28 + 28 + 21 = 77,
        // and the 25 boxes weigh 1,925 together.
        for (int item = 0; item < 20; ++item) AddItem(boxID, item % 7 + 1);
      }
    }
  }

  const std::vector<int>& Weights() const { return weights_; }  // of all items
  void Open() const {
    const std::shared_ptr<Game::LootTableGroup> group = metaData_.Loot.LoadTable("Chest", 5, 5);
    benchmark::DoNotOptimize(metaData_.Loot.DrawFromLootTables(*group, 5, 5).size());
  }

 private:
  void AddMetaRow(const std::string& metaID, const std::string& tableID) {
    // Shelves and boxes all weigh 1. By these weights an item of weight 7 has a chance of 1/5 *
    // 1/5 * 7/77, which equals its 7/1925 in the flat list.
    Append(*metaData_.Draws.MetaLootTableDatas, {{"MetaID", metaID}, {"TableID", tableID}, {"Weight", 1}});
  }
  void AddItem(const std::string& boxID, int weight) {
    Append(*metaData_.Draws.LootTableDatas,
           {{"ID", boxID}, {"Weight", weight}, {"MaximumPlayerLevel", 9}, {"MaxEncounterLevel", 9}});
    weights_.push_back(weight);
  }
  template <class T>
  void Append(Game::Table<T>& table, Engine::Json cells) {
    cells.update({{"MinimumQuantity", 1}, {"MaximumQuantity", 1}});
    auto row = std::make_unique<T>();
    Engine::Serializer().Fill(cells, *row);
    // The table takes a bare pointer, so this comes before the move that empties the row and hands
    // it to the database.
    table.Append(row.get());
    metaData_.Database.Keep(std::move(row));
  }

  Game::MetaDataManagerComponent& metaData_;
  std::vector<int> weights_;
};

// Walks along the weights and takes each off the number drawn until the rest falls within one.
// With weights 1, 2, 3 and a draw of 2, the first leaves 1, which is below 2, so the place is 1.
// The total must be the sum of the weights, or the walk could pass the end.
int Pick(const std::vector<int>& weights, int total) {
  int left = Game::GameRandom::NonDeterministic().Next(0, total);
  int place = 0;
  while (left >= weights[static_cast<size_t>(place)]) left -= weights[static_cast<size_t>(place++)];
  return place;
}

void DrawLoot(benchmark::State& state) {
  const Chest chest;
  const int total = std::accumulate(chest.Weights().begin(), chest.Weights().end(), 0);
  Compare(
      state, 10,
      [&] {
        for (int i = 0; i < 1000; ++i) chest.Open();
      },
      [&] {
        for (int i = 0; i < 1000; ++i) benchmark::DoNotOptimize(Pick(chest.Weights(), total));
      });
}
BENCHMARK(DrawLoot)->Name("Loot of nested tables, against one pick by the weights of all their items")->MinTime(2);

}  // namespace
