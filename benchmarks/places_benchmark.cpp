/*
 * Finds the most draw calls and triangles that a view in four hard levels needs, and holds both
 * against fixed limits. A player is set up in the offline game with an off-screen device; then
 * each level is entered, the character is put at one slot after another, and the counts are read
 * after drawing. The whole tour runs once, and both benchmarks report from its result.
 */
#include "comparison.h"
#include "engine/base/random.h"
#include "engine/gpu/display.h"
#include "engine/navigation/navigation.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/levels/game_manager.h"
#include "game/levels/modules/module_slot_component.h"
#include "game/loading/scene_loaders.h"
#include "game/presentation/quality/quality_manager.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/quest_manager.h"
#include "offline_game.h"

namespace {

// A player with a hearth hall, on a machine without a graphics card.
void StartAsSettler() {
  // Comes before the game loads, and stops the benchmark at once where nothing could be drawn.
  if (!Engine::Gpu::OpenOffScreen()) throw std::runtime_error("There is no graphics driver.");
  // Seeded before loading, so that the random choices that follow can repeat from run to run.
  Engine::Random::SeedNext(1);
  LoadOfflineGame();
  Game::PlayerProfileComponent& profile = Game::Profile();
  Game::Quests().SkipFTUEOnboarding();
  Game::Quality().SetQuality(Game::QualityLevel::MEDIUM);
  auto& hall = *Game::MetaData().Database.GetObjectAs<Game::HomebaseItemData>("Headquarters_5");
  profile.Homebase.HQ = Game::HomebaseItemInstance::Create(hall, {0, 0});
  profile.Homebase.HQ->SetRevealed(true);
}

void EnterHardLevel(std::string_view id) {
  const auto encounter =
      Game::Profile().Places.CreateEncounter(*Game::MetaData().Encounters.GetEncounter(id), nullptr, "", false, 5);
  // The encounter must be current and initiated before the scene changes, since the level is
  // loaded for it.
  Game::Profile().Outing.SetCurrentEncounter(encounter);
  encounter->Initiate({}, {});
  const Engine::Task<> change = Game::SceneChanger().LoadActionTask({}, "ModularLevel");
  while (!change.IsCompleted()) Engine::FrameLoop::Step(0.02);
  change.Result();
}

// With shadows, outlines and the HUD. The first two pictures are left out: in those the minimap photographs the level,
// which it does at the start and in a cave or a house.
Engine::DrawCounts CountsAt(Engine::Vector3 place) {
  // The middle of a slot may not be walkable, so the character goes to the nearest point of the
  // navigation within 4. Where there is none, value() throws and no view is silently skipped.
  Game::ActionLevel().mc->TeleportCharacter(Engine::Navigation::NearestPoint(place, 4).value());
  for (int picture = 0; picture < 3; ++picture) {
    Engine::FrameLoop::StepThrough(0.2);
    Engine::Display::Draw();
  }
  return Engine::Gpu::Counts();
}

// The most that is seen from the middle of any slot, in a hard level of each region.
Engine::DrawCounts FullestView() {
  StartAsSettler();
  Engine::DrawCounts most;
  for (const char* id : {"MillRuins", "StrandedTrain", "ReedHamlet", "BuriedTown"}) {
    EnterHardLevel(id);
    for (const auto* slot : Engine::Scenes::FindAll<Game::ModuleSlotComponent>()) {
      const Engine::DrawCounts counts = CountsAt(slot->Object().Transform.Position());
      // The two maxima are kept apart and may come from different views: 100 calls with 50,000
      // triangles and 80 calls with 70,000 give 100 and 70,000.
      most.DrawCalls = std::max(most.DrawCalls, counts.DrawCalls);
      most.Triangles = std::max(most.Triangles, counts.Triangles);
    }
  }
  Engine::EndGame();
  return most;
}

void FullestLevel(benchmark::State& state, int64_t Engine::DrawCounts::* count, double limit) {
  // A static local is initialised on the first call, so whichever benchmark runs first makes the
  // tour, and the other reuses the counts.
  static const Engine::DrawCounts most = FullestView();
  for (auto _ : state) Report(state, static_cast<double>(most.*count), limit);
}
BENCHMARK_CAPTURE(FullestLevel, calls, &Engine::DrawCounts::DrawCalls, 150)
    ->Name("draw calls for the fullest level with its HUD")
    ->Iterations(1);
BENCHMARK_CAPTURE(FullestLevel, triangles, &Engine::DrawCounts::Triangles, 90'000)
    ->Name("triangles for the fullest level, with those of shadows and outlines")
    ->Iterations(1);

}  // namespace
