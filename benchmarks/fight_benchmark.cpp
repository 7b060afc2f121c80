/*
 * Plays fights on a flat field and measures what a fighter adds to a frame, in time and in
 * allocations. A Battlefield loads the game and builds the ground, one of its Send methods fills
 * it, and Pass then steps the game and returns a sample for each frame. The benchmarks take the
 * median of these samples. They compare 200 fighters with 50, or with as many bare agents.
 */
#include <cmath>

#include "allocations.h"
#include "comparison.h"
#include "engine/assets/catalogue.h"
#include "engine/base/log.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/physics/colliders.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/async/more_async.h"
#include "game/core/game_layers.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/profile/player_profile_component.h"
#include "offline_game.h"

namespace {

using Engine::GameObject;
using Engine::Vector3;

// As drawing does between the frames of the game. Where a few fighters stay in the processor's caches and many don't,
// the many seem to cost more each than they do.
void SweepCaches() {
  static std::vector<char> memory(48 << 20);
  constexpr size_t cacheLine = 64;
  // One write in each cache line is enough to bring it in: 48 MiB in steps of 64 bytes are 786,432
  // writes.
  for (size_t place = 0; place < memory.size(); place += cacheLine) ++memory[place];
}

// A field with squads of ten, sixteen metres apart: nine stillwalkers around one archer.
class Battlefield {
 public:
  static constexpr int squadSize = 10;

  explicit Battlefield(int fighters) : fighters_(fighters) {
    Engine::Log::SetQuiet(true);  // the end of the last game has undone it
    LoadOfflineGame();
    GameObject& field = Engine::Scenes::Active().Add("Field");
    field.SetLayer(Game::GameLayers::MainGround);
    auto& floor = field.Add<Engine::BoxCollider>();
    floor.SetSize({120, 1, 120});
    // With a height of 1, this puts the top of the floor at height 0, where PlaceOf puts the
    // fighters.
    floor.SetCenter({0, -0.5f, 0});
    field.Add<Game::TargetableManagerComponent>();
    // Comes after the floor has its size and place, since the surface is built from what is there.
    field.Add<Engine::NavigationSurface>().Build();
  }
  // Ends the game while the members still exist, as the handlers of the fighters write to hits_
  // through this object.
  ~Battlefield() { Engine::EndGame(); }

  void SendFighters() {
    for (int number = 0; number < fighters_; ++number) {
      const bool isArcher = number % squadSize == 0;
      const auto from = Engine::Catalogue::Find<Engine::Template>(isArcher ? "Characters/Runa" : "Enemies/Stillwalker");
      auto& fighter = *Engine::Instantiate(*from, PlaceOf(number)).Get<Game::CharacterComponent>();
      // The cast gives null for a fighter of another kind, who keeps what his template gave him.
      if (auto* archer = dynamic_cast<Game::AIPlayerComponent*>(&fighter)) {
        archer->SetWeapon(Game::MetaData().WorldMap.GetFakePlayer("1")->Weapon(), 3);
      }
      fighter.DamageReceivedEvent.Subscribe(fighter, [this](auto&, auto&) { ++hits_; });
      // Nobody awaits the preparation. The second that passes at the end of this method gives it
      // time, and the samples of that second are dropped.
      Game::MoreAsync::FireAndForgetTask(fighter.PrepareEntity(/*isMainEntity=*/false));
    }
    Pass(1);
  }

  // As many agents with colliders, who cross their squad's ground all the time.
  void SendBodies() {
    for (int number = 0; number < fighters_; ++number) {
      GameObject& body = Engine::Scenes::Active().Add("Body");
      body.Transform.SetPosition(PlaceOf(number));
      body.Add<Engine::CapsuleCollider>();
      auto& agent = body.Add<Engine::NavigationAgent>();
      agent.Speed = 0.5f;
      // Takes the number down to the first of the squad: 37 becomes 30, whose place is the middle.
      agent.SetDestination(PlaceOf(number - number % squadSize));
    }
    Pass(1);
  }

  struct Frame {
    double seconds;
    int64_t allocations;
    bool hasHits;
  };
  using Pause = void (*)();
  // Steps the game at 50 frames a second and calls the pause before each frame.
  std::vector<Frame> Pass(int seconds, Pause pause = [] {}) {
    std::vector<Frame> frames;
    frames.reserve(static_cast<size_t>(seconds) * 50);
    // Runs until the reserved room is full, so adding a sample never allocates. Ten seconds ask
    // for 500 frames.
    while (frames.size() < frames.capacity()) {
      const int hits = hits_;
      // Stands before the count and the clock are read, so that its own cost isn't part of the
      // frame.
      pause();
      const int64_t allocations = CountAllocations();
      const auto start = std::chrono::steady_clock::now();
      Engine::FrameLoop::Step(0.02);
      const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - start;
      frames.push_back({taken.count(), CountAllocations() - allocations, hits_ != hits});
    }
    return frames;
  }

 private:
  static Vector3 PlaceOf(int number) {
    const int squad = number / squadSize, rank = number % squadSize;
    // Five squads to a row. Squad 7 has column 2 and row 1, which gives x = 0 and z = -16.
    const Vector3 middle = 16.f * Vector3(squad % 5 - 2, 0, squad / 5 - 2);
    // The others stand on a widening turn around the archer: rank 1 at 40 degrees and 2.5 metres,
    // rank 9 at 360 degrees and 6.5 metres. Two neighbouring squads need 13 of the 16 metres
    // between them, so they don't overlap.
    return rank == 0 ? middle : middle + Engine::FromAngles({0, 40.f * rank, 0}) * Engine::forward * (2 + 0.5f * rank);
  }

  int fighters_;
  int hits_ = 0;
};

constexpr int secondsOfFight = 10;

template <class T>
T MedianOf(std::vector<Battlefield::Frame> frames, T Battlefield::Frame::* measure) {
  // Sorts its own copy, so the caller's frames keep their order. There must be at least one frame.
  std::ranges::sort(frames, {}, measure);
  return frames[frames.size() / 2].*measure;
}

// Plays one whole fight. The field goes when this returns, which ends its game before the next one
// is loaded.
double UsualFrame(int fighters, void (Battlefield::*send)(), Battlefield::Pause pause) {
  Battlefield field(fighters);
  (field.*send)();
  return MedianOf(field.Pass(secondsOfFight, pause), &Battlefield::Frame::seconds);
}

// Two games can't run at once, so these take turns by whole fights. The fastest of each is the least disturbed.
void CompareFights(
    benchmark::State& state, double limit, int plainCount, void (Battlefield::*sendPlain)(),
    Battlefield::Pause pause = [] {}) {
  double measured = INFINITY, plain = INFINITY;
  for (auto _ : state) {
    plain = std::min(plain, UsualFrame(plainCount, sendPlain, pause));
    measured = std::min(measured, UsualFrame(200, &Battlefield::SendFighters, pause));
  }
  Report(state, measured / plain, limit);
}

void FightGrowth(benchmark::State& state) {
  // Four times the fighters may cost 4.5 times as much, which is little more than linear growth.
  CompareFights(state, 4.5, 50, &Battlefield::SendFighters, &SweepCaches);
}
BENCHMARK(FightGrowth)->Iterations(9)->Name("a frame with 200 fighters, against one with 50");

void FightAgainstCrowd(benchmark::State& state) {
  CompareFights(state, 3, 200, &Battlefield::SendBodies);
}
BENCHMARK(FightAgainstCrowd)
    ->Iterations(9)
    ->Name("a frame with 200 fighters, against as many bare agents with colliders");

double AllocationsInAQuietFrame(int fighters) {
  Battlefield field(fighters);
  field.SendFighters();
  auto frames = field.Pass(secondsOfFight);
  std::erase_if(frames, [](const Battlefield::Frame& frame) { return frame.hasHits; });
  return static_cast<double>(MedianOf(frames, &Battlefield::Frame::allocations));
}

void FightAllocations(benchmark::State& state) {
  // The difference takes out what a frame allocates whatever the number of fighters. With 300
  // allocations for 200 fighters and none for 50, each further one would count for 2.
  for (auto _ : state) Report(state, (AllocationsInAQuietFrame(200) - AllocationsInAQuietFrame(50)) / 150, /*limit=*/0);
}
BENCHMARK(FightAllocations)->Iterations(1)->Name("allocations for each further fighter, in a usual frame without hits");

}  // namespace
