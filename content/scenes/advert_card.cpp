/*
 * Shows the game's own advert as a card and reports through a task how the player left it. The
 * template builds the look and hands its bar and two buttons to the card component, which fills
 * the bar frame by frame and exchanges one button for the other when it is full. Either button
 * destroys the card and settles the task, and so does the card's destruction by other means.
 */
#include "content/scenes/advert_card.h"

#include "content/theme/theme.h"
#include "engine/async/completion_source.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"

namespace Game {
namespace {

constexpr float advertSeconds = 5;
constexpr int advertSortingOrder = 30'000;

class AdvertCard final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> Progress;
  Engine::Ref<Engine::Button> Skip, Finish;
  Engine::CompletionSource<Engine::ShowResult> Outcome;

 private:
  void OnCreated() override {
    Skip->Clicked.Subscribe(*this, [this] { End(Engine::ShowResult::Skipped); });
    Finish->Clicked.Subscribe(*this, [this] { End(Engine::ShowResult::Finished); });
    Finish->SetInteractable(false);
  }

  void OnFrame() override {
    // Unscaled time lets the bar run on while the game's own clock stands still. A frame of 0.02 s
    // adds 0.02 / 5 = 0.004, so it takes 250 such frames.
    Progress->SetFillAmount(Progress->FillAmount() + Engine::Time::UnscaledDelta() / advertSeconds);
    if (Progress->FillAmount() < 1) return;
    Finish->SetInteractable(true);
    // Once the reward can be claimed, the card can no longer be left as skipped.
    Skip->Object().SetActive(false);
  }

  void OnDestroyed() override { Outcome.TrySetResult(Engine::ShowResult::Failed); }  // with its scene

  void End(Engine::ShowResult result) {
    Engine::Destroy(Object());
    Outcome.TrySetResult(result);
  }
};

const Engine::Template advertCard("UI/AdvertCard", [](Engine::GameObject& root) {
  // The references are filled in further down, so OnCreated must not run before this function has
  // ended.
  auto& card = root.Add<AdvertCard>();
  const auto column = Theme::PopupFrame(root, "Advert_Title").Column();
  root.Get<Engine::Canvas>()->SortingOrder = advertSortingOrder;
  const auto pitch = column.Row().Spaced(Theme::Space::usual);
  pitch.Icon(Theme::Symbol::Gift, Theme::Measure::cell).Toned(Theme::Tone::Accent);
  pitch.Prose("Advert_Text").Grow();
  card.Progress = column.Bar(Theme::Tone::Accent).Filled(0);
  const auto buttons = column.Row();
  card.Skip = buttons.Button("SkipAdvertButton", "Advert_Skip").Grow();
  card.Finish = buttons.MainButton("FinishAdvertButton", "UI_Btn_ClaimReward").Grow();
});

}  // namespace

Engine::Task<Engine::ShowResult> ShowAdvertCard(std::string /*placement*/) {
  return Engine::Instantiate(advertCard).Get<AdvertCard>()->Outcome.Task();
}

}  // namespace Game
