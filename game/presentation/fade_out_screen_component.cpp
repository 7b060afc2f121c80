/*
 * Moves the alpha of an image towards 1 or 0, with one routine at a time. The awaitable versions
 * start that same routine and then wait for the duration by themselves, so they do not notice when
 * another fade replaces theirs.
 */
#include "game/presentation/fade_out_screen_component.h"

#include <algorithm>

#include "engine/scene/frame_loop.h"
#include "engine/scene/game_object.h"
#include "engine/ui/graphics/image.h"
#include "game/core/log/slog.h"
#include "game/loading/darkness.h"
#include "game/presentation/sound/sound_manager.h"

namespace Game {

void FadeOutScreenComponent::OnStarted() {
  // A fade may have been started before this runs, and hiding the image would cut it short.
  if (!hasFaded_) Show(false);
}

void FadeOutScreenComponent::InstantFadeOut() {
  blackScreenImage->Color.a = 1;
}

Engine::Task<> FadeOutScreenComponent::FadeOut(float duration) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {duration});
  StartFadeOut(duration);
  co_await Engine::Seconds{duration};
}

Engine::Task<> FadeOutScreenComponent::FadeIn(float duration) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {duration});
  StartFadeIn(duration);
  co_await Engine::Seconds{duration};
}

void FadeOutScreenComponent::StartFadeOut(float duration) {
  Show(true);
  if (SoundManager* sound = FindGameSound()) {
    sound->PlaySFX("Play_black_transition", /*isUISFX=*/false, sound->listener.Get());
  }
  StartFade(1, duration);
}

void FadeOutScreenComponent::StartFadeIn(float duration) {
  blackScreenImage->Object().SetActive(true);
  StartFade(0, duration);
}

void FadeOutScreenComponent::Show(bool shown) {
  blackScreenImage->Object().SetActive(shown);
  if (Transition) Transition->SetActive(shown);
}

void FadeOutScreenComponent::StartFade(float targetAlpha, float duration) {
  hasFaded_ = true;
  // Two routines would pull the same alpha in opposite directions. Stopping the old one also keeps
  // it from showing the ring later.
  StopRoutines();
  if (Ring) Ring->SetActive(false);
  (void)StartRoutine(Fade(targetAlpha, duration));
}

Engine::Routine FadeOutScreenComponent::Fade(float targetAlpha, float duration) {
  const bool darkens = targetAlpha == 1;
  while (true) {
    const float step = duration > 0 ? Engine::Time::Delta() / duration : 1;
    float& alpha = blackScreenImage->Color.a;
    // A frame of 0.1 seconds in a fade of 2 moves alpha by 0.05. It goes on from the present
    // value, so a half-dark screen needs half the time. The clamp makes it end at exactly 0 or 1,
    // which the comparison below relies on.
    alpha = std::clamp(alpha + (darkens ? step : -step), 0.f, 1.f);
    if (darkens) PlayScreenTransition(Transition.Get());
    if (alpha == targetAlpha) break;
    co_await Engine::NextFrame{};
  }
  if (!darkens) co_return Show(false);

  constexpr double patience = 0.5;
  // A fade-in that starts within this time stops the routine, and the ring stays hidden.
  co_await Engine::Seconds{patience};
  if (Ring) Ring->SetActive(true);
}

}  // namespace Game
