/*
 * Drives the loading screen's canvas, signs and failure panel in step with the fades of Darkness.
 * Each fade takes a new number from latestFade_, and a coroutine that wakes to find a different
 * number leaves the screen to the newer fade. Fades come as awaitable tasks or with a callback,
 * and both return early when the screen already rests at the wanted end.
 */
#include "game/loading/ui_loading_screen.h"

#include "engine/scene/game_object.h"
#include "engine/ui/controls/button.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"

namespace Game {

static void ShowIfThere(const Engine::Ref<Engine::GameObject>& object, bool shown) {
  if (object) object->SetActive(shown);
}

void UILoadingScreen::OnCreated() {
  if (WayOutButton) WayOutButton->Clicked.Subscribe(*this, [this] { WayOutChosen.Raise(); });
}

Engine::Task<> UILoadingScreen::FadeInTask(float duration) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {duration});
  const int fade = BeginFade();
  if (!RestsAt(1)) {
    ShowCanvas(true);
    Darkness::PlayFadeIn(duration);
    co_await Engine::Seconds{duration};
    // If this fade took number 5 and a fade out has since made it 6, showing the signs now would
    // disturb the newer one.
    if (fade != latestFade_) co_return;
    ShowLoading();
  }
  Complete();
}

Engine::Task<> UILoadingScreen::FadeOutTask(float duration) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {duration});
  const int fade = BeginFade();
  if (!RestsAt(0)) {
    // The signs go before the screen starts to clear, since they belong to the opaque state only.
    ShowSigns(false);
    Darkness::PlayFadeOut(duration);
    co_await Engine::Seconds{duration};
    if (fade != latestFade_) co_return;
    StopAt(0);
    Canvas->SetActive(false);
  }
  Complete();
}

void UILoadingScreen::PlayFadeIn(float duration, std::function<void()> onCompleted) {
  BeginFade();
  if (RestsAt(1)) return onCompleted ? onCompleted() : void();
  ShowCanvas(true);
  Darkness::PlayFadeIn(duration, [this, onCompleted] {
    ShowLoading();
    if (onCompleted) onCompleted();
  });
}

void UILoadingScreen::PlayFadeOut(float duration, std::function<void()> onCompleted) {
  BeginFade();
  if (RestsAt(0)) return onCompleted ? onCompleted() : void();
  ShowSigns(false);
  Darkness::PlayFadeOut(duration, [this, onCompleted] {
    Canvas->SetActive(false);
    if (onCompleted) onCompleted();
  });
}

// Does not advance latestFade_, so the coroutines can use it as their last step.
void UILoadingScreen::ShowLoading() {
  StopAt(1);
  ShowSigns(true);
  ShowCanvas(true);
}

void UILoadingScreen::HideLoading() {
  // Counts as a fade, so that a FadeInTask still waiting does not bring the screen back.
  BeginFade();
  StopAt(0);
  ShowSigns(false);
  ShowCanvas(false);
}

bool UILoadingScreen::HidesLoading() const {
  return Canvas->IsActive() && RestsAt(1) && !(Failure && Failure->IsActive());
}

void UILoadingScreen::ShowFailure() {
  MoreAsync::FireAndForgetTask(ShowFailureUnlessFollowed());
}

// Most callers have a way out of their own, and a word to go with it.
Engine::Task<> UILoadingScreen::ShowFailureUnlessFollowed() {
  // Reads the number without advancing it: the wait for a failure is no fade and must not cancel
  // one that runs.
  const int fade = latestFade_;
  co_await Engine::RealSeconds{0.5};
  if (fade != latestFade_) co_return;
  ShowLoading();
  // ShowLoading has just turned the signs on; they must give way to the failure panel.
  ShowSigns(false);
  ShowIfThere(Failure, true);
}

int UILoadingScreen::BeginFade() {
  if (Failure && Failure->IsActiveSelf()) {
    Failure->SetActive(false);
    // Showing the failure hid the signs. A fade in that finds the screen already opaque returns
    // without calling ShowLoading, so they would stay hidden if not restored here.
    ShowSigns(true);
  }
  return ++latestFade_;
}

void UILoadingScreen::ShowCanvas(bool shown) {
  Canvas->SetActive(shown);
  ShowIfThere(Transition, shown);
}

void UILoadingScreen::ShowSigns(bool shown) {
  ShowIfThere(Title, shown);
  ShowIfThere(Ring, shown);
}

}  // namespace Game
