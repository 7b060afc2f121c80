#include "backend_stand_in.h"
#include "gacha_fixture.h"
#include "game/items/loot/loot_tables.h"
#include "log_lines.h"

namespace Game {
namespace {

class BackendGachas : public GachaFixture {
 protected:
  BackendGachas() : backend_(metaData_->Object().Add<BackendStandIn>()) {
    LoadEgg(GachaType::Default, {R"({"ID": "Yolk", "Item": "Wood", "Weight": 1})"});
  }
  BackendStandIn& backend_;
};

TEST_F(BackendGachas, AddUpWhatTheBackendDrew) {
  const auto loot = metaData_->Loot.DrawFromLootTablesAsync({}, "Chest");
  LogLines log;
  // The two Wood entries add up to 2 + 3 = 5. Ghost and the negative Gem both drop out, yet one
  // error is logged.
  backend_.Answer({{"Wood", 2}, {"Ghost", 1}, {"Gem", -5}, {"Wood", 3}});
  EXPECT_EQ(Print(loot.Result()), "Wood:5");
  EXPECT_EQ(log.lines, std::vector<std::string>{"Error add item"});

  const auto byItsLoot = Gacha::DrawFromGachaAsync({}, "EggLoot", 3, 4);
  backend_.Answer({{"Gem", 1}});
  EXPECT_EQ(byItsLoot.Result().Data, nullptr);
  EXPECT_EQ(Print(byItsLoot.Result().LootList), "Gem:1");
  EXPECT_EQ(backend_.Asked, (std::vector<std::string>{"loot Chest", "EggLoot 3 4"}));
}

TEST_F(BackendGachas, AreOpenedOneAfterTheOther) {
  LootList loot;
  for (const auto& [id, quantity] : {std::pair("Gold", 1), {"Egg", 2}, {"Gem", 1}}) {
    loot.AddItem(metaData_->GetItemByID(id), quantity);
  }
  // Only the two eggs need the backend. The second is asked for once the first is answered, so
  // Asked grows from 1 to 2.
  const auto opened = Gacha::ExtractGachaFromLootTableAsync({}, loot);
  EXPECT_EQ(backend_.Asked.size(), 1u);
  backend_.Answer({{"Wood", 1}});
  EXPECT_EQ(backend_.Asked.size(), 2u);
  EXPECT_FALSE(opened.IsCompleted());
  backend_.Answer({{"Stone", 1}});
  ASSERT_EQ(opened.Result().size(), 2u);
  EXPECT_EQ(opened.Result()[1].Data->ID(), "Egg");
  EXPECT_EQ(Print(opened.Result()[1].LootList), "Stone:1");

  const auto failing = Gacha::ExtractGachaFromLootTableAsync({}, loot);
  backend_.Fail();
  EXPECT_TRUE(failing.IsFailed());
  // Two earlier requests and the failed one make 3, so the second egg was not asked for after the
  // failure.
  EXPECT_EQ(backend_.Asked.size(), 3u);
}

TEST_F(BackendGachas, CanBeCalledOffOnlyBeforeTheyBegin) {
  Engine::CancellationSource source;
  const auto late = metaData_->Loot.DrawFromGachaAsync(source.Token(), "Egg");
  // A draw under way ignores the cancelled token and still delivers its answer; one started
  // afterwards is cancelled at once.
  source.Cancel();
  EXPECT_FALSE(late.IsCompleted());
  backend_.Answer({{"Gem", 1}});
  EXPECT_EQ(Print(late.Result()), "Gem:1");
  EXPECT_TRUE(metaData_->Loot.DrawFromGachaAsync(source.Token(), "Egg").IsCancelled());
}

}  // namespace
}  // namespace Game
