/*
 * Calls an action once after a randomly varied delay, counted by calls of Update.
 */
#include "game/core/async/when_timer.h"

#include "engine/scene/frame_loop.h"
#include "game/core/random/game_random.h"

namespace Game {

void WhenTimer::When(float interval, float variation, std::function<void()> action) {
  // Replaces an action that is still waiting.
  action_ = std::move(action);
  elapsed_ = 0;
  // An interval of 5 with a variation of 1 gives between 4 and 6.
  duration_ = interval + GameRandom::NonDeterministic().NextFloatInRange(-variation, variation);
}

void WhenTimer::Update() {
  if (!action_) return;
  elapsed_ += Engine::Time::Delta();
  if (duration_ <= elapsed_) InvokeAction();
}

void WhenTimer::InvokeAction() {
  const std::function<void()> action = std::exchange(action_, nullptr);  // it may ask for the next one
  if (action) action();
}

}  // namespace Game
