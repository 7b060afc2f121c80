/*
 * Compares writing and reading a large saved profile with the bare printing and parsing of the
 * same JSON. The fixture gives a new player many buildings, quests and item stacks; the save
 * serializer then turns the profile into a tree of tokens and back. The baselines leave out that
 * conversion, so the ratio shows what it adds.
 */
#include "comparison.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/save/save_serializer.h"
#include "game/profile/save/saved_profile.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "profile_game.h"

namespace {

using namespace Game;

// The base class starts the game and ends it. The methods are static and work on the global
// profile, so they need a living object of this class.
class LateGame : ProfileGame {
 public:
  // Half of the stacks are weapons and gear.
  static void PlayLong() {
    const MetaDataManagerComponent& data = MetaData();
    for (size_t i = 0; i < 300; ++i) {
      // The remainder goes round the table again when it has fewer than 300 records: with 120,
      // building 130 takes record 10.
      HomebaseItemData& record = *(*data.Buildings.buildingData)[i % data.Buildings.buildingData->size()];
      // Places 20 buildings to a row: number 45 stands at (5, 2).
      Profile().Homebase.Buildings.push_back(HomebaseItemInstance::Create(record, Engine::Vector2(i % 20, i / 20)));
    }
    for (size_t i = 0; i < 100; ++i) {
      Profile().Quests.Grimoire.push_back(
          QuestInstance::Create(*(*data.Quests.questData)[i % data.Quests.questData->size()]));
    }
    // Only a stack that was stored adds to the count, while i moves on regardless. At least one
    // item of the table must be storable, or this wouldn't end.
    for (size_t i = 0, stored = 0; stored < 250; ++i) {
      stored += Store((*data.Items.EquipementData)[i % data.Items.EquipementData->size()]);
    }
    for (size_t i = 0; i < 250; ++i) Store(data.Resources.GetResource("Wood"));
  }
  // True when the whole stack found room, false when its category has no stash or something was
  // left over.
  static bool Store(UsableItemData* item) {
    const auto stash = Profile().Inventories.GetStashByCategory(item->Category());
    if (!stash) return false;
    stash->AutoResize = true;
    // A maximum below 1 still gives one item. What comes back is the part that didn't fit.
    return stash->TryAddRange(CreateItems(item, std::max(1, item->MaximumStack()))).empty();
  }
};

void WriteProfile(benchmark::State& state) {
  const LateGame game;
  game.PlayLong();
  const auto serializer = MakeSaveSerializer();
  const SavedProfile profile = Profile().Saved();
  // Made once in advance, so that the baseline prints the same tokens without making them.
  const Engine::Json tree = serializer->Write(profile);
  Compare(
      state, 4, [&] { benchmark::DoNotOptimize(Engine::PrintJsonIndented(serializer->Write(profile)).size()); },
      [&] { benchmark::DoNotOptimize(Engine::PrintJsonIndented(tree).size()); });
}
BENCHMARK(WriteProfile)->Name("A late profile to text, against printing its finished tokens")->MinTime(2);

void ReadProfile(benchmark::State& state) {
  const LateGame game;
  game.PlayLong();
  const auto serializer = MakeSaveSerializer();
  const std::string text = Engine::PrintJsonIndented(serializer->Write(Profile().Saved()));
  Compare(
      state, 3,
      [&] {
        // A new profile in each call, so that nothing is filled on top of an earlier reading.
        SavedProfile read;
        serializer->Fill(Engine::ParseJson(text), read);
        benchmark::DoNotOptimize(read.Homebase.Buildings.size());
      },
      [&] { benchmark::DoNotOptimize(Engine::ParseJson(text).size()); });
}
BENCHMARK(ReadProfile)->Name("A late profile from text, against parsing alone")->MinTime(2);

}  // namespace
