/*
 * Holds a screen of 100 cards to limits on draw calls, layout steps and allocations in a frame.
 * FullScreen builds the cards, rests the mouse and shows a few frames, so that the first layouts
 * and allocations are over before anything is counted. The draw calls are read after a frame,
 * while layouts and allocations come from running totals, whose growth over one frame is taken.
 * ReportMost keeps the worst frame, so a single bad one shows.
 */
#include "allocations.h"
#include "comparison.h"
#include "content/theme/theme.h"
#include "engine/gpu/display.h"
#include "engine/gpu/sprite.h"
#include "engine/input/input_feed.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/ui/events/event_system.h"
#include "engine/ui/text/text_label.h"

namespace {

// A screen with a list of 100 cards, all in sight, each with five elements and a picture of its own. The mouse rests on
// one of them.
class FullScreen {
 public:
  FullScreen() {
    if (!Engine::Gpu::OpenOffScreen()) throw std::runtime_error("There is no graphics driver.");
    Engine::GameObject& root = Engine::Scenes::Active().Add("Screen");
    root.Add<Engine::EventSystem>();
    const Game::Theme::Piece list = Game::Theme::ScreenFrame(root, "").List();
    for (int row = 0; row < 10; ++row) AddRow(list.Row());
    Engine::InputFeed::MoveMouse({600, 300});
    // A second of game time in five frames, to let the screen come to rest.
    for (int frame = 0; frame < 5; ++frame) Show(0.2);
  }
  ~FullScreen() { Engine::EndGame(); }

  static void Show(double seconds = 0.001) {
    Engine::FrameLoop::Step(seconds);
    Engine::Display::Draw();
    Engine::Gpu::Finish();
  }

  // Each card overwrites it, so it ends up as the number on the last card.
  Engine::Ref<Engine::TextLabel> Label;

 private:
  void AddRow(const Game::Theme::Piece& row) {
    for (int column = 0; column < 10; ++column) {
      const Game::Theme::Piece card = row.Card().Grow().Spaced(2).Pressable();
      // A texture for each card, though all look the same, so that no two cards share a picture.
      const auto texture = std::make_shared<Engine::PictureTexture>(Engine::Picture({64, 64}, {200, 90, 40, 255}));
      card.Picture().On(std::make_shared<Engine::Sprite>(texture)).Size(28);
      Label = card.Number().Says("12");
      card.Bar(Game::Theme::Tone::Good).Filled(0.5f).Grow();
    }
  }
};

// Reports the most that the function has answered.
template <class Count>
void ReportMost(benchmark::State& state, int64_t limit, Count count) {
  int64_t most = 0;
  for (auto _ : state) most = std::max(most, count());
  Report(state, static_cast<double>(most), /*limit=*/static_cast<double>(limit));
}

// The counter must be a total that only grows; the difference is what one frame added. A
// FullScreen must be alive, since Show draws whatever scene is active.
int64_t GrowthInAFrame(int64_t (*counter)()) {
  const int64_t before = counter();
  FullScreen::Show();
  return counter() - before;
}

void ScreenDrawCalls(benchmark::State& state) {
  const FullScreen screen;
  // The comma makes the frame come first and the counts after it.
  ReportMost(state, 10, [] { return FullScreen::Show(), Engine::Gpu::Counts().DrawCalls; });
}
BENCHMARK(ScreenDrawCalls)->Name("draw calls for a screen of 500 elements")->Iterations(5);

void StillScreenLayouts(benchmark::State& state) {
  const FullScreen screen;
  ReportMost(state, 0, [] { return GrowthInAFrame(&Engine::Layouts::Count); });
}
BENCHMARK(StillScreenLayouts)
    ->Name("rectangles laid out in a frame of that screen, while nothing changes")
    ->Iterations(20);

void StillScreenAllocations(benchmark::State& state) {
  const FullScreen screen;
  ReportMost(state, 0, [] { return GrowthInAFrame(&CountAllocations); });
}
BENCHMARK(StillScreenAllocations)->Name("allocations in such a frame, drawing included")->Iterations(20);

// The label and the three groups above it may each be measured and arranged along both axes.
void ChangedLabel(benchmark::State& state) {
  const FullScreen screen;
  ReportMost(state, 16, [&] {
    // Switches between two texts of different length, so each turn brings a real change.
    screen.Label->SetText(screen.Label->Text() == "12" ? "1200" : "12");
    return GrowthInAFrame(&Engine::Layouts::Count);
  });
}
BENCHMARK(ChangedLabel)->Name("steps of layout for one changed label on that screen")->Iterations(10);

}  // namespace
