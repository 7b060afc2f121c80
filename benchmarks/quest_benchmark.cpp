/*
 * Measures what 30 quests cost while they wait: the time of their frame hooks against as many
 * virtual calls, and the allocations in whole frames. Each quest has a graph that starts and then
 * waits for wood, which nobody loots here. The fixture makes rows to match the graphs, starts the
 * quests through their manager, and steps some frames to bring them to the waiting state before
 * anything is measured.
 */
#include "allocations.h"
#include "comparison.h"
#include "engine/assets/catalogue.h"
#include "engine/graph/graph_owner.h"
#include "game/data/records/quests/quest_data.h"
#include "game/data/tables/quest_tables.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/quests/quest_manager.h"
#include "profile_game.h"

namespace {

constexpr int waitingQuests = 30;

// For "Waiting_7" the function receives "7" and puts it in place of "#", so the graph names the
// same quest as the row with that ID.
const Engine::AssetFamily<Engine::BehaviourGraph> waitingGraphs("Waiting_", [](std::string_view number) {
  return std::make_shared<Engine::BehaviourGraph>(Engine::Replace(R"({"states": {
      "Start": {"do": {"action": "QuestObjectiveStart", "UID": "start", "QuestID": "Waiting_#"}, "next": "Wait"},
      "Wait": {"do": {"action": "QuestObjectiveItemLooted", "UID": "wood", "ItemID": "Wood"}, "next": "Done"},
      "Done": {"do": {"action": "QuestObjectiveCompleted", "UID": "done"}}}})",
                                                                  "#", number));
});

// A base and not a member, because members are destroyed before the base classes, and so before
// ProfileGame ends the game that uses these rows.
struct WaitingRows {
  Game::QuestData rows_[waitingQuests];
};

class WaitingQuests : WaitingRows, ProfileGame {  // the rows outlive the game
 public:
  WaitingQuests() {
    // The other quests go before the manager prepares any, so that the 30 are alone in the
    // measurement.
    Game::MetaData().Quests.questData->Rows().clear();
    for (int number = 0; number < waitingQuests; ++number) {
      rows_[number].SetID("Waiting_" + Engine::ToText(number));
      Game::Profile().Quests.CreateGrimoire(rows_[number])->StartQuestProgress(/*force=*/false);
    }
    auto& manager = Game::Profile().Object().AddChild("Quests").Add<Game::QuestManager>();
    manager.PrepareQuests();
    manager.StartQuestFSM();
    for (int frame = 0; frame < 10; ++frame) Engine::FrameLoop::Step(0.02);
    // "wood" is the objective of the waiting state, so this adds 1 for each quest that has got
    // there.
    for (const auto& quest : manager.GetStartedQuest()) Waiting += quest->HasObjective("wood");
    // Collected after those frames, so that components added while the quests started are
    // included.
    owners_ = manager.Object().GetAllBelow<Engine::Component>();
  }

  void RunFrameHooks() const {
    // Calls the hooks directly, which leaves the rest of the frame out of the time.
    for (Engine::Component* component : owners_) component->OnFrame();
  }

  int Waiting = 0;

 private:
  std::vector<Engine::Component*> owners_;  // and the manager
};

struct PlainQuest {
  virtual ~PlainQuest() = default;
  virtual void Step() { benchmark::DoNotOptimize(++steps); }
  int steps = 0;
};

// The rest of the frame costs the same with and without quests.
void FrameOfWaitingQuests(benchmark::State& state) {
  const WaitingQuests quests;
  // Quests that had stalled earlier would look cheap, so the benchmark refuses to compare them.
  if (quests.Waiting != waitingQuests) return state.SkipWithError("The quests don't run");
  std::vector<std::unique_ptr<PlainQuest>> plain;
  for (int number = 0; number < waitingQuests; ++number) plain.push_back(std::make_unique<PlainQuest>());
  constexpr int frames = 500;
  Compare(
      state, /*limit=*/20,
      [&] {
        for (int frame = 0; frame < frames; ++frame) quests.RunFrameHooks();
      },
      [&] {
        // Makes 500 * 30 = 15,000 virtual calls, over the same number of frames as the measured
        // side.
        for (int frame = 0; frame < frames; ++frame) {
          for (const auto& quest : plain) quest->Step();
        }
      });
}
BENCHMARK(FrameOfWaitingQuests)->Name("30 quests that wait, in a frame, against 30 virtual calls");

// The check of every fifth second is not among them.
void AllocationsOfWaitingQuests(benchmark::State& state) {
  const WaitingQuests quests;
  const int64_t before = CountAllocations();
  // These frames last 4 seconds, after 0.2 in the fixture, so the manager stays short of its fifth
  // second.
  for (int frame = 0; frame < 200; ++frame) Engine::FrameLoop::Step(0.02);
  const int64_t allocations = CountAllocations() - before;
  // The counting is over by now; the loop just reports its result, however often it runs.
  for (auto _ : state) Report(state, static_cast<double>(allocations), /*limit=*/0);
}
BENCHMARK(AllocationsOfWaitingQuests)->Name("allocations in 200 frames with 30 quests that wait");

}  // namespace
