/*
 * Drives the queues in which buildings transform, repair and upgrade items, under a clock that the
 * tests move by hand. An item that needs time gets a timer when it enters, and that timer starts
 * where the one before it ends. After moving the clock, a test calls CheckForCompletedTimer to
 * clear the timers that have run out, and Collect to move finished items out one by one. EndsOf
 * shows the timers as seconds since the fixture's start, SlotsOf the contents.
 */
#include "game/items/queues/building_queues.h"

#include <limits>

#include "engine/json/serializer.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/buildings/storage_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/items/inventories/inventory_fixture.h"
#include "game/items/queues/item_work.h"

namespace Game {
namespace {

// What happens to items in buildings, by seconds since the game began.
class BuildingQueues : public InventoryFixture {
 protected:
  BuildingQueues() {
    // Wooden items take two to ten minutes, depending on wear. Paper names no shortest time.
    Ship("RepairData", R"([
        {"SubCategory": "Wooden", "Level": 1, "RepairTimeMin": "2m", "RepairTimeMax": "10m"},
        {"SubCategory": "Paper", "Level": 1, "RepairTimeMax": "1s"}])");
    // The level is the one to be reached: Bat_01 becomes Bat_02 in 100 seconds, and Bat_02 becomes
    // Bat_03 in an hour.
    Ship("UpgradeData", R"([
        {"SubCategory": "Wooden", "Level": 2, "UpgradeTime": "100s"},
        {"SubCategory": "Wooden", "Level": 3, "UpgradeTime": "1h"}])");
    metaData_->Recipes.repairData = Initialized().GetTable<RepairData>("RepairData");
    metaData_->Recipes.UpgradeData = metaData_->Database.GetTable<UpgradeData>("UpgradeData");
    SetTime(0);
  }

  static Engine::DateTime At(int64_t seconds) { return Engine::DateOf(2026, 12, 26) + std::chrono::seconds(seconds); }
  static void SetTime(int64_t seconds) { Engine::DeviceClock::Replace(At(seconds)); }

  template <class Queue>
  static std::shared_ptr<Queue> QueueOf(int length) {
    const auto queue = std::make_shared<Queue>(nullptr, length, length);
    queue->IsStackable = false;
    return queue;
  }
  // A product that takes so long to make.
  Item Product(int seconds) const {
    const auto item = ItemOf("Wood 2");
    item->ProductionDuration = seconds;
    return item;
  }
  // When the timers end: "60 90 done".
  static std::string EndsOf(const InventoryBase& queue) {
    std::string ends;
    for (const auto& item : queue.GetAllItems()) {
      if (!ends.empty()) ends += " ";
      // "done" stands for an item without a timer, whether the timer was cleared, was paid for or
      // never existed.
      ends += item->Timer() ? std::to_string((item->Timer()->EndTime() - At(0)) / std::chrono::seconds(1)) : "done";
    }
    return ends;
  }
};

TEST_F(BuildingQueues, TakeOneUnitAfterTheOther) {
  const auto backpack = With("Wood 5, Bat_01 1, Bat_01 1");
  const auto simple = QueueOf<InventoryQueue>(2);
  EXPECT_TRUE(simple->Enqueue(backpack->GetItemAt(0)));
  EXPECT_EQ(SlotsOf(*simple), "Wood 5, -") << "a queue without timers takes the whole stack";
  EXPECT_TRUE(simple->Collect(backpack));
  simple->IsStackable = true;
  // A stack of Wood holds 20, so two slots have room for 40, and one unit too many turns the whole
  // lot away.
  EXPECT_FALSE(simple->Enqueue(Make("Wood", 41))) << "it takes all or nothing";
  EXPECT_TRUE(simple->IsEmpty());

  const auto queue = QueueOf<TransformQueue>(2);
  // A timed queue splits one unit off the stack, so four Wood stay in the backpack. The bat is a
  // single unit and leaves its slot empty.
  EXPECT_TRUE(queue->Enqueue(backpack->GetItemAt(0)));
  EXPECT_TRUE(queue->Enqueue(backpack->GetItemAt(1)));
  EXPECT_FALSE(queue->Enqueue(backpack->GetItemAt(2))) << "it is full";
  EXPECT_EQ(SlotsOf(*queue), "Wood 1, Bat_01 1");
  EXPECT_EQ(SlotsOf(*backpack), "Wood 4, -, Bat_01 1");

  EXPECT_FALSE(queue->Collect(nullptr));
  const auto pocket = With("-");
  // Each call moves one item. Wood fills the pocket's only slot, so the bat has to stay and moves
  // up to the front of the queue.
  EXPECT_TRUE(queue->Collect(pocket));
  EXPECT_FALSE(queue->Collect(pocket)) << "there is no room left";
  EXPECT_EQ(SlotsOf(*pocket), "Wood 1");
  EXPECT_FALSE(queue->Enqueue(queue->GetItemAt(0))) << "it waits already";
  EXPECT_EQ(SlotsOf(*queue), "Bat_01 1, -");
}

TEST_F(BuildingQueues, WorkOnOneItemAtATime) {
  const auto queue = QueueOf<TransformQueue>(4);
  // The timers form a chain: 0 + 60 = 60, then 60 + 30 = 90. The third item comes at second 20 but
  // still starts at 90, which gives 100.
  queue->Enqueue(Product(60));
  queue->Enqueue(Product(30));
  SetTime(20);
  queue->Enqueue(Product(10));
  EXPECT_EQ(EndsOf(*queue), "60 90 100");
  EXPECT_TRUE(queue->IsProcessing(queue->GetItemAt(0).get()));
  EXPECT_FALSE(queue->IsProcessing(queue->GetItemAt(1).get()));

  // Somebody pays for the first one, which had 40 seconds left.
  queue->GetItemAt(0)->SetTimer(std::nullopt);
  // The caller hands over the seconds that were saved, and the waiting timers move forward by
  // them: 90 - 40 = 50 and 100 - 40 = 60.
  queue->UpdateQueuedItemsTimerOnSkip(40);
  EXPECT_EQ(EndsOf(*queue), "done 50 60");
  EXPECT_TRUE(queue->IsProcessing(queue->GetItemAt(1).get()));

  SetTime(55);
  queue->CheckForCompletedTimer();
  EXPECT_EQ(EndsOf(*queue), "done done 60");
  // Two finished items still lie in front, but the new one follows the last running timer: 60 + 7
  // = 67.
  queue->Enqueue(Product(7));
  EXPECT_EQ(EndsOf(*queue), "done done 60 67");

  const auto stash = With("-, -");
  EXPECT_TRUE(queue->Collect(stash));
  EXPECT_TRUE(queue->Collect(stash));
  EXPECT_EQ(EndsOf(*queue), "60 67");
  SetTime(67);
  queue->CheckForCompletedTimer();
  // The last timer ends at this very second, so the new item starts from the clock: 67 + 5 = 72.
  queue->Enqueue(Product(5));
  EXPECT_EQ(EndsOf(*queue), "done done 72") << "nothing is before it";
}

// The clock follows the server, which the game may not have met yet.
TEST_F(BuildingQueues, StandClocksThatJump) {
  const auto queue = QueueOf<TransformQueue>(4);
  queue->Enqueue(Product(60));
  SetTime(-3600);
  // The first item has 3660 seconds left by this clock, but rounding makes it 3659. So the second
  // starts at -3600 + 3659 = 59 and ends at 59 + 30 = 89.
  queue->Enqueue(Product(30));
  EXPECT_EQ(EndsOf(*queue), "60 89") << "the order stays, though timers round before they start";

  // At the smallest date, the wait for the earlier items no longer fits into an int of seconds.
  // With the longest duration on top, a sum that overflowed could pass for a timer that has ended.
  Engine::DeviceClock::Replace(Engine::DateTime());
  queue->Enqueue(Product(std::numeric_limits<int>::max()));
  EXPECT_EQ(queue->GetItemsInProcess().size(), 3u) << "it isn't finished at once";
  EXPECT_EQ(queue->GetItemAt(2)->Timer()->DurationSec, std::numeric_limits<int>::max());

  SetTime(75);
  queue->CheckForCompletedTimer();
  // The first ended at 60, and the second runs until 89. The third was added under the smallest
  // date, so even its 68 years are long over.
  EXPECT_EQ(queue->GetItemsInProcess(), Items{queue->GetItemAt(1)});
}

TEST_F(BuildingQueues, GoOnWhileTheGameIsClosed) {
  const auto queue = QueueOf<RepairUpgradeQueue>(3);
  const auto bat = ItemOf("Bat_01 1");
  bat->Break();
  queue->Repair(bat);
  // A broken item takes the full ten minutes, and the upgrade follows it: 600 + 3600 = 4200.
  queue->Upgrade(ItemOf("Bat_02 1"));
  EXPECT_EQ(EndsOf(*queue), "600 4200");
  EXPECT_EQ(queue->GetItemAt(1)->Data(), Record("Bat_02")) << "it is upgraded in the end, not in the beginning";

  Engine::Serializer serializer({.writesReferences = true});
  serializer.SetContext(metaData_);
  // Written through its base class, the queue can only come back as a RepairUpgradeQueue if the
  // saved text names its real type.
  const std::shared_ptr<InventoryBase> saved = queue;
  const auto read = std::dynamic_pointer_cast<RepairUpgradeQueue>(
      serializer.Read<std::shared_ptr<InventoryBase>>(serializer.Write(saved)));
  ASSERT_TRUE(read);
  EXPECT_EQ(EndsOf(*read), "600 4200");

  SetTime(3 * 24 * 3600);
  std::vector<std::string> ready;
  InventoryLog owner;
  read->OnItemReadyToCollect.Subscribe(owner, [&](const auto& item) { ready.push_back(item->ID()); });
  // Both timers ran out with nobody looking. One call completes both, the repair and the upgrade,
  // but fires the event once.
  read->CheckForCompletedTimer();
  EXPECT_EQ(ready, std::vector<std::string>{"Bat_01"}) << "the first one stands for all";
  EXPECT_EQ(SlotsOf(*read), "Bat_01 1, Bat_03 1, -");
  EXPECT_EQ(read->GetItemAt(0)->Durability(), 100);
  EXPECT_EQ(read->GetAllCompletedItems().size(), 2u);
}

TEST_F(BuildingQueues, TakeLongerForWhatIsMoreWorn) {
  struct Case {
    const char* recipes;
    int durability;
    int seconds;
  };
  Engine::Json rows = Engine::Json::array();
  // The time falls in a straight line from the longest at durability 0 to the shortest at 8.
  // Wooden at 6 has lost a quarter: 120 + 480 / 4 = 240. Paper starts from 0: at 4 its half second
  // becomes 0, at 2 its three quarters become 1. A recipe that isn't in the table takes no time.
  const std::vector<Case> cases{{"Wooden", 0, 600}, {"Wooden", 6, 240}, {"Wooden", 7, 180}, {"Wooden", 8, 120},
                                {"Paper", 4, 0},    {"Paper", 2, 1},    {"Unknown", 0, 0}};
  for (const Case& fan : cases) {
    // The number of rows so far is the index of the case, so the loop below can find Fan0 for
    // cases[0] and so on.
    const std::string id = "Fan" + std::to_string(rows.size());
    rows.push_back({{"ID", id},
                    {"Category", "Weapon"},
                    {"SubCategory", id},
                    {"Level", 1},
                    {"IsBreakable", true},
                    {"MaximumDurability", 8},
                    {"Durability", fan.durability},
                    {"RepairRecipeSubCategory", fan.recipes}});
  }
  Ship("Fans", Engine::PrintJson(rows));
  Initialized().GetTable<WeaponData>("Fans");
  const auto queue = QueueOf<CraftQueue>(1);
  for (size_t i = 0; i < cases.size(); ++i) {
    EXPECT_EQ(queue->GetItemTimerDuration(*Make(Engine::Format("Fan{0}", i).c_str())), cases[i].seconds) << i;
  }
}

// Its screens collect what is finished as soon as they hear of it.
struct Collector : Event::IPlayerInventoryEventHandler {
  explicit Collector(UpgradeQueue& queue) : queue(queue) { Event::PlayerInventoryEventDispatcher::Register(*this); }
  void PlayerInventoryEventHandler_OnUpgradeItem(Item item) override {
    upgraded += item->ID() + " ";
    // This runs inside CheckForCompletedTimer, so the queue loses items while that call is still
    // at work.
    queue.Collect(stash);
  }
  UpgradeQueue& queue;
  std::shared_ptr<InventoryBase> stash = std::make_shared<InventoryBase>(3, 3);
  std::string upgraded;
};

TEST_F(BuildingQueues, UpgradeEveryItemOnce) {
  const auto queue = QueueOf<UpgradeQueue>(3);
  for (const char* item : {"Bat_01 1", "Bat_01 1", "Bat_02 1"}) queue->Enqueue(ItemOf(item));
  // The waits add up: 100, another 100, then 3600 for the step to Bat_03.
  EXPECT_EQ(EndsOf(*queue), "100 200 3800");
  SetTime(4000);
  metaData_->Object().Add<Event::PlayerInventoryEventDispatcher>();
  Collector collector(*queue);
  int notices = 0;
  queue->OnItemReadyToCollect.Subscribe(collector, [&](const auto&) { ++notices; });
  queue->CheckForCompletedTimer();
  // The collector hears of each upgrade first and empties the queue, so there is no item left to
  // announce here.
  EXPECT_EQ(notices, 0) << "nothing is left to collect";
  EXPECT_EQ(collector.upgraded, "Bat_02 Bat_02 Bat_03 ");
  EXPECT_EQ(SlotsOf(*collector.stash), "Bat_02 1, Bat_02 1, Bat_03 1");

  queue->Enqueue(ItemOf("Bat_03 1"));
  // Three bats already fill the stash. Counting both places shows that the fourth is neither lost
  // nor doubled, wherever it lies.
  EXPECT_EQ(queue->GetAllItems().size() + collector.stash->GetAllItems().size(), 4u);
  EXPECT_EQ(collector.upgraded, "Bat_02 Bat_02 Bat_03 Bat_03 ") << "the last level has nothing to wait for";
}

TEST_F(BuildingQueues, NeverMergeTheirEntries) {
  // Made without QueueOf, which would turn stacking off, so it is the queue itself that keeps two
  // units of Wood in two slots.
  const auto queue = std::make_shared<TransformQueue>(nullptr, 3, 3);
  const auto backpack = With("Wood 5");
  for (int unit = 0; unit < 2; ++unit) EXPECT_TRUE(queue->Enqueue(backpack->GetItemAt(0)));
  EXPECT_EQ(SlotsOf(*queue), "Wood 1, Wood 1, -");
}

}  // namespace
}  // namespace Game
